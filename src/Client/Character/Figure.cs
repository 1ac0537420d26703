using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>How attributes are written on the hero's pages.</summary>
internal static class Figure
{
    private const int Plain = 1;

    /// <summary>"武力 +12" or "闪避 +2.5%"; empty for an attribute that no table has.</summary>
    public static string Gain(int attribute, float value) =>
        StResource.GetInstance().GetDataAttribute($"{attribute}") is { } row ? $"{row.GetData(DataAttribute.DataHeader.NAME)} +{Of(row, value)}" : "";

    /// <summary>Whole numbers lose their decimals, shares have one.</summary>
    public static string Of(DataAttribute row, float value) => IsShare(row) ? $"{value:F1}%" : $"{(int)value}";

    public static bool IsShare(DataAttribute row) => row.GetInt(DataAttribute.DataHeader.valuetype) != Plain;
}
