using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>What a piece of equipment asks of whoever wears it.</summary>
internal static class GearDemand
{
    private static GameTables Tables => StResource.GetInstance();

    /// <summary>What the hero lacks is red, and says how much is missing: not everybody sees red. Empty when anybody may wear it.</summary>
    public static string Of(DataEquipment piece)
    {
        var needs = Needs(piece).Select(static need => IsMet(need) ? Say(need) + " " : $"<color=cinnabar>{Say(need)}{Lacking(need)} </color>");
        return string.Concat(needs) is { Length: > 0 } text ? "需要： " + text : "";
    }

    /// <summary>The same, and where the hero gets what he lacks. For pieces that he does not have yet, so that he need not find out afterwards.</summary>
    /// <param name="piece">What is to be worn.</param>
    /// <param name="between">Stands before the source.</param>
    public static string WithSource(DataEquipment piece, char between) =>
        Of(piece) + string.Concat(Sources(piece).Select(source => between + source));

    /// <summary>Where the hero gets what he lacks, as far as it has a place of its own.</summary>
    public static IEnumerable<string> Sources(DataEquipment piece) =>
        Needs(piece).Where(static need => !IsMet(need)).Select(static need => Meridian.SourceOf(need.Int(0), Tables)).Where(static source => source.Length > 0);

    private static IEnumerable<Entry> Needs(DataEquipment piece) =>
        ListCell.Entries(piece.GetData(DataEquipment.DataHeader.REQATTR)).Where(static need => need.Count > 1);

    private static bool IsMet(Entry need) => Piece.Meets(need, StGame.GetInstance().GetUser().Attributes);

    private static string Say(Entry need) => $"{Tables.GetDataAttribute(need[0])?.GetData(DataAttribute.DataHeader.NAME)}{need[1]}";

    private static string Lacking(Entry need) => Shortage.Behind(need.Float(1) - StGame.GetInstance().GetUser().Attributes.Of((BpAttributeName)need.Int(0)));
}
