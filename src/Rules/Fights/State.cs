namespace Mofeng.Rules.Fights;

/// <summary>What lies on a fighter for a while. Each fighter has one for every slot, from the beginning to the end.</summary>
public sealed class State
{
    private readonly Fighter _bearer;

    internal State(int slot, int place, Fighter bearer) => (Slot, Place, _bearer) = (slot, place, bearer);

    public int Slot { get; }

    /// <summary>Not 0 while it is active.</summary>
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

    /// <summary>Among the states of its bearer.</summary>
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

    /// <summary>Until it ends, if it goes by time: by that of the moving bars, which means nothing to a player. See <see cref="Duel.TurnsOf"/>.</summary>
    public float? SecondsLeft => Rule is { Ticking: Ticking.Time } rule && Counts ? rule.TickValue * (rule.Ticks - Ticks) - Seconds : null;

    /// <summary>It lies there until its bearer strikes: a stance, or the breath before a blow.</summary>
    public bool IsUntilNextBlow => Rule is { IsUntilNextBlow: true };

    /// <summary>It does more with each layer, and is renewed with it.</summary>
    public bool Grows => Rule is { Lasting: Lasting.Held, MostLayers: > 1 };

    /// <summary>Until it ends, if it goes by what the two do.</summary>
    public int? EventsLeft => Rule is { Ticking: Ticking.Events } rule && Counts ? rule.Ticks - Ticks : null;

    /// <summary>The rows that have placed it last. They stay when it ends.</summary>
    internal StateRule? Rule { get; set; }
    internal Effect? PlacedBy { get; set; }

    /// <summary>Of the running interval.</summary>
    internal float Seconds { get; set; }

    internal bool Counts => Rule is { Lasting: Lasting.Moment or Lasting.Held };

    /// <summary>It changes an attribute, by a share, an amount or an attribute of whoever placed it.</summary>
    internal bool ChangesAttribute =>
        Rule?.Kind is StateKind.AttributeShare or StateKind.AttributeAmount or StateKind.AttributeOfCaster;
}
