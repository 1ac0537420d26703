using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Client.Game;

/// <summary>
/// How a hero joins and leaves a school. With one letter of introduction he can join one school, though he may have asked at several. The
/// tasks of the others wait until he has no school again and another letter.
/// </summary>
public sealed partial class StTask
{
    private const string HasMaster = "已有师门，出了师再来。", HasNoLetter = "没有荐书，这扇门进不去。", HasNoTime = "这会儿不是时候，晚些再来。";

    /// <summary>
    /// Called when a role is loaded. Corrects the tasks of the schools: for the hero's own school the task of joining is done, also after a
    /// new life has opened it again. If he has done such a task without joining or leaving, he can take it again.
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

    /// <summary>Why a master cannot accept the hero yet, though he has done what was asked; null when he can.</summary>
    public static string? Hindrance(DataQuest quest) =>
        Apprenticeship.JoinedBy(quest, Tables) is null ? null
        : Game.GetUser().Menpai != 0 ? HasMaster
        : !Goods(quest, COST).All(static cost => Game.Bag.Count(cost.Item.Id) >= cost.Count) ? HasNoLetter
        : Limits.Select(quest.GetData).Any(static limit => IsForAWhile(limit) && !Condition.Holds(limit, Game)) ? HasNoTime
        : null;

    /// <summary>What the hero still has to do before his master lets him go; null when nothing is left.</summary>
    public string? WhyNoFarewell(DataQuest farewell)
    {
        if (CheckTask(farewell))
            return null;
        if (Limits.Select(farewell.GetData).FirstOrDefault(limit => !Check(limit)) is not { } open || Before(open) is not { } task)
            return "";
        if (task.IsMain)
            return $"{Game.PlaceInStory(task.GetData(SERIAL))}之后，师父才放人。";
        while (!Check(task.GetData(LiMITL_TASK)) && Before(task.GetData(LiMITL_TASK)) is { } earlier && earlier.Kind == task.Kind)
            task = earlier;
        // A task of the school that waits for the main story cannot be found anywhere yet, so the chapter is named as well.
        var chapter = Limits.Select(task.GetData).Where(limit => !Check(limit)).Select(Before).FirstOrDefault(static one => one?.IsMain == true);
        return chapter is null
            ? $"先办完“{task.GetData(NAME)}”，师父才放人。"
            : $"先办完{Game.PlaceInStory(chapter.GetData(SERIAL))}之后的“{task.GetData(NAME)}”。";

        static DataQuest? Before(string limit) => Tables.GetDataQuest(ListCell.Single(limit, ':')[1]);
    }

    /// <summary>
    /// Whether a condition is false only for a short time. That is so if it allows several states of a task: it then excludes only the
    /// state in which the story plays a scene at that place.
    /// </summary>
    private static bool IsForAWhile(string limit) => limit.Contains(';');

    /// <summary>
    /// The hero has joined a school, or has no letter any more. Tasks that he could have handed in at other schools are under way again. So is
    /// a task that takes a piece of equipment, when he has put that piece on again.
    /// </summary>
    /// <returns>Whether there is such a task.</returns>
    private static bool WaitAtGates()
    {
        var isAny = false;
        foreach (var task in Game.GetUser().Task.Select(Key).Select(Game.GetTask))
            if (task is { Status: BpTaskStatus.Tendtarge } && Tables.GetDataQuest(Key(task.Id)) is { } quest && (Hindrance(quest) is not null || task.Targrt.Any(IsWorn)))
                (task.Status, isAny) = (BpTaskStatus.Ing, true);
        return isAny;
    }

    private static void TellHindrance(BpNPC master)
    {
        foreach (var task in Game.GetUser().Task.Select(Key).Select(Game.GetTask))
            if (task is { Status: BpTaskStatus.Ing } && Tables.GetDataQuest(Key(task.Id)) is { } quest && quest.GetData(ENDNPC) == master.MapEventID
                && Hindrance(quest) is { } reason)
                Game.Tips.Show(reason);
    }
}
