/*
 * Takes tasks in a running story and then removes what they refer to, to see that the game copes.
 * One test leaves behind the number of a task without a record, one points a target at an unknown
 * id, and one empties whole tables. The rules must then give empty answers instead of throwing,
 * and the tasks that are still known must stay usable.
 */
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

/// <summary>The player has taken tasks, and after an update the tables do not have them any more.</summary>
[Collection(GameCollection.Name)]
public sealed class OtherTablesTests : IAsyncLifetime
{
    private const int Main = 10002, Side = 10301, Other = 10302, Gone = 99999;

    private Story _story = null!;

    private StGame Game => _story.Game;

    public async Task InitializeAsync() => _story = await Story.Begin();

    public async Task DisposeAsync() => await _story.DisposeAsync();

    [Fact]
    public void Tasks_that_are_gone_leave_the_list_and_the_tracker()
    {
        foreach (var task in new[] { Main, Side, Other })
            _story.Accept(task);
        // The record exists only while AddTaskTobomb works with it. Taking it away afterwards
        // imitates a number that was saved before the tables changed.
        Game.GetTask()[$"{Gone}"] = new BpTask { Id = Gone, Type = BpTaskType.Congxian };
        new StTask().AddTaskTobomb(Game.GetTask($"{Gone}")!);
        Game.GetTask().Remove($"{Gone}");

        new StTask().DropUnknown();
        var user = Game.GetUser();
        Assert.Equal([Main, Side, Other], user.Task);
        // The newer of the two side tasks comes first, and no slot may stay empty or keep the
        // number that is gone.
        Assert.Equal((Main, Other, Side), (user.CurrentTask0, user.CurrentTask1, user.CurrentTask2));
    }

    [Fact]
    public void A_main_task_whose_target_is_gone_can_still_be_handed_in()
    {
        _story.Accept(Main);
        // The target now has an id that the tables lack; handing in must still be possible, or the
        // story would stop here.
        _story[Main].Targrt[0].Id = Gone;
        new StTask().UpdateTaskStatus(_story[Main]);
        Assert.Equal([_story[Main]], new StTask().UpdateTask(Story.Taker(Main)));
    }

    [Fact]
    public void Nothing_asks_for_rows_that_are_gone()
    {
        _story.Accept(Main);
        Story.Tables.data_DailyDo.Clear();
        Story.Tables.data_questList.Clear();
        Story.Tables.data_Unlock.Clear();
        Story.Tables.data_target.Clear();
        Story.Tables.data_task.Remove($"{Main}");
        var rules = new StTask();
        foreach (var place in Story.Tables.data_mapEvemt.Keys.Append("0"))
        {
            var npc = new BpNPC { MapEventID = place };
            Assert.Null(rules.CheckTaskToList(npc));
            Assert.Empty(rules.CheckTaskToList_1(npc));
            Assert.Empty(rules.UpdateTask(npc));
            // There is no result to check here: the call passes if it does not throw, as do the
            // unlocking and the drawing of bounties below.
            rules.CheckNpc(npc);
        }

        Game.setFunconUnlock(2);
        Bounties.Draw();
        // Without rows there is no undertaking left to repeat, so the day counts as over.
        Assert.True(Game.JusdgeDailyDOIsOver());
        rules.UpdateTaskStatus(_story[Main], out _, out _);
        rules.RemoveFromTask(_story[Main]);
        Assert.Empty(Game.GetUser().Task);
    }
}
