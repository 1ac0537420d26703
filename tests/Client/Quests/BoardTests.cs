/*
 * Takes bounties from the boards as a player does and checks the daily limit, the bag, the story's
 * conditions and the change at midnight. Open shows a board and Accept presses a poster and then
 * the button in its details. Page, Posters and Left look at the screen anew each time, so they
 * follow whatever the last step changed. Tests that need a certain state write it into the tasks
 * or tables before they open the board.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.Quests;

/// <summary>The hero can take five bounties a day from all boards together, and one more after an advert.</summary>
[Collection(GameCollection.Name)]
public sealed class BoardTests : IAsyncLifetime
{
    private const string Town = "29002", City = "29004";

    /// <summary>
    /// Filled by InitializeAsync, which xUnit awaits before each test. Every test and every row of
    /// a theory gets its own instance, and so a new world.
    /// </summary>
    private WorldGame _world = null!;

    private Element Page => _world.Scene.Find("Board");

    /// <summary>
    /// Inactive rows are left out, so an index counts only what the player sees. A poster already
    /// taken stays in the list, which is why five can be accepted by the indexes 0 to 4.
    /// </summary>
    private Element[] Posters => [.. Page.Find("board/list").Children.Where(row => row.Active)];

    private string Left => Page.Find<Text>("board/count").Value;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void Five_are_taken_a_day_on_all_boards_and_a_sixth_for_an_advert()
    {
        Open(Town);
        Assert.Equal((5, "当天剩余接取次数：5"), (Posters.Length, Left));
        for (var poster = 0; poster < 5; poster++)
            Accept(poster);
        Assert.Equal("当天剩余接取次数：0", Left);
        Page.Find<Button>("board/Close").Click();

        Open(City);
        // A sixth attempt, on another board: the tip and the unchanged count of 5 show that the
        // limit is shared.
        Accept(0);
        _world.WaitForTip("每天最多接取5个悬赏任务");
        Assert.Equal(5, _world.User.Task.Count);

        _world.Game.accountdata ??= new();
        Page.Find<Button>("board/advert").Click();
        // No advert is played in a test, so the callback that reports the reward is called by
        // hand.
        AndroidSDK.GetSinagle().CallBackAdAward("{}");
        _world.Until(() => Left == "当天剩余接取次数：1");
        // The button goes dead after one reward, so a day ends at six bounties.
        Assert.False(Page.Find<Button>("board/advert").Interactable);
        Accept(0);
        Assert.Equal(6, _world.User.Task.Count);
    }

    [Theory]
    [InlineData(10401, "11862", 10011, 10103)]
    [InlineData(10407, "11500", 10120, 10123)]
    [InlineData(10422, "24007", 10088, 10081)]
    [InlineData(10427, "11351", 10085, 10033)]
    public void Whoever_is_hunted_can_be_found_though_the_story_has_called_him_away(int bounty, string hunted, int done, int running)
    {
        var place = WorldGame.Tables.data_mapEvemt[hunted];
        var task = _world.Game.GetTask($"{bounty}")!;
        task.Status = BpTaskStatus.Non; // as if the board offered it today
        _world.Game.GetTask($"{done}")!.Status = BpTaskStatus.Done;
        _world.Game.GetTask($"{running}")!.Status = BpTaskStatus.Ing;
        // Shows first that the story really keeps him away. Otherwise the check after the bounty
        // is taken would prove nothing.
        Assert.False(_world.Walker.CheckDataMapEvent(place));
        new StTask().UpdateTaskStatus(task);
        Assert.True(_world.Walker.CheckDataMapEvent(place));
        // Giving up has to undo the effect: the place is closed again as the story wants it.
        new StTask().GiveUp(task);
        Assert.False(_world.Walker.CheckDataMapEvent(place));
    }

    /// <summary>During the fifth chapter she stands beside the board herself, and the one in the drowned village alone would count.</summary>
    [Theory]
    [InlineData(BpTaskStatus.Ing, false)]
    [InlineData(BpTaskStatus.Done, true)]
    public void A_bounty_hangs_on_the_board_only_when_the_story_has_opened_it(BpTaskStatus story, bool hangs)
    {
        // The posters are drawn afresh each time, so one draw could miss an allowed bounty by
        // chance. An open bounty must turn up at least once in 40 draws, a closed one in none.
        const int Draws = 40;
        _world.Game.GetTask("10089")!.Status = story;
        var hung = Enumerable.Range(0, Draws).Count(_ =>
        {
            _world.Game.AddXuanShang();
            return _world.Game.GetTask("10427")!.Status == BpTaskStatus.Non;
        });
        Assert.Equal(hangs, hung > 0);
    }

    [Fact]
    public void With_a_full_bag_nothing_is_taken()
    {
        // Makes the bag just as large as the number of entries in it, so no place is free.
        _world.User.Bagcount = _world.Game.GetBagData().Count;
        Open(Town);
        Accept(0);
        _world.WaitForTip("背包空间不足，请先去整理背包！");
        // The details stay open after the refusal, and no task may have been recorded.
        Assert.True(Page.Find("detail").Active);
        Assert.Empty(_world.User.Task);
    }

    [Fact]
    public void What_is_asked_for_may_lie_in_the_bag_already()
    {
        // Any bounty will do, because its target is rewritten below to ask for two pieces of item
        // 3001.
        var bounty = WorldGame.Tables.data_task.Values.First(row => row.Kind == BpTaskType.Xuanshang);
        var target = WorldGame.Tables.GetDataTARGET(bounty.GetData(DataQuest.DataHeader.TARGET))!;
        (target.data[(int)DataTARGET.DataHeader.TYPE], target.data[(int)DataTARGET.DataHeader.TARGETID]) = ("2", "3001");
        target.data[(int)DataTARGET.DataHeader.COUNT] = "2";
        Hang(bounty.GetInt(DataQuest.DataHeader.SERIAL));
        // Exactly the number asked for, and in the bag before the bounty is accepted, so no later
        // find can complete the task.
        _world.Find(3001, 2);
        Open(Town);
        Accept(0);
        Assert.Equal(BpTaskStatus.Done, _world.Game.GetTask(bounty.GetData(DataQuest.DataHeader.SERIAL))!.Status);
        // The bounty is done at the moment it is taken, so it must not remain among the running
        // tasks.
        Assert.Empty(_world.User.Task);
    }

    [Fact]
    public void At_midnight_others_are_hung_up_under_the_page()
    {
        Open(Town);
        Accept(0);
        // Gametime counts seconds, so this is one whole day. The page stays open meanwhile and has
        // to show the new posters by itself.
        _world.Game.Gametime += 24 * 3600;
        DailyTasks.Renew();
        Assert.Equal((5, "当天剩余接取次数：5"), (Posters.Length, Left));
        Assert.DoesNotContain(Posters, poster => poster.Find("Taken").Active);
        Accept(0);
        // Two bounties were accepted, one on each day. Only one is left, so yesterday's was
        // removed at the renewal.
        Assert.Single(_world.User.Task);
    }

    private void Open(string board) => _world.Main.OnClickBoard(WorldGame.Tables.GetDataMapEvemt(board)!);

    /// <summary>
    /// Takes the index among the visible posters, from 0, and needs an open board. It does not
    /// check for success, so callers can use it for refusals too.
    /// </summary>
    private void Accept(int poster)
    {
        Posters[poster].Get<Button>().Click();
        Page.Find<Button>("detail/Accept").Click();
    }

    /// <summary>Puts this bounty first on the board in town.</summary>
    private void Hang(int task)
    {
        // The way leads from the board's map event to its TASK, which names the list of quests.
        // The number is written into that list, and the status Non marks the bounty as not yet
        // taken. Call this before Open.
        var board = WorldGame.Tables.GetDataQuestList(WorldGame.Tables.GetDataMapEvemt(Town)!.GetData(DataMapEvent.DataHeader.TASK))!;
        board.data[(int)DataQuestList.DataHeader.QUEST2] = $"{task}";
        _world.Game.GetTask($"{task}")!.Status = BpTaskStatus.Non;
    }
}
