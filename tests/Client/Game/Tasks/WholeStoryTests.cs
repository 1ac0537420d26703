using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// Every task of the game, beginning with a new role: a person whom the hero can meet offers it, he can do it where it says, and gets his
/// reward. It takes two heroes, because some tasks exclude each other.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class WholeStoryTests
{
    private const int Room = 1000;

    [Fact]
    public async Task Two_heroes_who_choose_differently_finish_every_task_between_them()
    {
        var first = await Live(static offers => offers.First());
        var second = await Live(static offers => offers.Last());
        Assert.Empty(Story.Tables.data_task.Keys.Except(first).Except(second));
    }

    /// <returns>The tasks that this hero has finished.</returns>
    private static async Task<List<string>> Live(Func<IEnumerable<BpTask>, BpTask> choose)
    {
        await using var story = await Story.Begin();
        var world = new Wanderer(story.Game);
        var user = story.Game.GetUser();
        user.Bagcount = Room;
        story.ChangeStored(player => player.User.Bagcount = Room);
        foreach (var bounty in story.Game.GetTask().Values.Where(task => task.Type == BpTaskType.Xuanshang))
            bounty.Status = BpTaskStatus.Non;

        while (true)
        {
            if (user.Task.FirstOrDefault(id => CanFinish(story, world, story[id])) is not 0 and var ready)
            {
                AssertHoldsCosts(story, ready);
                // This may be the farewell from a school, after which the hero can join the next one.
                Assert.True(new StTask().HandIn(story[ready], Story.Taker(ready)));
                story.Settle();
                continue;
            }

            var offers = world.Offers().ToLookup(task => task.Type == BpTaskType.Zhuxian);
            if (offers.Count == 0)
                break;
            if (!offers.Contains(false))
                Assert.DoesNotContain(user.Task, id => story[id].Type is BpTaskType.Xuanshang or BpTaskType.DailyTask);

            // The main story comes last: it changes the world, and other tasks could be lost.
            story.Accept(choose(offers[!offers.Contains(false)]).Id);
            story.Settle();
        }

        Assert.Empty(user.Task);
        Assert.Empty(from task in story.Game.GetTask().Values where task.Type == BpTaskType.Zhuxian && task.Status != BpTaskStatus.Done select task.Id);
        Assert.All(story.Game.GetUnlockdata(), function => Assert.True(function.IsUnlock, $"{function.Id} is still closed"));
        Assert.All(Story.Tables.data_SWUnlock.Keys, region => Assert.True(story.Game.GetShengWangUnlock(int.Parse(region)), $"{region} is still sealed"));
        story.AssertServerAgrees();
        return [.. story.Game.GetTask().Where(task => task.Value.Status == BpTaskStatus.Done).Select(task => task.Key)];
    }

    private static bool CanFinish(Story story, Wanderer world, BpTask task)
    {
        if (task.Status == BpTaskStatus.Ing && task.Targrt.All(target => CanDo(Story.Tables.GetDataTARGET(Story.Text(target.Id))!)))
            story.Do(task.Id);
        return task.Status == BpTaskStatus.Tendtarge && (task.Type == BpTaskType.Xuanshang || world.Meets(Story.Taker(task.Id).MapEventID));

        bool CanDo(DataTARGET goal) => goal.Kind switch
        {
            BpTargetType.Huode => true, // the content check makes sure that each thing can be had
            BpTargetType.Completetask => ListCell.Ids(goal.GetData(Goal.TARGETID), '|').Any(id => story.Game.GetTask(id)!.Status == BpTaskStatus.Done),
            // A person with AFTER comes only when the hero has met the one before.
            _ => goal.GetInt(Goal.AFTER) != 0 || world.Meets(goal.GetData(Goal.TARGETID)),
        };
    }

    private static void AssertHoldsCosts(Story story, int task)
    {
        foreach (var cost in ListCell.Entries(Story.Tables.GetDataQuest(Story.Text(task))!.GetData(Quest.COST), ':'))
            Assert.True(story.Held(cost[0]) >= cost.Int(1), $"{task} takes {cost[0]}, which nothing asks the hero to bring");
    }
}
