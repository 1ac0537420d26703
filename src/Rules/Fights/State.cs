namespace Mofeng.Rules.Fights;

/// <summary>What lies on a fighter for a while. Each fighter has one for every slot, from the beginning to the end.</summary>
public sealed class State
{
    private readonly Fighter _bearer;

    internal State(int slot, int place, Fighter bearer) => (Slot, Place, _bearer) = (slot, place, bearer);

    public int Slot { get; }

    /// <summary>How many layers of this state lie on the fighter; 0 while it is not active.</summary>
    public int Layers
    {
        get;
        internal set
        {
            if ((field == 0) != (value == 0))
                _bearer.Lies(this, value != 0);
            field = value;
        }
    }

    /// <summary>Its place among the states of the fighter.</summary>
    internal int Place { get; }

    /// <summary>What one layer does.</summary>
    public float Amount { get; internal set; }

    /// <summary>Its picture is "buff_" and this.</summary>
    public int Icon => Rule?.Icon ?? 0;

    /// <summary>The row of Skillbuff.csv that has placed it last.</summary>
    public string Row => Rule?.Id ?? "";

    /// <summary>Ticks that it has counted.</summary>
    public int Ticks { get; internal set; }

    /// <summary>How often it still acts, if it acts from time to time.</summary>
    public int? TimesLeft => Rule is { Ticking: Ticking.Time, Lasting: Lasting.Moment } rule ? rule.Ticks - Ticks : null;

    /// <summary>
    /// Seconds until it ends, if it goes by time. They count only while the bars of both fighters move, so they tell a player nothing: he
    /// is shown <see cref="Duel.TurnsOf"/>.
    /// </summary>
    public float? SecondsLeft => Rule is { Ticking: Ticking.Time } rule && Counts ? rule.TickValue * (rule.Ticks - Ticks) - Seconds : null;

    /// <summary>The state ends as soon as its bearer plays an art: a stance, a shield, or strength gathered for one blow.</summary>
    public bool IsUntilNextBlow => Rule is { IsUntilNextBlow: true };

    /// <summary>Whether the state does more with each layer, and lasts its full time again with each new layer.</summary>
    public bool Grows => Rule is { Lasting: Lasting.Held, MostLayers: > 1 };

    /// <summary>How many events until it ends, if it goes by what the fighters do.</summary>
    public int? EventsLeft => Rule is { Ticking: Ticking.Events } rule && Counts ? rule.Ticks - Ticks : null;

    /// <summary>The rows of the tables that have placed it last. They are kept when it ends.</summary>
    internal StateRule? Rule { get; set; }
    internal Effect? PlacedBy { get; set; }

    /// <summary>Seconds since its last tick.</summary>
    internal float Seconds { get; set; }

    internal bool Counts => Rule is { Lasting: Lasting.Moment or Lasting.Held };

    /// <summary>
    /// Whether the state changes an attribute: by a share, by an amount, or by an attribute of the fighter who placed it.
    /// </summary>
    internal bool ChangesAttribute =>
        Rule?.Kind is StateKind.AttributeShare or StateKind.AttributeAmount or StateKind.AttributeOfCaster;
}
