/*
 * Plays the client against a server whose answers the test sends itself. Open puts a Counter page
 * on the canvas and registers it as an observer, its Ask sends a request through
 * StNetworkController, and _server replies or hangs. Nothing arrives until the game ticks, so
 * tests wait with Tick or Until and then compare the coins of the user with what the pages have
 * heard.
 */
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Net;

/// <summary>
/// Pages send requests to the server. Before it answers, the player may close the page, open it a second time, or let it ask for another
/// thing.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class AskTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private readonly OtherEnd _server = new();

    public AskTests() => _server.Join(_game);

    /// <summary>
    /// The client goes first, while the other end of its link still exists.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void An_answer_is_booked_once_whoever_looks(int pages, bool closed)
    {
        var counters = Enumerable.Range(0, pages).Select(_ => Open()).ToList();
        // Only the first page asks, yet each open page hears the answer together with what it was
        // about.
        counters[0].Ask("刀");
        if (closed)
            counters[0].Element.Destroy();
        _server.Send(Yield(coins: 5));
        _game.Until(() => _game.Game.bp_user.Coin == 5);
        // One tick more would reveal a second booking: two pages looking must give 5 coins, not
        // 10.
        _game.Tick();
        Assert.Equal(5, _game.Game.bp_user.Coin);
        Assert.All(counters, page => Assert.Equal(closed ? [] : ["刀"], page.Heard));
    }

    [Fact]
    public void A_late_answer_finds_what_it_was_for()
    {
        var page = Open();
        page.Ask("彪子");
        page.Ask("豆苗");
        // Both answers are sent together, and each must be matched to its request in the order of
        // asking.
        _server.Send(Yield(1), Yield(2));
        _game.Until(() => page.Heard.Count == 2);
        Assert.Equal(["彪子", "豆苗"], page.Heard);
    }

    [Fact]
    public void A_refusal_is_told_even_when_its_page_has_gone()
    {
        var page = Open();
        page.Ask("刀");
        page.Element.Destroy();
        // The refusal still carries a reward of 5 coins, which must not be booked.
        var refusal = Yield(5);
        (refusal.DecomposeEquipmentRet.Result, refusal.DecomposeEquipmentRet.Reason) = (ResultType.Failed, "这把刀拆不得！");
        _server.Send(refusal);
        _game.Until(() => _game.ShowsTip("这把刀拆不得！"));
        Assert.Equal(0, _game.Game.bp_user.Coin);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pressed_button_comes_back_with_the_answer_and_without_it(bool isAnswered)
    {
        var page = Open();
        page.Ask("刀");
        Assert.False(page.Button.Interactable);
        if (isAnswered)
            _server.Send(Yield(1));
        else
            _server.Hang();
        // When the server hangs, the button must come back as well, and the request counts as
        // missed exactly once.
        _game.Until(() => page.Button.Interactable);
        Assert.Equal(isAnswered ? 0 : 1, page.Missed);
    }

    /// <summary>The player does not see an empty page first, unless the server takes its time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_page_that_asks_while_it_opens_is_shown_with_its_answer(bool isAnswered)
    {
        const int LongestWait = 4;
        var page = Open();
        page.Ask("刀");
        if (isAnswered)
            _server.Send(Yield(1));
        var frames = 0;
        do
        {
            // The pause gives the answer time to come over the link; without an answer there is
            // nothing to wait for.
            Thread.Sleep(isAnswered ? 20 : 0);
            _game.Tick();
            frames++;
            // Draw reports whether the frame was shown: it must be held back until the answer is
            // there, but no longer than the fourth frame.
            Assert.Equal(page.Heard.Count > 0 || frames == LongestWait, _game.Stage.Draw());
        }
        while (page.Heard.Count == 0 && frames < LongestWait);
    }

    [Fact]
    public void What_comes_behind_a_role_is_booked_to_that_role()
    {
        _server.Send(new GS2C { Field = GS2C.ClientDataFieldNumber, ClientData = new() }, Yield(5), new GS2C { Field = GS2C.PongFieldNumber, Pong = new() });
        // Nobody takes the role yet, so the coins behind it have to wait, however many ticks pass.
        for (var i = 0; i < 20; i++)
            _game.Tick();
        Assert.Equal(0, _game.Game.bp_user.Coin);
        // Once an observer for the role is there, the messages behind it are let through and the 5
        // coins are booked.
        var slots = new Ear(GS2C.ClientDataFieldNumber);
        _game.Link.AddObserverReceive(slots);
        _game.Until(() => _game.Game.bp_user.Coin == 5);
    }

    private static GS2C Yield(int coins) =>
        new() { Field = GS2C.DecomposeEquipmentRetFieldNumber, DecomposeEquipmentRet = new() { Reward = new() { Coin = coins } } };

    private Counter Open()
    {
        var page = new Element("Counter", _game.Stage.Canvas).Add<Counter>();
        _game.Link.AddObserverReceive(page);
        return page;
    }

    /// <summary>A page that asks the server to take pieces of equipment apart.</summary>
    private sealed class Counter : Component, IMessageObserver
    {
        public List<string?> Heard { get; } = [];

        public int Missed { get; private set; }

        public Button Button { get; private set; } = null!;

        /// <summary>
        /// The subject travels with the request and is handed back by About when the answer is
        /// read; the last argument runs when no answer comes.
        /// </summary>
        public void Ask(string about) =>
            StNetworkController.GetInstance().Ask(this, new C2GS { DecomposeEquipment = new() }, about, Button, () => Missed++);

        /// <summary>
        /// Returning true tells that the message was meant for this page; other kinds are left
        /// alone.
        /// </summary>
        public bool Read(GS2C message)
        {
            if (message.Field != GS2C.DecomposeEquipmentRetFieldNumber)
                return false;
            Heard.Add(StNetworkController.GetInstance().About<string>());
            return true;
        }

        /// <summary>
        /// Tests use the button right after Open, without a tick between, so it has to exist as
        /// soon as the component is added.
        /// </summary>
        protected override void Wake() => Button = new Element("button", Element).Add<Button>();
    }
}
