using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Quests;

/// <summary>One task of the log: its story, what is left to do, what it brings.</summary>
public sealed class TaskDetail : GamePart
{
    [Part("Place")] private readonly PlaceView _place = null!;
    [Part("Mist")] private readonly Element _mist = null!;
    [Part("Name")] private readonly Text _name = null!;
    [Part("Failed")] private readonly Element _failed = null!;
    [Part("Story")] private readonly Text _story = null!;
    [Part("targets")] private readonly Rows _targets = null!;
    [Part("rewards")] private readonly Rows _rewards = null!;
    [Part("Follow")] private readonly Toggle _follow = null!;
    [Part("Go")] private readonly Button _go = null!;
    [Part("GiveUp")] private readonly Button _giveUp = null!;

    private readonly StTask _tasks = new();
    private BpTask? _task;
    private Rgba _ink;

    /// <summary>The number of the chapter whose landscape is a night: dark text could not be read there.</summary>
    [Setting]
    public int Night { get; set; }

    [Setting]
    public Rgba NightColour { get; set; }

    /// <summary>The player has begun to follow the task, or stopped it.</summary>
    public event Action<BpTask, bool>? Followed;

    public event Action<BpTask>? GivenUp;

    /// <summary>The player wants to go to where the task goes on.</summary>
    public event Action<BpTask>? Sought;

    public void Show(BpTask task)
    {
        if (Tables.GetDataQuest(KeyOf(task.Id)) is not { } quest)
            return;
        Element.Active = true;
        _task = null; // the switch is set here by the page, which must not count as a choice of the player
        _follow.On = task.Id == Game.GetUser().CurrentTask;
        _task = task;

        _place.Show($"story_{Game.Chapter}");
        _mist.Active = Game.Chapter != Night;
        _name.Colour = _mist.Active ? _ink : NightColour;
        _name.Value = quest.GetData(NAME);
        _failed.Active = HasFailed(quest);
        _story.Value = quest.GetData(INDEX);
        _giveUp.Element.Active = !quest.IsMain;
        _targets.ToTop();
        _targets.Show(task.Targrt.Where(static target => Tables.GetDataTARGET(KeyOf(target.Id)) is not null), Write);
        TaskReward.Show(_rewards, quest);
    }

    protected override void Wake()
    {
        _ink = _name.Colour;
        _follow.Changed += isOn =>
        {
            if (_task is not null)
                Followed?.Invoke(_task, isOn);
        };
        _giveUp.SetClick(() => GivenUp?.Invoke(_task!));
        _go.SetClick(Seek);
    }

    private bool HasFailed(DataQuest quest)
    {
        string failing = quest.GetData(taskingfailed), failed = quest.GetData(taskoverfailed);
        return failing != "0" && _tasks.Check(failing) && (failed == "1" || _tasks.Check(failed));
    }

    private void Seek() => Sought?.Invoke(_task!);

    private void Write(Element row, BpTarget target)
    {
        row.Get<Button>().SetClick(Seek);
        var goal = Tables.GetDataTARGET(KeyOf(target.Id))!;
        string what = goal.GetData(DataTARGET.DataHeader.DESC), count = goal.GetData(DataTARGET.DataHeader.COUNT);
        var isDone = target.Status == BpTargetStatus.Done || target.Progress >= goal.Count || TaskTracker.IsChosen(goal);
        var text = row.Find<Text>("Text");
        text.Value = isDone ? $"       <color=green>{what}</color>" : $"<color=#000000>{target.Progress}/{count} {what}</color>";
        row.Find("Tick").Active = isDone;
    }
}
