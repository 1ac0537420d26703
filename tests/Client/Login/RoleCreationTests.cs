/*
 * Plays the page for a new hero against a real server: sharing out points, holding buttons,
 * choosing names and getting over a refusal or a lost link. InitializeAsync starts the server,
 * logs in directly at its game port and goes to the page, so the login page takes no part. Each of
 * the four gifts starts at 5 and may reach 15, with 20 points to share among them. Gift, Values
 * and Open read the sliders and their buttons in the order of Gifts, which the expected arrays
 * follow.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Login;

/// <summary>The page on which the player makes a new hero, with the real server.</summary>
[Collection(GameCollection.Name)]
public sealed class RoleCreationTests : IAsyncLifetime
{
    /// <summary>
    /// The order matters: expected arrays rely on it, and so does the comparison with the finished
    /// hero, whose attributes are read in a row from Sta on.
    /// </summary>
    private static readonly string[] Gifts = ["tizhi", "jingu", "wuxing", "fuyuan"];

    private RunningServer _server = null!;
    private RoleGame _game = null!;

    private Element Page => _game.Game.Stage.Canvas.Find("Entergame");

    private int[] Values => [.. Gifts.Select(gift => (int)Gift(gift).Value)];

    private string PointsLeft => Page.Find<Text>("att/point/num").Value;

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _game = new RoleGame();
        _game.LogIn(_server.World.GamePort);
        _game.Game.Scenes.GoTo(StGame.GameScene.Entergame);
        _game.Until(() => _game.Game.Stage.Canvas.TryFind("Entergame") is not null);
    }

    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void Nobody_gets_more_than_twenty_points()
    {
        Assert.Equal("20", PointsLeft);
        Assert.Equal([true, true, true, true], Open("btn_add"));
        Assert.Equal([false, false, false, false], Open("btn_sub"));

        // 15 costs 10 points and 14 costs 9, so 1 of the 20 is left. The first gift cannot grow
        // although a point remains, because it has reached its limit.
        Gift("tizhi").Value = 15;
        Gift("jingu").Value = 14;
        Assert.Equal("1", PointsLeft);
        Assert.Equal([false, true, true, true], Open("btn_add"));

        // The player drags a slider further than his points reach: only this slider goes back.
        Gift("fuyuan").Value = 9;
        // 9 would cost 4 points with 1 left. The slider returns to its former 5, not to the 6 that
        // could be paid for.
        Assert.Equal([15, 14, 5, 5], Values);
        Assert.Equal("1", PointsLeft);
        Assert.Equal("5", Page.Find<Text>("att/fuyuan/Slider/Handle Slide Area/Handle/num").Value);
        Assert.Equal([false, false, false, false], Open("btn_add"));

        // Going from 15 to 14 frees a point, which makes 2. The two presses on wuxing spend them:
        // 14 + 14 + 7 + 5 = 40.
        Press("att/tizhi/btn_sub");
        Assert.Equal([true, true, true, true], Open("btn_add"));
        Press("att/wuxing/btn_add");
        Press("att/wuxing/btn_add");
        Assert.Equal([14, 14, 7, 5], Values);
        Assert.Equal("0", PointsLeft);
        Assert.Equal([false, false, false, false], Open("btn_add"));

        Press("att/resert");
        Assert.Equal([5, 5, 5, 5], Values);
        Assert.Equal([true, true, true, true], Open("btn_add"));
    }

    [Fact]
    public void Whoever_holds_a_button_down_gets_on_faster()
    {
        _game.Pass(0.1); // a press in the moment in which a page opens is ignored, since it was meant for the page before
        // A short press counts as a single step, from 5 to 6.
        Hold("btn_add", 0.2);
        Assert.Equal(6, Values[0]);
        Hold("btn_add", 0.95);
        // Between 5 and 7 steps from 6. It is a range because the exact number depends on how the
        // frames fall.
        Assert.InRange(Values[0], 11, 13);
        var reached = Values[0];
        // After a long press a short one must count as one step again, without the speed gained
        // before.
        Hold("btn_add", 0.1);
        Assert.Equal(reached + 1, Values[0]);
        Hold("btn_add", 3);
        Assert.Equal([15, 5, 5, 5], Values);
        Hold("btn_sub", 3);
        Assert.Equal([5, 5, 5, 5], Values);

        void Hold(string name, double seconds)
        {
            var (pointer, button) = (_game.Game.Stage.Pointer, Page.Find("att/tizhi/" + name));
            var place = button.ToWorld(button.LocalMin + (button.ActualSize / 2));
            pointer.Press(place);
            _game.Pass(seconds);
            // Read before the release, so that the check below sees just what the release adds: at
            // most one step for a short press, none for a long one. The limit of 0.4 merely parts
            // the short and long times used in this test.
            var before = Values[0];
            pointer.Release(place);
            _game.Pass(0.5);
            // A long press has counted already, and its release adds nothing.
            Assert.InRange(Values[0] - before, seconds < 0.4 ? -1 : 0, seconds < 0.4 ? 1 : 0);
        }
    }

    [Fact]
    public void Chance_spends_every_point()
    {
        // Chance needs many rounds to show a rare mistake. With four gifts at 5 and 20 points
        // spent, the sum must be 40 each time.
        for (var i = 0; i < 200; i++)
        {
            Press("att/random");
            Assert.Equal(40, Values.Sum());
            Assert.All(Values, value => Assert.InRange(value, 5, 15));
            Assert.Equal("0", PointsLeft);
        }
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("青", false)]
    [InlineData("老官方人", false)]
    [InlineData("GM柳三", false)]
    [InlineData("柳三变", true)]
    [InlineData("官人方生", true)]
    [InlineData("东方不知去向", true)]
    public async Task The_form_and_the_server_think_alike_of_a_name(string name, bool isGood)
    {
        using var other = await _server.Connect();
        await other.Register("player2");
        // Four times 10 spends all points, so the name alone decides the server's answer. A good
        // name is now taken by this other player, which is why the form is later told that it is
        // used.
        var reply = (await other.Ask(new C2GS { LoginRoleInfo = new() { Name = name, Sta = 10, Mus = 10, Com = 10, Luc = 10 } }, GS2C.LoginRoleRetFieldNumber)).LoginRoleRet;
        Assert.Equal(isGood ? ResultType.Success : ResultType.Failed, reply.Result);

        // With points left over the form would object to those before it came to the name.
        Press("att/random");
        Write(name);
        Press("EntergameBtn");
        Assert.Equal(isGood, Page.Find("mask").Active); // for a bad name the game does not ask the server
        // For a bad name the form must use the same words as the server, though it has not asked
        // it.
        _game.Until(() => _game.ShowsTip(isGood ? "名字已被使用！" : reply.Reason));
    }

    /// <summary>
    /// 0x1F409 is the code point of the dragon in the name. The silent host is told that it cannot
    /// draw it, so the result does not depend on the machine's fonts.
    /// </summary>
    [Fact]
    public void A_name_that_cannot_be_drawn_is_not_even_sent()
    {
        ((SilentHost)_game.Game.Stage.Host).Unknown.Add((Face.SerifBold, 0x1F409));
        Press("att/random");
        Write("阿🐉");
        Press("EntergameBtn");
        Assert.False(Page.Find("mask").Active);
        _game.Until(() => _game.ShowsTip("名字里有写不出的字，换一个吧。"));
    }

    [Fact]
    public async Task A_refused_hero_can_be_named_anew()
    {
        using var other = await _server.Play("阿青");
        // The points are still unspent, so the form objects by itself before the taken name
        // matters.
        Press("EntergameBtn");
        _game.Until(() => _game.ShowsTip("请分配先天属性"));

        Press("headimg/rolebtn_2");
        Press("att/random");
        Write("阿青");
        Press("EntergameBtn");
        Assert.True(Page.Find("mask").Active && _game.Game.notice.Element.Active);
        _game.Until(() => _game.ShowsTip("名字已被使用！"));
        Assert.False(Page.Find("mask").Active || _game.Game.notice.Element.Active);

        // Kept from before the second try: a refusal must leave the points as they were, and the
        // hero must get just these.
        var values = Values;
        Write("阿红");
        Press("EntergameBtn");
        _game.Until(() => _game.Game.Stage.Canvas.TryFind("MAIN") is not null);
        var hero = _game.Game.bp_user;
        Assert.Equal(("阿红", Sex.Woman, 101), (hero.Name, hero.Sex, hero.HeadIcon));
        // The four attributes from Sta on stand in the same order as Gifts.
        Assert.Equal(values, hero.Attributes.Skip((int)BpAttributeName.Sta).Take(4).Select(gift => (int)gift.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Without_an_answer_the_form_comes_back(bool isCut)
    {
        using var silent = new OtherEnd();
        var link = StNetworkController.GetInstance();
        // Leads the link away from the real server to an end that accepts it but never replies.
        link.SetAddress("127.0.0.1", silent.Port);
        Assert.True(link.Connect());
        silent.Accept();
        Press("att/random");
        Press("EntergameBtn");
        if (isCut)
        {
            silent.Hang();
        }
        else
        {
            // 600 frames of 1/30 second are 20 seconds of play, but with no real time passing.
            for (var frame = 0; frame < 600; frame++)
                _game.Game.Stage.Tick(1 / 30.0, wallSeconds: 0);
            Assert.True(Page.Find("mask").Active); // the game waits for the server in real time, however fast its own clock runs
            _game.Pass(seconds: 10);
        }

        _game.Until(() => _game.ShowsTip("与服务器断开连接，请重新连接游戏！"));
        Assert.True(Page.Find<Button>("EntergameBtn").Interactable);
        Assert.False(Page.Find("mask").Active || _game.Game.notice.Element.Active);
    }

    [Fact]
    public void Every_sex_has_names_of_its_own()
    {
        Write("柳三变");
        Press("headimg/rolebtn_2");
        // A change of sex puts a new name into the field, even over one that the player has typed.
        Assert.NotEqual("柳三变", Page.Find<InputField>("InputField").Value);

        // The game proposes random names. None of them may contain a word that is banned.
        var banned = StResource.GetInstance().GetText("banned.txt")!;
        // The names are random, so many are drawn and put to the shared rule with the game's own
        // list of banned words.
        for (var i = 0; i < 500; i++)
        {
            Press("InputField/random");
            var name = Page.Find<InputField>("InputField").Value;
            Assert.InRange(name.Length, 2, 4);
            Assert.Null(RoleName.Refusal(name, banned));
        }
    }

    private Slider Gift(string name) => Page.Find<Slider>($"att/{name}/Slider");

    private bool[] Open(string button) => [.. Gifts.Select(gift => Page.Find<Button>($"att/{gift}/{button}").Interactable)];

    /// <summary>
    /// Click is called directly, so the button is first checked to be usable; its path is the
    /// message on failure.
    /// </summary>
    private void Press(string button)
    {
        Assert.True(Page.Find<Button>(button).Interactable, button);
        Page.Find<Button>(button).Click();
    }

    private void Write(string name) => Page.Find<InputField>("InputField").Value = name;
}
