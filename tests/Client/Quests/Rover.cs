using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Client.Game;
using Place = Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// A hero without a plan: he visits people who have something for him, now and then any others, and answers by dice. He taps more often
/// than he has to. Fights and shops are left out, and he simply gets their results.
/// </summary>
internal sealed class Rover(WorldGame world, int seed)
{
    private readonly Random _dice = new(seed);
    private readonly Wanderer _guide = new(world.Game);
    private readonly StTask _tasks = new();
    private readonly List<string> _diary = [];

    /// <summary>The latest events, for the message of a test that fails.</summary>
    public string Diary => $"seed {seed}: " + string.Join("; ", _diary.TakeLast(12));

    public int Visits { get; private set; }

    private static StTask Rules => new();

    private IEnumerable<BpTask> Taken => world.User.Task.Select(id => world.Game.GetTask($"{id}")!);

    public void FinishStory()
    {
        world.Strengthen();
        Converse();
        while (world.Game.GetTask().Values.Any(static task => task is { Type: BpTaskType.Zhuxian, Status: not BpTaskStatus.Done }))
        {
            FindGoods(isLazy: true);
            var stop = Choose();
            if (stop is null)
            {
                FindGoods(isLazy: false);
                stop = Choose();
            }

            Assert.True(stop is not null, $"nobody has anything to do for the hero. {Diary}");
            var room = world.User.Bagcount;
            if (CanTalk(stop) && _dice.Next(8) == 0)
            {
                _diary.Add("full bag");
                world.User.Bagcount = world.Game.GetBagData().Count;
            }

            Visit(stop);
            Visits++;
            AssertSound();
            world.User.Bagcount = room;
        }
    }

    /// <summary>
    /// Chooses a person, and sets the clock to an hour at which that person is there. In one of twelve cases it is a person who has nothing
    /// for the hero.
    /// </summary>
    private string? Choose()
    {
        var isIdle = _dice.Next(12) == 0;
        foreach (var people in _guide.AtAllHours().Skip(_dice.Next(2)).Concat(_guide.AtAllHours()))
        {
            string[] wanted = [.. people.Where(person => isIdle ? CanTalk(person) : Matters(person)).Order()];
            string[] near = [.. wanted.Where(person => WorldGame.Tables.GetDataMapEvemt(person)!.GetData(Place.MAPID) == world.User.CurrentMapName)];
            if (near.Length > 0 && _dice.Next(3) > 0)
                wanted = near;
            if (wanted.Length > 0)
                return wanted[_dice.Next(wanted.Length)];
        }

        return null;
    }

    private bool Matters(string person)
    {
        var npc = new BpNPC { MapEventID = person };
        return _tasks.CheckTaskToList(npc) is not null || (CanTalk(person) && _tasks.CheckTaskToList_1(npc).Count > 0) ||
            _tasks.UpdateTask(npc).Count > 0 || Goal(person) is not null;
    }

    /// <summary>What the hero's tasks want him to do with this person.</summary>
    private BpTargetType? Goal(string person) =>
        (from task in Taken
         where task.Status == BpTaskStatus.Ing
         from target in task.Targrt
         let row = WorldGame.Tables.GetDataTARGET($"{target.Id}")!
         let kind = row.Kind
         where target.Status != BpTargetStatus.Done && kind is not (BpTargetType.Huode or BpTargetType.Completetask) && target.TargetId == person
         select (BpTargetType?)kind).FirstOrDefault();

    private static NPCType KindOf(string person) => WorldGame.Tables.GetDataMapEvemt(person)!.Kind;

    private static bool CanTalk(string person) => KindOf(person) is
        NPCType.InteractedNonDestroyed or NPCType.InteractedDestroyedNonrenewed or NPCType.InteractedDestroyedRenewed or NPCType.SuiJiNpc;

    private void Visit(string person)
    {
        var row = WorldGame.Tables.GetDataMapEvemt(person)!;
        _diary.Add(person);
        world.KeepHour(); // this person may be there only at the hour for which he was chosen
        var map = row.GetInt(Place.MAPID);
        if (world.User.CurrentMapName != $"{map}" || world.Walker.CellOf(person) is null)
        {
            var place = world.Game.listnode.Values.First(place => place.Maps.Any(one => one.Id == map));
            world.Game.first_map = true; // enters the map anew, since other people may be there at this hour
            world.Main.JinruMap(place, place.Maps.First(one => one.Id == map), (12, 9));
            world.Hurry(1.2);
            Converse();
        }

        if (world.Walker.CellOf(person) is not { } cell)
        {
            Assert.True(!Matters(person), $"{person} is not there. {Diary}");
            return;
        }

        var goal = Goal(person);
        world.Main.MoveToNPC(cell);
        if (KindOf(person) == NPCType.Board)
            ReadBoard();
        else if (!CanTalk(person))
            world.Hurry(0.1);
        else
            Deal(cell, goal);
    }

    private void Deal(Mofeng.Client.Map.Element cell, BpTargetType? goal)
    {
        world.Hurry(0.4);
        var ring = world.City.Find("NPCs");
        if (goal is BpTargetType.Zhandou or BpTargetType.FightOnce && !world.IsTalking)
        {
            ring.Active = false;
            Fight(cell);
        }
        else if (ring.Active)
        {
            ring.Find<Button>("btns/Talking").Click();
        }

        Converse();
    }

    private void Fight(Mofeng.Client.Map.Element cell)
    {
        var npc = cell.CurrentNpc!;
        world.User.Duijuduishou = npc.Id;
        npc.Pk = _dice.Next(4) > 0;
        _diary.Add(npc.Pk ? "won" : "lost");
        new StTask().Fought(npc, npc.Pk);
        world.Main.UpdateTarget();
        if (!cell.npc)
            return;
        world.Main.ReturnToNPC(cell);
    }

    private void ReadBoard()
    {
        var board = world.Scene.Find("Board");
        foreach (var poster in board.Find("board/list").Children.Where(row => row.Active && _dice.Next(2) == 0).ToArray())
        {
            poster.Get<Button>().Click();
            if (board.Find("detail/Accept").ActiveInTree)
                board.Find<Button>("detail/Accept").Click();
            else
                board.Find<Button>("detail/Close").Click();
        }

        board.Find<Button>("board/Close").Click();
    }

    /// <summary>Taps through a talk, sometimes too fast, and answers by dice.</summary>
    private void Converse()
    {
        for (var taps = 0; world.IsTalking || world.IsChoosing; taps++)
        {
            Assert.True(taps < 300, $"the talk does not end. {Diary}");
            if (_dice.Next(3) == 0)
                world.Hurry(0.1);
            if (world.IsTalking)
            {
                world.TapTalk();
                continue;
            }

            var answer = _dice.Next(world.Answers.Length);
            _diary.Add(world.Answers[answer]);
            world.ChooseAnswer(answer);
            if (world.Game.notice.IsAsking)
                world.Answer(_dice.Next(2) == 0); // the master asks whether the hero will really leave his school
        }
    }

    /// <summary>The card of a new chapter may come with a reward. When it is closed, a person may go on talking.</summary>
    private void ReadChapter()
    {
        const double Breath = 6;
        world.Settle();
        for (var isHeard = false; !isHeard;) // after the reward, the same person may have the next task for him
        {
            world.Hurry(Breath);
            isHeard = !world.IsTalking && !world.IsChoosing;
            Converse();
            LeaveRing();
            world.Settle();
        }

        RollUpCards();
    }

    /// <summary>A lesson may have led the hero to a person, or the person may have waited with him for an answer of the server.</summary>
    private void LeaveRing() => world.City.Find("NPCs").Active = false;

    private void RollUpCards()
    {
        while (world.Game.Element.TryFind("Chapter") is { } card)
        {
            world.Hurry(3);
            card.Get<Button>().Click();
            world.Hurry(0.5);
            Converse();
            world.Settle();
        }
    }

    private void FindGoods(bool isLazy)
    {
        var wanted =
            (from task in Taken
             where task.Status == BpTaskStatus.Ing && (!isLazy || _dice.Next(3) > 0)
             from target in task.Targrt
             where WorldGame.Tables.GetDataTARGET($"{target.Id}")!.Kind == BpTargetType.Huode
             let missing = target.TotalProgress - world.Game.Bag.Count(target.TargetId)
             where missing > 0
             select (int.Parse(target.TargetId), missing)).ToArray();
        foreach (var (item, count) in wanted)
            world.Find(item, count);
        if (wanted.Length > 0)
            world.Main.UpdateTarget();
    }

    /// <summary>The hero can walk, his list holds just the tasks that he has taken, and the signs above people are up to date.</summary>
    private void AssertSound()
    {
        ReadChapter();
        // Waits until the last line of the song has ended, after which one more card comes, and until people have spoken who begin late.
        for (var wait = 0; !MainController.enableHit && wait < 40; wait++)
        {
            world.Hurry(0.5);
            Converse();
            LeaveRing();
            RollUpCards();
        }

        Assert.True(MainController.enableHit, $"the hero cannot walk for {MapGate.Why}. {Diary}");
        BpTask[] running = [.. world.Game.GetTask().Values.Where(static task => task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge)];
        Assert.True(running.Select(static task => task.Id).Order().SequenceEqual(world.User.Task.Order()), $"the log and the records differ. {Diary}");
        var tracked = world.Text("CityMap/Tasks/Jingli/zhuxian/Tile");
        Assert.True(running.Where(static task => task.Type == BpTaskType.Zhuxian).Select(static task => WorldGame.Tables.GetDataQuest($"{task.Id}")!.GetData(DataQuest.DataHeader.NAME))
            .DefaultIfEmpty(tracked).Contains(tracked), $"the tracker shows {tracked}. {Diary}");
        var marks = Marks();
        for (var look = 0; look < 3; look++)
        {
            world.Hurry(0.5); // the server may just have set the clock, and some people have tasks only at night
            marks = Marks();
            world.Walker.IUpdateNPCListUI();
            if (marks.SequenceEqual(Marks()))
                return;
        }

        Assert.True(marks.SequenceEqual(Marks()), $"out of date: {string.Join(", ", marks.Except(Marks()))}, now {string.Join(", ", Marks().Except(marks))}. {Diary}");
    }

    private (string, SubScriptType)[] Marks() =>
        [.. world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().Where(cell => cell?.npc == true).Select(cell => (cell!.CurrentNpc!.MapEventID, cell.Person!.Mark))];
}
