using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The records of all tasks, and which of them a new day offers.</summary>
public sealed partial class StGame
{
    private const int RareOffers = 2, CommonOffers = 3;

    private readonly HashSet<int> _livedTasks = [];

    /// <summary>The task was paid in an earlier life. It is paid again, but for the experience.</summary>
    public bool HasLivedThrough(int task) => _livedTasks.Contains(task);

    /// <summary>Makes the records that are missing.</summary>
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

    /// <summary>Takes all bounties off the boards and draws new ones.</summary>
    public void AddXuanShang()
    {
        foreach (var bounty in bptask.Values.Where(task => task.Type == BpTaskType.Xuanshang))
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

    /// <summary>Ends what was taken on an earlier day and holds for one day only.</summary>
    public void InitMission()
    {
        BpTask[] old = [.. bptask.Values.Where(IsOver)];
        BpTask[] bounties = [.. old.Where(task => task.Type == BpTaskType.Xuanshang)];
        foreach (var bounty in bounties)
            GiveUp(bounty);
        if (bounties.Length > 0)
        {
            if (accountdata is not null)
                (accountdata.WatchBoardAD ??= [])[KeyOf(bp_user.Id)] = false;
            AddXuanShang();
        }

        foreach (var task in old.Except(bounties))
        {
            GiveUp(task);
            task.Status = BpTaskStatus.Non;
        }

        if (old.Length == 0)
            return;
        Action_RefreshTaskTarget?.Invoke();
        TasksMoved?.Invoke(true);
    }

    /// <summary>How many of the day's tasks the hero has taken.</summary>
    public int GetDailyTaskCount() => bptask.Values.Count(task =>
        task is { Type: BpTaskType.DailyTask, Status: BpTaskStatus.Ing or BpTaskStatus.Done or BpTaskStatus.Tendtarge });

    private static void GiveUp(BpTask task)
    {
        if (task.Status is BpTaskStatus.Ing or BpTaskStatus.Tendtarge)
            new StTask().RemoveFromTask(task);
    }

    private bool IsOver(BpTask task) =>
        task.Type is BpTaskType.Xuanshang or BpTaskType.DailyTask or BpTaskType.FantasyTask &&
        GameDate.Read(task.Ctime) is { } taken && taken.Date < GetDateTime(Gametime).Date;

    /// <returns>False when there are too few to choose from.</returns>
    private bool Offer(string pool, int count)
    {
        var ids = ListCell.Ids(pool, ':');
        if (ids.Length < count)
            return false;
        ro.Shuffle(ids);
        foreach (var id in ids.AsSpan(0, count))
            if (GetTask(id) is { } bounty)
                bounty.Status = BpTaskStatus.Non;
        return true;
    }
}
