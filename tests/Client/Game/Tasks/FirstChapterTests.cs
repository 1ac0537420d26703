/*
 * Plays the tasks 10001 to 10014 in order against a server, each from its giver to its taker. In
 * every round the quest row says what must be handed out, taken and paid, and the hero's bag,
 * coins and task list are compared with it. A task is offered only after the one before it, so the
 * rounds cannot be reordered. Settle comes before each look at goods or coins, and at the end both
 * sides must agree.
 */
using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Tests.Client.Game;

/// <summary>The first chapter on the real server, from its first talk until the hero rings for the ferry.</summary>
[Collection(GameCollection.Name)]
public sealed class FirstChapterTests
{
    private const int First = 10001, Last = 10014;

    [Fact]
    public async Task Every_task_leads_to_the_next_and_pays_once()
    {
        await using var story = await Story.Begin();
        var rules = new StTask();
        var opened = new Dictionary<int, int>();
        for (var task = First; task <= Last; task++)
        {
            var quest = Story.Tables.GetDataQuest(Story.Text(task))!;
            var reward = Story.Tables.GetDataItemBag(quest.GetData(DataQuest.DataHeader.REWARD))!;
            Assert.Same(story[task], rules.CheckTaskToList(Story.Giver(task)));

            story.Accept(task);
            story.Settle();
            foreach (var given in Entries(quest, DataQuest.DataHeader.GETITEM))
                Assert.Equal(given.Int(1), story.Held(given[0]));
            Assert.Equal([task], story.Game.GetUser().Task);
            // The taker must have nothing to accept until the task has been done.
            Assert.Empty(rules.UpdateTask(Story.Taker(task)));

            story.Do(task);
            Assert.Equal([story[task]], rules.UpdateTask(Story.Taker(task)));
            var coins = story.Game.GetUser().Coin;
            // What should be left is worked out before the hand-in, which takes the goods: of
            // three held and one asked for, two must remain.
            var asked = Entries(quest, DataQuest.DataHeader.COST).Select(cost => (Item: cost[0], Left: story.Held(cost[0]) - cost.Int(1))).ToList();

            story.HandIn(task);
            story.Settle();
            Assert.Equal(coins + reward.GetInt(DataItemBag.DataHeader.COIN), story.Game.GetUser().Coin);
            Assert.All(asked, cost => Assert.Equal(cost.Left, story.Held(cost.Item)));
            Assert.Empty(story.Game.GetUser().Task);
            // TryAdd keeps the first task after which a function was seen open, so the check below
            // also fails if function 2 opens too early.
            foreach (var function in story.Game.GetUnlockdata().Where(function => function.IsUnlock))
                opened.TryAdd(function.Id, task);
        }

        Assert.Equal(new Dictionary<int, int> { [2] = Last }, opened);
        story.AssertServerAgrees();
    }

    private static Entry[] Entries(DataQuest quest, DataQuest.DataHeader cell) => ListCell.Entries(quest.GetData(cell), ':');
}
