namespace Mofeng.Rules.Sums;

/// <summary>What the first number of an item's effect means: the attribute that it raises, or one of these.</summary>
public static class ItemEffects
{
    /// <summary>Teaches a martial art.</summary>
    public const int Manual = 50;

    /// <summary>Opens a reward bag.</summary>
    public const int Pack = 51;

    public static bool IsAttribute(int effect) => effect is >= 1 and < Manual;
}
