namespace Mofeng.Rules.Fights;

/// <summary>The last blow against a fighter, as states and timelines ask about it.</summary>
/// <param name="IsPast">
/// True as soon as the attacker begins the next step of an art. The other values still tell of the earlier blow, but states no longer react
/// to it.
/// </param>
internal readonly record struct Blow(bool IsCritical, bool IsDodged, bool IsParried, bool IsPast);

/// <summary>How the damage of a blow came about, step by step.</summary>
/// <param name="Row">The effect row, or nothing when a state strikes.</param>
/// <param name="DodgeRoll">Is not rolled for a critical blow.</param>
public readonly record struct BlowSums(
    string? Row, int CriticalRoll, int? DodgeRoll, int SpreadRoll, float Base, float Rolled, float More, float Less,
    float WithElement, float Resisted, float Spread, float Exact, int Damage);
