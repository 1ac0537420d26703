namespace Mofeng.Rules.Fights;

/// <summary>Who comes to a duel.</summary>
/// <param name="Attributes">Entry n is the attribute with number n. Everybody begins at full health.</param>
/// <param name="Arts">The hero's five cards, 0 where one is empty; the opponent's arts in the order of use.</param>
/// <param name="Acts">Somebody made of wood never has a turn.</param>
public sealed record Contestant(IReadOnlyList<float> Attributes, IReadOnlyList<int> Arts, bool Acts = true);
