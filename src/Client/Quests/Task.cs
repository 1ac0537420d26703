using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Quests;

/// <summary>The task log: what the hero has taken on, by kind, and what he has lived through, by place.</summary>
public sealed class Task : GamePart, IPageAbout<int>
{
    private const int MainPlace = 1;
    private const string NothingTold = "这一页还空着，事情办完了才落笔。";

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
    [Part("deeds/list")] private readonly ScrollList _scroll = null!;
    [Part("deeds/list/Content/Text")] private readonly Text _story = null!;

    private readonly StTask _tasks = new();

    /// <summary>The task that is shown first; 0 for the one that the player follows.</summary>
    private int _wanted;

    private int _chosen;

    /// <summary>The tasks in the order of their rows, to find the next one when the chosen one has gone.</summary>
    private List<int> _listed = [];

    private static BpUser User => Game.GetUser();

    private bool ShowsDeeds => _tabs.Chosen == 1;

    public void Init(int current) => _wanted = current;

    protected override void Wake()
    {
        _title.SetBackAction(Close);
        _title.RefeshOtherHuobi(0, 0, 0, 0);
        _detail.Followed += Follow;
        _detail.GivenUp += AskToGiveUp;
        _detail.Sought += SetOut;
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

    /// <summary>At midnight bounties may end while the page is open.</summary>
    private void Refill(bool isChanged)
    {
        if (isChanged && !ShowsDeeds)
            FillTasks();
    }

    private void Close()
    {
        Element.Destroy();
        Game.TasksMoved?.Invoke(false); // the tracker on the map must show what the player has chosen here, and the role is saved
    }

    private int FirstChoice() => new[] { _wanted, User.CurrentTask, User.CurrentTask0, User.CurrentTask1, User.CurrentTask2 }.FirstOrDefault(id => id != 0);

    private void Fill()
    {
        _detail.Element.Active = _deeds.Active = false;
        _list.ToTop();
        if (ShowsDeeds)
            FillDeeds();
        else
            FillTasks();
    }

    private void FillTasks()
    {
        var tasks = Tasks().ToList();
        KeepChosen([.. tasks.Select(static entry => entry.Task).OfType<BpTask>().Select(static task => task.Id)]);
        _list.Show(tasks, (row, entry) =>
        {
            var caption = entry.Task is null ? entry.Text : NameOf(entry.Task, entry.Text);
            Write(row, caption, entry.Task is null ? null : () => Choose(entry.Task), entry.Task?.Id == _chosen);
        });
        var chosen = tasks.FindIndex(entry => entry.Task?.Id == _chosen);
        _detail.Element.Active = chosen >= 0;
        if (chosen < 0)
            return;
        _list.ScrollTo(chosen);
        ShowTask(tasks[chosen].Task!);
    }

    /// <summary>When the chosen task has been given up, or the day has ended it, the one below it is chosen, or else the last.</summary>
    private void KeepChosen(List<int> listed)
    {
        if (_listed.Contains(_chosen) && !listed.Contains(_chosen))
            _chosen = _listed.SkipWhile(id => id != _chosen).Concat(listed.AsEnumerable().Reverse()).FirstOrDefault(listed.Contains);
        _listed = listed;
    }

    private void Choose(BpTask task)
    {
        _chosen = task.Id;
        FillTasks();
    }

    private void ShowTask(BpTask task)
    {
        if (task.Id == User.CurrentTask)
            _tasks.Follow(task); // the list on the map shows it, too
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
             select (Task: task, Name: quest.GetData(DataQuest.DataHeader.NAME), quest.Kind)).ToList();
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

    private static string NameOf(BpTask task, string name) => task.Type == BpTaskType.DailyTask ? $"{name}({DailyTasks.Taken}/10)" : name;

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

    /// <summary>
    /// The player also follows the task that he sets out for: otherwise the arrow at the hero's feet and the world map would lead to another.
    /// </summary>
    private void SetOut(BpTask task)
    {
        _tasks.Follow(task);
        Close();
        Game.Scenes.City.Get<Map.MyAStar>().GoTo(task);
    }

    private void AskToGiveUp(BpTask task)
    {
        var name = Tables.GetDataQuest(KeyOf(task.Id))?.GetData(DataQuest.DataHeader.NAME);
        var again = task.Type == BpTaskType.Congxian ? "\n往后还能再接，从头办起。" : ""; // other kinds may be gone by tomorrow
        Game.AskForGood($"真的要放弃这个任务吗？\n{name}{again}", () =>
        {
            if (task.Type == BpTaskType.Zhuxian || task.Status is not (BpTaskStatus.Ing or BpTaskStatus.Tendtarge))
                return; // the day may have ended while the question was open
            _tasks.GiveUp(task);
            Game.TasksMoved?.Invoke(true);
        });
    }

    private void FillDeeds()
    {
        var places = Tables.data_node.Values
            .Where(static place => place.GetInt(DataNode.DataHeader.MIAN) == MainPlace && DeedsOf(place).Length > 0).ToList();
        var latest = Tables.data_task.Values.LastOrDefault(static quest => quest.IsMain
            && Game.GetTask(quest.GetData(DataQuest.DataHeader.SERIAL))?.Status == BpTaskStatus.Done)?.GetData(DataQuest.DataHeader.node);
        ShowPlaces(places, places.Find(place => place.GetData(DataNode.DataHeader.SERIAL) == latest) ?? places.FirstOrDefault());
    }

    private void ShowPlaces(List<DataNode> places, DataNode? chosen)
    {
        _list.Show(places, (row, place) => Write(row, place.GetData(DataNode.DataHeader.NAME), () => ShowPlaces(places, place), place == chosen));
        _deeds.Active = chosen is not null;
        if (chosen is null)
            return;
        _view.ShowPlace(chosen.GetData(DataNode.DataHeader.SERIAL));
        _place.Value = chosen.GetData(DataNode.DataHeader.NAME);
        var told = string.Join('\n',
            from id in DeedsOf(chosen).Split(':', StringSplitOptions.RemoveEmptyEntries)
            where Game.GetTask(id)?.Status is not (BpTaskStatus.Ing or BpTaskStatus.Tendtarge)
            let quest = Tables.GetDataQuest(id)
            where quest is not null
            select quest.GetData(DataQuest.DataHeader.DESC));
        _story.Value = told.Length > 0 ? told : NothingTold;
        _scroll.Share = Vector2.UnitY; // opens at the end, where the latest events stand
    }

    private static string DeedsOf(DataNode place) => Game.GetNode(place.GetData(DataNode.DataHeader.SERIAL))?.Desc ?? "";
}
