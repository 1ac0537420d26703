/*
 * Plays the login page of a game against a real local server, and checks what the player sees,
 * what is saved and what the log tells. xUnit makes a new instance for each test case, so
 * InitializeAsync gives each one its own server and, through Open, a game that stands on the login
 * page with the news closed. The tests act through Press, Write, LogIn and Register, then let
 * frames pass with Until, because the game moves on only while its stage ticks. Some tests replace
 * the server or the game halfway, and DisposeAsync ends whichever pair the fields hold by then.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;
using Msg.Login;

namespace Mofeng.Tests.Client.Login;

/// <summary>The login page, with the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class LoginTests : IAsyncLifetime
{
    private RunningServer _server = null!;
    private WaitingGame _game = null!;

    /// <summary>
    /// Looked up anew on each use, since a test may leave the page and return to it, or swap the
    /// whole game.
    /// </summary>
    private Element Page => _game.Scene("FirstUIforGame");

    /// <summary>
    /// The server comes first, because Open needs its web port and its data folder.
    /// </summary>
    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        Open();
    }

    /// <summary>
    /// The game ends while its server still runs. Its Dispose also fails the test if the stage has
    /// counted failures.
    /// </summary>
    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public async Task A_wrong_password_is_told_and_not_remembered()
    {
        // The block closes this client before the page logs in under the same name.
        using (var client = await _server.Connect())
            await client.Register("player1");
        Press("node/account");
        LogIn("player1", "secret2");
        _game.Until(() => _game.ShowsTip("账号或密码错误！"));
        Assert.True(Page.Find<Button>("Login/Enter").Interactable);
        // Null and empty both count as no account, so this holds however the missing name is kept.
        Assert.Equal("", _game.Game.accountdata!.accountnumber ?? "");

        LogIn("player1", "secret1");
        _game.Until(() => _game.Shows("Profile"));
        Assert.Equal("player1", Stored.accountnumber);
        Assert.Equal("secret1", Stored.accountPassward);

        // The player has an account now, so the first button logs him in with it.
        ComeToLogin();
        Assert.Equal("踏入武林", Page.Find<Text>("node/last/Text").Value);
        Assert.True(Page.Find("node/last").Scale.X > Page.Find("node/Button").Scale.X);
        Press("node/last");
        _game.Until(() => _game.Shows("Profile"));
    }

    /// <summary>
    /// The player presses again and again until the next page is there. A second login would cut the link on which the first one has just
    /// succeeded.
    /// </summary>
    [Theory]
    [InlineData("node/Button")]
    [InlineData("Login/Enter")]
    public async Task However_often_the_button_is_pressed_he_logs_in_once(string button)
    {
        // The login form needs an account and filled fields before its button can succeed;
        // node/Button logs in without either.
        if (button == "Login/Enter")
        {
            using (var client = await _server.Connect())
                await client.Register("player1");
            Press("node/account");
            Write("Login/num", "player1");
            Write("Login/pasword", "secret1");
            _game.Tick();
        }

        var element = Page.Find(button);
        // The middle of the button: its lower corner plus half its size, turned into world
        // coordinates. It is worked out once, so the pointer goes on hitting the same spot while
        // the page changes beneath it.
        var (pointer, place) = (_game.Stage.Pointer, element.ToWorld(element.LocalMin + (element.ActualSize / 2)));
        var (links, isDown) = (Links(), false);
        // The condition acts as well as asks. Until evaluates it once before each frame, so the
        // pointer goes down, a frame passes, it comes up, a frame passes, until the next page is
        // there.
        _game.Until(() =>
        {
            isDown = !isDown;
            if (isDown)
                pointer.Press(place);
            else
                pointer.Release(place);
            return _game.Shows("Profile");
        });
        // A second login that was already on its way would connect during these frames and be
        // counted below.
        for (var frame = 0; frame < 10; frame++)
            _game.Tick();
        Assert.Equal(links + 1, Links());
        Assert.True(_game.Link.IsConnected && _game.Shows("Profile"));

        // Split yields one piece more than there are matches. That does not matter, since only the
        // difference between two counts is compared.
        int Links() => _game.Lines.Split("Main Network Connected").Length;
    }

    [Fact]
    public async Task What_became_of_a_spoilt_save_stays_until_it_has_been_read()
    {
        using (var client = await _server.Connect())
            await client.Register("player1");
        _game.Dispose();
        // Overwrites the database during the restart, so the server comes up with a save it cannot
        // read. The login below still works with the old account.
        await _server.Restart(() => File.WriteAllText(Path.Combine(_server.Data, "mofeng.db"), "spoilt"));
        Open();
        Press("node/account");
        LogIn("player1", "secret1");
        _game.Until(() => _game.Shows("Profile"));
        // Ten steps of one second each: the message must outlast ten seconds of play in which
        // nobody answers it.
        for (var second = 0; second < 10; second++)
            _game.Game.Stage.Tick(1);
        Assert.True(_game.Game.notice.IsAsking);
        Assert.Contains("已经修好", _game.Game.notice.Element.Find<Text>("tips/des").Value);
    }

    [Theory]
    [InlineData("node/gonggao", "gonggao", true)]
    [InlineData("node/service", "servericepage", true)]
    [InlineData("node/account", "Login", false)] // it stays open, because the player may have typed his account there
    public void A_press_beside_a_window_that_only_tells_closes_it(string button, string window, bool closes)
    {
        Press(button);
        _game.Until(() => Page.Find(window).Active);
        _game.Until(() => Page.Find("mask").Active);
        var beside = new System.Numerics.Vector2(-900, 480);
        var pointer = _game.Game.Stage.Pointer;
        pointer.Press(beside);
        pointer.Release(beside);
        // Some frames have to pass before the result counts, above all for the login window, where
        // the test expects that nothing happens.
        for (var frame = 0; frame < 5; frame++)
            _game.Game.Stage.Tick(1 / 30.0);
        Assert.Equal(!closes, Page.Find(window).Active);
    }

    [Fact]
    public async Task A_taken_name_brings_the_form_back()
    {
        using (var client = await _server.Connect())
            await client.Register("player1");
        Register("player1", "secret1", "secret1");
        _game.Until(() => _game.ShowsTip("账号已存在！"));
        Assert.True(Page.Find("zhuce").Active && Page.Find<Button>("zhuce/enter").Interactable);
        // The typed name is still in its field, so the player can change it instead of starting
        // over.
        Assert.Equal("player1", Page.Find<InputField>("zhuce/num").Value);
        Assert.Equal("", _game.Game.accountdata!.accountnumber ?? "");
    }

    /// <summary>
    /// Each row names the first objection. The empty name also comes with unequal passwords, yet
    /// the name is told first. The lengths lie just outside 6 to 12: play1 has 5 characters and
    /// player1234567 has 13, while player123456 has 12 and passes, so that its password of 5 is
    /// refused.
    /// </summary>
    [Theory]
    [InlineData("", "", "secret1", "请先输入账号！")]
    [InlineData("player1", "secret1", "secret2", "两次密码输入不一致！")]
    [InlineData("play1", "secret1", "secret1", "请输入6-12位的用户名！")]
    [InlineData("player1234567", "secret1", "secret1", "请输入6-12位的用户名！")]
    [InlineData("player123456", "12345", "12345", "请输入6-12位的密码！")]
    public void A_registration_is_looked_through(string name, string password, string again, string objection)
    {
        Register(name, password, again);
        _game.Until(() => _game.ShowsTip(objection));
        Assert.True(Page.Find<Button>("zhuce/enter").Interactable);
        Assert.True(Page.Find("zhuce").Active);
    }

    [Fact]
    public void Who_registers_is_logged_in()
    {
        Register("player1", "secret1", "secret1");
        _game.Until(() => _game.Shows("Profile"));
        Assert.Equal("player1", Stored.accountnumber);
        // A new account has no hero yet.
        Assert.Empty(_game.Game.Loginroleinfo);
        Assert.DoesNotContain("secret1", _game.Lines);
    }

    [Fact]
    public void An_account_made_at_one_press_is_shown_before_it_is_used()
    {
        Press("node/account");
        Press("Login/nonamelogin");
        _game.Until(() => Page.Find("zhucesuccess").Active);
        // Compares the page with the saved account, so the account must be stored before the
        // player leaves this window.
        Assert.Equal("密码： " + Stored.accountPassward, Page.Find<Text>("zhucesuccess/pasword").Value);
        Press("zhucesuccess/return");
        _game.Until(() => _game.Shows("Profile"));

        // On the second visit an account is saved, and the same button refuses to make another.
        ComeToLogin();
        Press("node/account");
        Press("Login/nonamelogin");
        _game.Until(() => _game.ShowsTip("当前已有账号登录！"));
    }

    [Fact]
    public void The_channel_needs_no_password_and_leaves_none()
    {
        Press("node/Button");
        _game.Until(() => _game.Shows("Profile"));
        Assert.True(_game.Game.IsGameopen);
        Assert.Equal("", _game.Game.accountdata!.accountnumber ?? "");
        // Searches the whole log, so any line with these letters fails the test, even an unrelated
        // one.
        Assert.DoesNotContain("sign", _game.Lines);
    }

    [Fact]
    public void Whoever_goes_on_has_read_the_news()
    {
        // Changed in memory only. Stored shows it below just because closing the news saves it.
        _game.Game.accountdata!.SoundEffect = false;
        Press("node/gonggao");
        Press("node/Button");
        // No frame has passed since the press, so the click itself must close the window and save.
        Assert.False(Page.Find("gonggao").Active);
        Assert.False(Stored.SoundEffect); // the settings are saved as soon as their window closes
        _game.Until(() => _game.Shows("Profile"));
    }

    [Fact]
    public async Task A_server_that_is_gone_gives_the_buttons_back()
    {
        await _server.DisposeAsync();
        Press("node/account");
        LogIn("player1", "secret1");
        _game.Until(() => _game.ShowsTip("服务器维护中！"));
        Assert.True(Page.Find<Button>("Login/Enter").Interactable && Page.Find<Button>("node/Button").Interactable);
        // DisposeAsync disposes the field once more, so it gets a running server again.
        _server = await RunningServer.Start();
    }

    [Fact]
    public void The_queue_repeats_the_login_that_had_to_wait()
    {
        using var full = new OtherEnd();
        // Sends the login to this end instead of the real server, so the test decides when and
        // what it answers.
        _game.Game.port = full.Port;
        Press("node/account");
        LogIn("player1", "secret1");
        full.Accept();
        _game.Until(() => full.HasNews);
        Assert.Equal("player1", full.Receive()?.Login.Login_.Account);
        // A failed result means that the player has to wait; the page shows the reason with three
        // dots added.
        full.Send(new GS2C { Field = GS2C.WaitEnterFieldNumber, WaitEnter = new WaitEnter { Result = ResultType.Failed, Reason = "前面还有三人" } });
        _game.Until(() => Page.Find<Text>("lineup/des").Value == "前面还有三人...");
        // Without a failed result the wait is over: the queue window closes, and the game sends
        // the same login again without a press.
        full.Send(new GS2C { Field = GS2C.WaitEnterFieldNumber, WaitEnter = new WaitEnter() });
        _game.Until(() => !Page.Find("lineup").Active);
        _game.Until(() => full.HasNews);
        Assert.Equal("player1", full.Receive()?.Login.Login_.Account);
        full.Hang();
        _game.Until(() => Page.Find<Button>("Login/Enter").Interactable);
    }

    /// <summary>Behind the dots he does not see that his input method was on.</summary>
    [Theory]
    [InlineData("Login", "pasword")]
    [InlineData("zhuce", "yanzheng")]
    [InlineData("zhuce", "pasword")]
    public void Chinese_in_a_password_is_told_for_as_long_as_it_is_there(string page, string field)
    {
        Press("node/account");
        if (page == "zhuce")
            Press("Login/zhuce");
        // The passwords go into the same field one after another, so the warning has to vanish as
        // well as appear. The fourth ends in a full-width comma: Chinese punctuation counts like
        // Chinese characters.
        foreach (var (password, isTold) in new[] { ("mima123456", false), ("密码123456", true), ("mima", false), ("mima，", true), ("", false) })
        {
            Write($"{page}/{field}", password);
            Assert.Equal(isTold, Page.Find($"{page}/chinese").ActiveInTree);
        }
    }

    /// <summary>
    /// Asks ReadJson on each use, to compare what was saved with what the game holds in
    /// accountdata.
    /// </summary>
    private static StGame.Account Stored => ReadJson.GetInstance().ReadJsonForAccount("Account")!;

    private void Open()
    {
        _game = new WaitingGame($"127.0.0.1:{_server.World.WebPort}", Path.Combine(_server.Data, "channel.key"));
        var isRead = false;
        // The callback tells whether the configuration is usable. If it is not, the wait below
        // fails here and not later on the page.
        _game.Game.StartRoutine(StResource.GetInstance().CoReadConfig(usable => isRead = usable));
        _game.Until(() => isRead);
        ComeToLogin();
    }

    /// <summary>
    /// Also works for a player who is logged in already: then IsGameopen stands in for a known
    /// port. The news opens with the page and is closed here, so tests begin with a free view of
    /// the buttons.
    /// </summary>
    private void ComeToLogin()
    {
        _game.Game.Scenes.GoTo(StGame.GameScene.FirstUIforGame);
        _game.Until(() => _game.Shows("FirstUIforGame") && Page.Find("gonggao").Active && (_game.Game.port.Length > 0 || _game.Game.IsGameopen));
        Press("gonggao/return");
    }

    /// <summary>
    /// Click is called directly and not through the pointer, so the button must be checked for
    /// visibility first. Its path is the message on failure.
    /// </summary>
    private void Press(string button)
    {
        Assert.True(Page.Find(button).ActiveInTree, button);
        Page.Find<Button>(button).Click();
    }

    private void LogIn(string name, string password)
    {
        Write("Login/num", name);
        Write("Login/pasword", password);
        Press("Login/Enter");
    }

    /// <summary>
    /// Starts from the first window of the page. The first password goes into yanzheng and its
    /// repetition into pasword.
    /// </summary>
    private void Register(string name, string password, string again)
    {
        Press("node/account");
        Press("Login/zhuce");
        Write("zhuce/num", name);
        Write("zhuce/yanzheng", password);
        Write("zhuce/pasword", again);
        Press("zhuce/enter");
    }

    private void Write(string field, string text) => Page.Find<InputField>(field).Value = text;
}
