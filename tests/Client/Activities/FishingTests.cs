/*
 * Fishes on the client's fishing page, where one button both casts and pulls. Cast and Pull press
 * it and wait until it can be pressed again, so a test goes on only after the answer. Each test
 * starts with new account data, for which the page shows its help on opening.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Activities;

[Collection(GameCollection.Name)]
public sealed class FishingTests : IAsyncLifetime
{
    private const string Help = "textshuoming";

    private WorldGame _world = null!;
    private Element _page = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Game.accountdata = new StGame.Account();
        _world.User.CurrentMapName = "20012";
        _page = _world.OpenPage("FishPanel");
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void Too_early_costs_nothing_and_patience_fills_the_basket()
    {
        Cast();
        Pull();
        _world.WaitForTip("鱼还没有上钩！");
        // Pulling before the bite leaves the vigour untouched.
        Assert.Equal("100/100", _page.Find<Text>("skill/vigour").Value);

        var basket = _page.Find<Rows>("catch");
        // A pull may bring nothing, so the test casts up to 20 times until the basket holds
        // something.
        for (var tries = 0; basket.Count == 0 && tries < 20; tries++)
        {
            Cast();
            Assert.False(_page.Find("water/bite").Active); // the sign of a bite is hidden, also at the second cast
            _world.Until(() => _page.Find("water/bite").Active);
            Pull();
            // The mask has to be gone before the basket is counted or the next cast is made.
            _world.Until(() => !_page.Find("mask").Active);
        }

        Assert.NotEqual(0, basket.Count);
        Assert.NotEqual(100, _world.User.Vitality);
        _world.Agrees();
    }

    [Fact]
    public void Who_sleeps_loses_his_fish()
    {
        Cast();
        _world.Pass(TimeSpan.FromMinutes(5));
        Pull();
        _world.WaitForTip("鱼跑掉了！");
        Assert.Equal(0, _page.Find<Rows>("catch").Count);
        _world.Agrees();

        Cast();
        // At 5 the fish bites, and 2 later the sign is gone though nobody pulled.
        _world.Hurry(5);
        Assert.True(_page.Find("water/bite").Active);
        _world.Hurry(2);
        Assert.False(_page.Find("water/bite").Active); // the hero has not pulled, and the fish has gone
    }

    [Fact]
    public void Each_role_is_told_once_how_it_goes()
    {
        // InitializeAsync has already opened the page, so the help is there. The second opening
        // has the same account and stays without it.
        Assert.NotNull(_world.Game.Element.TryFind(Help));
        _world.Game.Element.Find(Help).Destroy();
        _page.Destroy();
        _page = _world.OpenPage("FishPanel");
        Assert.Null(_world.Game.Element.TryFind(Help));
    }

    private Button Start => _page.Find<Button>("start");

    private void Cast()
    {
        Start.Click();
        _world.Until(() => _page.Find("water").Active && Start.Interactable);
    }

    private void Pull()
    {
        Start.Click();
        _world.Until(() => Start.Interactable);
        Assert.False(_page.Find("water").Active);
    }
}
