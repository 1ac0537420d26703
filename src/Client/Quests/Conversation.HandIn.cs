using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Quests;

/// <summary>The hero hands a task in. After the reward has come from the server, the same person may offer him the next task.</summary>
public sealed partial class Conversation
{
    /// <summary>In seconds: how long the next offer waits for the reward to be shown, and how long it waits at most for tips to go.</summary>
    private const double RewardTime = 2, LongestSilence = 4;

    /// <summary>In seconds: the pause between the reward of a task and the first line of the next offer.</summary>
    private const double PauseBeforeOffer = 0.5;

    /// <summary>
    /// True while a person waits with the next task of the main story until the player has seen his reward. A tap on the map only closes the
    /// reward then: the player is tapping through the talk, and does not want the hero to walk away.
    /// </summary>
    public bool IsAboutToSpeak { get; private set; }

    /// <summary>The person says what he has to say about the finished task, and then it is handed in.</summary>
    public void ITalk2(BpTask task)
    {
        if (QuestOf(task) is not { } quest)
            return;
        if (StTask.HasRoomForReward(quest))
            WelcomeHome(quest, () => Talking(quest.GetData(COMPLETE).Split(';'), 0, task, done => HearOut(quest, () => ITalk2End(done))));
        else
            Close(); // the bag has no room for the reward; the scene is played only once, so it waits until there is room
    }

    /// <summary>If the main story leads the hero to the master of his own school, the master welcomes him as his pupil first.</summary>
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

    /// <summary>If the hero can hand in several tasks to this person, the player chooses which comes first.</summary>
    public void ShowCompleteTasks(IReadOnlyList<BpTask> taskList) => Choose(
        from task in taskList
        let quest = QuestOf(task)
        where quest is not null
        select (quest.GetData(NAME), (Action)(() => ITalk2(task))));

    /// <summary>
    /// Some chapters end with a page of their own. It is shown after the last line, and only when it has closed does the task bring its reward,
    /// which would lie over it otherwise.
    /// </summary>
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
        if (!hasCard) // while a chapter's card covers the map, people may come and go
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
    /// The person offers his next task, but not before the player has seen the reward, the card of a new chapter and the tips. If the hero has
    /// walked away by then, or talks to another person, there is no offer.
    /// </summary>
    private IEnumerator OfferNextAfterReward(BpNPC? npc, bool hasCard)
    {
        var (begun, place) = (Stage.Clock.Time + Walker.Arrival, Ground()); // if the task has brought people here, he sees them arrive first
        IsAboutToSpeak = _tasks.CheckTaskToList(npc) is not null;
        yield return Wait.Until(() => ShowsGain || HasGoneOn() || Stage.Clock.Time >= begun + RewardTime);
        yield return Wait.Until(() => !ShowsGain || (!hasCard && HasGoneOn()));
        if (hasCard)
            (place, hasCard) = (Ground(), false); // the card has gone: from now on the hero can walk away
        yield return Wait.Until(() => HasGoneOn() || !Game.ShowsTips || Stage.Clock.Time >= begun + LongestSilence);
        var silence = Stage.Clock.Time;
        yield return Wait.Until(() => HasGoneOn() || Stage.Clock.Time >= silence + PauseBeforeOffer);
        IsAboutToSpeak = false;
        if (!IsDestroyed && MapGate.IsOpen && !Lesson.IsPointing && !HasGoneOn())
            OfferNext(npc);
        Walker.Breathe();

        // The hero talks to somebody else, or walks on.
        bool HasGoneOn() => Partner?.CurrentNpc != npc || (!hasCard && Ground() != place);

        // The hero's cell counts, not the place of his figure: a scene may still show him sitting somewhere else.
        static (int X, int Y) Ground() => (Walker.currentX, Walker.currentY);
    }

    private static bool ShowsGain => Game.ShowsChapter || Walker.mainController is { ShowsReward: true };
}
