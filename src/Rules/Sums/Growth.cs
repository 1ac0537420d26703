using Google.Protobuf.Collections;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>The four talents of a hero make him gain more or less of an attribute each time.</summary>
public static class Growth
{
    /// <summary>How much a talent multiplies gains. 5 is the ordinary talent and changes nothing.</summary>
    public static float Factor(float talent, GameTables tables) =>
        (talent - 5) * tables.data_parameter.GetFloat(C_GROW_PCT) / 100 + 1;

    /// <summary>Physique lets force and inner power grow faster, constitution health and defence. No talent changes the others.</summary>
    public static float Factor(BpAttributeName gained, RepeatedField<BpAttribute> attributes, GameTables tables) => gained switch
    {
        BpAttributeName.Atk or BpAttributeName.Nei => Factor(attributes.Of(BpAttributeName.Mus), tables),
        BpAttributeName.Hp or BpAttributeName.Def => Factor(attributes.Of(BpAttributeName.Sta), tables),
        _ => 1,
    };

    /// <summary>A gain as the list that is booked and sent. Inner power raises the most true qi one can hold as well.</summary>
    public static List<AttrChange> Gain(BpAttributeName attribute, float amount, GameTables tables)
    {
        var changes = new List<AttrChange> { new() { Field = (int)attribute, Value = amount } };
        if (attribute == BpAttributeName.Nei)
            changes.Add(new() { Field = (int)BpAttributeName.Zhengqi, Value = amount * tables.data_parameter.GetFloat(zhenqi_per_nei) });
        return changes;
    }
}
