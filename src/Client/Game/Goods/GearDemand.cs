using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The attributes that a hero needs to wear a piece of equipment.</summary>
internal static class GearDemand
{
    private static GameTables Tables => StResource.GetInstance();

    /// <summary>
    /// What the hero lacks is red. The text also says how much is missing, for players who cannot tell red from other colours. Empty when
    /// the piece needs nothing.
    /// </summary>
    public static string Of(DataEquipment piece)
    {
        var needs = Needs(piece).Select(static need => IsMet(need) ? Say(need) + " " : $"<color=cinnabar>{Say(need)}{Lacking(need)} </color>");
        return string.Concat(needs) is { Length: > 0 } text ? "需要： " + text : "";
    }

    /// <summary>
    /// What the hero needs to wear a piece, and where he gets what he lacks. Shown for pieces that he does not have yet, so that the player
    /// knows it before he pays.
    /// </summary>
    /// <param name="piece">The piece to be worn.</param>
    /// <param name="between">Stands before each source.</param>
    public static string WithSource(DataEquipment piece, char between) =>
        Of(piece) + string.Concat(Sources(piece).Select(source => between + source));

    /// <summary>Where the hero gets the attributes that he lacks, if there is a certain place for it.</summary>
    public static IEnumerable<string> Sources(DataEquipment piece) =>
        Needs(piece).Where(static need => !IsMet(need)).Select(static need => Meridian.SourceOf(need.Int(0), Tables)).Where(static source => source.Length > 0);

    private static IEnumerable<Entry> Needs(DataEquipment piece) =>
        ListCell.Entries(piece.GetData(DataEquipment.DataHeader.REQATTR)).Where(static need => need.Count > 1);

    private static bool IsMet(Entry need) => Piece.Meets(need, StGame.GetInstance().GetUser().Attributes);

    private static string Say(Entry need) => $"{Tables.GetDataAttribute(need[0])?.GetData(DataAttribute.DataHeader.NAME)}{need[1]}";

    private static string Lacking(Entry need) => Shortage.Behind(need.Float(1) - StGame.GetInstance().GetUser().Attributes.Of((BpAttributeName)need.Int(0)));
}
