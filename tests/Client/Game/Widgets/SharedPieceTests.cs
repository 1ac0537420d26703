/*
 * Plays with three widgets that pages share, opened from the page library onto the canvas of a
 * WaitingGame. Each test acts as the player or the game would, by typing, filling the purse or
 * choosing a tab, and then compares the widget's state with what it shows and what it reports
 * through Changed. xUnit makes a new instance of the class for each test case, so every row of
 * typed amounts begins with its own game, which Dispose ends.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Game;

/// <summary>The pieces that many pages share, such as Amount and Price.</summary>
[Collection(GameCollection.Name)]
public sealed class SharedPieceTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(20, "7", 7, "7")]
    [InlineData(20, "007", 7, "7")]
    [InlineData(20, "1a2", 12, "12")]
    [InlineData(20, "21", 20, "20")]
    [InlineData(20, "99999999999", 20, "20")]
    [InlineData(20, "0", 1, "")]
    [InlineData(20, "", 1, "")]
    [InlineData(0, "5", 0, "0")]
    public void A_typed_amount_makes_sense(int most, string typed, int value, string left)
    {
        var amount = Open<Amount>("Amount");
        // Starts from the present value, so a row also passes if the amount does not change and
        // Changed stays silent.
        var heard = amount.Value;
        amount.Changed += now => heard = now;
        amount.Most = most;

        var field = amount.Element.Find<InputField>("number");
        field.Focus();
        field.Value = typed;
        // With 20 as the most, "1a2" loses its letter and gives 12, while "21" is cut to 20 in the
        // field too. "0" counts as 1 but leaves the field empty.
        Assert.Equal((value, value, left), (amount.Value, heard, field.Value));

        // The field stays empty only while the player writes in it.
        _game.Stage.Keyboard.SetFocus(null);
        // Without the focus, the next tick writes the value back: the field emptied by "0" now
        // reads 1.
        _game.Tick();
        Assert.Equal($"{value}", field.Value);
    }

    [Fact]
    public void A_price_follows_the_purse()
    {
        var price = Open<Price>("Price");
        price.Show(Money.Coin, 50);
        Assert.Equal((false, "<color=#A63A2B>0</color>/50"), (price.IsEnough, price.Element.Child(1).Find<Text>("Text").Value));
        _game.Game.GetUser().Coin = 50;
        _game.Game.RefreshMoney();
        Assert.True(price.IsEnough);
    }

    [Fact]
    public void One_tab_is_chosen_and_shows_its_page()
    {
        var tabs = Open<Tabs>("FlatTabs");
        var sample = StResource.GetInstance().Pages.Open("FlatTab", tabs.Element);
        // The sample and its copy are the two tabs, one for each page below.
        sample.Copy();
        Element[] pages = [new("first", _game.Stage.Canvas), new("second", _game.Stage.Canvas)];
        tabs.SetPages(pages);
        List<int> heard = [];
        tabs.Changed += heard.Add;
        Assert.Equal([true, false], pages.Select(page => page.Active));

        tabs.Chosen = 1;
        // Choosing the same tab again must not raise Changed, so only one 1 is heard.
        tabs.Chosen = 1;
        Assert.Equal([1], heard);
        Assert.Equal([false, true], pages.Select(page => page.Active));
        Assert.Equal([true, false], tabs.Element.Children.Select(tab => tab.Get<Button>().Interactable));
    }

    private T Open<T>(string name) where T : Component => StResource.GetInstance().Pages.Open<T>(name, _game.Stage.Canvas);
}
