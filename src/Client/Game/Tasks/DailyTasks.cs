using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// Tasks that last for one day: those that people have anew each day, and the <see cref="Bounties"/>. Like <see cref="StTask"/>, this class
/// keeps no data.
/// </summary>
public static class DailyTasks
{
    /// <summary>How many of the day's tasks the hero has taken. Bounties are counted by themselves.</summary>
    public static int Taken => Game.bptask.Values.Count(static task =>
        task is { Type: BpTaskType.DailyTask, Status: BpTaskStatus.Ing or BpTaskStatus.Done or BpTaskStatus.Tendtarge });

    private static StGame Game => StGame.GetInstance();

    /// <summary>
    /// Called when the date has changed. Tasks of one day that the hero has not finished are dropped, those that he has done can be taken
    /// again, and the boards get new bounties. Tasks that he only has to hand in stay.
    /// </summary>
    public static void Renew()
    {
        KeepPaid();
        BpTask[] old = [.. Game.bptask.Values.Where(IsOver)];
        var hasFailed = Array.Exists(old, static task => task.Status == BpTaskStatus.Ing);
        foreach (var task in old)
        {
            if (task.Status == BpTaskStatus.Ing)
                new StTask().RemoveFromTask(task);
            task.Status = task.Type == BpTaskType.Xuanshang ? BpTaskStatus.Wait : BpTaskStatus.Non;
        }

        var areBoardsNew = Bounties.Renew();
        if (hasFailed)
        {
            Game.Tips.Show("昨天没办完的差事，子时作废了。");
            Game.Tips.Show("还想办，就再去接。");
        }

        if (old.Length == 0 && !areBoardsNew)
            return;
        Game.Action_RefreshTaskTarget?.Invoke();
        Game.TasksMoved?.Invoke(true);
    }

    /// <summary>Tasks of the day that the server has paid already are marked as done. Otherwise the hero could do them again, and would get nothing.</summary>
    internal static void KeepPaid()
    {
        foreach (var id in Game.PaidTasks.Today.Where(Game.PaidTasks.IsPaidToday))
            if (Game.GetTask(StGame.KeyOf(id)) is { } task && IsOfOneDay(task) && !IsUnderWay(task))
                task.Status = BpTaskStatus.Done;
    }

    internal static bool IsUnderWay(BpTask task) => task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge;

    /// <summary>Whether the hero has taken the task today; for a bounty, whether it was put on the board today.</summary>
    internal static bool IsOfToday(BpTask task) => GameDate.Read(task.Ctime) is { } taken && taken.Date >= Game.GetDateTime(Game.Gametime).Date;

    private static bool IsOfOneDay(BpTask task) => task.Type is BpTaskType.Xuanshang or BpTaskType.DailyTask or BpTaskType.FantasyTask;

    private static bool IsOver(BpTask task) => IsOfOneDay(task) && !IsOfToday(task) &&
        (task.Status == BpTaskStatus.Done ? !Game.PaidTasks.IsPaidToday(task.Id) : task.Status == BpTaskStatus.Ing && !IsFoughtFor(task));

    /// <summary>
    /// Whether the hero is fighting the opponent of this task right now. Midnight drops the unfinished tasks of a day, but not such a task.
    /// </summary>
    private static bool IsFoughtFor(BpTask task) => Game.Fight?.Npc is { } opponent && task.Targrt.Any(target => target.TargetId == opponent.MapEventID);
}
