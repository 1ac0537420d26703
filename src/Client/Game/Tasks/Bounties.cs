using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>The boards offer new bounties each day. How many of them a hero can take is counted for all boards together.</summary>
public static class Bounties
{
    private const int ADay = 5, RareOffers = 2, CommonOffers = 3;

    /// <summary>How many bounties the hero can still take today. A player who has watched the advert gets one more.</summary>
    public static int Left => ADay + (HasWatchedAdvert ? 1 : 0) - Taken;

    /// <summary>The bounties that are under way, and those that were done today.</summary>
    public static int Taken => All.Count(static task => task.Status is BpTaskStatus.Ing or BpTaskStatus.Done && !IsOfEarlierDay(task));

    private static StGame Game => StGame.GetInstance();

    private static GameTables Tables => StResource.GetInstance();

    private static IEnumerable<BpTask> All => Game.bptask.Values.Where(static task => task.Type == BpTaskType.Xuanshang);

    private static bool HasWatchedAdvert => Game.accountdata?.WatchBoardAD?.GetValueOrDefault(StGame.KeyOf(Game.bp_user.Id)) == true;

    /// <summary>Takes the bounties off all boards and draws new ones. Bounties that the hero has taken stay.</summary>
    public static void Draw()
    {
        foreach (var bounty in All.Where(static bounty => !DailyTasks.IsUnderWay(bounty) && !Game.PaidTasks.IsPaidToday(bounty.Id)))
        {
            bounty.Status = BpTaskStatus.Wait;
            bounty.Targrt.Clear();
            bounty.Ctime = "";
        }

        foreach (var place in Tables.data_mapEvemt.Values.Where(static place => place.Kind == NPCType.Board))
            if (Tables.data_questList.TryGetValue(place.GetData(DataMapEvent.DataHeader.TASK), out var board) &&
                Offer(board.GetData(DataQuestList.DataHeader.QUEST2), CommonOffers))
                Offer(board.GetData(DataQuestList.DataHeader.QUEST1), RareOffers);
    }

    /// <summary>On a new day draws new bounties, and the advert counts again.</summary>
    /// <returns>Whether it is a new day.</returns>
    internal static bool Renew()
    {
        if (All.Any(DailyTasks.IsOfToday))
            return false;
        if (Game.accountdata is { } account)
            (account.WatchBoardAD ??= [])[StGame.KeyOf(Game.bp_user.Id)] = false;
        Draw();
        return true;
    }

    private static bool IsOfEarlierDay(BpTask task) => task.Ctime.Length > 0 && !DailyTasks.IsOfToday(task);

    /// <summary>Puts so many of these bounties on a board, less those of earlier days that the hero still has. The story may have to open them first.</summary>
    /// <returns>False when the table has fewer bounties than that.</returns>
    private static bool Offer(string pool, int count)
    {
        var ids = ListCell.Ids(pool, ':');
        if (ids.Length < count)
            return false;
        Game.ro.Shuffle(ids);
        var free = count - ids.Count(static id => Game.GetTask(id) is { } bounty && DailyTasks.IsUnderWay(bounty));
        var tasks = new StTask();
        foreach (var bounty in ids.Where(id => Tables.GetDataQuest(id) is not { } quest || tasks.CheckTask(quest)).Select(Game.GetTask)
            .Where(static bounty => bounty is { Status: BpTaskStatus.Wait }).Take(free))
            (bounty!.Status, bounty.Ctime) = (BpTaskStatus.Non, GameDate.Text(Game.GetDateTime(Game.Gametime).Date));
        return true;
    }
}
