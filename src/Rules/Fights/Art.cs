namespace Mofeng.Rules.Fights;

/// <summary>A martial art as a duel needs it.</summary>
/// <param name="Type">1 outer, 2 inner.</param>
/// <param name="Element">0 none, 1 to 5 metal, wood, water, fire, earth.</param>
/// <param name="CostPool">1 to 6, or 0 when it is free.</param>
/// <param name="CostAmount">0 takes the whole pool.</param>
public sealed record Art(int Id, int Type, int Element, int CostPool, int CostAmount)
{
    /// <summary>The art costs nothing: no pool changes, and no price goes into <see cref="Duel.Extra"/>, by which some effects are multiplied.</summary>
    internal bool IsFree { get; init; }

    /// <summary>The art is taught by a school, whose arts build on each other.</summary>
    internal bool IsOfSchool { get; init; }

    internal EffectLink[] Effects { get; init; } = [];

    public bool IsOuter => Type == 1;

    /// <summary>The art takes all that its pool holds, and does the more the fuller that was.</summary>
    public bool TakesAll => !IsFree && CostAmount == 0;

    /// <summary>An outer art that costs two or more points of stamina. Each turn brings one, so the fighter has to save for it.</summary>
    public bool IsHeavyBlow => IsOuter && CostPool == 1 && CostAmount >= 2;

    /// <summary>
    /// The art brings only a shield that is gone after the fighter's next card, so it has to be played just before a heavy blow. A hero who
    /// fights by himself plays it whenever its turn comes, and wastes it.
    /// </summary>
    public bool IsForOneBlow => Effects.Length > 0 && Effects.All(static effect =>
        effect.Row is { Kind: Effect.State, PlainTarget: 1, Places: { Kind: StateKind.Shield, IsUntilNextBlow: true } });

    /// <summary>The force of its blow; null for an art that strikes several times or not at all.</summary>
    private int? Force => Steps.Where(static step => step.Kind == Effect.Blow).ToList() is [var blow] ? blow.Force : null;

    private IEnumerable<Effect> Steps => Effects.Select(static effect => effect.Row).OfType<Effect>();

    /// <summary>
    /// For the same price this art strikes harder than the other one and lays the same states, if not more. So a hero who fights by himself
    /// wins more with it in the other one's place.
    /// </summary>
    public bool Outdoes(Art other) =>
        !other.IsOfSchool && (CostPool, CostAmount) == (other.CostPool, other.CostAmount) && Force > other.Force
        && other.Steps.All(his => his.Kind == Effect.Blow || his.Places is { } state && Steps.Any(step => step.Places == state && step.PlainTarget == his.PlainTarget));
}

/// <summary>The number of an effect row that another row names, and the row itself if it exists.</summary>
internal sealed record EffectLink(string Id, Effect? Row)
{
    public static readonly EffectLink None = new("", null);
}
