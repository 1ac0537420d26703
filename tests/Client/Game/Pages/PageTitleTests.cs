/*
 * Checks the title bar that shows the player's money and leads back or to the shop. The bar is
 * opened inside a page of its own, and the tests change the user's data, raise the game's refresh
 * hook, click or press Escape, and then look at texts, visible parts and whether the page still
 * stands.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class PageTitleTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private readonly Element _page;
    private readonly PageTitle _title;

    public PageTitleTests()
    {
        _page = new Element("Page", _game.Stage.Canvas);
        // The bar hangs below the page, so destroying the page takes it along, and its hook with
        // it.
        _title = StResource.GetInstance().Pages.Open<PageTitle>("HeaderBar", _page);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Money_follows_its_hook_until_the_page_is_gone()
    {
        _game.Game.bp_user.Coin = 1_000_000;
        _game.Game.Action_RefreshMoney?.Invoke();
        // 万 is ten thousand, so 1,000,000 is shown as 100 of them.
        Assert.Equal("100万", _title.Element.Find<Text>("Image_coin/Text").Value);

        _page.Destroy();
        // A delegate field is null once its last handler is removed, so this proves that the bar
        // has let go. A handler left behind would write to a destroyed text.
        Assert.Null(_game.Game.Action_RefreshMoney);
    }

    [Fact]
    public void Further_money_shows_where_it_is_asked_for()
    {
        _game.Game.bp_user.Yongqi = 42;
        _title.RefeshOtherHuobi(0, 0, 1, 2);

        Assert.Equal("42", _title.Element.Find<Text>("Image_yongqi/Text").Value);
        Assert.Equal((true, true, false, false), (Shows("Image_yongqi"), Shows("bg (2)"), Shows("Image_jingji"), Shows("bg (3)")));

        // The hook alone must bring 42 down to 40, without a second call of RefeshOtherHuobi, and
        // the part must stay visible.
        _game.Game.bp_user.Yongqi = 40;
        _game.Game.Action_RefreshMoney?.Invoke();
        Assert.Equal(("40", true), (_title.Element.Find<Text>("Image_yongqi/Text").Value, Shows("bg (2)")));
    }

    [Fact]
    public void Shop_stays_closed_until_its_function_opens()
    {
        var opened = 0;
        _game.Game.OpenShop += () => opened++;
        _title.SetBackAction(_page.Destroy);
        var gold = _title.Element.Find<Button>("Image_gold/Image");

        gold.Click();
        // The locked click must do nothing at all: the shop is not asked for, and the back action
        // does not close the page either.
        Assert.Equal((0, false), (opened, _page.IsDestroyed));

        _game.Game.ListUnlockData.Add(new UnlockTool { Id = 10, IsUnlock = true });
        gold.Click();
        // With function 10 unlocked, one click does both: it raises OpenShop and runs the back
        // action.
        Assert.Equal((1, true), (opened, _page.IsDestroyed));
    }

    [Fact]
    public void Back_key_leaves_the_page_before_it_asks_to_quit()
    {
        _title.SetBackAction(_page.Destroy);

        // The page's back action uses up the first Escape. With the page gone, the second one
        // reaches the question about quitting.
        _game.Press(Key.Escape);
        Assert.Equal((true, false), (_page.IsDestroyed, _game.Game.notice.IsAsking));

        _game.Press(Key.Escape);
        Assert.True(_game.Game.notice.IsAsking);
    }

    private bool Shows(string part) => _title.Element.Find(part).Active;
}
