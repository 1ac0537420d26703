namespace Mofeng.Rules.Fights;

/// <summary>What states and timelines want to know about the last blow against somebody.</summary>
/// <param name="IsPast">The other side has begun its next step, which has not struck yet. The values belong to the blow before it, and states no longer answer them.</param>
internal readonly record struct Blow(bool IsCritical, bool IsDodged, bool IsParried, bool IsPast);

/// <summary>How the damage of a blow came about, step by step.</summary>
/// <param name="Row">The effect row, or nothing when a state strikes.</param>
/// <param name="DodgeRoll">Is not rolled for a critical blow.</param>
public readonly record struct BlowSums(
    string? Row, int CriticalRoll, int? DodgeRoll, int SpreadRoll, float Base, float Rolled, float More, float Less,
    float WithElement, float Resisted, float Spread, float Exact, int Damage);
