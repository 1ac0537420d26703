using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Quests;

/// <summary>A person offers the hero a task, and the player accepts or declines it.</summary>
public sealed partial class Conversation
{
    private const string NoLines = "0", PlainAnswer = "好";

    /// <summary>The map event of the person who sends the hero on his first errand.</summary>
    private const string VillageHead = "10100";

    /// <summary>The person tells about a task and offers it.</summary>
    public void ITalk3(BpTask task)
    {
        if (QuestOf(task) is not { } quest)
            return;
        if (HasRoomFor(quest))
            Talking(quest.GetData(START).Split(';'), 0, task, ITalk3kEnd);
        else
            Close(); // the bag has no room for what the task hands out, so it cannot be taken now
    }

    /// <summary>The player chooses one of several tasks. The last answer is a goodbye in this person's own words.</summary>
    public void ShowAcceptableTasks(IReadOnlyList<BpTask> taskList)
    {
        var farewell = Partner?.CurrentNpc is { } npc ? Tables.GetDataMapEvemt(npc.MapEventID)?.GetData(DataMapEvent.DataHeader.GAOSHI) : null;
        Choose(
        [
            .. from task in taskList
               let quest = QuestOf(task)
               where quest is not null && task.Status == BpTaskStatus.Non
               select (Or(quest.GetData(YINDAO), quest.GetData(NAME)), (Action)(() => OnClickTask(quest))),
            (Or(farewell, PlainAnswer), Close),
        ]);
    }

    /// <summary>Called after the last line of an offer. A task of the main story is accepted at once; for any other the player is asked.</summary>
    private void ITalk3kEnd(BpTask task)
    {
        if (QuestOf(task) is not { } quest)
            Close();
        else if (quest.IsMain)
            OnClickTaskYes(quest);
        else if (quest.Kind is >= BpTaskType.Congxian and <= BpTaskType.FantasyTask)
        {
            if (quest.GetData(YESTEXT) != "" && quest.GetData(NOTEXT) == "")
                Agree(quest); // the player has answered already by choosing this task from the list
            else
                ShowTaskChoice(quest);
        }
        else
        {
            Log.Error("ERROR");
            Close();
        }
    }

    private void ShowTaskChoice(DataQuest quest) => Choose(
    [
        (Or(quest.GetData(YESTEXT), PlainAnswer), () => Agree(quest)),
        (Or(quest.GetData(NOTEXT), PlainAnswer), () => OnClickTaskNo(quest)),
    ]);

    private void Agree(DataQuest quest)
    {
        if (Game.EndsApprenticeship(quest.GetInt(SERIAL)))
            Game.AskToLeaveSchool(() => OnClickTaskYes(quest), Close);
        else
            OnClickTaskYes(quest);
    }

    /// <summary>The player has chosen a task from the list. While the list was shown, the task may have become impossible to take.</summary>
    private void OnClickTask(DataQuest quest)
    {
        if (_tasks.CheckTask(quest) && RecordOf(quest) is { } task)
            ITalk3(task);
        else
            Close();
    }

    private void OnClickTaskYes(DataQuest quest)
    {
        if (RecordOf(quest) is not { } task)
            Close();
        else if (quest.GetData(YES).Split(';') is [not NoLines, ..] lines)
            Talking(lines, 0, task, TaskYesEnd);
        else
            TaskYesEnd(task);
    }

    private void OnClickTaskNo(DataQuest quest)
    {
        if (RecordOf(quest) is { } task && quest.GetData(NO).Split(';') is [not (NoLines or ""), ..] lines)
            Talking(lines, 0, task, _ => Close());
        else
            Close();
    }

    private void TaskYesEnd(BpTask task)
    {
        Close();
        if (task.Status != BpTaskStatus.Non || QuestOf(task) is not { } quest || !HasRoomFor(quest))
            return;
        var isFirst = Lesson.Value == Lesson.NobodyMet;
        if (isFirst)
            Lesson.Value = 2; // while the guide stands at 1, arriving on a map clears the list of tasks
        _tasks.UpdateTaskStatus(task, out _, out _);
        Game.TasksMoved?.Invoke(true);
        if (isFirst && Lesson.IsNew(task.Id))
            Lesson.Point(2, VillageHead, "哎呀，村长生气了。点击[村长头像]，快去找他吧！");
    }

    /// <summary>
    /// Whether the bag has room for what the task hands out. If not, the player is told so. Things of which the bag holds some already need no
    /// further room.
    /// </summary>
    private static bool HasRoomFor(DataQuest quest) => Game.Bag.HasFree(Game.Bag.CellsFor(
        ListCell.Entries(quest.GetData(GETITEM), ':').Where(static entry => entry.Count == 2).Select(static entry => (entry.Int(0), entry.Int(1)))));

    private static DataQuest? QuestOf(BpTask task) => Tables.GetDataQuest(KeyOf(task.Id));

    private static BpTask? RecordOf(DataQuest quest) => Game.GetTask(quest.GetData(SERIAL));

    private static string Or(string? text, string otherwise) => string.IsNullOrEmpty(text) ? otherwise : text;
}
