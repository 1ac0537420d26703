using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;

namespace Mofeng.Rules.Sums;

/// <summary>What pills and the like do.</summary>
public static class ItemGain
{
    /// <summary>The gain of using <paramref name="count"/> items that each give <paramref name="amount"/>.</summary>
    public static List<AttrChange> Of(
        BpAttributeName attribute, float amount, int count, RepeatedField<BpAttribute> attributes, GameTables tables)
    {
        if (count < 1)
            return [];

        var gain = count * amount * Growth.Factor(attribute, attributes, tables);

        if (attribute is BpAttributeName.Atk or BpAttributeName.Nei)
            gain = Figures.Cut(gain);
        else if (attribute == BpAttributeName.Zhenqizhi)
            gain = Math.Min(gain, Room(attributes));

        return Growth.Gain(attribute, gain, tables);
    }

    /// <summary>How much true qi runs over when <paramref name="count"/> pills that each give <paramref name="amount"/> are taken at once.</summary>
    public static int Overflow(float amount, int count, RepeatedField<BpAttribute> attributes, GameTables tables) =>
        (int)Math.Max(0, (count * amount * Growth.Factor(BpAttributeName.Zhenqizhi, attributes, tables)) - Room(attributes));

    /// <summary>In whole numbers. A hero who has taken off a ring may have more true qi than he can hold now; a pill does not take that away.</summary>
    private static float Room(RepeatedField<BpAttribute> attributes) =>
        Math.Max(0, Figures.Cut(attributes.Of(BpAttributeName.Zhengqi)) - attributes.Of(BpAttributeName.Zhenqizhi));
}
