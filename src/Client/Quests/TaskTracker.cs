using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Quests;

/// <summary>The list of tasks on the map: the main story, and two others that the player can fold away.</summary>
public sealed class TaskTracker : GamePart
{
    private const float SlideTime = 0.5f;

    /// <summary>
    /// The first two children of each block are patterns for a title and a goal. All behind them are copies for the current tasks.
    /// </summary>
    private const int Templates = 2;

    [Part("zhuxian")] private readonly Button _story = null!;
    [Part("zhuxian/Tile")] private readonly Element _storyTitle = null!;
    [Part("zhuxian/Target")] private readonly Element _storyGoal = null!;
    [Part("other")] private readonly Element _others = null!;
    [Part("other/Image")] private readonly Element _otherList = null!;
    [Part("other/Toggle")] private readonly Toggle _arrow = null!;
    [Part("other/Image/Tile")] private readonly Element _otherTitle = null!;
    [Part("other/Image/Target")] private readonly Element _otherGoal = null!;

    private readonly StTask _tasks = new();
    private Vector2 _othersAt, _arrowAt;

    /// <summary>The player has tapped this task.</summary>
    public event Action<int>? Asked;

    /// <summary>The player has tapped the line that tells who has the next task of the story.</summary>
    public event Action? Sought;

    private static BpUser User => Game.GetUser();

    /// <summary>Shows the tasks as they stand now.</summary>
    public void Refresh()
    {
        _otherTitle.Active = _otherGoal.Active = _storyGoal.Active = false;
        _story.Element.DestroyChildren(keep: Templates);
        _otherList.DestroyChildren(keep: Templates);
        ShowStory();

        var hasOther = Followed(User.CurrentTask1) is not null;
        _others.Active = hasOther;
        if (hasOther)
        {
            ShowOther(User.CurrentTask1);
            ShowOther(User.CurrentTask2);
        }
    }

    public void SlideIn()
    {
        _others.Active = Followed(User.CurrentTask1) is not null;
        Slide(0, 180);
    }

    /// <summary>The player has pressed the arrow.</summary>
    public void Fold(bool isOpen)
    {
        Game.minitask = isOpen;
        if (isOpen)
            SlideIn();
        else
            SlideOut();
    }

    /// <summary>Leaves only the arrow at the edge of the screen.</summary>
    public void SlideOut() => Slide(-_otherList.ActualSize.X - Element.Position.X, 0);

    protected override void Wake()
    {
        _othersAt = _otherList.Position;
        _arrowAt = _arrow.Element.Position;
        _story.SetClick(() =>
        {
            if (Followed(User.CurrentTask0) is null)
                Sought?.Invoke();
            else
                Asked?.Invoke(User.CurrentTask0);
        });
        _arrow.Changed += Fold;
        _arrow.On = Game.minitask;
        if (!Game.minitask)
            SlideOut(); // the arrow was off already, so setting it has raised no event
    }

    private void Slide(float away, float arrow)
    {
        _otherList.MoveTo(_othersAt + new Vector2(away, 0), SlideTime);
        _arrow.Element.MoveTo(_arrowAt + new Vector2(away, 0), SlideTime);
        _arrow.Element.Rotation = arrow;
    }

    private void ShowStory()
    {
        _story.Element.Active = true;
        if (Followed(User.CurrentTask0) is not { } followed)
        {
            var place = _tasks.CheckTask_zhuxian();
            Title(_storyTitle, place.Length > 0 ? $"前往{place}接取主线任务" : "已完成当前版本所有主线任务", null, false);
            return;
        }

        var (task, quest) = followed;
        Title(_storyTitle, quest.GetData(DataQuest.DataHeader.NAME), quest, task.Id == User.CurrentTask);
        if (task.Status == BpTaskStatus.Done)
        {
            _tasks.UpdateTaskStatus(task);
            ShowStory(); // the task is off the list now
            return;
        }

        ShowGoals(task, quest, _storyGoal, null);
    }

    private void ShowOther(int id)
    {
        if (Followed(id) is not { } followed)
            return;
        var (task, quest) = followed;
        var title = _otherTitle.Copy();
        Title(title, NameOf(task, quest), quest, task.Id == User.CurrentTask);
        title.Get<Button>().SetClick(() => Asked?.Invoke(id));
        ShowGoals(task, quest, _otherGoal, () => Asked?.Invoke(id));
    }

    private static void ShowGoals(BpTask task, DataQuest quest, Element template, Action? press)
    {
        if (StTask.Hindrance(quest) is { } reason)
        {
            Goal(reason, false);
            return;
        }

        if (task.Status == BpTaskStatus.Tendtarge)
            Goal($"<color=#FFFFFF>{quest.GetData(DataQuest.DataHeader.TARGETEND)}</color>", false);
        if (task.Status != BpTaskStatus.Ing)
            return;
        // Goals that are still open come first.
        var goals =
            from target in task.Targrt
            let row = Tables.GetDataTARGET(KeyOf(target.Id))
            where row is not null
            let count = row.Count
            let isDone = target.Status == BpTargetStatus.Done || target.Progress >= count || IsChosen(row)
            orderby isDone
            select (Row: row, target.Progress, Count: count, IsDone: isDone);
        foreach (var (row, progress, count, isDone) in goals)
        {
            var what = row.GetData(DataTARGET.DataHeader.DESC);
            Goal(isDone ? $"     <color=#68ED51>{what}</color>" : $"<color=#FFFFFF>{progress}/{count} {what}</color>", isDone);
        }

        void Goal(string text, bool isDone)
        {
            var row = template.Copy();
            row.Get<Text>().Value = text;
            row.Child(1).Active = isDone;
            if (press is not null)
                row.Get<Button>().SetClick(press);
        }
    }

    /// <summary>The story has let the hero choose between several tasks, and he has taken one of them. So this goal is reached.</summary>
    internal static bool IsChosen(DataTARGET goal) =>
        goal.Kind == BpTargetType.Completetask &&
        ListCell.Ids(goal.GetData(DataTARGET.DataHeader.TARGETID), '|') is { Length: > 1 } ways &&
        ways.Any(static way => Game.GetTask(way) is { Status: BpTaskStatus.Ing or BpTaskStatus.Tendtarge });

    private static void Title(Element row, string text, DataQuest? quest, bool isFollowed)
    {
        row.Get<Text>().Value = text;
        var kind = row.Find<Image>("Image");
        kind.Element.Active = quest is not null;
        if (quest is not null)
            kind.Picture = Assets.Pages.Picture("task_" + quest.GetData(DataQuest.DataHeader.TYPE));
        row.Find("Image_curr").Active = isFollowed;
    }

    private string NameOf(BpTask task, DataQuest quest)
    {
        var name = quest.GetData(DataQuest.DataHeader.NAME);
        string failing = quest.GetData(DataQuest.DataHeader.taskingfailed), failed = quest.GetData(DataQuest.DataHeader.taskoverfailed);
        if (failing != "0" && _tasks.Check(failing) && (failed == "1" || _tasks.Check(failed)))
            name += "<color=red>(任务失败)</color>";
        return task.Type == BpTaskType.DailyTask ? $"{name}({DailyTasks.Taken}/10)" : name;
    }

    /// <summary>A task of the tracker with its row in the table; null when the hero does not have it.</summary>
    private static (BpTask Task, DataQuest Quest)? Followed(int id) =>
        id != 0 && User.Task.Contains(id) && Game.GetTask(KeyOf(id)) is { } task && Tables.GetDataQuest(KeyOf(id)) is { } quest ? (task, quest) : null;
}
