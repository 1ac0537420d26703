using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Draw;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Forge;

/// <summary>How the forge writes attributes.</summary>
internal static class Look
{
    private const string Flat = "1";

    private static GameTables Tables => StResource.GetInstance();

    /// <summary>The plainest quality is written in ink: its own colour is made for frames and too pale to be read.</summary>
    public static Rgba Of(BpQuality quality) => Palette.Read(quality > BpQuality.White ? $"quality{(int)quality}" : "ink") ?? default;

    public static string Name(int attribute) => Tables.GetDataAttribute($"{attribute}")?.GetData(DataAttribute.DataHeader.NAME) ?? "";

    public static bool IsFlat(int attribute) => Tables.GetDataAttribute($"{attribute}")?.GetData(DataAttribute.DataHeader.valuetype) == Flat;

    public static string Line(int attribute, float value) => $"{Name(attribute)} +{Figures.Shown(value)}{(IsFlat(attribute) ? "" : "%")}";

    /// <summary>Reads a random attribute from the text that its piece keeps.</summary>
    public static string Line(string text) => RandomAttribute.Read(text) is { } random ? Line(random.Attribute, random.Value) : "";

    /// <summary>The main attributes of a piece, each with what strengthening has added.</summary>
    public static string MainAttributes(BpBagData piece) => string.Join('　', piece.Attribute.Select((main, place) =>
        Line((int)main.Name, main.Value + (piece.StrengthenAttr.ElementAtOrDefault(place)?.Value ?? 0))));

    public static string RandomAttributes(BpBagData piece) => string.Join('　', piece.Randomatt.Select(Line));

    /// <summary>The part of the body on which it is worn, and its rank.</summary>
    public static string Kind(DataEquipment row) =>
        $"{Labels.Part(row.GetInt(DataEquipment.DataHeader.POSITION))}　{Labels.Rank(row.GetInt(DataEquipment.DataHeader.RANK))}";

    public static string Tenths(float value) => value.ToString("F1", CultureInfo.InvariantCulture);
}
