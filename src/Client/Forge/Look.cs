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

    /// <summary>The plainest colour is made for frames and too pale to be read.</summary>
    public static Rgba Of(BpQuality quality) => Palette.Read(quality > BpQuality.White ? $"quality{(int)quality}" : "ink") ?? default;

    public static string Name(int attribute) => Tables.GetDataAttribute($"{attribute}")?.GetData(DataAttribute.DataHeader.NAME) ?? "";

    public static bool IsFlat(int attribute) => Tables.GetDataAttribute($"{attribute}")?.GetData(DataAttribute.DataHeader.valuetype) == Flat;

    public static string Line(int attribute, float value) => $"{Name(attribute)} +{Figures.Shown(value)}{(IsFlat(attribute) ? "" : "%")}";

    /// <summary>A random attribute as its piece keeps it.</summary>
    public static string Line(string text) => RandomAttribute.Read(text) is { } random ? Line(random.Attribute, random.Value) : "";

    /// <summary>What is printed on a piece. Strengthening is part of the attribute that it strengthens.</summary>
    public static string MainAttributes(BpBagData piece) => string.Join('　', piece.Attribute.Select((main, place) =>
        Line((int)main.Name, main.Value + (piece.StrengthenAttr.ElementAtOrDefault(place)?.Value ?? 0))));

    public static string RandomAttributes(BpBagData piece) => string.Join('　', piece.Randomatt.Select(Line));

    /// <summary>For which part of the body, and its rank.</summary>
    public static string Kind(DataEquipment row) =>
        $"{StGame.GetInstance().Getpart(row.GetInt(DataEquipment.DataHeader.POSITION))}　{StGame.GetInstance().Getequiprank(row.GetInt(DataEquipment.DataHeader.RANK))}";

    public static string Tenths(float value) => value.ToString("F1", CultureInfo.InvariantCulture);
}
