using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The records of all tasks, and which of them the hero can take on a new day.</summary>
public sealed partial class StGame
{
    private const int RareOffers = 2, CommonOffers = 3;

    private readonly HashSet<int> _livedTasks = [];

    /// <summary>
    /// Tasks of one day that the server has already paid on the date in <see cref="ADCount"/>. The server pays each of them only once a
    /// day, and goes by its own date, since the clock of this machine may have been wrong.
    /// </summary>
    private readonly HashSet<int> _paidToday = [];

    /// <summary>The hero has done the task in an earlier life. Then it is paid again, except for the experience.</summary>
    public bool HasLivedThrough(int task) => _livedTasks.Contains(task);

    /// <summary>Makes records for tasks that have none yet.</summary>
    public void LoadTaskData()
    {
        foreach (var (id, quest) in Tables.data_task)
        {
            if (bptask.ContainsKey(id))
                continue;
            var type = (BpTaskType)quest.GetInt(DataQuest.DataHeader.TYPE);
            bptask.Add(id, new BpTask { Id = Number(id), Type = type, Status = type == BpTaskType.Xuanshang ? BpTaskStatus.Wait : BpTaskStatus.Non });
        }

        AddXuanShang();
    }

    /// <summary>Takes the bounties off all boards and draws new ones. Bounties that the hero has taken stay.</summary>
    public void AddXuanShang()
    {
        foreach (var bounty in Bounties.Where(bounty => !IsUnderWay(bounty) && !IsPaidToday(bounty.Id)))
        {
            bounty.Status = BpTaskStatus.Wait;
            bounty.Targrt.Clear();
            bounty.Ctime = "";
        }

        foreach (var place in Tables.data_mapEvemt.Values.Where(place => place.GetInt(DataMapEvent.DataHeader.SORT) == (int)NPCType.Board))
            if (Tables.data_questList.TryGetValue(place.GetData(DataMapEvent.DataHeader.TASK), out var board) &&
                Offer(board.GetData(DataQuestList.DataHeader.QUEST2), CommonOffers))
                Offer(board.GetData(DataQuestList.DataHeader.QUEST1), RareOffers);
    }

    /// <summary>
    /// Called when the date has changed. Tasks of one day that the hero has not finished are dropped, those that he has done can be taken
    /// again, and the boards get new bounties. Tasks that he only has to hand in stay.
    /// </summary>
    public void InitMission()
    {
        KeepPaid();
        BpTask[] old = [.. bptask.Values.Where(IsOver)];
        var hasFailed = Array.Exists(old, static task => task.Status == BpTaskStatus.Ing);
        foreach (var task in old)
        {
            GiveUp(task);
            task.Status = task.Type == BpTaskType.Xuanshang ? BpTaskStatus.Wait : BpTaskStatus.Non;
        }

        var isNewDay = !Bounties.Any(IsOfToday);
        if (isNewDay)
        {
            if (accountdata is not null)
                (accountdata.WatchBoardAD ??= [])[KeyOf(bp_user.Id)] = false;
            AddXuanShang();
        }

        if (hasFailed)
        {
            Tips.Show("过了子时，昨天没办完的差事作废。");
            Tips.Show("还想办，就再去接。");
        }

        if (old.Length == 0 && !isNewDay)
            return;
        Action_RefreshTaskTarget?.Invoke();
        TasksMoved?.Invoke(true);
    }

    /// <summary>How many of the day's tasks the hero has taken.</summary>
    public int GetDailyTaskCount() => bptask.Values.Count(task =>
        task is { Type: BpTaskType.DailyTask, Status: BpTaskStatus.Ing or BpTaskStatus.Done or BpTaskStatus.Tendtarge });

    private IEnumerable<BpTask> Bounties => bptask.Values.Where(static task => task.Type == BpTaskType.Xuanshang);

    private static void GiveUp(BpTask task)
    {
        if (task.Status == BpTaskStatus.Ing)
            new StTask().RemoveFromTask(task);
    }

    private static bool IsUnderWay(BpTask task) => task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge;

    private static bool IsOfOneDay(BpTask task) => task.Type is BpTaskType.Xuanshang or BpTaskType.DailyTask or BpTaskType.FantasyTask;

    /// <summary>Whether the hero has taken the task today; for a bounty, whether it was put on the board today.</summary>
    private bool IsOfToday(BpTask task) => GameDate.Read(task.Ctime) is { } taken && taken.Date >= GetDateTime(Gametime).Date;

    private bool IsOfEarlierDay(BpTask task) => task.Ctime.Length > 0 && !IsOfToday(task);

    private bool IsOver(BpTask task) => IsOfOneDay(task) && !IsOfToday(task) &&
        (task.Status == BpTaskStatus.Done ? !IsPaidToday(task.Id) : task.Status == BpTaskStatus.Ing && !IsFoughtFor(task));

    /// <summary>
    /// Whether the hero is fighting the opponent of this task right now. Midnight drops the unfinished tasks of a day, but not such a task.
    /// </summary>
    private bool IsFoughtFor(BpTask task) => Fight?.Npc is { } opponent && task.Targrt.Any(target => target.TargetId == opponent.MapEventID);

    private bool IsPaidToday(int task) => _paidToday.Contains(task) && GameDate.Read(ADCount.ResetDay)?.Date == GetDateTime(Gametime).Date;

    /// <summary>Tasks of the day that the server has paid already are marked as done. Otherwise the hero could do them again, and would get nothing.</summary>
    private void KeepPaid()
    {
        foreach (var id in _paidToday.Where(IsPaidToday))
            if (GetTask(KeyOf(id)) is { } task && IsOfOneDay(task) && !IsUnderWay(task))
                task.Status = BpTaskStatus.Done;
    }

    /// <summary>Puts so many of these bounties on a board, less those of earlier days that the hero still has. The story may have to open them first.</summary>
    /// <returns>False when the table has fewer bounties than that.</returns>
    private bool Offer(string pool, int count)
    {
        var ids = ListCell.Ids(pool, ':');
        if (ids.Length < count)
            return false;
        ro.Shuffle(ids);
        var free = count - ids.Count(id => GetTask(id) is { } bounty && IsUnderWay(bounty));
        var tasks = new StTask();
        foreach (var bounty in ids.Where(id => Tables.GetDataQuest(id) is { } quest && tasks.CheckTask(quest)).Select(GetTask)
            .Where(static bounty => bounty is { Status: BpTaskStatus.Wait }).Take(free))
            (bounty!.Status, bounty.Ctime) = (BpTaskStatus.Non, GameDate.Text(GetDateTime(Gametime).Date));
        return true;
    }
}
