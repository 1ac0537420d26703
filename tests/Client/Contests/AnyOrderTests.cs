/*
 * Plays a fixed but mixed series of contests, masters and tower floors in one world and keeps its
 * own account of what should have changed. Each step opens its page, starts a fight, hands over to
 * Fight for the chosen end and then compares the pages with the account. Score, beaten masters,
 * current floor and best floor live in fields, so a mistake in one step shows up in later ones
 * too. Pages are destroyed and opened anew before each step.
 */
using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Contests;

/// <summary>
/// Contests, masters and the tower in mixed order, each fight won, lost or left. Every time the right opponent must stand there, the hero
/// must come back to where he began, and only what he fought for may change.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class AnyOrderTests : IAsyncLifetime
{
    /// <summary>
    /// Won and Lost are the points that a contest brings or costs.
    /// </summary>
    private const int Fights = 12, Lines = 40, Masters = 24, Won = 20, Lost = 10;

    /// <summary>
    /// Holds the places of the masters in the list, counted from zero.
    /// </summary>
    private readonly HashSet<int> _beaten = [];

    private WorldGame _world = null!;
    /// <summary>
    /// The floor is the number of floors passed in the present climb, and so also the index of the
    /// next one. The best never falls when the climb begins again.
    /// </summary>
    private int _score = 1000, _floor, _best;

    /// <summary>
    /// The test casts a number from 0 to 2 to this type, so the values must stay without gaps.
    /// </summary>
    private enum End
    {
        Win,
        Lose,
        Leave,
    }

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player => player.User.Gold = 10_000);
        _world.User.Taolu = 1;
        // The pages used here depend on these functions being unlocked.
        foreach (var function in new[] { 6, 8, 9 })
            _world.Game.setFunconUnlock(function);
    }

    public Task DisposeAsync() => _world.DisposeAsync().AsTask();

    [Fact]
    public void Every_fight_has_its_opponent_and_only_who_was_beaten_is_marked()
    {
        // The fixed seed repeats the same order in each run, so a failure can be reproduced.
        var dice = new Random(2); // any number gives another order of fights
        for (var fight = 0; fight < Fights; fight++)
        {
            // The end is drawn before the kind of step, even for BeginAnew, which has no use for
            // it.
            var end = (End)dice.Next(3);
            switch (dice.Next(4))
            {
                case 0: Compete(end); break;
                // Just the first four masters are drawn, so that some may be challenged again
                // after a win.
                case 1: Challenge(dice.Next(4), end); break;
                case 2: Climb(end); break;
                case 3: BeginAnew(dice.Next(2) == 0); break;
            }
        }

        _world.Agrees();
    }

    private void Compete(End end)
    {
        var page = OpenContests();
        // With no tries left, a day has to pass before the page offers five again.
        if (Text(page, "Bottom/Text_1") == "挑战次数:0")
        {
            _world.Pass(TimeSpan.FromDays(1));
            _world.Until(() => Text(page, "Bottom/Text_1") == "挑战次数:5");
        }

        page.Find<Button>("Bottom/Image_clear").Click();
        _world.Answer(yes: true);
        _world.Until(() => _world.Shows("Battle"));
        // The game picks this opponent, so his name is known only once the battle shows.
        Fight(_world.Game.enemyRoleInfo.Name, end);
        // Leaving costs as much as losing. From 1000, a win and a flight lead to 1020 and then
        // 1010.
        _score += end == End.Win ? Won : -Lost;
        page = _world.City.Find("Rank");
        _world.Until(() => Text(page, "Bottom/Item_fight/Text_fightCount") == $"{_score}");
        Assert.True(page.Find("Right/score").ActiveInTree);
        // One line more than before: the list now also shows the hero's own place.
        Assert.Equal(Lines + 1, page.Find<Rows>("Right/score/ScrollView").Count);
        CheckLadder(page);
    }

    private void Challenge(int master, End end)
    {
        var page = OpenContests();
        page.Find<Button>("Left/Btns/Button_chaungguan").Click();
        var line = page.Find<Rows>("Right/mingwang/ScrollView")[master];
        // The name is read from the line before the click, so Fight can tell whether this very
        // master appears.
        var name = Text(line, "Text_name");
        line.Get<Button>().Click();
        _world.Answer(yes: true);
        Fight(name, end);
        if (end == End.Win)
            _beaten.Add(master);
        BackAt("mingwang");
    }

    private void Climb(End end)
    {
        var page = OpenTower();
        page.Find<Rows>("floors")[_floor].Find<Button>("Btn/Button").Click();
        // Floors in the table are numbered from one and rows from zero, so the first row belongs
        // to key "1".
        var keeper = WorldGame.Tables.data_npc[WorldGame.Tables.data_tower[$"{_floor + 1}"].GetData(Rules.Tables.DataTower.DataHeader.NPC)];
        Fight(keeper.GetData(Rules.Tables.DataNPC.DataHeader.NAME), end);
        if (end == End.Win)
            _best = Math.Max(_best, ++_floor);
        BackAt("tower");
        // Opening the tower again compares its rows with the new floor.
        OpenTower();
    }

    /// <summary>
    /// Leads the hero without a fight past the floors that he has won before, or back to the first one, if the server still allows that
    /// today.
    /// </summary>
    private void BeginAnew(bool isUp)
    {
        var page = OpenTower();
        if (isUp)
        {
            page.Find<Button>("Btnlist/1").Click();
            // If no floor was ever won, this leaves the hero at zero.
            _floor = _best;
        }
        else if (page.Find<Button>("Btnlist/2").Interactable)
        {
            page.Find<Button>("Btnlist/2").Click();
            _world.Answer(yes: true);
            _floor = 0;
        }

        _world.Settle();
        _world.Settle();
        CheckTower(page);
    }

    private void Fight(string opponent, End end)
    {
        _world.Until(() => _world.Shows("Battle"));
        var page = _world.Game.Element.Parent!.Find("Battle");
        // The strength is set for each fight, since the one before may have left the hero with
        // ones. Who leaves is made strong as well, so that he is not beaten before he can go.
        foreach (var (attribute, value) in new[] { (BpAttributeName.Atk, 1_000_000), (BpAttributeName.Hp, 1_000_000), (BpAttributeName.Dex, 10_000) })
            _world.User.Attributes[(int)attribute].Value = end == End.Lose ? 1 : value;
        // A weak hero can fall before his bar ever shows, so the end of the fight also ends the
        // wait.
        _world.Until(() => page.TryFind("Time/Image") is { ActiveInTree: true } || IsOver());
        Assert.Equal(opponent, _world.Game.enemy.Name);
        if (end == End.Leave)
        {
            page.Find<Button>("Btns/Button_cancel").Click();
            _world.Answer(yes: true);
        }
        else
        {
            _world.Until(() =>
            {
                // Each check plays the first card if the bar is visible, so the wait itself
                // carries the fight to its end.
                if (page.TryFind("Time/Image") is { ActiveInTree: true })
                    page.Find<LongPressOrClickEventTrigger>("CardGroup/content/1/Image/Image_icon").PointerClick(default);
                return IsOver();
            });
            Assert.Equal(end == End.Win, page.Find("settlement/win").ActiveInTree);
            _world.Settle(); // lets the server answer first: without an answer for the next seconds, the game would think that the link is lost
            _world.Pass(4);
            page.Find<Button>(end == End.Win ? "settlement/win/Image_bg1" : "settlement/lose/Image_bg1").Click();
        }

        // The main scene, the contest page and the lifted mask must all be there, or the next
        // click could come too early.
        _world.Until(() => _world.Shows("MAIN") && _world.City.TryFind("Rank") is not null && !_world.Game.Element.Find("Mask").Active);
        _world.Settle();
        _world.Settle();

        bool IsOver() => page.Find("settlement/win").ActiveInTree || page.Find("settlement/lose").ActiveInTree;
    }

    private void BackAt(string view)
    {
        var page = _world.City.Find("Rank");
        // The view must be checked first, because CheckLadder switches the page to the masters.
        Assert.True(page.Find("Right/" + view).ActiveInTree);
        CheckLadder(page);
    }

    private void CheckLadder(Element page)
    {
        page.Find<Button>("Left/Btns/Button_chaungguan").Click();
        var ladder = page.Find<Rows>("Right/mingwang/ScrollView");
        Assert.Equal(Masters, ladder.Count);
        // Compares places and not just their number, so a mark on the wrong master fails too.
        Assert.Equal(_beaten.Order(), Enumerable.Range(0, Masters).Where(place => Text(ladder[place], "Text_winCount").Contains("成功")));
    }

    private void CheckTower(Element page)
    {
        var floors = page.Find<Rows>("floors");
        // As many floors are marked as won as the hero has passed, and exactly one row, the next,
        // offers a fight. Single fails on none or several.
        Assert.Equal((_floor, _floor), (Enumerable.Range(0, floors.Count).Count(floor => floors[floor].Find("Btn/Image_2").Active),
            Enumerable.Range(0, floors.Count).Single(floor => floors[floor].Find("Btn/Button").Active)));
    }

    private Element OpenContests()
    {
        // An old page would be found under the same name, so it has to go first.
        ClosePages();
        _world.Main.OnClickRank();
        var page = _world.City.Find("Rank");
        // The text stays empty until the data has come, and reading earlier would give no tries.
        _world.Until(() => Text(page, "Bottom/Text_1").Length > 0);
        _world.Settle();
        return page;
    }

    private Element OpenTower()
    {
        ClosePages();
        _world.Main.OnClickTower();
        var page = _world.City.Find("Tower");
        _world.Until(() => page.Find("floors").ActiveInTree);
        CheckTower(page);
        return page;
    }

    private void ClosePages()
    {
        // Either page may be missing, which is fine.
        _world.City.TryFind("Rank")?.Destroy();
        _world.City.TryFind("Tower")?.Destroy();
    }

    private static string Text(Element root, string path) => root.Find<Text>(path).Value;
}
