using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

/// <summary>
/// A random attribute of a piece of equipment, stored as "23|15|4003": the attribute, its value, and the row of the table (affix) from
/// which it was drawn.
/// </summary>
public readonly record struct RandomAttribute(int Attribute, float Value, int Affix)
{
    /// <summary>Null for a text without a value. Pieces of old versions have no affix.</summary>
    public static RandomAttribute? Read(string text) =>
        ListCell.Single(text) is { Count: >= 2 } parts ? new(parts.Int(0), parts.Float(1), parts.Int(2)) : null;

    public static IEnumerable<RandomAttribute> ReadAll(IEnumerable<string> texts) => texts.Select(Read).OfType<RandomAttribute>();

    public override string ToString() => $"{Attribute}|{Figures.Text(Value)}|{Affix}";
}
