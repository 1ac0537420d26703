using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>A random attribute of a piece, stored as "23|15|4003": attribute, value, the affix it was rolled from.</summary>
public readonly record struct RandomAttribute(int Attribute, float Value, int Affix)
{
    /// <summary>Older pieces lack the affix. A text without a value is none.</summary>
    public static RandomAttribute? Read(string text) =>
        ListCell.Single(text) is { Count: >= 2 } parts ? new(parts.Int(0), parts.Float(1), parts.Int(2)) : null;

    public static IEnumerable<RandomAttribute> ReadAll(IEnumerable<string> texts) => texts.Select(Read).OfType<RandomAttribute>();

    public override string ToString() => $"{Attribute}|{Figures.Text(Value)}|{Affix}";
}
