using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

public static class Meridian
{
    /// <summary>
    /// A duel of the main story, against the head of 云坪. With its reward the player learns to read a manual and to open acupoints.
    /// </summary>
    public const int LessonTask = 10290;

    /// <summary>What opening an acupoint gives; nothing for a row without a gain.</summary>
    // Inner power from acupoints does not raise the cap of true qi, unlike that from pills and pieces.
    public static AttrChange? AcupointGain(DataJingmai acupoint, RepeatedField<BpAttribute> attributes, GameTables tables)
    {
        var gain = ListCell.Single(acupoint.GetData(DataJingmai.DataHeader.ATTRIBUTE));
        if (gain.Count < 2)
            return null;

        var attribute = (BpAttributeName)gain.Int(0);
        var amount = gain.Float(1);
        if (attribute is BpAttributeName.Atk or BpAttributeName.Nei or BpAttributeName.Hp or BpAttributeName.Def)
            amount = Figures.Cut(amount * Growth.Factor(attribute, attributes, tables));
        return new() { Field = (int)attribute, Value = amount };
    }

    /// <summary>Names the meridians that raise an attribute, and by how much. Empty if no meridian raises it, or too many do.</summary>
    public static string SourceOf(int attribute, GameTables tables)
    {
        const int MostNamed = 2;
        var gains = tables.data_jingmai.Values
            .Where(static point => point.GetInt(DataJingmai.DataHeader.RANK) == 1)
            .Select(static point => (Meridian: point.GetData(DataJingmai.DataHeader.TYPE), Gain: ListCell.Single(point.GetData(DataJingmai.DataHeader.ATTRIBUTE))))
            .Where(point => point.Gain.Count > 1 && point.Gain.Int(0) == attribute)
            .GroupBy(static point => point.Meridian, static point => point.Gain.Float(1))
            .ToList();
        if (gains.Count is 0 or > MostNamed)
            return "";
        var names = string.Join('、', gains.Select(meridian => tables.data_jingmaiType[meridian.Key].GetData(DataJingmaiType.DataHeader.NAME)));
        return $"{names}每打通一重，{(gains.Count > 1 ? "各" : "")}长{Figures.Shown(gains[0].Sum())}点。";
    }
}
