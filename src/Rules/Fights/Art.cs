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

    internal EffectLink[] Effects { get; init; } = [];

    /// <summary>
    /// The art brings only a shield that is gone after the fighter's next card, so it has to be played just before a heavy blow. A hero who
    /// fights by himself plays it whenever its turn comes, and wastes it.
    /// </summary>
    public bool IsForOneBlow => Effects.Length > 0 && Effects.All(static effect =>
        effect.Row is { Kind: Effect.State, PlainTarget: 1, Places: { Kind: StateKind.Shield, IsUntilNextBlow: true } });
}

/// <summary>The number of an effect row that another row names, and the row itself if it exists.</summary>
internal sealed record EffectLink(string Id, Effect? Row)
{
    public static readonly EffectLink None = new("", null);
}
