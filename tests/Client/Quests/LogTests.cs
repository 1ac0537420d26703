/*
 * Checks the task page by putting tasks into a real game world, opening the page over the city,
 * clicking through it and comparing the texts it shows with the tables and the user's state. xUnit
 * makes a new instance for each test and awaits InitializeAsync first, so no test sees the tasks
 * of another. A test usually goes from Take, which fills the log, to Open, which shows the page
 * and lets time pass, and then reads with List, Chosen or Deeds. Time moves on only when the test
 * asks for it, so whatever the page does later needs Settle before it is read.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play;

namespace Mofeng.Tests.Client.Quests;

/// <summary>The page with the hero's tasks. Only looking at it must change nothing.</summary>
[Collection(GameCollection.Name)]
public sealed class LogTests : IAsyncLifetime
{
    /// <summary>
    /// The tests use these numbers as ids, and as text they are the keys of the task table.
    /// </summary>
    private const int Story = 10001, NextStory = 10002, Side = 10301, OtherSide = 10302, Daily = 10601, Bounty = 10401;

    private WorldGame _world = null!;

    /// <summary>
    /// Looked up again at each use, because some tests close or destroy the page and may open
    /// another one.
    /// </summary>
    private Element Page => _world.Scene.Find("Task");

    private Element Detail => Page.Find("task");

    /// <summary>
    /// An empty string means that the detail pane is hidden, so a comparison with a task's name
    /// also proves that the pane is shown.
    /// </summary>
    private string Chosen => Detail.Active ? Detail.Find<Text>("Name").Value : "";

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void Tasks_stand_by_kind_and_place_the_newest_first()
    {
        // Taken in mixed order on purpose: Story comes before NextStory and Side before OtherSide,
        // and the list must turn both pairs round.
        Take(Daily, Side, Story, Bounty, OtherSide, NextStory);
        Open();
        Assert.Equal(
            ["   主线", Name(NextStory), Name(Story), "   芦湾村", Name(OtherSide), Name(Side), "   每日", Name(Daily) + "(1/10)", "   悬赏", Name(Bounty)],
            List());

        // Going to the other tab and back must not add rows twice: four headings and six tasks
        // still make 10.
        Page.Find<Tabs>("tabs").Chosen = 1;
        Page.Find<Tabs>("tabs").Chosen = 0;
        Assert.Equal(10, List().Length);
    }

    [Fact]
    public void Enter_sends_the_hero_on()
    {
        Take(Story);
        Open();
        _world.Pass(0.1);
        _world.Game.Stage.Keyboard.Press(Key.Enter);
        _world.Until(() => _world.Scene.TryFind("Task") is null && _world.Walker.b_mouseclick);
    }

    [Fact]
    public void An_empty_log_opens_on_the_deeds()
    {
        // The node names two tasks, but only the finished one may be told. Neither goes through
        // Take, so the log itself stays empty.
        _world.Game.GetNode("2001")!.Desc = ":10001:10002";
        _world.Game.GetTask("10001")!.Status = BpTaskStatus.Done;
        _world.Game.GetTask("10002")!.Status = BpTaskStatus.Ing;
        Open();
        Assert.Equal(1, Page.Find<Tabs>("tabs").Chosen);
        Assert.Equal(["芦湾村"], List());
        Assert.Equal([Told("10001")], Deeds());
    }

    [Fact]
    public void The_diary_tells_the_whole_story_and_opens_at_its_end()
    {
        var story = WorldGame.Tables.data_task.Where(static quest => quest.Value.IsMain).Select(static quest => quest.Key).ToList();
        foreach (var task in story)
            _world.Game.GetTask(task)!.Status = BpTaskStatus.Done;
        // Take sets the status back to Non before it takes the task, so Done has to be set once
        // more afterwards.
        Take(Story);
        _world.Game.GetTask($"{Story}")!.Status = BpTaskStatus.Done;
        Open();
        Page.Find<Tabs>("tabs").Chosen = 1;
        Assert.Equal(Told(story[^1]), Deeds()[^1]);

        var read = new List<string>();
        // List returns an array that is read once here, so choosing a place inside the loop cannot
        // disturb the loop.
        foreach (var place in List())
        {
            Choose(place);
            read.AddRange(Deeds());
            var text = Page.Find("deeds/list");
            Settle();
            // Room is the furthest scroll position, so equality means that the text stands at its
            // end.
            Assert.Equal(text.Get<ScrollList>().Room, text.Get<ScrollList>().Position);
        }

        // Both sides are sorted because the diary groups by place, not by table order. Duplicates
        // stay in, so a deed told twice would fail as well as a missing one.
        Assert.Equal(story.Select(Told).Order(), read.Order());
    }

    [Fact]
    public void Before_the_first_task_is_done_the_diary_says_so()
    {
        Take(Story);
        Open();
        Page.Find<Tabs>("tabs").Chosen = 1;
        Assert.Equal(["这一页还空着，事情办完了才落笔。"], Deeds());
    }

    [Fact]
    public void A_long_list_opens_where_the_followed_task_stands()
    {
        var tasks = WorldGame.Tables.data_task.Where(static quest => quest.Value.Kind == BpTaskType.Congxian).Select(static quest => int.Parse(quest.Key)).Take(15).ToArray();
        Take(tasks);
        _world.User.CurrentTask = tasks[0]; // the oldest task, which is the last one in the list
        Open();
        var row = Page.Find("list/Content").Children.Last(static row => row.Active).Find("Item");
        Assert.Equal(Name(tasks[0]), row.Find<Text>("Text").Value);
        // The right text alone would not prove that the row can be seen, so the pointer must also
        // hit it at its centre.
        Assert.True(_world.Game.Stage.Pointer.Pick(row.ToWorld(row.LocalMin + (row.ActualSize / 2)))?.IsBelow(row));
    }

    [Fact]
    public void Whoever_only_looks_keeps_following_his_task()
    {
        Take(Story, Side, OtherSide, Daily);
        Settle();
        var list = _world.City.Find("Tasks/Jingli/other/Image");
        // A point 30 units left of the list's right edge, at the middle height of the third row:
        // the row must react there too, not just on its words.
        var besideItsWords = new Vector2(list.ToWorld(list.LocalMin + list.ActualSize).X - 30, list.Child(2).ToWorld(list.Child(2).LocalMin + (list.Child(2).ActualSize / 2)).Y);
        Assert.True(_world.Game.Stage.Pointer.Pick(besideItsWords)?.IsBelow(list.Child(2)));
        list.Child(2).Get<Button>().Click();
        Settle();
        Assert.Equal((Name(Daily), Story), (Chosen, _world.User.CurrentTask));
        Choose(Name(Side));
        Assert.Equal((Name(Side), Story), (Chosen, _world.User.CurrentTask));
        Assert.False(Detail.Find<Toggle>("Follow").On);

        Detail.Find<Toggle>("Follow").On = true;
        // Following Side puts it in front and keeps Daily, the task looked at before, in second
        // place.
        Assert.Equal((Side, Side, Daily), (_world.User.CurrentTask, _world.User.CurrentTask1, _world.User.CurrentTask2));
        Page.Find<Button>("Title/return").Click();
        Assert.True(MainController.enableHit);
        Assert.Equal(Name(Side), _world.City.Find("Tasks/Jingli/other/Image").Child(2).Get<Text>().Value);
    }

    [Theory]
    [InlineData(Side)]
    [InlineData(Bounty)]
    public void What_is_given_up_can_be_taken_again(int task)
    {
        // Story is taken as well, so that the page has a task to fall back on when the other one
        // is given up.
        Take(Story, task);
        Open(task);
        Detail.Find<Button>("GiveUp").Click();
        _world.Answer(yes: false);
        Assert.Contains(task, _world.User.Task);
        Detail.Find<Button>("GiveUp").Click();
        _world.Answer(yes: true);
        Assert.Equal((BpTaskStatus.Non, ""), (_world.Game.GetTask($"{task}")!.Status, _world.Game.GetTask($"{task}")!.Ctime));
        Assert.DoesNotContain(Name(task), List());
        Assert.Equal(Name(Story), Chosen);
        Assert.False(Detail.Find("GiveUp").Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_hero_goes_from_the_page_to_where_the_task_goes_on(bool byButton)
    {
        Take(Story);
        // With no task followed beforehand, the later check proves that setting out is what made
        // Story the current one.
        _world.User.CurrentTask = 0;
        Open(Story);
        (byButton ? Detail.Find<Button>("Go") : Detail.Find<Rows>("targets")[0].Get<Button>()).Click();
        Assert.Null(_world.Scene.TryFind("Task"));
        Assert.Equal(Story, _world.User.CurrentTask); // the strokes at the hero's feet now lead to this task, too
        _world.Until(() => _world.City.Find("NPCs").Active || _world.IsTalking);
        var goal = WorldGame.Tables.GetDataTARGET($"{_world.Game.GetTask($"{Story}")!.Targrt[0].Id}")!;
        Assert.Equal(goal.GetData(DataTARGET.DataHeader.TARGETNPC), _world.Main.currentElement?.CurrentNpc?.MapEventID);
    }

    [Fact]
    public void Midnight_ends_the_days_tasks_under_the_open_page()
    {
        Take(Story, Bounty, Daily);
        Open(Bounty);
        // Adds 86400 seconds, one whole day, and the page is not opened again: it has to drop both
        // tasks and move from Bounty to Story by itself.
        _world.Game.Gametime += 24 * 3600;
        DailyTasks.Renew();
        Assert.Equal(["   主线", Name(Story)], List());
        Assert.Equal(Name(Story), Chosen);
    }

    [Fact]
    public void What_can_be_won_is_counted_plainly()
    {
        Take(10304);
        var task = _world.Game.GetTask("10304")!;
        var quest = WorldGame.Tables.data_task.Values.First(row =>
            row.Kind == BpTaskType.Congxian && Mofeng.Rules.Sums.PriceBag.Of(row.GetData(DataQuest.DataHeader.REWARD), WorldGame.Tables).Item.Count > 0);
        Take(quest.GetInt(DataQuest.DataHeader.SERIAL));
        Open(quest.GetInt(DataQuest.DataHeader.SERIAL));
        var item = Mofeng.Rules.Sums.PriceBag.Of(quest.GetData(DataQuest.DataHeader.REWARD), WorldGame.Tables).Item[0];
        // A single item is expected to show no number, so an amount of 1 is looked for as an empty
        // text.
        Assert.Contains(item.NumBag > 1 ? $"{item.NumBag}" : "", Detail.Find("rewards").Children.Where(cell => cell.Active).Select(cell => cell.Get<Thing>().Count));
        Assert.Equal(BpTaskStatus.Ing, task.Status);
    }

    [Fact]
    public void What_an_earlier_life_has_earned_is_not_promised_again()
    {
        const int task = 10003;
        Take(task);
        Open(task);
        var first = Rewards();
        _world.Become(static player =>
        {
            player.Play.PaidTask.Add(task);
            PlayEvents.Reborn(player);
        });
        // The open page still shows the rewards of the earlier life, so it is removed and built
        // anew.
        Page.Destroy();
        Open(task);
        var lilian = Mofeng.Rules.Sums.PriceBag.Of(WorldGame.Tables.GetDataQuest($"{task}")!.GetData(DataQuest.DataHeader.REWARD), WorldGame.Tables).Lilian;
        // Makes sure that there is something to leave out and that something else remains;
        // otherwise the next comparison would say little.
        Assert.True(lilian > 0 && first.Length > 1);
        // Except compares texts and also drops repeated ones, so this relies on the reward cells
        // of this task showing different counts.
        Assert.Equal(first.Except([$"{lilian}"]), Rewards());

        string[] Rewards() => [.. Detail.Find("rewards").Children.Where(static cell => cell.Active).Select(static cell => cell.Get<Thing>().Count)];
    }

    /// <summary>
    /// Takes the tasks in the order given, which matters because the list shows the last one taken
    /// first within its group.
    /// </summary>
    private void Take(params int[] tasks)
    {
        foreach (var id in tasks)
        {
            _world.Game.GetTask($"{id}")!.Status = BpTaskStatus.Non;
            new StTask().UpdateTaskStatus(_world.Game.GetTask($"{id}")!, out _, out _);
        }

        _world.Main.UpdateBombUI();
    }

    /// <summary>
    /// With 0 no task is asked for, and the page decides itself what to show, such as the followed
    /// task or, if the log is empty, the diary.
    /// </summary>
    private void Open(int task = 0)
    {
        _world.Main.NoteBtnOnClick(task);
        Settle();
    }

    private void Settle() => _world.Pass(0.1);

    /// <summary>
    /// Reads the visible rows from top to bottom, headings and tasks mixed. A heading keeps its
    /// leading spaces, and a daily task its counter, as in "(1/10)".
    /// </summary>
    private string[] List() =>
    [
        .. from row in Page.Find("list/Content").Children
           where row.Active
           select row.Find("Heading").Active ? row.Find<Text>("Heading").Value : row.Find<Text>("Item/Text").Value,
    ];

    /// <summary>
    /// The text must match exactly, so a daily task with a counter is not found by its bare name.
    /// First throws if no row fits.
    /// </summary>
    private void Choose(string name) =>
        Page.Find("list/Content").Children.First(row => row.Active && row.Find<Text>("Item/Text").Value == name).Find<Button>("Item").Click();

    /// <summary>
    /// Takes one line as one deed and skips blank lines, so a description with a line break inside
    /// would count as two.
    /// </summary>
    private string[] Deeds() => Page.Find<Text>("deeds/list/Content/Text").Value.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static string Told(string task) => WorldGame.Tables.GetDataQuest(task)!.GetData(DataQuest.DataHeader.DESC);

    private static string Name(int task) => WorldGame.Tables.GetDataQuest($"{task}")!.GetData(DataQuest.DataHeader.NAME);
}
