using System.Globalization;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>The random attributes of equipment.</summary>
public static class Affixes
{
    /// <summary>The detail popup has room for no more.</summary>
    public const int Most = 4;

    /// <summary>Rolls the random attributes of a new piece, as its record keeps them.</summary>
    public static List<string> Roll(DataEquipment piece, GameTables tables, Random random)
    {
        var rolled = new List<string>();
        if (!tables.data_affixGroup.TryGetValue(piece.GetData(AFFIX), out var group))
            return rolled;

        var weights = ListCell.Entries(group.GetData(DataAffixGroup.DataHeader.AFFIX));
        var chance = tables.data_parameter.GetInt(DataParameter.DataHeader.affix_odds);
        for (var tries = Math.Min(piece.GetInt(Affix_rc), Most); tries > 0; tries--)
            if (random.Next(1, 101) <= chance
                && Draw(weights, random.Next(1, 101)) is { } affix
                && Value(affix, piece, tables, random) is { } attribute)
                rolled.Add(attribute.ToString());
        return rolled;
    }

    /// <summary>What a roll comes to on average: a little of everything that the piece can have.</summary>
    /// <param name="luck">0 to 1: where the values lie between their lowest and highest. A player who rerolls them gets above the middle.</param>
    public static IEnumerable<RandomAttribute> Average(DataEquipment piece, GameTables tables, float luck = 0.5f)
    {
        var tries = Math.Min(piece.GetInt(Affix_rc), Most) * tables.data_parameter.GetInt(DataParameter.DataHeader.affix_odds) / 100f;
        foreach (var weight in ListCell.Entries(tables.data_affixGroup.GetValueOrDefault(piece.GetData(AFFIX))?.GetData(DataAffixGroup.DataHeader.AFFIX) ?? ""))
            if (tries > 0 && tables.data_affix.TryGetValue(weight[0], out var affix) && Range(affix, piece) is { } range)
                yield return new(affix.GetInt(DataAffix.DataHeader.attr), tries * weight.Int(1) / 100 * float.Lerp(range.Float(0), range.Float(1), luck), affix.GetInt(DataAffix.DataHeader.SERIAL));
    }

    /// <summary>New values for the random attributes that a piece has; the attributes stay.</summary>
    public static List<string> Reroll(IEnumerable<string> attributes, DataEquipment piece, GameTables tables, Random random) =>
        attributes
            .Select(text => RandomAttribute.Read(text) is { } old && Value($"{old.Affix}", piece, tables, random) is { } fresh
                ? (fresh with { Attribute = old.Attribute }).ToString()
                : text)
            .ToList();

    /// <summary>Whether a new roll could not give more of this attribute.</summary>
    public static bool IsFull(RandomAttribute attribute, DataEquipment piece, GameTables tables) =>
        tables.data_affix.TryGetValue($"{attribute.Affix}", out var affix)
        && Range(affix, piece) is { } range && attribute.Value >= range.Float(1);

    private static string? Draw(Entry[] weights, int roll)
    {
        foreach (var entry in weights)
            if ((roll -= entry.Int(1)) <= 0)
                return entry[0];
        return null;
    }

    private static RandomAttribute? Value(string affix, DataEquipment piece, GameTables tables, Random random)
    {
        if (!tables.data_affix.TryGetValue(affix, out var row) || Range(row, piece) is not { } range)
            return null;

        // A rolled value has as many decimals as its bounds in the table: whole between 3 and 8, in tenths between 0.5 and 2.
        var low = Exact(range[0]);
        var high = Math.Max(low, Exact(range[1]));
        var steps = (decimal)Math.Pow(10, Math.Max(low.Scale, high.Scale));
        var value = random.NextInt64((long)(low * steps), (long)(high * steps) + 1) / steps;
        return new(row.GetInt(DataAffix.DataHeader.attr), (float)value, row.GetInt(DataAffix.DataHeader.SERIAL));
    }

    private static Entry? Range(DataAffix affix, DataEquipment piece)
    {
        var ranks = ListCell.Entries(affix.GetData(DataAffix.DataHeader.value));
        var rank = piece.GetInt(RANK);
        return rank >= 1 && rank <= ranks.Length ? ranks[rank - 1] : null;
    }

    private static decimal Exact(string number) =>
        decimal.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
}
