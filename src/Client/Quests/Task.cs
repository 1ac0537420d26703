using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Quests;

/// <summary>The log: what the hero has taken on, by kind, and what he has lived through, by place.</summary>
public sealed class Task : GamePart, IPageAbout<int>
{
    private const int MainPlace = 1;

    /// <summary>Tasks of these kinds are listed last, each below a heading of its own; all others go by place.</summary>
    private static readonly Dictionary<BpTaskType, string> Kinds = new()
    {
        [BpTaskType.Xuanshang] = "   悬赏",
        [BpTaskType.SchoolTask] = "   师门",
        [BpTaskType.DailyTask] = "   每日",
        [BpTaskType.FantasyTask] = "   奇遇",
    };

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("tabs")] private readonly Tabs _tabs = null!;
    [Part("list")] private readonly Rows _list = null!;
    [Part("list/Empty")] private readonly Text _hint = null!;
    [Part("task")] private readonly TaskDetail _detail = null!;
    [Part("deeds")] private readonly Element _deeds = null!;
    [Part("deeds/view/Place")] private readonly PlaceView _view = null!;
    [Part("deeds/Name")] private readonly Text _place = null!;
    [Part("deeds/list/Content/Text")] private readonly Text _story = null!;

    private readonly StTask _tasks = new();

    /// <summary>The task to begin with; 0 for the one that is followed.</summary>
    private int _wanted;

    private int _chosen;

    private static BpUser User => Game.GetUser();

    private bool ShowsDeeds => _tabs.Chosen == 1;

    public void Init(int current) => _wanted = current;

    protected override void Wake()
    {
        _title.SetBackAction(Close);
        _title.RefeshOtherHuobi(0, 0, 0, 0);
        _detail.Followed += Follow;
        _detail.GivenUp += AskToGiveUp;
        _detail.Sought += GoTo;
    }

    protected override void FirstFrame()
    {
        if (_tasks.CheckTask_zhuxian() is { Length: > 0 } giver)
            _hint.Value = $"还没有什么可记。\n前往{giver}接取主线任务。";
        _chosen = FirstChoice();
        if (User.Task.Count == 0)
            _tabs.Chosen = 1;
        _tabs.Changed += _ => Fill();
        Fill();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.TasksMoved, Refill, listens);

    /// <summary>At midnight the page may stand open while its bounties go.</summary>
    private void Refill(bool isChanged)
    {
        if (isChanged && !ShowsDeeds)
            Fill();
    }

    private void Close()
    {
        Element.Destroy();
        Game.TasksMoved?.Invoke(false); // the tracker shows what was chosen, and the role is saved
    }

    private int FirstChoice() => new[] { _wanted, User.CurrentTask, User.CurrentTask0, User.CurrentTask1, User.CurrentTask2 }.FirstOrDefault(id => id != 0);

    private void Fill()
    {
        _detail.Element.Active = _deeds.Active = false;
        if (ShowsDeeds)
            FillDeeds();
        else
            FillTasks();
        _list.ToTop();
    }

    private void FillTasks()
    {
        _list.Show(Tasks(), (row, entry) =>
        {
            var caption = entry.Task is null ? entry.Text : NameOf(entry.Task, entry.Text);
            Write(row, caption, entry.Task is null ? null : () => Choose(entry.Task), entry.Task?.Id == _chosen);
        });
        if (User.Task.Contains(_chosen) && Game.GetTask(KeyOf(_chosen)) is { } task)
            ShowTask(task);
    }

    private void Choose(BpTask task)
    {
        _chosen = task.Id;
        FillTasks();
    }

    private void ShowTask(BpTask task)
    {
        if (task.Id == User.CurrentTask)
            _tasks.Follow(task); // it moves to the front of the tracker
        _detail.Show(task);
    }

    /// <summary>The main story first, then side tasks by the places where they began, then the other kinds as they came. The newest stands first.</summary>
    private static IEnumerable<(string Text, BpTask? Task)> Tasks()
    {
        var taken =
            (from id in User.Task.Reverse()
             let task = Game.GetTask(KeyOf(id))
             let quest = Tables.GetDataQuest(KeyOf(id))
             where task is not null && quest is not null
             select (Task: task, Name: quest.GetData(DataQuest.DataHeader.NAME), Kind: (BpTaskType)quest.GetInt(DataQuest.DataHeader.TYPE))).ToList();
        if (taken.Count == 0)
            yield break;

        yield return ("   主线", null);
        foreach (var (task, name, _) in taken.Where(static one => one.Kind == BpTaskType.Zhuxian))
            yield return (name, task);

        foreach (var place in Tables.data_node.Values)
        {
            var begunHere = taken.Where(one => one.Kind == BpTaskType.Congxian && one.Task.Nodeid == place.GetInt(DataNode.DataHeader.SERIAL)).ToList();
            if (begunHere.Count > 0)
                yield return ("   " + place.GetData(DataNode.DataHeader.NAME), null);
            foreach (var (task, name, _) in begunHere)
                yield return (name, task);
        }

        foreach (var kind in taken.AsEnumerable().Reverse().Select(static one => one.Kind).Distinct().Where(Kinds.ContainsKey))
        {
            yield return (Kinds[kind], null);
            foreach (var (task, name, _) in taken.Where(one => one.Kind == kind))
                yield return (name, task);
        }
    }

    private static string NameOf(BpTask task, string name) => task.Type == BpTaskType.DailyTask ? $"{name}({Game.GetDailyTaskCount()}/10)" : name;

    private static void Write(Element row, string text, Action? choose, bool isChosen)
    {
        var heading = row.Find<Text>("Heading");
        var item = row.Find<Tab>("Item");
        heading.Element.Active = choose is null;
        item.Element.Active = choose is not null;
        heading.Value = text;
        item.Element.Find<Text>("Text").Value = text;
        item.Chosen = isChosen;
        item.Element.Get<Button>().SetClick(choose);
    }

    private void Follow(BpTask task, bool isFollowed)
    {
        if (isFollowed)
            _tasks.Follow(task);
        else
            _tasks.Unfollow();
    }

    /// <summary>Whoever sets out for a task follows it, or the mark at his feet and the world map would lead him to another.</summary>
    private void GoTo(BpTask task)
    {
        _tasks.Follow(task);
        Close();
        Game.transform_City.Get<Map.MyAStar>().GoTo(task);
    }

    private void AskToGiveUp(BpTask task) => Game.Ask("真的要放弃这个任务吗？", "确认", "取消", () =>
    {
        if (task.Type == BpTaskType.Zhuxian || task.Status is not (BpTaskStatus.Ing or BpTaskStatus.Tendtarge))
            return; // the day may have ended over the question
        _tasks.GiveUp(task);
        Game.TasksMoved?.Invoke(true);
    });

    private void FillDeeds()
    {
        var places = Tables.data_node.Values
            .Where(static place => place.GetInt(DataNode.DataHeader.MIAN) == MainPlace && DeedsOf(place).Length > 0).ToList();
        var here = places.Find(static place => place.GetInt(DataNode.DataHeader.SERIAL) == User.Guanka)
            ?? places.Find(static place => place.GetInt(DataNode.DataHeader.SERIAL) == StGame.FirstPlace);
        ShowPlaces(places, here);
    }

    private void ShowPlaces(List<DataNode> places, DataNode? chosen)
    {
        _list.Show(places, (row, place) => Write(row, place.GetData(DataNode.DataHeader.NAME), () => ShowPlaces(places, place), place == chosen));
        _deeds.Active = chosen is not null;
        if (chosen is null)
            return;
        _view.ShowPlace(chosen.GetData(DataNode.DataHeader.SERIAL));
        _place.Value = chosen.GetData(DataNode.DataHeader.NAME);
        _story.Value = string.Concat(
            from id in DeedsOf(chosen).Split(':', StringSplitOptions.RemoveEmptyEntries)
            where Game.GetTask(id)?.Status is not (BpTaskStatus.Ing or BpTaskStatus.Tendtarge)
            let quest = Tables.GetDataQuest(id)
            where quest is not null
            select quest.GetData(DataQuest.DataHeader.DESC) + "\n");
    }

    private static string DeedsOf(DataNode place) => Game.GetNode(place.GetData(DataNode.DataHeader.SERIAL))?.Desc ?? "";
}
