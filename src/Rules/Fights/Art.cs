namespace Mofeng.Rules.Fights;

/// <summary>A martial art as a duel needs it.</summary>
/// <param name="CostPool">1 to 6, or 0 when it is free.</param>
/// <param name="CostAmount">0 takes the whole pool.</param>
public sealed record Art(int Id, int Type, int Element, int CostPool, int CostAmount);
