/*
 * Checks how goals of tasks are met, in a running WorldGame that is begun anew for each test case.
 * Most tests first call Take, which writes a goal of the wanted kind into the tables and starts
 * the task with it. They then report a deed to StTask, or let the hero walk, and read the outcome
 * from the task's status and its goals. The last two tests use tasks with the goals that the
 * tables give them. Since the tables are read when a task starts, a goal has to be written before
 * that.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Net;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;

namespace Mofeng.Tests.Client.Quests;

/// <summary>What the hero does counts for the goals of his tasks. Also tests kinds of goals that no task has at the moment.</summary>
[Collection(GameCollection.Name)]
public sealed class TargetTests : IAsyncLifetime
{
    /// <summary>
    /// The attributes below spell Other as "10302", so both have to change together.
    /// </summary>
    private const int Errand = 10301, Other = 10302, Bounty = 10401, NextBounty = 10402;

    /// <summary>
    /// The tests call this object directly, and the tasks it changes are read back through
    /// _world.Game.
    /// </summary>
    private readonly StTask _tasks = new();
    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void A_place_counts_when_the_hero_comes_to_rest_on_it()
    {
        var (x, y) = (_world.User.CurrentContentX + 2, _world.User.CurrentContentY);
        // The goal lies two cells beside the hero, so it can't be met before he walks. It is
        // written as "x|y" and names no map.
        Take(Errand, BpTargetType.Daoda, $"{x}|{y}");
        var goal = Take(Other, BpTargetType.Daoda, $"{x}|{y}", map: "20012"); // the same cell, but on another map
        _world.Walker.MouseDown(_world.Walker.CellAt(x, y)!, penetrate: true, npc: false);
        _world.Until(() => Status(Errand) == BpTaskStatus.Tendtarge);
        // Looked at only once Errand has been reached, so the arrival has been dealt with and has
        // still left the goal on map 20012 open.
        Assert.Equal((x, BpTargetStatus.Ing), (_world.User.CurrentContentX, goal.Status));
    }

    [Theory]
    [InlineData("10302", true)]
    [InlineData("10399|10302", true)]
    [InlineData("10303", false)]
    public void One_task_may_wait_for_another(string wanted, bool isReached)
    {
        // The wanted tasks are alternatives: of "10399|10302" the end of 10302 is enough, while
        // "10303" goes on waiting.
        Take(Errand, BpTargetType.Completetask, wanted);
        _tasks.Finished(_world.Game.GetTask($"{Other}")!);
        Assert.Equal(isReached ? BpTaskStatus.Tendtarge : BpTaskStatus.Ing, Status(Errand));
    }

    /// <summary>The hero has made this choice already, so he does not have to make it again.</summary>
    [Fact]
    public void A_choice_counts_that_was_made_before_the_story_asked()
    {
        // The status is set before Take and Finished is never called, so the goal can only be met
        // by the look back when the task starts.
        _world.Game.GetTask($"{Other}")!.Status = BpTaskStatus.Done;
        Take(Errand, BpTargetType.Completetask, $"10399|{Other}");
        Assert.Equal(BpTaskStatus.Tendtarge, Status(Errand));
    }

    /// <summary>The task that follows from the choice is a goal of its own, below this one.</summary>
    [Fact]
    public void The_tracker_ticks_a_choice_that_has_been_made()
    {
        Take(Errand, BpTargetType.Completetask, $"{Other}|10303");
        _world.User.CurrentTask1 = Errand;
        Assert.StartsWith("<color=#FFFFFF>0/1 ", Goal());
        // For the tick it is enough that the chosen task is under way; it need not be done.
        _world.Game.GetTask($"{Other}")!.Status = BpTaskStatus.Ing;
        Assert.StartsWith("     <color=#68ED51>", Goal());

        string Goal()
        {
            // Refreshes the tracker by hand, so that the row read next shows the present state.
            _world.Main.UpdateBombUI();
            return _world.City.Find("Tasks/Jingli/other/Image").Children.Last(static row => row is { Name: "Target", Active: true }).Get<Text>().Value;
        }
    }

    [Fact]
    public void A_bounty_ends_in_the_field_and_others_with_it()
    {
        // A chain: the talk ends Bounty, this ends NextBounty, and this in turn meets the goal of
        // Errand. The bounties go straight to Done, while Errand stops at Tendtarge and so is the
        // only one left in the hero's list.
        Take(Bounty, BpTargetType.Duihua, "10103");
        Take(NextBounty, BpTargetType.Completetask, $"{Bounty}");
        Take(Errand, BpTargetType.Completetask, $"{NextBounty}");
        _tasks.TalkedWith(new BpNPC { MapEventID = "10103" });
        Assert.Equal(
            (BpTaskStatus.Done, BpTaskStatus.Done, BpTaskStatus.Tendtarge),
            (Status(Bounty), Status(NextBounty), Status(Errand)));
        Assert.Equal([Errand], _world.User.Task);
    }

    [Theory]
    [InlineData(BpTargetType.Zhandou, true, 1)]
    [InlineData(BpTargetType.Zhandou, false, 0)]
    [InlineData(BpTargetType.FightOnce, true, 1)]
    [InlineData(BpTargetType.FightOnce, false, 1)]
    public void A_lost_fight_counts_only_where_fighting_is_enough(BpTargetType kind, bool isWon, int progress)
    {
        // With a count of 2, one fight that counts gives progress 1 and leaves the task open, so
        // progress and status can be told apart.
        var goal = Take(Errand, kind, "10103", count: 2);
        _tasks.Fought(new BpNPC { MapEventID = "10103" }, isWon);
        Assert.Equal((progress, BpTaskStatus.Ing), (goal.Progress, Status(Errand)));
    }

    /// <summary>
    /// Three visits in one night, in this order. In older versions they had none, so a hero may have done a later one already; he goes on
    /// with what is left.
    /// </summary>
    [Theory]
    [InlineData("", "11435")]
    [InlineData("11435", "11436")]
    [InlineData("11435 11436", "11434")]
    [InlineData("11434", "11435")]
    [InlineData("11434 11435", "11436")]
    public void Some_goals_come_one_after_the_other(string done, string next)
    {
        const int Night = 10096;
        // The order in which the visits are due, which is not the order of their numbers.
        string[] watches = ["11435", "11436", "11434"];
        var task = _world.Game.GetTask($"{Night}")!;
        // Starts the task first, because the loop below needs its goals. They are marked as done
        // before the hero enters the map, where only the person who is next may then stand.
        _tasks.UpdateTaskStatus(task, out _, out _);
        foreach (var goal in task.Targrt.Where(goal => done.Split(' ').Contains(goal.TargetId)))
            (goal.Status, goal.Progress) = (BpTargetStatus.Done, 1);
        _world.GoTo(20451);

        // Except keeps the order of the visits. For an empty text Split gives one empty string,
        // which matches nobody, so all three are left.
        string[] left = [.. watches.Except(done.Split(' '))];
        Assert.Equal([next], left.Where(person => _world.Walker.CellOf(person) is not null));
        // Visits out of turn must not count: the number of open goals stays as it was until the
        // next person is reached.
        foreach (var person in left.Except([next]))
            Reach(person);
        Assert.Equal(left.Length, task.Targrt.Count(static goal => goal.Status != BpTargetStatus.Done));
        Reach(next);
        Assert.Equal(left.Length - 1, task.Targrt.Count(static goal => goal.Status != BpTargetStatus.Done));
        // Someone new appears only if a visit is left. After "11435 11436" the last one is 11434,
        // and then nobody stands there.
        Assert.Equal(left.Length > 1, watches.Except([.. done.Split(' '), next]).Any(person => _world.Walker.CellOf(person) is not null));

        // Both talks and wins a fight, so that it does not matter which of the two the goal asks
        // for.
        void Reach(string person)
        {
            _tasks.TalkedWith(new BpNPC { MapEventID = person });
            _tasks.Fought(new BpNPC { MapEventID = person }, isWon: true);
        }
    }

    /// <summary>For the sword that this task is about, the hero's old blade is melted down. Until then he needs it.</summary>
    [Fact]
    public void A_worn_blade_hides_neither_the_way_nor_itself()
    {
        const int Sword = 10348, Blade = 21201, Iron = 31041, Glass = 31061, IronPlace = 2005, GlassPlace = 2007, SmithPlace = 2003;
        const string Smith = "11172";
        _world.Have(Blade);
        Wear(isWorn: true);
        _world.Game.GetTask("10123")!.Status = BpTaskStatus.Done;
        _world.GoTo(20031);
        var task = _world.Game.GetTask($"{Sword}")!;
        _tasks.UpdateTaskStatus(task, out _, out _);
        _world.User.CurrentTask = Sword;

        // With nothing gathered yet, the worn blade must not draw the way to the smith: the iron
        // comes first, then the glass.
        Assert.Equal(IronPlace, _tasks.GoalPlace());
        _world.Walker.UpdateDirection(task);
        Assert.True(MyAStar.IsWayOut(_world.Walker.Aim!));
        _world.Find(Iron, 5);
        Assert.Equal(GlassPlace, _tasks.GoalPlace());
        _world.Find(Glass, 2);
        // Everything is gathered now, so only the worn blade keeps the task open, though the way
        // leads to the smith already.
        Assert.Equal((BpTaskStatus.Ing, SmithPlace), (task.Status, _tasks.GoalPlace()));
        _world.Walker.GoTo(task);
        _world.WaitForTip("先把断水残刀卸下来，放进背包。");

        Wear(isWorn: false);
        // Taking the blade off is enough to meet the goals. The smith's mark has to follow the
        // status both ways, which is why the blade is put on once more.
        Assert.Equal(BpTaskStatus.Tendtarge, task.Status);
        Assert.Equal(SubScriptType.Zhixianwanc, Mark());
        Wear(isWorn: true); // on second thought
        Assert.Equal((BpTaskStatus.Ing, SubScriptType.Nonwanc), (task.Status, Mark()));
        Wear(isWorn: false);
        _world.Approach(Smith);
        _world.Hear();
        _world.Until(() => task.Status == BpTaskStatus.Done);
        _world.Agrees();
        // Looks both in the bag and among the worn pieces, as the blade might be in either.
        Assert.DoesNotContain(_world.Game.listBagData.Values.Concat(_world.User.Item), static piece => piece.Id == Blade);

        void Wear(bool isWorn)
        {
            // Single also checks that the hero has exactly one such blade, in the bag or worn.
            var blade = _world.Game.listBagData.Values.Concat(_world.User.Item).Single(static piece => piece.Id == Blade);
            StNetworkController.GetInstance().Send(new C2GS { ChangeEquipment = new() { OnlyId = blade.Onlyid, IsTakeOff = !isWorn } });
            // The change is asked for over the network, so this waits until the blade has moved.
            // The callers read the task's status at once, hence the moment more.
            _world.Until(() => _world.User.Item.Any(static piece => piece.Id == Blade) == isWorn);
            _world.Pass(0.1);
        }

        // Works only while the hero is on the smith's map; elsewhere there is no cell to read.
        SubScriptType Mark() => _world.Walker.CellOf(Smith)!.Person!.Mark;
    }

    private BpTaskStatus Status(int task) => _world.Game.GetTask($"{task}")!.Status;

    /// <summary>
    /// Starts a task with one goal of the given kind and returns that goal, whose progress and
    /// status the test can follow.
    /// </summary>
    private BpTarget Take(int id, BpTargetType kind, string what, int count = 1, string map = "")
    {
        var task = _world.Game.GetTask($"{id}")!;
        // A quest lists its goals separated by colons. The row of the first is overwritten.
        var row = WorldGame.Tables.GetDataTARGET(WorldGame.Tables.GetDataQuest($"{id}")!.GetData(DataQuest.DataHeader.TARGET).Split(':')[0])!;
        (row.data[(int)Goal.TYPE], row.data[(int)Goal.TARGETID], row.data[(int)Goal.COUNT], row.data[(int)Goal.TARGETMAP]) = ($"{(int)kind}", what, $"{count}", map);
        // Set back to Non, so that UpdateTaskStatus starts the task from the row just written,
        // whatever its status was.
        task.Status = BpTaskStatus.Non;
        _tasks.UpdateTaskStatus(task, out _, out _);
        // Further goals of the quest would keep the task open, so only the written one stays.
        while (task.Targrt.Count > 1)
            task.Targrt.RemoveAt(1);
        return task.Targrt[0];
    }
}
