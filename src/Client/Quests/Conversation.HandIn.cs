using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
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
            Talking(quest.GetData(COMPLETE).Split(';'), 0, task, done => HearOut(quest, () => ITalk2End(done)));
    }

    /// <summary>The tasks that can be handed in here, when there are several.</summary>
    public void ShowCompleteTasks(IReadOnlyList<BpTask> taskList) => Choose(
        from task in taskList
        let quest = QuestOf(task)
        where quest is not null
        select (quest.GetData(NAME), (Action)(() => ITalk2(task))));

    /// <summary>The last word of a chapter may belong to a page of its own. What the task brings must not lie over it.</summary>
    private void HearOut(DataQuest quest, Action then)
    {
        if (ListCell.Single(quest.GetData(chapter)) is not { Count: > 2 } card)
        {
            then();
            return;
        }

        Close();
        PageOpener.Open(card[2], Element.Parent!, then);
    }

    private void ITalk2End(BpTask task)
    {
        Close();
        if (!_tasks.HandIn(task, Partner?.CurrentNpc) || QuestOf(task) is not { } quest)
            return;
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
