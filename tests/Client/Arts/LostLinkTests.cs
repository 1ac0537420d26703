/*
 * Runs each request of the arts pages through two accidents: the reply is lost with the link, or
 * the page is gone when the reply comes. Open prepares the stored role and brings the page to
 * where the button can be pressed, and Send presses it with all that follows. AssertAgreement then
 * compares what the server has stored with what the game knows, both written as text by Tell. The
 * path of the button steers the whole course, since Prepare, Open and Send look at how it begins
 * or ends.
 */
using Mofeng.Client.Arts;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Tests.Client.Arts;

/// <summary>The link breaks when the server has done what the game has asked for, but before its answer has arrived.</summary>
[Collection(GameCollection.Name)]
public sealed class LostLinkTests : IAsyncLifetime
{
    private const int Fists = 10201, Blade = 10202;

    /// <summary>What the hero needs for the breakthrough of an art and of a meridian, and a pill for true qi.</summary>
    private static readonly int[] Things = [31071, 32011, 31081, 32001];

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            player.Skills.Add(new BpSkill { Serial = Blade, Level = 10 });
            player.Bag.AddRange(Things.Select(static (thing, place) => new BpBagData { Id = thing, NumBag = 9, GridIndex = place + 1 }));
            (player.User.Coin, player.User.Gold) = (15_000, 500);
            // True qi is kept low, so that there is something to fill up, and its clock starts
            // now.
            player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = 5;
            player.User.ZhenQiZhiDatetime = player.Now;
        });
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    /// <summary>Each request of the pages of arts, meridians and crafts: the page, and the button that sends it.</summary>
    public static TheoryData<string, string> Requests => new()
    {
        { "jingmaiscr", "about/next/Enter" },
        { "jingmaiscr", "about/tupojingmai/Enter1" },
        { "jingmaiscr", "about/fill" },
        { "jingmaiscr", "about/Use" },
        { "jingmaiscr", "about/Adbtn" },
        { "Workskillpagescr", "huoli/Adbtn" },
        { "SkillScr", "liangong/panel/enterbtn" },
        { "SkillScr", "chooseLiangong/2/jiefeng" },
        { "SkillScr", "chooseLiangong/1/cancel" },
        { "SkillScr", "chooseLiangong/1/speedup" },
        { "SkillScr", "chooseLiangong/1/Adbtn" },
        { "SkillScr", "chooseLiangong/1/end" },
        { "SkillScr", "tupoitem/panel/enter" },
        { "SkillScr", "tupoitem/panel/Addspeed" },
    };

    [Theory]
    [MemberData(nameof(Requests))]
    public void Both_sides_agree_afterwards_and_the_button_works_again(string name, string path)
    {
        var (page, button) = Open(name, path);
        // Must be set before the button is pressed, so that Send waits for the server's work and
        // not for a reply. It is taken back after the cut and before the new link, whose replies
        // have to arrive.
        _world.Line.LosesReplies = true;
        Send(page, button, path);
        _world.Line.Cut();
        _world.Line.LosesReplies = false;
        var link = StNetworkController.GetInstance();
        // Without this wait the next one could end at once, on the old link whose loss has not
        // been noticed yet.
        _world.Until(() => !link.IsConnected);
        _world.Until(() => link.IsConnected);
        _world.Settle();
        AssertAgreement();
        Assert.Equal(path is not ("about/Adbtn" or "huoli/Adbtn"), button.Interactable); // these two can be used only once a day
        if (path.StartsWith("liangong", StringComparison.Ordinal))
            Assert.False(page.Find("liangong").Active, "He would begin what has begun");
    }

    [Theory]
    [MemberData(nameof(Requests))]
    public void Both_sides_agree_when_the_page_closes_before_the_answer_comes(string name, string path)
    {
        // Replies are not lost here. The page is destroyed straight after the press, so the answer
        // has to be booked without it.
        var (page, button) = Open(name, path);
        Send(page, button, path);
        page.Destroy();
        _world.Settle();
        AssertAgreement();
    }

    private (Element Page, Button Button) Open(string name, string path)
    {
        // Comes before the page is opened, because it changes the stored role, and the page should
        // show the changed one.
        Prepare(path);
        var page = _world.OpenPage(name);
        // Chooses the second tab on a page that takes such an argument. Other pages have no such
        // component and are left as they opened.
        page.Components.OfType<IPageAbout<(int, string)>>().SingleOrDefault()?.Init((2, ""));
        if (path.StartsWith("tupoitem", StringComparison.Ordinal))
            page.Find<BreakthroughPage>("tupoitem").OnClickTupo(_world.Game.GetSkill($"{Blade}")!);
        if (path.StartsWith("liangong", StringComparison.Ordinal))
        {
            // The panel needs an art and a time before its button can begin anything. Fists is
            // taken because Blade may already sit in a seat.
            page.Get<SkillScr>().ChooseLiangongSkill($"{Fists}");
            page.Find<Toggle>("liangong/panel/time/toggle/1").On = true;
        }

        var button = page.Find<Button>(path);
        // Panels need some frames to appear, and requests sent by the opening itself should be
        // over before the button is pressed.
        _world.Until(() => button.Element.ActiveInTree);
        _world.Settle();
        return (page, button);
    }

    /// <summary>
    /// Presses the button, answers the questions that follow, and waits until the server has done it, if its answer will be lost.
    /// </summary>
    private void Send(Element page, Button button, string path)
    {
        // Taken before the press, since any later look might already contain the change that is
        // waited for below.
        var before = Stored();
        button.Click();
        if (_world.Game.notice.IsAsking)
            _world.Answer(true);
        // These buttons show an advert first. The call stands for its end, after which the request
        // goes out.
        if (path.EndsWith("Adbtn", StringComparison.Ordinal))
            AndroidSDK.GetSinagle().CallBackAdAward("");
        // This button sends nothing yet but opens the list of pills, where the first one is chosen
        // and confirmed.
        if (path.EndsWith("Use", StringComparison.Ordinal))
        {
            page.Find<Rows>("choose/panel/Viewport")[0].Get<Button>().Click();
            page.Find<Button>("choose/panel/enter").Click();
            if (_world.Game.notice.IsAsking) // the game asks, because true qi has no room for the whole pill
                _world.Answer(true);
        }

        // The button has to be locked while the answer is outstanding, or a second press would
        // send the request again.
        Assert.False(button.Interactable);
        // With the replies lost, only the stored role can tell that the server has acted. Cutting
        // the link earlier might lose the request itself.
        if (_world.Line.LosesReplies)
            _world.Until(() => Stored() != before);
    }

    /// <summary>Changes the stored role so that the button can be pressed.</summary>
    private void Prepare(string path) => _world.Become(player =>
    {
        // Seats are counted from 1 in the paths and from 0 here, so "chooseLiangong/1" is this
        // one.
        var seat = PracticeSeat.All(player.User)[0];
        // A practice of 8 hours that began 9 hours ago is over and can be ended; for the other
        // buttons it begins now and is still running.
        if (path.StartsWith("chooseLiangong/1", StringComparison.Ordinal))
            seat.Held = new(Blade, 8, 0, player.World.Clock.Date - (path.EndsWith("end", StringComparison.Ordinal) ? TimeSpan.FromHours(9) : default));
        if (path.EndsWith("Addspeed", StringComparison.Ordinal))
            player.Play.Weakness.Add(new Mofeng.Server.Play.Weakness { Skill = Blade, Bonus = 10, Until = player.Now + 600 });
        // The breakthrough of this meridian is offered once 8 of its points are open.
        if (path.EndsWith("Enter1", StringComparison.Ordinal))
            player.User.Jingmai.Single(static meridian => meridian.Id == "201").Jingmaici = 8;
        if (path.StartsWith("huoli", StringComparison.Ordinal))
            (player.User.Vitality, player.User.VitalityTime) = (10, player.Now);
    });

    private void AssertAgreement()
    {
        if (Stored() != Known())
            _world.Pass(1); // a practice has ended between the two looks, so both are taken again
        Assert.Equal(Stored(), Known());
    }

    private string Stored() => _world.Stored(player => Tell(player.User, player.Skills, player.Bag));

    /// <summary>
    /// Arts at level 0 are left out, as the hero has not learned them.
    /// </summary>
    private string Known() => Tell(_world.User, _world.Game.GetSkill().Values.Where(static art => art.Level > 0), _world.Game.GetBagData().Values);

    /// <summary>
    /// Makes one line from all that the requests can change. Arts and things are sorted, because
    /// the two sides may hold them in different order, and a thing's place in the bag is not told.
    /// A seat whose practice is over shows a mark instead of its start, so both sides must also
    /// agree on the end.
    /// </summary>
    private string Tell(BpUser user, IEnumerable<BpSkill> arts, IEnumerable<BpBagData> bag) =>
        $"{user.Coin} 铜 {user.Gold} 元 {user.Vitality} 力 {string.Join(" ", user.Attributes.Select(static one => one.Value))} {user.Jingmai} "
        + string.Join(" ", PracticeSeat.All(user).Select(seat => $"{seat.IsOpen} {seat.Held.Art}{(_world.Game.PracticeSeats.IsOver(seat) ? "成" : seat.IsTaken ? $"{seat.Held.Start}" : "")}"))
        + string.Join(" ", arts.Select(static art => $"{art.Serial}:{art.Level}/{art.Tupo}").Order())
        + string.Join(" ", bag.Select(static thing => $"{thing.Id}×{thing.NumBag}").Order());
}
