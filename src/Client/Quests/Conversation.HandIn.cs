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
            Close(); // the bag has no room for the reward; the talk waits, since its lines are said only once
    }

    /// <summary>
    /// If a task of the main story ends at the master of the hero's own school, the master first greets him as his pupil.
    /// </summary>
    private void WelcomeHome(DataQuest quest, Action then)
    {
        if (quest.IsMain && User.Menpai > 0 && Partner?.CurrentNpc is { } master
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

    /// <summary>Lets the player choose a task, when the hero can hand in several to this person.</summary>
    public void ShowCompleteTasks(IReadOnlyList<BpTask> taskList) => Choose(
        from task in taskList
        let quest = QuestOf(task)
        where quest is not null
        select (quest.GetData(NAME), (Action)(() => ITalk2(task))));

    /// <summary>
    /// The last task of a chapter may open a page of its own, such as the song at the end of the story. The task is handed in only when
    /// that page has closed, so that the reward does not lie over it.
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
        if (!hasCard) // the card of a chapter covers the map, so people may come and go unseen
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
    /// Waits until the reward, the card of a chapter and the tips have gone, and then lets the person offer his next task. If the hero has
    /// walked on or dealt with somebody else meanwhile, nothing is offered.
    /// </summary>
    private IEnumerator OfferNextAfterReward(BpNPC? npc, bool hasCard)
    {
        // The time counts from the moment when all people have appeared whom the story has just brought.
        var (begun, place) = (Stage.Clock.Time + Walker.Arrival, Ground());
        IsAboutToSpeak = _tasks.CheckTaskToList(npc) is not null;
        yield return Wait.Until(() => ShowsGain || HasGoneOn() || Stage.Clock.Time >= begun + RewardTime);
        yield return Wait.Until(() => !ShowsGain || (!hasCard && HasGoneOn()));
        if (hasCard)
            (place, hasCard) = (Ground(), false); // only steps from here on mean that the hero walks away
        yield return Wait.Until(() => HasGoneOn() || !Game.Tips.AreShown || Stage.Clock.Time >= begun + LongestSilence);
        var silence = Stage.Clock.Time;
        yield return Wait.Until(() => HasGoneOn() || Stage.Clock.Time >= silence + PauseBeforeOffer);
        IsAboutToSpeak = false;
        if (!IsDestroyed && MapGate.IsOpen && !Lesson.IsPointing && !HasGoneOn())
            OfferNext(npc);
        Walker.Breathe();

        // The hero deals with somebody else, or has walked on.
        bool HasGoneOn() => Partner?.CurrentNpc != npc || (!hasCard && Ground() != place);

        // By the hero's cell, not by his figure: a scene of the story may still show him on a seat elsewhere.
        static (int X, int Y) Ground() => (Walker.currentX, Walker.currentY);
    }

    private static bool ShowsGain => Game.ShowsChapter || Walker.mainController is { ShowsReward: true };
}
