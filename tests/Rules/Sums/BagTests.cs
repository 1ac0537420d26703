/*
 * Checks what a reward bag yields, how many cells things take up and whether a role can pay a
 * price, all on one small set of tables. Bag 500 is the reward with certain and random entries;
 * bag 600 serves as the price. Scripted dice make the draws repeatable, and their order is part of
 * what is tested: first the roll over all random entries, then one draw for each group given.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Bag = Mofeng.Rules.Tables.DataItemBag.DataHeader;
using Group = Mofeng.Rules.Tables.DataDropGroup.DataHeader;

namespace Mofeng.Tests.Rules.Sums;

public class BagTests
{
    private static GameTables Tables() => new SmallTables()
        .Add("Parameter.csv", (DataParameter.DataHeader.LUC_TO_DROP, 10))
        .Add("item.csv", (DataItem.DataHeader.SERIAL, 32001), (DataItem.DataHeader.NAME, "回气丹"))
        .Add("item.csv", (DataItem.DataHeader.SERIAL, 32002), (DataItem.DataHeader.NAME, "金创药"))
        .Add("item.csv", (DataItem.DataHeader.SERIAL, 35021), (DataItem.DataHeader.kind, 4))
        .Add("item.csv", (DataItem.DataHeader.SERIAL, 35031), (DataItem.DataHeader.kind, 4))
        .Add("item.csv", (DataItem.DataHeader.SERIAL, 35032), (DataItem.DataHeader.kind, 4))
        .Add("Equipment.csv", (DataEquipment.DataHeader.SERIAL, 21000), (DataEquipment.DataHeader.NAME, "木剑"))
        .Add("DropGroup.csv", (Group.SERIAL, 1), (Group.ITEM, "32001|2;99999|1;21000|1"))
        .Add("DropGroup.csv", (Group.SERIAL, 2), (Group.ITEM, "32001|1|1;32002|3|3;21000|1|6"))
        .Add("itembag.csv", (Bag.SERIAL, 500), (Bag.COIN, 100), (Bag.GOLD, 5), (Bag.LILIAN, ""), (Bag.SHENGWANG, 3), (Bag.GONGXIAN, "8|20"),
            (Bag.yongqi, 4), (Bag.DROPITEM, 1), (Bag.DROPRND, "2|0.3;2|0.6;9|100;2|100"))
        .Add("itembag.csv", (Bag.SERIAL, 600), (Bag.COIN, 100), (Bag.GONGXIAN, 7), (Bag.LILIAN, 9), (Bag.DROPITEM, 1));

    /// <summary>
    /// Luck 5 leaves the chances as they are: 0.3 is met up to 30 and 0.6 up to 60. Luck 7 adds two
    /// points of 10 percent, so 30 becomes 36. In group 2 the weights 1, 3 and 6 give 32001 for a
    /// draw of 1, 32002 for 2 to 4 and 21000 for 5 to 10. Group 9 has no row and uses up no draw.
    /// </summary>
    [Theory]
    // luck, the number that decides which random entries are given, the draws within their groups, and the things
    [InlineData(5, 30, new[] { 1, 4, 5 }, "32001x1 32002x3 21000x1")]
    [InlineData(5, 31, new[] { 10, 2 }, "21000x1 32002x3")]
    [InlineData(5, 61, new[] { 1 }, "32001x1")]
    [InlineData(7, 36, new[] { 1, 1, 1 }, "32001x1 32001x1 32001x1")]
    public void One_roll_decides_over_all_random_entries(float luck, int roll, int[] draws, string drawn)
    {
        var tables = Tables();
        var dice = new Dice([roll, .. draws]);

        var bag = RewardBag.Roll(tables.data_itembag["500"], luck, tables, dice);

        Assert.True(dice.AllRolled);
        // Item 99999 of group 1 is in no table and is left out.
        Assert.Equal("32001x2 21000x1 " + drawn, string.Join(' ', bag.Item.Select(item => $"{item.Id}x{item.NumBag}")));
        Assert.Equal("木剑", bag.Item[1].Name);
        // The blank LILIAN cell counts as 0, and "8|20" gives 20; its 8 is the school, as the next
        // test shows.
        Assert.Equal((100, 5, 0, 3, 20, 4), (bag.Coin, bag.Gold, bag.Lilian, bag.Shengwang, bag.Gongxian, bag.Yongqi));
    }

    [Fact]
    public void Some_bags_lead_into_a_school()
    {
        var tables = Tables();
        Assert.Equal((8, 20), RewardBag.School(tables.data_itembag["500"]));
        Assert.Null(RewardBag.School(tables.data_itembag["600"]));
    }

    [Fact]
    public void Room_is_asked_for_what_is_certain()
    {
        var tables = Tables();
        // The 3 are the entries of group 1, with the unknown 99999 among them; the 2 fit the
        // random entries with chance 100.
        Assert.Equal(3 + 2, RewardBag.CertainEntries(tables.data_itembag["500"], tables));
        Assert.Equal(0, RewardBag.CertainEntries(null, tables));

        (int, int)[] things = [(32001, 9), (32001, 1), (32002, 5), (21000, 3)];
        // Both lots of 32001 share a cell, but three pieces of equipment need three.
        Assert.Equal(1 + 1 + 3, BagRoom.Cells(things, tables));
        Assert.Equal(1 + 1 + 3 + 1, BagRoom.Cells([.. things, (35031, 1), (35032, 1), (35021, 8)], tables)); // keepsakes share one cell
    }

    /// <summary>
    /// The first row holds just enough of everything, and each later row lacks one unit of one
    /// thing.
    /// </summary>
    [Theory]
    [InlineData(100, 7, 9, 2, true)]
    [InlineData(99, 7, 9, 2, false)]
    [InlineData(100, 6, 9, 2, false)]
    [InlineData(100, 7, 8, 2, false)]
    [InlineData(100, 7, 9, 1, false)]
    public void A_price_is_paid_in_full_or_not_at_all(int coin, int gongxian, int lilian, int pills, bool can)
    {
        var price = PriceBag.Of("600", Tables());
        var role = new BpUser { Coin = coin, Gongxian = gongxian, Lilianzhi = lilian };

        Assert.Equal(can, PriceBag.CanPay(price, role, id => id == 32001 ? pills : 1));
    }

    [Fact]
    public void What_names_no_bag_is_free() =>
        Assert.True(PriceBag.CanPay(PriceBag.Of("0", Tables()), new BpUser(), _ => 0));
}
