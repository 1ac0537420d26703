/*
 * Plays a player who pays for something and keeps pressing, and compares a text of his purse and
 * bag before and after. Open brings up the page, See waits until a named thing is visible, and
 * Press sends a full press to its middle. One theory repeats pointer presses where the last window
 * closed, one repeats Enter while a question is open, and one compares the columns of prices and
 * answer.
 */
using System.Numerics;
using Mofeng.Client.Forge;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Robot;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// A player who has just paid goes on pressing at the same place, twice a second. That is slow enough for each press to count.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class PressingOnTests : IAsyncLifetime
{
    private const string Town = "20031";
    private const int Spear = 21001, Coat = 22011, Times = 8;

    private WorldGame _world = null!;

    private Stage Stage => _world.Game.Stage;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            var user = player.User;
            (user.Gold, user.Coin, user.Jingji, user.Yongqi, user.Gongxian, user.Bagcount) = (9000, 90_000, 900, 900, 900, 200);
            player.Record.Prestige.Add(new PopularityInfo { MapId = int.Parse(Town), Level = 3, Unseal = true });
        });
        foreach (var thing in new[] { 3051, 31001, 31002, 31003, 31011, 31012, 31021, 31031, 31032, 31033, 31071, 32001, 34012 })
            _world.Find(thing, 50);
        // Even numbers give a spear and odd ones a coat, so there are six of each.
        for (var piece = 0; piece < 12; piece++)
            _world.Have(piece % 2 == 0 ? Spear : Coat, "23|1|1");
        for (var function = 2; function <= 12; function++)
            _world.Game.setFunconUnlock(function);
        _world.User.Guide = 100;
        _world.User.CurrentMapName = Town;
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    /// <summary>When the window closes after the payment, no button that costs something may lie at the same place.</summary>
    [Theory]
    [InlineData("ShopScr", "Row/buy#5", "panel/buy")]
    [InlineData("RankShop", "Row/buy", "确认")]
    [InlineData("TowerShop", "Row/buy#2", "确认")]
    [InlineData("PrestigePanel", "Row/give", "panel/confirm")]
    [InlineData("ComposePage 13107", "btnlist/4", "resert/Button", "确认")]
    [InlineData("RoleBagandInfoScr", "背包", "竹枪", "item/panel/btnlist/3", "确认")]
    [InlineData("RoleBagandInfoScr", "背包", "渡客长衫", "item/panel/btnlist/4", "确认")]
    [InlineData("RoleBagandInfoScr", "背包", "米酒", "itemPre/panel/btnlist/3", "Choosenum/buy")]
    [InlineData("RoleBagandInfoScr", "背包", "金创药", "itemPre/panel/btnlist/1", "Choosenum/buy")]
    [InlineData("RoleBagandInfoScr", "背包", "btn_expend", "确认")]
    [InlineData("zengsong 10101", "Bag/Content/Row#3", "btnlist/1", "Choosenum/buy")]
    [InlineData("Rank", "Image_add", "确认")]
    [InlineData("Tower", "Btnlist/Add", "确认")]
    public void Nothing_else_is_paid_where_the_last_window_has_closed(string name, params string[] presses)
    {
        Open(name);
        var before = Belongings();
        var place = Vector2.Zero;
        foreach (var press in presses)
        {
            // Looked up anew for each press, since the next button may appear only after the one
            // before. After the loop this still holds the place of the last press, where the
            // further ones go.
            place = See(press).Middle;
            _world.Pass(0.5); // the player reads the question first
            Press(place);
        }

        var paid = Belongings();
        // Without a real payment the comparison at the end would hold trivially.
        Assert.NotEqual(before, paid);
        for (var more = 0; more < Times; more++)
        {
            // With the two ticks in Press this makes 0.48 seconds from one press to the next,
            // besides the time that settling takes.
            _world.Pass(0.45);
            Press(place);
        }

        Assert.Equal(paid, Belongings());
        // A fight could begin without changing the purse or the bag, so it is checked separately.
        Assert.False(_world.Shows("Battle"));
    }

    /// <summary>
    /// The player may have meant Enter for the page below. So a key does not answer a question about a thing that would be lost for good.
    /// </summary>
    [Theory]
    [InlineData("ComposePage 13107", "btnlist/4", "resert/Button")]
    [InlineData("RoleBagandInfoScr", "背包", "竹枪", "item/panel/btnlist/3")]
    [InlineData("RoleBagandInfoScr", "背包", "竹枪", "item/panel/btnlist/4")]
    [InlineData("RoleBagandInfoScr", "背包", "米酒", "itemPre/panel/btnlist/3")]
    public void Nothing_goes_for_good_by_a_key(string name, params string[] presses)
    {
        Open(name);
        foreach (var press in presses)
            Press(See(press).Middle);
        // Taken after the last press, when the question is open but not answered. Whatever changes
        // from here on was caused by the key.
        var before = Belongings();
        for (var more = 0; more < Times; more++)
        {
            Stage.Keyboard.Press(Key.Enter);
            Stage.Keyboard.Release(Key.Enter);
            _world.Settle();
            _world.Pass(0.2);
        }

        Assert.Equal(before, Belongings());
    }

    /// <summary>Prices and the button for yes never stand below each other, so this holds however far the player has scrolled.</summary>
    [Theory]
    [InlineData("ShopScr", "panel/buy")]
    [InlineData("RankShop", "确认")]
    [InlineData("TowerShop", "确认")]
    public void No_price_stands_in_one_column_with_the_answer(string shop, string answer)
    {
        Open(shop);
        _world.Until(() => Find("Row/buy").Count > 0);
        // The boxes are measured before the window opens, because it is the list below that the
        // player would hit after it closes.
        var prices = Find("Row/buy");
        Press(prices[0].Middle);
        var yes = See(answer);
        // Two columns overlap when each begins before the other ends. A price from 100 to 200 and
        // an answer from 200 to 300 only touch and pass, while a price reaching to 210 would fail.
        Assert.DoesNotContain(prices, price => price.Max.X > yes.Min.X && price.Min.X < yes.Max.X);
    }

    /// <summary>
    /// The bag entries are sorted, so a mere change of their order does not count as a payment.
    /// </summary>
    private string Belongings() => string.Join(' ',
        [
            $"{_world.User.Gold} {_world.User.Coin} {_world.User.Jingji} {_world.User.Yongqi}",
            .. _world.Game.listBagData.Values.Select(static one => $"{one.Id}*{one.NumBag}").Order(StringComparer.Ordinal),
        ]);

    private void Open(string name)
    {
        // A second word says whom or what the page is about: "ComposePage 13107" gives the page
        // ComposePage and 13107, while "ShopScr" leaves the second part empty.
        var (page, whose) = name.Split(' ') is [var one, var other] ? (one, other) : (name, "");
        var element = _world.OpenPage(page);
        // The forge takes the key itself. Other pages with a second word are given the row that
        // the table of persons has for it.
        if (element.GetOrNull<ComposePage>() is { } forge && whose.Length > 0)
            forge.Init(whose);
        else if (whose.Length > 0)
            element.GetOrNull<IPageAbout<DataNPC>>()!.Init(WorldGame.Tables.GetDataNPC(whose)!);
        _world.Settle();
    }

    /// <summary>
    /// The command parser gets names that begin with a letter outside ASCII in quotes: Row/buy#5
    /// becomes tap Row/buy#5, but 确认 becomes tap "确认". Only the first character decides.
    /// </summary>
    private List<Seen> Find(string what) => Sight.Find(Stage, RobotCommand.Parse("tap " + (char.IsAscii(what[0]) ? what : $"\"{what}\""))!.What!);

    private Seen See(string what)
    {
        // Find gives an empty list while the thing is not visible, so the first entry may be read
        // only after this wait.
        _world.Until(() => Find(what).Count > 0);
        return Find(what)[0];
    }

    private void Press(Vector2 place)
    {
        Stage.Pointer.Press(place);
        // The stage ticks between down and up, so that the two arrive in different frames like a
        // real press.
        Stage.Tick(0.02);
        Stage.Pointer.Release(place);
        Stage.Tick(0.01);
        _world.Settle();
    }
}
