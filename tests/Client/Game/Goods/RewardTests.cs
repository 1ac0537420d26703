/*
 * Checks how the client books rewards, grants, packs and purchases, and what it tells the player
 * about them. A test changes the game directly or through Book, then reads the hero's account or
 * the tips. Tips come up over several frames, so the game has to run through Until or Tick before
 * they can be seen, and a tipstime of 0 shows that none is left. The last test covers the words
 * for numbers inside and outside the lists.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;
using Msg.Reward;
using AddItemType = Mofeng.Client.Game.StGame.AddItemType;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class RewardTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public RewardTests()
    {
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        Game.bp_user.Bagcount = 9;
    }

    private StGame Game => _game.Game;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Of the cell "8|20", 8 is the school to join. The hero stays as he is when 8 is in
    /// Chushimenpai, when he already belongs to school 2, or when the cell holds only 20.
    /// </summary>
    [Theory]
    [InlineData(0, "8|20", "", 8, "恭喜加入少林寺!")]
    [InlineData(0, "8|20", "8", 8, null)] // the hero has left this school before
    [InlineData(2, "8|20", "", 2, null)]
    [InlineData(0, "20", "", 0, null)]
    public void Some_rewards_lead_into_a_school(int school, string cell, string left, int joined, string? tip)
    {
        Game.bp_user.Menpai = school;
        // Without RemoveEmptyEntries the empty string would give one empty part, and int.Parse
        // would throw on it.
        Game.bp_user.Chushimenpai.AddRange(left.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
        var bag = new DataItemBag();
        // Cells are found by their position, and the one under test has index 7. If the columns of
        // the table move, this list has to move with them.
        bag.SetData(["", "1", "", "", "", "", "", cell, "", "", "", "", ""]);
        Game.GiveRewardsinSchool(bag);
        Assert.Equal((joined, tip is not null), (Game.bp_user.Menpai, Game.tipstime > 0));
        if (tip is not null)
            _game.Until(() => _game.ShowsTip(tip));
    }

    /// <summary>
    /// The same reward carries 4 of Jingji in all three cases, but only the reason battle books
    /// them.
    /// </summary>
    [Theory]
    [InlineData(AddItemType.bag, 0, "获得铜币X5　勇气X3", "获得回气丹X2")]
    [InlineData(AddItemType.Taskover, 0)] // shown by the banner of the finished task instead
    [InlineData(AddItemType.battle, 4, "获得铜币X5　勇气X3", "获得回气丹X2")] // tips tell it, because no page of victory is open
    public void A_grant_is_booked_once_and_told_as_its_reason_wants(AddItemType reason, int contestPoints, params string[] tips)
    {
        // Keeps the bag from adding tips of its own about the few cells left, which would mix with
        // the expected ones.
        Game.IsRoleReady = false;
        var grant = new GetItemBagInfoRet
        {
            Field = (int)reason,
            Reward = new() { Coin = 5, Yongqi = 3, Jingji = 4, Exp = 6, Item = { new RewardItem { Id = 32001, NumBag = 2 } } },
        };
        Assert.True(Game.Income.Apply(grant));
        Assert.Equal((5, 3, contestPoints, 2), (Game.bp_user.Coin, Game.bp_user.Yongqi, Game.bp_user.Jingji, Game.Bag.Count("32001")));
        foreach (var tip in tips)
            _game.Until(() => _game.ShowsTip(tip));
        Assert.Equal(0, Game.tipstime);

        // The refused grant still carries its reward, so Coin staying at 5 instead of rising to 10
        // shows that the result is looked at before anything is booked.
        grant.Result = ResultType.Failed;
        grant.Reason = "背包空间不足，请先去整理背包！";
        Assert.False(Game.Income.Apply(grant));
        Assert.Equal(5, Game.bp_user.Coin);
    }

    /// <summary>Only three lines can be seen at once. So money shares one, and so do more than two things.</summary>
    [Theory]
    [InlineData(new int[0], "获得铜币X5　勇气X3")]
    [InlineData(new[] { 31002, 3001 }, "获得铜币X5　勇气X3", "获得精铁X2", "获得止血草X2")]
    [InlineData(new[] { 31002, 3001, 31002 }, "获得铜币X5　勇气X3", "获得精铁X4", "获得止血草X2")]
    [InlineData(new[] { 31002, 3001, 34001 }, "获得铜币X5　勇气X3", "获得精铁X2　止血草X2　烧饼X2")]
    [InlineData(new[] { 31002, 3001, 34001, 32001, 34012, 31081 }, "获得铜币X5　勇气X3", "获得精铁X2　止血草X2　烧饼X2　回气丹X2", "获得米酒X2　经络残图X2")]
    public void Two_things_have_a_line_each_and_more_share_theirs(int[] things, params string[] lines)
    {
        // Equal ids are summed before the lines are made: 31002 twice with 2 each is one thing
        // with X4, so that case still has two things and a line for each. Six kinds fill one line
        // with four and a second with the remaining two.
        Game.GetRewardItem(new() { Coin = 5, Yongqi = 3, Item = { things.Select(static thing => new RewardItem { Id = thing, NumBag = 2 }) } });
        // Runs a fixed number of frames, so that all lines are up together and can be compared in
        // order.
        for (var frame = 0; frame < 15; frame++)
            _game.Tick();
        Assert.Equal(lines, Game.Element.Children.Where(static child => child is { Name: "Tips", Active: true }).Select(tip => tip.Find<Text>("Text").Value));
    }

    [Fact]
    public void The_purse_moves_when_a_pack_pays_money()
    {
        var shown = 0;
        // Reads Coin at the moment of the event. 400 therefore proves that the event was raised,
        // and that it came after the money was booked.
        Game.Action_RefreshMoney += () => shown = Game.bp_user.Coin;
        Game.Book(new GS2C
        {
            Field = GS2C.ConsumeAndGetItemRetFieldNumber,
            ConsumeAndGetItemRet = new() { ItemEffectType = Mofeng.Rules.Sums.ItemEffects.Pack, GetItem = new() { Coin = 400 }, ConsumeItem = new() { Id = 32001, NumBag = 1 } },
        });
        Assert.Equal(400, shown);
    }

    [Fact]
    public void A_purchase_for_money_is_booked_by_the_game_itself()
    {
        // The Gold in the reply is the new total and not the gain: 100 replaces 40, and the tip
        // tells the difference of 60.
        Game.bp_user.Gold = 40;
        Game.Book(new GS2C { Field = GS2C.ChargeVerifyRetFieldNumber, ChargeVerifyRet = new() { Id = 1, Gold = 100 } });
        Assert.Equal((100, 30), (Game.bp_user.Gold, Game.ChargeCardInfo.ContinueDays));
        _game.Until(() => _game.ShowsTip("获得元宝X60!"));
    }

    [Fact]
    public void Numbers_beyond_the_lists_have_their_word()
    {
        // What lies beyond a list is not treated alike. Quality and part have a word for "none",
        // while a rank outside the list falls back to the first rank. Reasons may also have gaps
        // inside the list, as 2 has for removals.
        Assert.Equal(["普通", "传说", "暂无"], new[] { 1, 5, 6 }.Select(Game.GetQuality));
        Assert.Equal(["一阶", "四阶", "一阶", "一阶"], new[] { 0, 4, 5, 7 }.Select(Game.Getequiprank));
        Assert.Equal(["武器", "饰品", "暂无"], new[] { 1, 6, 7 }.Select(Game.Getpart));
        Assert.Equal(["未知类型", "前端代码获得", "战斗", "未知类型"], new[] { 0, 1, 8, 9 }.Select(Game.ClientAddItemType));
        Assert.Equal(["使用", "未知类型", "背包丢弃", "未知类型"], new[] { 1, 2, 15, 16 }.Select(Game.ClientRemoveItemType));
    }
}
