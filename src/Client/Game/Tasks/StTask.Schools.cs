using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>
/// A letter of introduction opens one gate, though the hero may have asked at several. At the others his task waits until he is free
/// again and has another letter.
/// </summary>
public sealed partial class StTask
{
    private const string HasMaster = "已有师门，出了师再来。", HasNoLetter = "没有荐书，这扇门进不去。", HasNoTime = "这会儿不是时候，晚些再来。";

    /// <summary>
    /// Sets right what the tasks say of the schools. A pupil has joined, also when a rebirth has opened his tasks again; and whoever was
    /// sent away from a gate without having been taken in may ask there again.
    /// </summary>
    public void SettleSchools()
    {
        var user = Game.GetUser();
        foreach (var task in Game.GetTask().Values)
        {
            if (Tables.GetDataQuest(Key(task.Id)) is not { } quest)
                continue;
            if (Apprenticeship.JoinedBy(quest, Tables) is { } joined)
            {
                if (joined == user.Menpai && task.Status != BpTaskStatus.Done)
                {
                    user.Task.Remove(task.Id);
                    Untrack(task.Id);
                    task.Status = BpTaskStatus.Done;
                }
                else if (joined != user.Menpai && !user.Chushimenpai.Contains(joined) && task.Status == BpTaskStatus.Done)
                    task.Status = BpTaskStatus.Non;
            }
            else if (task.Status == BpTaskStatus.Done && Apprenticeship.LeftBy(task.Id, Tables) is { } left && !user.Chushimenpai.Contains(left))
                task.Status = BpTaskStatus.Non;
        }

        WaitAtGates();
    }

    /// <summary>Why a master cannot take the hero in yet, though he has come for it; null when nothing stands in the way.</summary>
    public static string? Hindrance(DataQuest quest) =>
        Apprenticeship.JoinedBy(quest, Tables) is null ? null
        : Game.GetUser().Menpai != 0 ? HasMaster
        : !Goods(quest, COST).All(static cost => Game.GetBagSomeItemnum(Key(cost.Item.Id)) >= cost.Count) ? HasNoLetter
        : Limits.Select(quest.GetData).Any(static limit => IsForAWhile(limit) && !Condition.Holds(limit, Game)) ? HasNoTime
        : null;

    /// <summary>What a master waits for before he lets his pupil go; null when nothing is left.</summary>
    public string? WhyNoFarewell(DataQuest farewell)
    {
        if (CheckTask(farewell))
            return null;
        if (Limits.Select(farewell.GetData).FirstOrDefault(limit => !Check(limit)) is not { } open || Before(open) is not { } task)
            return "";
        if (task.GetInt(TYPE) == (int)BpTaskType.Zhuxian)
            return $"{Game.PlaceInStory(task.GetData(SERIAL))}之后，师父才放人。";
        while (!Check(task.GetData(LiMITL_TASK)) && Before(task.GetData(LiMITL_TASK)) is { } earlier && earlier.GetInt(TYPE) == task.GetInt(TYPE))
            task = earlier;
        // An errand that waits for the story itself is offered nowhere yet.
        var chapter = Limits.Select(task.GetData).Where(limit => !Check(limit)).Select(Before).FirstOrDefault(static one => one?.GetInt(TYPE) == (int)BpTaskType.Zhuxian);
        return chapter is null
            ? $"先办完“{task.GetData(NAME)}”，师父才放人。"
            : $"先办完{Game.PlaceInStory(chapter.GetData(SERIAL))}之后的“{task.GetData(NAME)}”。";

        static DataQuest? Before(string limit) => Tables.GetDataQuest(ListCell.Single(limit, ':')[1]);
    }

    /// <summary>Several states of one task leave out the one in which a scene of the story is played there.</summary>
    private static bool IsForAWhile(string limit) => limit.Contains(';');

    /// <summary>
    /// The hero has joined a school, or used up his letter. Tasks that he could have handed in at the gates of other schools go back to
    /// "under way".
    /// </summary>
    private static void WaitAtGates()
    {
        foreach (var task in Game.GetUser().Task.Select(Key).Select(Game.GetTask))
            if (task is { Status: BpTaskStatus.Tendtarge } && Tables.GetDataQuest(Key(task.Id)) is { } quest && Hindrance(quest) is not null)
                task.Status = BpTaskStatus.Ing;
    }

    private static void TellHindrance(BpNPC master)
    {
        foreach (var task in Game.GetUser().Task.Select(Key).Select(Game.GetTask))
            if (task is { Status: BpTaskStatus.Ing } && Tables.GetDataQuest(Key(task.Id)) is { } quest && quest.GetData(ENDNPC) == master.MapEventID
                && Hindrance(quest) is { } reason)
                Game.ShowTips(reason);
    }
}
