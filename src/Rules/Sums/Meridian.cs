using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Rules.Sums;

public static class Meridian
{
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
}
