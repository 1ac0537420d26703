/*
 * Checks the client's own account of the bag, with no server involved: what is stacked, refused or
 * removed, how many cells a reward needs, which tips appear, and whether a price can be paid. Most
 * tests set Bagcount first, then fill the bag through Add, which reads the short notation, and
 * compare it with Bag, which writes the same notation back. xUnit builds a new instance for each
 * case, so each one starts with an empty game, while the tables go into the StResource singleton.
 */
using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>Bags are written "32001*2 21000#7": two of item 32001, and piece number 7 of kind 21000.</summary>
[Collection(GameCollection.Name)]
public sealed class BagTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public BagTests() => StResource.GetInstance().ReadFolder(GameContent.Tables);

    private StGame Game => _game.Game;

    /// <summary>
    /// Entries come in the order of listBagData, so an expected string checks places as well as
    /// contents. An empty bag gives an empty string.
    /// </summary>
    private string Bag => string.Join(' ', Game.listBagData.Values.Select(entry =>
        entry.Type == BpItemType.Equipment ? $"{entry.Id}#{entry.Onlyid}" : $"{entry.Id}*{entry.NumBag}"));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// A third piece finds no cell when there is room for two, so 21000#9 is dropped. Id 99999 and
    /// a count of 0 add nothing. A stack at 2147483647 stays there when 9 more are added, instead
    /// of wrapping round to a negative count.
    /// </summary>
    [Theory]
    [InlineData(1, "32001*2 32001*5", "32001*7")] // a stack that the hero has already grows, also in a full bag
    [InlineData(1, "32001*2 3051*1", "32001*2")]
    [InlineData(2, "21000#7 21000#8 21000#9", "21000#7 21000#8")]
    [InlineData(2, "21000#7 32001*1 21001#7", "21001#7 32001*1")] // when a piece is made anew, it stays at its place in the bag
    [InlineData(9, "99999*1 99999#3 32001*0", "")]
    [InlineData(9, "32001*2147483647 32001*9", "32001*2147483647")]
    public void Goods_find_their_place(int room, string added, string bag)
    {
        Game.bp_user.Bagcount = room;
        Add(added);
        Assert.Equal(bag, Bag);
    }

    /// <summary>
    /// Each piece counts as one of its kind, and the first in the bag go first: two of 21000 takes
    /// #7 and #8. Asking for 9 when there are 3 takes those 3, and a stack that falls to 0 loses
    /// its entry.
    /// </summary>
    [Theory]
    [InlineData("32001", 3, "32001*2 21000#7 21000#8 21000#9")]
    [InlineData("32001", 5, "21000#7 21000#8 21000#9")]
    [InlineData("21000", 2, "32001*5 21000#9")]
    [InlineData("21000", 9, "32001*5")]
    [InlineData("3051", 1, "32001*5 21000#7 21000#8 21000#9")]
    public void Some_of_a_kind_are_taken_away(string id, int count, string bag)
    {
        Game.bp_user.Bagcount = 9;
        Add("32001*5 21000#7 21000#8 21000#9");
        Assert.Equal((5, 3, 0), (Game.Bag.Count("32001"), Game.Bag.Count("21000"), Game.Bag.Count("3051")));
        Game.RemoveBagSomeItem(id, count);
        Assert.Equal(bag, Bag);
    }

    /// <summary>
    /// Both stacks together fill two cells. Room for 13 leaves 11, which is not worth a tip, while
    /// 12 leaves 10, which is. With room for 1 the first stack has the only cell, so the pill is
    /// refused.
    /// </summary>
    [Theory]
    [InlineData(13, "32001*1", null)]
    [InlineData(12, "32001*1", "<color=ember>背包格子剩余10</color>")]
    [InlineData(2, "32001*1", "<color=ember>背包格子剩余0</color>")]
    [InlineData(1, "32001*1", "背包空间不足，请先去整理背包！")]
    [InlineData(1, "3051*1", null)] // the hero has a stack of these, so they need no new cell
    public void Room_is_spoken_of_in_play_and_not_while_a_role_is_loaded(int room, string added, string? tip)
    {
        Game.bp_user.Bagcount = room;
        Add("3051*1");
        Assert.Equal(0, Game.tipstime);
        // The first Add must come before this flag is set, because it proves that filling the bag
        // while a role is loaded stays silent.
        Game.IsRoleReady = true;
        Add(added);
        Assert.Equal(tip is not null, Game.tipstime > 0);
        if (tip is not null)
            Until(tip);
    }

    /// <summary>The reward of the last task is a shoe, which shares a cell with the other keepsakes, and a manual.</summary>
    [Theory]
    [InlineData("32001*1", 2)]
    [InlineData("32001*1 35005*1", 1)]
    [InlineData("33024*1 35005*1", 0)]
    public void A_reward_asks_only_for_the_cells_that_it_fills(string bag, int cells)
    {
        Game.bp_user.Bagcount = 9;
        Add(bag);
        Assert.Equal(cells, Game.Bag.CellsFor("110123"));
    }

    [Fact]
    public void Goods_without_room_are_not_told_of_as_gained()
    {
        // The first 3051 takes the only cell, 32001 is refused, and the second 3051 joins its
        // stack. The gain is told as one sum, 1 + 2 = 3.
        Game.bp_user.Bagcount = 1;
        Game.IsRoleReady = true;
        Game.GetRewardItem(new() { Item = { new RewardItem { Id = 3051, NumBag = 1 }, new RewardItem { Id = 32001, NumBag = 1 }, new RewardItem { Id = 3051, NumBag = 2 } } });
        foreach (var tip in new[] { "<color=ember>背包格子剩余0</color>", "获得金创药X3", "背包空间不足，请先去整理背包！" })
            Until(tip);
        Assert.Equal(0, Game.tipstime);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(5, true)]
    [InlineData(6, false)]
    public void The_bag_can_be_enlarged_until_the_last_step(int step, bool canGrow)
    {
        Game.bp_user.Expandid = step;
        Assert.Equal(canGrow, Game.Bag.NextExpansion is not null);
    }

    [Theory]
    [InlineData(60, 1, true)]
    [InlineData(59, 1, false)]
    [InlineData(60, 0, false)]
    public void A_price_wants_every_part_of_it(int coins, int stones, bool canPay)
    {
        Game.bp_user.Bagcount = 9;
        Game.bp_user.Coin = coins;
        Add($"31031*{stones}");
        Assert.Equal(canPay, Game.Spending.CanPay("300001"));
        // The pattern is also false for null, so one line covers both the price that is returned
        // and its absence.
        Assert.Equal(canPay, Game.xiaohaocailiao("300001", (int)StGame.RemoveItemType.zhizuo) is { Coin: 60 });
        // A price id without a row counts as payable, whatever the hero owns.
        Assert.True(Game.Spending.CanPay("no such bag"));
    }

    [Fact]
    public void Better_pieces_and_those_for_a_free_part_are_worth_a_look()
    {
        Game.bp_user.Bagcount = 9;
        Add("21000#7");
        Assert.False(Game.Gear.HasBetterInBag); // the hero lacks the attributes to wear it
        Game.bp_user.Attributes.AddRange(Enumerable.Range(0, 60).Select(static _ => new BpAttribute { Value = 99 }));
        Assert.True(Game.Gear.HasBetterInBag);
        // The entry is fetched before it leaves the bag, since listBagData is keyed by Onlyid and
        // could not give it afterwards.
        var billhook = Game.listBagData["7"];
        Game.bp_user.Item.Add(billhook);
        Game.RemoveBagItem("7", 1);
        Add("21000#8");
        Assert.False(Game.Gear.HasBetterInBag);
        Add("21001#9");
        Assert.True(Game.Gear.HasBetterInBag);
        // The first number is the place among the worn pieces; 999 means that the piece is not
        // worn.
        Assert.Equal((0, 999), (Game.GetBpuserItemindex(7), Game.GetBpuserItemindex(8)));
    }

    /// <summary>
    /// Splitting at both marks gives the id and one number, which is the Onlyid after "#" and the
    /// count after "*". An entry without a mark throws, because there is no second part.
    /// </summary>
    private void Add(string goods)
    {
        foreach (var entry in goods.Split(' '))
        {
            var parts = entry.Split('*', '#');
            var isPiece = entry.Contains('#');
            Game.AddItemtoBag(parts[0], isPiece ? parts[1] : "0", isPiece ? 1 : int.Parse(parts[1], CultureInfo.InvariantCulture), [], true, 0, [], 0);
        }
    }

    private void Until(string tip) => _game.Until(() => _game.ShowsTip(tip));
}
