/*
 * Wins or loses fights, breaks the link, the disk or the game at a chosen moment, logs in again,
 * and compares what the hero has with what he had before. Most tests follow one path: Aim and Take
 * prepare a task where one is needed, Begin or Win runs the fight, EndAndReturn ends the game in
 * the given way and comes back, and Agrees is called before the numbers are compared. Aim writes
 * into the static tables of WorldGame, and Opponent and Loot read from them, so the expected coins
 * follow the data. Exact numbers matter throughout: too little means that something was lost, too
 * much that it was counted twice.
 */
using System.Globalization;
using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Place = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Tests.Client.World;

/// <summary>
/// A fight is won with its last blow. However the game ends after that, at the next login the hero has everything that the fight has
/// brought, and only once.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class WonForGoodTests : IAsyncLifetime
{
    /// <summary>
    /// Often is more than the nine victories of the longest test, so the errand is never finished
    /// on the way and its progress can go on counting.
    /// </summary>
    private const int Errand = 10301, Art = 10201, Often = 99;

    /// <summary>In seconds. After so long, the player has seen the end of the fight and is back on the map.</summary>
    private const int MapIsBack = 8;

    /// <summary>In seconds. After so long, the server has been asked three times, and its disk was full each time.</summary>
    private const int SeveralTries = 13;

    private WorldGame _world = null!;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Game.accountdata = new StGame.Account();
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    public static TheoryData<string> Ends => [.. WorldGame.Ends.Keys];

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_victory_counts_in_whatever_second_the_game_ends(string way)
    {
        Aim(BpTargetType.Zhandou);
        Take();
        for (var second = 0; second <= MapIsBack; second++)
        {
            // The art is cloned, because the comparison below needs its values from before the
            // fight.
            var (coins, practice) = (_world.User.Coin, _world.Game.GetSkill($"{Art}")!.Clone());
            // This way of ending is tried with the link cut before the last blow in even seconds,
            // and with a whole link in odd ones.
            var isCut = way == "the link does not come back" && second % 2 == 0;
            Win(isCut);
            Play(second, isCut);
            _world.EndAndReturn(way);
            _world.Agrees();
            // Second 0 is the first victory, so the progress after second 3 must be 4. The second
            // stands on both sides only to be shown when the assertion fails.
            Assert.Equal((second, second + 1, coins + Loot), (second, Progress, _world.User.Coin));
            var art = _world.Game.GetSkill($"{Art}")!;
            // Tuples compare the level first and the experience only when levels are equal, so
            // going from level 2 with 90 to level 3 with 5 counts as growth.
            Assert.True((art.Level, art.Exp).CompareTo((practice.Level, practice.Exp)) > 0, $"The art has not grown in second {second}");
            // The next fight needs the changed target too, so the row is written again after the
            // return.
            Aim(BpTargetType.Zhandou);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("the window is closed")]
    [InlineData("it is killed")]
    public void A_full_disk_only_holds_the_loot_up(string way)
    {
        var coins = _world.User.Coin;
        Win(fight: () =>
        {
            // The disk is filled inside the action that starts the fight, so that nothing the
            // fight brings can be stored before.
            _world.FillDisk(true);
            return BeginDuel();
        });
        for (var second = 0; second < SeveralTries; second++)
        {
            _world.Pass(1);
            _world.Settle();
        }

        // While the disk is full the coins must not show, or the hero would see something that a
        // crash could take from him.
        Assert.Equal(coins, _world.User.Coin);
        _world.FillDisk(false);
        if (way.Length > 0)
            _world.EndAndReturn(way);
        // Waits for any increase and then asks for the exact sum, so that loot paid twice fails
        // too. With an empty way the same session has to get there without a new login.
        _world.Until(() => _world.User.Coin > coins);
        _world.Agrees();
        Assert.Equal(coins + Loot, _world.User.Coin);
    }

    /// <summary>The server counts floors of the tower and contests. It hears of them only after the restart.</summary>
    [Theory]
    [InlineData("tower", "it is killed", false)]
    [InlineData("tower", "the link does not come back", true)]
    [InlineData("rank", "it is killed", false)]
    [InlineData("rank", "the link does not come back", true)]
    public void Floors_and_contests_count_too(string kind, string way, bool isCut)
    {
        var before = Standing();
        // Settling lets the answer with the opponents arrive before the contest begins.
        if (kind == "rank")
            StNetworkController.GetInstance().Send(new C2GS { GetScoreFightEnemyInfo = new() });
        _world.Settle();
        // Both kinds use the opponent from the first row of the tower, so only the kind decides
        // which counter moves.
        Win(isCut, () => ((Engine.Robot.IRobotArena)_world.Game).Fight(kind, int.Parse(WorldGame.Tables.data_tower["1"].GetData(DataTower.DataHeader.NPC), CultureInfo.InvariantCulture)));
        _world.EndAndReturn(way);
        _world.Agrees();
        // One counter goes up by exactly one and the other must stay: from (0, 0), a floor gives
        // (1, 0) and a contest (0, 1).
        Assert.Equal(kind == "tower" ? (before.Floor + 1, before.Contests) : (before.Floor, before.Contests + 1), Standing());

        (int Floor, int Contests) Standing() => _world.Stored(static player => (player.Play.Tower?.Score ?? 0, player.Play.Contest?.Fights ?? 0));
    }

    [Theory]
    [InlineData("the request is lost")]
    [InlineData("the answer is lost")]
    public void A_master_leaves_his_gift_once(string trouble)
    {
        const int Gift = 31071, Count = 5;
        var isMute = trouble == "the answer is lost";
        // The same master is beaten twice. After the second time there must still be 5 pieces and
        // not 10.
        for (var victory = 0; victory < 2; victory++)
        {
            Win(isCut: !isMute, () => _world.Game.BeginMaster(31001, rung: 0), isMute);
            // Without this wait the line could be cut before the server has stored the gift, and
            // the case would turn into that of the lost request.
            if (isMute)
                _world.Until(() => _world.StoredBag().Contains((Gift, Count)));
            _world.CutLine();
            // Answers have to come through again, or the next login could not get any.
            _world.Line.LosesReplies = false;
            _world.EndAndReturn("it is killed");
            _world.Agrees();
            Assert.Equal((1, Count), (_world.User.Mingwangceng[0], _world.Game.Bag.Count(Gift)));
        }
    }

    [Theory]
    [InlineData("the window is closed", BpTargetType.FightOnce, 1)]
    [InlineData("it is killed", BpTargetType.FightOnce, 1)]
    [InlineData("it is killed", BpTargetType.Zhandou, 0)]
    [InlineData("", BpTargetType.FightOnce, 1)]
    public void Where_fighting_is_enough_a_defeat_counts_once(string way, BpTargetType kind, int progress)
    {
        Aim(kind);
        Take();
        Begin();
        // Ends the fight as lost whatever the strength that Begin has given the hero. A target of
        // kind Zhandou must then stay at 0, while FightOnce goes to 1.
        _world.Game.LoseFight();
        if (way.Length > 0)
            _world.EndAndReturn(way);
        else
            ReturnToMap();
        Assert.Equal(progress, Progress);
    }

    [Fact]
    public void A_bounty_that_ends_with_a_fight_is_told_of_on_the_map()
    {
        const int Bounty = 10401;
        // With a count of 1 this single fight completes the bounty.
        Aim(BpTargetType.FightOnce, Bounty, count: 1);
        Take(Bounty);
        Win();
        _world.Settle();
        ReturnToMap();
        Assert.Equal(BpTaskStatus.Done, _world.Game.GetTask($"{Bounty}")!.Status);
        Assert.NotNull(_world.City.TryFind("Reward"));
        _world.Agrees();
    }

    /// <summary>If the gift did not count, the hero would have lost the thing for nothing.</summary>
    [Theory]
    [InlineData("the request is lost")]
    [InlineData("the answer is lost")]
    public void A_gift_pleases_once(string trouble)
    {
        var person = WorldGame.Tables.data_npc.Values.First(static row => Like.Of(row).Any());
        var (like, id) = (Like.Of(person).First(), person.GetInt(DataNPC.DataHeader.SERIAL));
        _world.Game.listNPC[$"{id}"] = new BpNPC { Id = id, CfgId = id, HaoganLV = 1 };
        // Two are found and one is given. One left means that it was taken once; none would mean
        // twice, and two not at all.
        _world.Find(like.Thing, 2);
        _world.Line.LosesReplies = trouble == "the answer is lost";
        // A lost request needs the cut before the gift is given; a lost answer needs the line
        // whole until the server has stored the bag with one piece less.
        if (trouble == "the request is lost")
            _world.CutLine();
        _world.Game.Spending.Give(
            _world.Game.GetBagData($"{like.Thing}")!, 1, StGame.RemoveItemType.zengsong, id, new Present(id, like.Joy, like.Thanks));
        if (trouble == "the answer is lost")
            _world.Until(() => _world.StoredBag().Contains((like.Thing, 1)));
        _world.CutLine();
        _world.Line.LosesReplies = false;

        // The second login shows whether something that was made up for at the first is done
        // again.
        for (var login = 0; login < 2; login++)
        {
            _world.EndAndReturn("it is killed");
            _world.Agrees();
            var friend = _world.Game.listNPC[$"{id}"];
            // A rise in level may use up the points of favour, so either sign of joy is enough.
            Assert.Equal((1, true), (_world.Game.Bag.Count(like.Thing), friend.Haogan > 0 || friend.HaoganLV > 1));
        }
    }

    /// <summary>
    /// The first place on the map whose person can attack and whose drop has coins. Without coins
    /// Loot would be 0, and a victory could not be told from none.
    /// </summary>
    private static DataMapEvent Opponent => WorldGame.Tables.data_mapEvemt.Values.First(static place =>
        WorldGame.Tables.GetDataNPC(place.GetData(Place.NPCID))?.GetData(DataNPC.DataHeader.ATTACk) is not (null or "0" or "")
        && WorldGame.Tables.GetDataItemBag(place.GetData(Place.DROP))?.GetInt(DataItemBag.DataHeader.COIN) > 0);

    private static int Loot => WorldGame.Tables.GetDataItemBag(Opponent.GetData(Place.DROP))!.GetInt(DataItemBag.DataHeader.COIN);

    private int Progress => _world.Game.GetTask($"{Errand}")!.Targrt[0].Progress;

    /// <summary>
    /// Rewrites the first target of the task in the tables: its kind, the place of Opponent, and
    /// how often. Of several parts divided by colons in TARGET, only the first is used. The tests
    /// call it before Take.
    /// </summary>
    private static void Aim(BpTargetType kind, int task = Errand, int count = Often)
    {
        var row = WorldGame.Tables.GetDataTARGET(WorldGame.Tables.GetDataQuest($"{task}")!.GetData(DataQuest.DataHeader.TARGET).Split(':')[0])!;
        (row.data[(int)Goal.TYPE], row.data[(int)Goal.TARGETID], row.data[(int)Goal.COUNT]) = ($"{(int)kind}", Opponent.GetData(Place.SERIAL), $"{count}");
    }

    private void Take(int id = Errand)
    {
        var task = _world.Game.GetTask($"{id}")!;
        // Set back to Non first, so that UpdateTaskStatus starts from the same state whatever the
        // task was before.
        task.Status = BpTaskStatus.Non;
        new StTask().UpdateTaskStatus(task, out _, out _);
        _world.Settle();
    }

    /// <summary>
    /// Looked up at each use, so that it belongs to the fight that is on now.
    /// </summary>
    private Element Fight => _world.Game.Element.Parent!.Find("Battle");

    private bool BeginDuel()
    {
        var id = Opponent.GetInt(Place.NPCID);
        // The person carries the serial of the place, the same value that Aim writes as the
        // target.
        return _world.Game.BeginDuel(_world.Game.listNPC[$"{id}"] = new BpNPC { Id = id, CfgId = id, MapEventID = Opponent.GetData(Place.SERIAL) });
    }

    private void Begin(Func<bool>? fight = null)
    {
        (_world.User.Taolu, _world.User.Taolu1[0]) = (1, Art);
        // So strong a hero wins quickly and does not fall before his blow.
        foreach (var strength in (BpAttributeName[])[BpAttributeName.Atk, BpAttributeName.Hp])
            _world.User.Attributes[(int)strength].Value = 1_000_000;
        Assert.True((fight ?? BeginDuel)());
        _world.Until(() => _world.Shows("Battle") && Fight.Find("Time/Image").ActiveInTree);
    }

    /// <param name="isCut">Whether the link is cut, so that the server does not hear of the last blow.</param>
    /// <param name="isMute">Whether the server hears of it, but its answers are lost.</param>
    private void Win(bool isCut = false, Func<bool>? fight = null, bool isMute = false)
    {
        // The fight begins and settles on a whole line; the trouble starts only afterwards, so
        // that it hits the victory and not the beginning.
        Begin(fight);
        _world.Settle();
        _world.Line.LosesReplies = isMute;
        if (isCut)
        {
            _world.CutLine();
            // As after each of the hero's turns, so that the link is in use.
            StNetworkController.GetInstance().Send(new C2GS { SyncAttr = new() { Attributes = { _world.User.Attributes } } });
        }

        // Plays the first card whenever the hero may act, and returns as soon as the game calls
        // the fight won, before the result is clicked away.
        _world.Until(() =>
        {
            if (isCut || isMute)
                _world.Game.hearttime = 1; // so that the fight is won before the game notices the lost link
            if (Fight.Find("Time/Image").ActiveInTree)
                Fight.Find<LongPressOrClickEventTrigger>("CardGroup/content/1/Image/Image_icon").PointerClick(default);
            return _world.Game.win;
        });
    }

    /// <summary>Lets the player see the result and go back to the map.</summary>
    private void Play(int seconds, bool isCut)
    {
        // Goes by the clock of the stage in steps of a tenth. With 0 seconds the body does not run
        // at all, and the game ends right at the last blow.
        for (var end = _world.Game.Stage.Clock.RealTime + seconds; _world.Game.Stage.Clock.RealTime < end; _world.Pass(0.1))
        {
            if (!isCut)
                _world.Game.hearttime = 1; // the game runs faster than the server answers, and must not think that the link is lost
            if (_world.Shows("Battle"))
                Fight.Find<Button>("settlement/win/Image_bg").Click();
        }
    }

    private void ReturnToMap()
    {
        _world.Game.LeaveFight();
        _world.Until(() => _world.Shows("MAIN"));
        _world.Pass(0.5);
    }
}
