/*
 * Tests the ranking page against a small server inside the test, which sends and receives the real
 * messages over a local connection. The constructor links both ends, opens the page and sends the
 * ranking unasked, so each test begins with two lines: the hero himself and one opponent. The
 * tests then read the page or click a line, and the last one follows the whole exchange from the
 * question through the request to the prepared fight.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client.Net;
using Msg.Pvpserver;

namespace Mofeng.Tests.Client.Contests;

/// <summary>
/// The ranking in which the player chooses his opponent. Only some servers hold such contests. They send the list without being asked.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class FighterTests : IDisposable
{
    private const int Hero = 7, Art = 10201;

    private readonly RoleGame _role = new();
    private readonly OtherEnd _server = new();
    private readonly Element _page;

    public FighterTests()
    {
        // The order matters: the client must be linked before the page opens, and the list is sent
        // only after the test has seen that the tab is hidden without it.
        var link = StNetworkController.GetInstance();
        link.SetAddress("127.0.0.1", _server.Port);
        Assert.True(link.Connect());
        _server.Accept();
        Game.Scenes.IsFirst = false;
        Game.bp_user.Id = Hero;
        // The values need only be recognisable, because a request may carry them.
        Game.bp_user.Attributes.Add(Enumerable.Repeat(new BpAttribute { Value = 3 }, 40));
        _page = StResource.GetInstance().Pages.Open("Rank", Game.Element.Parent!);
        Assert.False(Tab.Active);
        _server.Send(new GS2C
        {
            Field = GS2C.GetFightRankListRetFieldNumber,
            GetFightRankListRet = new()
            {
                RoleInfo = new() { RestCount = 3, ColdTime = 65 },
                RankList =
                {
                    new RoleInfo { Rank = 1, Name = "阿青", BaseInfo = new() { Id = Hero } },
                    new RoleInfo { Rank = 2, Name = "石敢", Uid = (1L << 32) + 5, FightCount = 5, FightWinCount = 3, DivisionLevel = 1 },
                },
            },
        });
        // The message arrives through the network, so the tests may begin only after the page has
        // taken it up.
        _role.Until(() => Tab.Active);
    }

    private StGame Game => _role.Game;

    private Element Tab => _page.Find("Left/Btns/Button_fight");

    private string Question => Game.notice.Element.Find<Text>("tips/des").Value;

    public void Dispose()
    {
        // The page goes before the game it belongs to, and the server closes last.
        _page.Destroy();
        _role.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void It_shows_how_everybody_has_fought_and_how_long_the_hero_must_rest()
    {
        // Five fights with three wins leave two defeats.
        Assert.Equal("<color=green>3</color>/<color=red>2</color>", Line(1).Find<Text>("Text_winCount").Value);
        Assert.Equal(StResource.GetInstance().GetDataTowerRank("1")!.GetData(Mofeng.Rules.Tables.DataTowerRank.DataHeader.name), Line(1).Find<Text>("Text_fightCount").Value);
        // No fights were sent for the hero, and his own line shows dashes instead of zeros.
        Assert.Equal("---", _page.Find<Text>("Bottom/Item_fight/Text_winCount").Value);
        Assert.Equal("挑战次数:3", _page.Find<Text>("Bottom/Text_1").Value);
        // 65 seconds are written as 1:5, without a leading zero. After 67 seconds the rest is over
        // and the text is gone.
        Assert.Equal("下次挑战:1:5", _page.Find<Text>("Bottom/Text_2").Value);
        _role.Pass(67);
        Assert.Equal("", _page.Find<Text>("Bottom/Text_2").Value);
    }

    [Fact]
    public void Nobody_fights_himself()
    {
        // The first line is the hero's, and a click on it may bring only a tip.
        Line(0).Get<Button>().Click();
        _role.Until(() => _role.ShowsTip("不能与自己战斗"));
        Assert.False(Game.notice.IsAsking);
    }

    /// <summary>
    /// A hero without arts in his set gets a second question first. He can decline to arrange them
    /// and still fight.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_chosen_opponent_is_asked_for_and_fought(bool isReady)
    {
        if (isReady)
        {
            // All three are needed to count as ready: a chosen set, an art in it, and that art
            // among the learned ones.
            Game.bp_user.Taolu = 1;
            Game.bp_user.Taolu1.Add(Art);
            Game.listSkill[$"{Art}"] = new() { Serial = Art };
        }

        Line(1).Get<Button>().Click();
        Assert.Equal("是否与石敢战斗", Question);
        Press("1");
        if (!isReady)
        {
            Assert.Equal("当前套路没有武功，是否前往设置", Question);
            // The second button refuses the way to the settings, and the request goes out all the
            // same.
            Press("2");
        }

        // A ready hero sends the opponent's rank and his own attributes along. Otherwise the
        // request holds the id alone.
        Assert.Equal(isReady ? new() { Uid = 5, Rank = 2, Attributes = { Game.bp_user.Attributes } } : new GetEnemyInfo { Uid = 5 }, Asked());

        // The answer brings attributes and arts but no name or rank, so the values checked below
        // must come from the line that was clicked.
        _server.Send(new GS2C
        {
            Field = GS2C.GetFightEnemyInfoRetFieldNumber,
            GetFightEnemyInfoRet = new() { Enemy = new() { Attributes = { Enumerable.Repeat(new BpAttribute { Value = 9 }, 40) } }, Skill = { new BpSkill { Serial = Art } } },
        });
        _role.Until(() => Game.rank);
        Assert.Equal(("石敢", 2, 1), (Game.enemy.Name, Game.enemyRoleInfo.Rank, Game.enemyskill.Count));
    }

    /// <summary>
    /// Places count from zero, so place 1 is the opponent of rank 2.
    /// </summary>
    private Element Line(int place) => _page.Find("Right/fight/ScrollView").Get<Rows>()[place];

    private void Press(string button) => Game.notice.Element.Find<Button>("tips/btnlist/" + button).Click();

    private GetEnemyInfo Asked()
    {
        // The client may send other messages first, so these are read and dropped until the
        // request comes.
        while (true)
            if (_server.Receive()!.GetFightEnemyInfo is { } request)
                return request;
    }
}
