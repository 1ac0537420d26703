using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>The tasks that the player follows: the main story, and two others that slide out of the way.</summary>
public sealed partial class MainController
{
    private const float SlideTime = 0.5f;

    /// <summary>A title and a goal lie ready on each block; everything behind them was made for the tasks of the moment.</summary>
    private const int Templates = 2;

    [Part("CityMap/Jingli")] private readonly Element transform_cityMap_jingli = null!;
    [Part("CityMap/Jingli/zhuxian")] private readonly Button btn_jingli_zhuxian_bg = null!;
    [Part("CityMap/Jingli/zhuxian/Tile")] private readonly Element transform_jingli_zhuxian_tile = null!;
    [Part("CityMap/Jingli/zhuxian/Target")] private readonly Element transform_jingli_zhuxian_target = null!;
    [Part("CityMap/Jingli/other")] private readonly Element transform_jingli_other = null!;
    [Part("CityMap/Jingli/other/Image")] private readonly Button btn_jingli_other_bg = null!;
    [Part("CityMap/Jingli/other/Toggle")] private readonly Toggle toggle_jingli_arrow = null!;
    [Part("CityMap/Jingli/other/Image/Tile")] private readonly Element transform_jingli_other_tile = null!;
    [Part("CityMap/Jingli/other/Image/Target")] private readonly Element transform_jingli_other_target = null!;

    private Vector2 _othersAt, _arrowAt;

    /// <summary>Shows the tasks as they stand now, and writes the role's files with them.</summary>
    public void UpdateBombUI()
    {
        Game.Save();
        transform_jingli_other_tile.Active = transform_jingli_other_target.Active = transform_jingli_zhuxian_target.Active = false;
        btn_jingli_zhuxian_bg.Element.DestroyChildren(keep: Templates);
        btn_jingli_other_bg.Element.DestroyChildren(keep: Templates);
        ShowMainStory();

        var hasOther = Followed(User.CurrentTask1) is not null;
        transform_jingli_other.Active = hasOther;
        if (hasOther)
            ShowOther(User.CurrentTask1);
        if (hasOther)
            ShowOther(User.CurrentTask2);
    }

    public void ShowAndRightBomb()
    {
        transform_jingli_other.Active = true;
        Slide(0, 180);
    }

    /// <summary>Leaves only the arrow at the edge of the screen.</summary>
    public void LeftBomb() => Slide(-btn_jingli_other_bg.Element.ActualSize.X - transform_cityMap_jingli.Position.X, 0);

    public void OnValueChange_jingli(bool on)
    {
        Game.minitask = on;
        if (on)
            ShowAndRightBomb();
        else
            LeftBomb();
    }

    public void ShowBomb() => transform_jingli_other.Active = true;

    public void HideBomb() => transform_cityMap_jingli.Active = false;

    private void BindTracker()
    {
        _othersAt = btn_jingli_other_bg.Element.Position;
        _arrowAt = toggle_jingli_arrow.Element.Position;
        btn_jingli_zhuxian_bg.SetClick(() => NoteBtnOnClick(User.CurrentTask0));
        _menu.btn_note.SetClick(() => NoteBtnOnClick(User.CurrentTask));
        toggle_jingli_arrow.Changed += OnValueChange_jingli;
        toggle_jingli_arrow.On = Game.minitask;
    }

    private void Slide(float away, float arrow)
    {
        btn_jingli_other_bg.Element.MoveTo(_othersAt + new Vector2(away, 0), SlideTime);
        toggle_jingli_arrow.Element.MoveTo(_arrowAt + new Vector2(away, 0), SlideTime);
        toggle_jingli_arrow.Element.Rotation = arrow;
    }

    private void ShowMainStory()
    {
        var block = btn_jingli_zhuxian_bg.Element;
        block.Active = true;
        if (Followed(User.CurrentTask0) is not { } followed)
        {
            var place = sttask.CheckTask_zhuxian();
            Title(transform_jingli_zhuxian_tile, place.Length > 0 ? $"前往{place}接取主线任务" : "已完成当前版本所有主线任务", null, false);
            return;
        }

        var (task, quest) = followed;
        Title(transform_jingli_zhuxian_tile, quest.GetData(DataQuest.DataHeader.NAME), quest, task.Id == User.CurrentTask);
        if (task.Status == BpTaskStatus.Done)
        {
            sttask.UpdateTaskStatus(task);
            block.Active = false;
            return;
        }

        ShowGoals(task, quest, transform_jingli_zhuxian_target, null);
    }

    private void ShowOther(int id)
    {
        if (Followed(id) is not { } followed)
            return;
        var (task, quest) = followed;
        var title = transform_jingli_other_tile.Copy();
        Title(title, NameOf(task, quest), quest, task.Id == User.CurrentTask);
        title.Get<Button>().SetClick(() => NoteBtnOnClick(id));
        ShowGoals(task, quest, transform_jingli_other_target, () => NoteBtnOnClick(id));
    }

    private static void ShowGoals(BpTask task, DataQuest quest, Element template, Action? press)
    {
        if (task.Status == BpTaskStatus.Tendtarge)
            Goal($"<color=#FFFFFF>{quest.GetData(DataQuest.DataHeader.TARGETEND)}</color>", false);
        if (task.Status != BpTaskStatus.Ing)
            return;
        foreach (var target in task.Targrt)
        {
            if (Tables.GetDataTARGET(Key(target.Id)) is not { } row)
                continue;
            var what = row.GetData(DataTARGET.DataHeader.DESC);
            var count = row.GetInt(DataTARGET.DataHeader.COUNT);
            var isDone = target.Status == BpTargetStatus.Done || target.Progress >= count;
            Goal(isDone ? $"     <color=#68ED51>{what}</color>" : $"<color=#FFFFFF>{target.Progress}/{count} {what}</color>", isDone);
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

    private static void Title(Element row, string text, DataQuest? quest, bool isFollowed)
    {
        row.Get<Text>().Value = text;
        var kind = row.Find<Image>("Image");
        kind.Element.Active = quest is not null;
        if (quest is not null)
            kind.Picture = Tables.Pages.Picture("task_" + quest.GetData(DataQuest.DataHeader.TYPE));
        row.Find("Image_curr").Active = isFollowed;
    }

    private string NameOf(BpTask task, DataQuest quest)
    {
        var name = quest.GetData(DataQuest.DataHeader.NAME);
        string failing = quest.GetData(DataQuest.DataHeader.taskingfailed), failed = quest.GetData(DataQuest.DataHeader.taskoverfailed);
        if (failing != "0" && sttask.Check(failing) && (failed == "1" || sttask.Check(failed)))
            name += "<color=red>(任务失败)</color>";
        return task.Type == BpTaskType.DailyTask ? $"{name}({Game.GetDailyTaskCount()}/10)" : name;
    }

    /// <summary>A task of the tracker that the player really has.</summary>
    private static (BpTask Task, DataQuest Quest)? Followed(int id) =>
        id != 0 && User.Task.Contains(id) && Game.GetTask(Key(id)) is { } task && Tables.GetDataQuest(Key(id)) is { } quest ? (task, quest) : null;
}
