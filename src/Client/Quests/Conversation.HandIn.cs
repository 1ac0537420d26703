using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Quests;

/// <summary>Handing a task in. The reward comes with the server's answer, while the same person may already offer his next one.</summary>
public sealed partial class Conversation
{
    private const double RewardTime = 2;

    /// <summary>So long it takes until more than a few have come.</summary>
    private const float Crowd = 1;

    /// <summary>Hands a task in.</summary>
    public void ITalk2(BpTask task)
    {
        if (QuestOf(task) is { } quest)
            Talking(quest.GetData(COMPLETE).Split(';'), 0, task, ITalk2End);
    }

    /// <summary>The tasks that can be handed in here, when there are several.</summary>
    public void ShowCompleteTasks(IReadOnlyList<BpTask> taskList) => Choose(
        from task in taskList
        let quest = QuestOf(task)
        where quest is not null
        select (quest.GetData(NAME), (Action)(() => ITalk2(task))));

    private void ITalk2End(BpTask task)
    {
        Close();
        if (task.Status is not (BpTaskStatus.Tendtarge or BpTaskStatus.Ing) || QuestOf(task) is not { } quest)
            return;
        if (!Game.JudgeBagCount(Game.GetRewardNum(Tables.GetDataItemBag(quest.GetData(REWARD)))))
            return;
        task.Status = BpTaskStatus.Done;
        _tasks.UpdateTaskStatus(task);
        _tasks.Finished(task);
        if (Partner?.CurrentNpc is { } master)
            _tasks.Graduate(task, master);
        Game.TasksMoved?.Invoke(true);
        if (quest.GetData(chapter) is "" or "0" && Walker.Arrival < Crowd)
            OfferNext(Partner?.CurrentNpc);
        else if (quest.GetData(chapter) is "" or "0")
            Game.StartRoutine(OfferNextAfterArrival(Partner?.CurrentNpc, Walker.Arrival));
        else
            Game.StartRoutine(OfferNextAfterCard(Partner?.CurrentNpc));
    }

    /// <summary>When many come, one sees them come. Nobody speaks before the last is there, and the reward has been read.</summary>
    private IEnumerator OfferNextAfterArrival(BpNPC? npc, float seconds)
    {
        yield return Wait.Seconds(seconds + Crowd);
        if (!IsDestroyed && MapGate.IsOpen && Partner?.CurrentNpc == npc)
            OfferNext(npc);
    }

    /// <summary>A chapter's card comes with the reward. Nobody speaks below it, and it is read before the chapter begins.</summary>
    private IEnumerator OfferNextAfterCard(BpNPC? npc)
    {
        var latest = Stage.Clock.Time + RewardTime;
        yield return Wait.Until(() => Game.ShowsChapter || Stage.Clock.Time >= latest);
        yield return Wait.Until(() => !Game.ShowsChapter);
        if (!IsDestroyed && MapGate.IsOpen && Partner?.CurrentNpc == npc)
            OfferNext(npc);
    }
}
