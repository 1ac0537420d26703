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
    /// <summary>Seconds within which the server says what a task pays, and how long tips may draw the silence out.</summary>
    private const double RewardTime = 2, LongestSilence = 4;

    /// <summary>Seconds between what a scene has brought and the next words.</summary>
    private const double Breath = 0.5;

    /// <summary>
    /// Somebody of the story only waits until the hero has seen what he was paid. Whoever taps faster than he reads does not want
    /// to walk away from him.
    /// </summary>
    public bool IsAboutToSpeak { get; private set; }

    /// <summary>Hands a task in.</summary>
    public void ITalk2(BpTask task)
    {
        if (QuestOf(task) is not { } quest)
            return;
        if (StTask.HasRoomForReward(quest))
            WelcomeHome(quest, () => Talking(quest.GetData(COMPLETE).Split(';'), 0, task, done => HearOut(quest, () => ITalk2End(done))));
        else
            Close(); // the talk waits until there is room: its scene is told only once
    }

    /// <summary>Where the story leads to the hero's own school, its master knows him.</summary>
    private void WelcomeHome(DataQuest quest, Action then)
    {
        if (quest.GetInt(TYPE) == (int)BpTaskType.Zhuxian && User.Menpai > 0 && Partner?.CurrentNpc is { } master
            && Tables.GetDataNPC(KeyOf(master.CfgId))?.GetInt(DataNPC.DataHeader.RELATIONSHIP) == User.Menpai
            && Tables.GetDataSchool(KeyOf(User.Menpai))?.GetData(DataSchool.DataHeader.NPC_DESC) is { Length: > 0 } welcome)
        {
            Say(master.MapEventID, PersonFrame, SpeechLines.Of(welcome), hasMore: true);
            Box.Tapped = then;
        }
        else
        {
            then();
        }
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
        if (QuestOf(task) is not { } quest)
            return;
        var hasCard = quest.GetData(chapter) is not ("" or "0");
        if (!hasCard) // behind a card everything may change
            Walker.HoldBreath(task, Partner?.CurrentNpc);
        if (!_tasks.HandIn(task, Partner?.CurrentNpc))
        {
            Walker.Breathe();
            return;
        }

        var npc = Partner?.CurrentNpc;
        if (_tasks.CheckTaskToList(npc) is { } next && QuestOf(next) is { } offer)
            Walker.Expect([.. offer.GetData(START).Split(';'), .. offer.GetData(YES).Split(';')]);
        else if (_tasks.CheckTaskToList_1(npc).Count == 0)
            Walker.Breathe();
        Game.StartRoutine(OfferNextAfterReward(npc, hasCard));
    }

    /// <summary>
    /// The last line of a scene stays alone with what it has brought: nobody speaks beside a reward, below the card of a chapter or
    /// behind a tip. Whoever has walked on or has something else in hand by then is left alone.
    /// </summary>
    private IEnumerator OfferNextAfterReward(BpNPC? npc, bool hasCard)
    {
        var (begun, place) = (Stage.Clock.Time + Walker.Arrival, Ground()); // when many come, one sees them come
        IsAboutToSpeak = _tasks.CheckTaskToList(npc) is not null;
        yield return Wait.Until(() => ShowsGain || HasGoneOn() || Stage.Clock.Time >= begun + RewardTime);
        yield return Wait.Until(() => !ShowsGain || (!hasCard && HasGoneOn()));
        if (hasCard)
            (place, hasCard) = (Ground(), false); // from here on the hero may walk away
        yield return Wait.Until(() => HasGoneOn() || !Game.ShowsTips || Stage.Clock.Time >= begun + LongestSilence);
        var silence = Stage.Clock.Time;
        yield return Wait.Until(() => HasGoneOn() || Stage.Clock.Time >= silence + Breath);
        IsAboutToSpeak = false;
        if (!IsDestroyed && MapGate.IsOpen && !Lesson.IsPointing && !HasGoneOn())
            OfferNext(npc);
        Walker.Breathe();

        // The hero has turned to somebody else, or walks on.
        bool HasGoneOn() => Partner?.CurrentNpc != npc || (!hasCard && Ground() != place);

        // The cell counts, not the figure: a scene may still show the hero on a seat.
        static (int X, int Y) Ground() => (Walker.currentX, Walker.currentY);
    }

    private static bool ShowsGain => Game.ShowsChapter || Walker.mainController is { ShowsReward: true };
}
