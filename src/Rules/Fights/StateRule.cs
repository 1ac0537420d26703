namespace Mofeng.Rules.Fights;

/// <summary>A row of Skillbuff.csv.</summary>
internal sealed class StateRule
{
    public required string Id { get; init; }
    public int Slot { get; init; }
    public int MostLayers { get; init; }
    public int Icon { get; init; }
    public StateKind Kind { get; init; }

    /// <summary>1 raises, 2 lowers. For answers: which group of events.</summary>
    public int Direction { get; init; }

    public int Value { get; init; }
    public int Value2 { get; init; }
    public int Value3 { get; init; }

    /// <summary>Added once for each point that the art has cost, or that a condition has counted (<see cref="Duel.Extra"/>).</summary>
    public int Extra { get; init; }

    public Lasting Lasting { get; init; }
    public Ticking Ticking { get; init; }

    /// <summary>Seconds from tick to tick, or the number of the event that ticks.</summary>
    public int TickValue { get; init; }

    public int Ticks { get; init; }

    /// <summary>Whether such a state ends as soon as its bearer plays an art.</summary>
    public bool IsUntilNextBlow => this is { Lasting: Lasting.Held, Ticking: Ticking.Events, TickValue: 1 or 3, Ticks: 1 };

    /// <summary>Only effects of this attack type count; -1 takes any.</summary>
    public int Answers { get; init; }

    public EffectLink Answer { get; internal set; } = EffectLink.None;
    public EffectLink End { get; internal set; } = EffectLink.None;
}

internal enum StateKind
{
    Lifesteal = 1, Invincible, Reflection, Shield, AttributeShare, AttributeAmount, AttributeOfCaster, Answer, Pool
}

internal enum Lasting
{
    /// <summary>Acts at each tick.</summary>
    Moment = 1,

    /// <summary>Holds while it lasts.</summary>
    Held
}

internal enum Ticking { Time = 1, Events, Once }
