using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataItemBag.DataHeader;

namespace Mofeng.Rules.Sums;

/// <summary>Rows of itembag.csv that are used as rewards.</summary>
public static class RewardBag
{
    /// <summary>Draws what a reward contains. Nobody gets it yet.</summary>
    public static BpItemBag Roll(DataItemBag bag, float luck, GameTables tables, Random random)
    {
        var rolled = new BpItemBag
        {
            Coin = bag.GetInt(COIN),
            Gold = bag.GetInt(GOLD),
            Lilian = bag.GetInt(LILIAN),
            Shengwang = bag.GetInt(SHENGWANG),
            Gongxian = School(bag) is { } school ? school.Contribution : bag.GetInt(GONGXIAN),
            Yongqi = bag.GetInt(yongqi),
        };

        foreach (var entry in Catalogue.Group(bag.GetData(DROPITEM), tables))
            if (Catalogue.Item(entry, tables) is { } item)
                rolled.Item.Add(item);

        // One random number decides about all entries with a chance. So a rare entry never comes without the more common ones.
        var roll = random.Next(1, 101);
        var favour = (luck - 5) * tables.data_parameter.GetInt(DataParameter.DataHeader.LUC_TO_DROP) + 100;
        foreach (var entry in ListCell.Entries(bag.GetData(DROPRND)))
            if (Catalogue.Group(entry[0], tables) is { Length: > 0 } group && roll <= favour * entry.Float(1)
                && Draw(group, random) is { } drawn && Catalogue.Item(drawn, tables) is { } item)
                rolled.Item.Add(item);

        return rolled;
    }

    /// <summary>The school that the hero joins with this reward: "8|20" is school 8 with 20 contribution.</summary>
    public static (int Id, int Contribution)? School(DataItemBag bag) =>
        ListCell.Single(bag.GetData(GONGXIAN)) is { Count: 2 } parts ? (parts.Int(0), parts.Int(1)) : null;

    /// <summary>
    /// How many kinds of things the reward contains for certain. The game asks for so much room in the bag before it is given.
    /// </summary>
    public static int CertainEntries(DataItemBag? bag, GameTables tables) =>
        bag is null ? 0
        : Catalogue.Group(bag.GetData(DROPITEM), tables).Length
            + ListCell.Entries(bag.GetData(DROPRND)).Count(entry => entry.Int(0) != 0 && entry.Int(1) == 100);

    private static Entry? Draw(Entry[] group, Random random)
    {
        var total = group.Sum(entry => entry.Int(2));
        if (total < 1)
            return null;

        var drawn = random.Next(1, total + 1);
        foreach (var entry in group)
            if ((drawn -= entry.Int(2)) <= 0)
                return entry;
        return null;
    }
}
