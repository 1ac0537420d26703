namespace Mofeng.Rules.Fights;

/// <summary>What lies on a fighter for a while. Each fighter has one for every slot, from the beginning to the end.</summary>
public sealed class State(int slot)
{
    public int Slot => slot;

    /// <summary>Not 0 while it is active.</summary>
    public int Layers { get; internal set; }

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
