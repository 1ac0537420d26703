/*
 * Checks what a change of day does to bounties, daily tasks and daily counters. The game runs on
 * three small tables made here, so the numbers in play are known: quests 1 to 3 are the better
 * bounties of board 9, 4 to 8 the common ones, and 20 is a daily task. The tests set the game's
 * time or feed it a server message, let DailyTasks.Renew or Read react, and count through Offered
 * what is free to take.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class NewDayTests : IDisposable
{
    /// <summary>
    /// In seconds. The tests add 86,400 for each day, and 3,600 more stays within the same day.
    /// </summary>
    private const long Noon = 1_800_000_000;

    /// <summary>
    /// The three tables hang together by number: the map event's TASK 9 names the board with SERIAL
    /// 9, whose QUEST1 and QUEST2 list the quests.
    /// </summary>
    private readonly RoleGame _game = new(
        ("quest.csv", "SERIAL,TYPE\n" + string.Join('\n', Enumerable.Range(1, 8).Select(id => Row(Quest, ("SERIAL", id), ("TYPE", 3))).Append(Row(Quest, ("SERIAL", 20), ("TYPE", 5))))),
        ("questlist.csv", "head\n" + Row(Board, ("SERIAL", 9), ("QUEST1", "1:2:3"), ("QUEST2", "4:5:6:7:8"))),
        ("Mapevent.csv", "head\n" + Row(Place, ("SERIAL", 1), ("SORT", 400), ("TASK", 9))));

    private static readonly Type Quest = typeof(Mofeng.Rules.Tables.DataQuest.DataHeader);
    private static readonly Type Board = typeof(Mofeng.Rules.Tables.DataQuestList.DataHeader);
    private static readonly Type Place = typeof(Mofeng.Rules.Tables.DataMapEvent.DataHeader);

    private StGame Game => _game.Game;

    /// <summary>
    /// A list too short for its share offers nothing, not the few it has: "1" cannot give two, so
    /// none is offered, and "4:5" cannot give three.
    /// </summary>
    [Theory]
    [InlineData("1:2:3", "4:5:6:7:8", 2, 3)]
    [InlineData("1", "4:5:6", 0, 3)]
    [InlineData("1:2:3", "4:5", 0, 0)]
    [InlineData("1:2", "4:5:6:99", 2, 3)] // 99 is no bounty of the tables: if it is drawn, the board has one less
    public void A_board_offers_two_better_and_three_common_bounties(string better, string common, int betterOffers, int commonOffers)
    {
        var board = StResource.GetInstance().data_questList["9"];
        // The cells are changed before LoadTaskData, which draws the bounties from them.
        board.data[(int)DataQuestList.DataHeader.QUEST1] = better;
        board.data[(int)DataQuestList.DataHeader.QUEST2] = common;
        Game.LoadTaskData();
        Assert.Equal(betterOffers, Offered(1, 3));
        Assert.InRange(Offered(4, 8), commonOffers - (common.Contains("99") ? 1 : 0), commonOffers);
        Assert.Equal(BpTaskStatus.Non, Game.GetTask("20")!.Status);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(40, true)]
    public void Only_a_new_day_ends_what_was_taken(int daysLater, bool ends)
    {
        Game.LoadTaskData();
        Game.accountdata = new StGame.Account { WatchBoardAD = new() { ["0"] = true } };
        // Both tasks carry today's date, since it is this date that tells a later Renew whether
        // they are over.
        var day = GameDate.Text(Game.GetDateTime(Noon).Date);
        foreach (var id in new[] { "1", "20" })
        {
            (Game.GetTask(id)!.Status, Game.GetTask(id)!.Ctime) = (BpTaskStatus.Ing, day);
            Game.GetUser().Task.Add(int.Parse(id));
        }

        // Task 20 counts as taken in all three states, while bounty 1 is never counted here. Ing
        // must come last, because the checks below expect the task to be left in it.
        Assert.All([BpTaskStatus.Tendtarge, BpTaskStatus.Done, BpTaskStatus.Ing], status =>
        {
            Game.GetTask("20")!.Status = status;
            Assert.Equal(1, DailyTasks.Taken);
        });

        Game.Gametime = Noon + daysLater * 86400L;
        DailyTasks.Renew();
        Assert.Equal(ends ? [] : [1, 20], Game.GetUser().Task);
        Assert.Equal(ends ? 0 : 1, DailyTasks.Taken);
        Assert.Equal(!ends, Game.accountdata.WatchBoardAD["0"]);
        Assert.Equal(ends ? BpTaskStatus.Non : BpTaskStatus.Ing, Game.GetTask("20")!.Status);
        // For the bounty only Ing is ruled out: after a new day it may or may not be among those
        // drawn.
        Assert.Equal(!ends, Game.GetTask("1")!.Status == BpTaskStatus.Ing);
    }

    /// <summary>A player who finds all bounties too hard sees others the next day, though he has taken none.</summary>
    [Fact]
    public void Each_new_day_hangs_up_other_bounties_once_and_leaves_those_that_wait_for_their_reward()
    {
        Game.LoadTaskData();
        var draws = new HashSet<string>();
        for (var day = 0; day < 12; day++)
        {
            Game.Gametime = Noon + (day * 86400L);
            DailyTasks.Renew();
            // The drawn ids as one text, so that two boards can be compared and counted as a
            // whole.
            var drawn = Offers();
            Assert.Equal((2, 3), (Offered(1, 3), Offered(4, 8)));
            Game.Gametime += 3600;
            DailyTasks.Renew(); // the game calls this often, not only at midnight
            Assert.Equal(drawn, Offers());
            draws.Add(drawn);
        }

        // Boards may repeat by chance, so three different ones in twelve days are enough to show
        // that they change.
        Assert.InRange(draws.Count, 3, 12);
        // Takes a common bounty, ids 4 to 8, that hangs on the board right now.
        var ready = Game.bptask.Values.First(static task => task is { Id: > 3 and < 9, Status: BpTaskStatus.Non });
        (ready.Status, ready.Ctime) = (BpTaskStatus.Tendtarge, GameDate.Text(Game.GetDateTime(Game.Gametime).Date));
        Game.Gametime += 86400;
        DailyTasks.Renew();
        // The finished one stays on the board until the hero has fetched its reward, and takes the place of a new one.
        Assert.Equal((BpTaskStatus.Tendtarge, 2, 2), (ready.Status, Offered(1, 3), Offered(4, 8)));
        ready.Status = BpTaskStatus.Done;
        Assert.Equal(0, Bounties.Taken); // a bounty of yesterday does not count for today

        Game.ADCount.ResetDay = GameDate.Text(Game.GetDateTime(Game.Gametime).Date);
        Game.Income.Apply(new Msg.Reward.GetItemBagInfoRet { Field = (int)StGame.AddItemType.Taskover, TaskId = 20, Reward = new() });
        Assert.Equal(BpTaskStatus.Non, Game.GetTask("20")!.Status); // nothing was paid, because the server has paid for it on another day

        // Task 20 is listed too while it is untaken. It stays so through the twelve days and does
        // not blur the comparison.
        string Offers() => string.Join(' ', Game.bptask.Values.Where(static task => task.Status == BpTaskStatus.Non).Select(static task => task.Id));
    }

    /// <summary>The computer's clock was wrong for an evening and showed 2035.</summary>
    [Fact]
    public void What_was_done_on_a_day_that_has_not_come_is_over_tomorrow()
    {
        Game.LoadTaskData();
        var future = GameDate.Text(Game.GetDateTime(Noon).AddYears(8));
        (Game.GetTask("20")!.Status, Game.GetTask("20")!.Ctime, Game.GetUser().QingandayTime) = (BpTaskStatus.Ing, future, future);

        // The first date from the server must not end the task, although its stored day lies years
        // ahead. The next day must, although the stored day is still later than that. So asking
        // whether the stored day is past would not be enough.
        Game.Read(new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = Noon });
        Assert.Equal((BpTaskStatus.Ing, false), (Game.GetTask("20")!.Status, Game.CanGreetMaster));
        Game.Read(new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = Noon + 86400 });
        Assert.Equal((BpTaskStatus.Non, true), (Game.GetTask("20")!.Status, Game.CanGreetMaster));
    }

    [Fact]
    public void A_server_that_tells_only_of_the_day_takes_no_card_away()
    {
        (Game.ChargeCardInfo.ContinueDays, Game.ADCount.GoldCount) = (30, 3);
        // This message carries only the fact that the day changed. The daily count falls to 0, but
        // the card's 30 days must not be read as missing and wiped.
        Game.Read(new GS2C { Field = GS2C.OnDayChangeFieldNumber, OnDayChange = true });
        Assert.Equal((30, 0), (Game.ChargeCardInfo.ContinueDays, Game.ADCount.GoldCount));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Both ends count, so Offered(4, 8) looks at five tasks.
    /// </summary>
    private int Offered(int first, int last) => Enumerable.Range(first, last - first + 1).Count(id => Game.GetTask($"{id}")!.Status == BpTaskStatus.Non);

    /// <summary>A row of a table with these cells; all others are empty.</summary>
    private static string Row(Type columns, params (string Column, object Value)[] cells)
    {
        // Long enough for the highest column number, so each column's value can serve as its
        // index. Enum.Parse below throws on a name the table does not have.
        var line = Enumerable.Repeat("0", Enum.GetValues(columns).Cast<int>().Max() + 1).ToArray(); // a condition that always holds
        foreach (var (column, value) in cells)
            line[(int)Enum.Parse(columns, column)] = $"{value}";
        return string.Join(',', line);
    }
}
