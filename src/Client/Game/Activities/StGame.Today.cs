using Mofeng.Rules.Tables;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.Game;

/// <summary>
/// Things that the hero can do only some times a day. The server counts them; until its next message the game counts by itself.
/// </summary>
public sealed partial class StGame
{
    private const string TrialToDo = "1", ContestToDo = "2";
    private const int AlwaysOpen = -1;

    public void SendMessageGetDailyDoData() => Link.Send(new C2GS { DailyCompleteData = new() });

    public int GetDailyDoTimes(dailyItemType type) => dailyTimeData.Find(count => count.ItemType == type)?.ResetCount ?? 0;

    public void AddDailyDoTimes(dailyItemType type)
    {
        if (!dailyTimeData.Exists(count => count.ItemType == type))
            dailyTimeData.Add(new() { ItemType = type });
        foreach (var count in dailyTimeData.Where(count => count.ItemType == type))
            count.ResetCount++;
        OnPraticeIRefesh?.Invoke();
        if (type == dailyItemType.Trial)
            ShilianRedpoint?.Invoke();
        if (type == dailyItemType.Pvp)
            RankRedpoint?.Invoke();
    }

    /// <summary>Whether the hero has done all duties of the day.</summary>
    public bool JusdgeDailyDOIsOver() =>
        dailyTimeData.Count >= Tables.data_DailyDo.Count &&
        !IsLeft(TrialToDo, dailyItemType.Trial, DataParameter.DataHeader.trial_free) &&
        !IsLeft(ContestToDo, dailyItemType.Pvp, DataParameter.DataHeader.biwu_cnt);

    private bool IsLeft(string toDo, dailyItemType type, DataParameter.DataHeader times) =>
        GetDailyDoTimes(type) < Tables.GetDataParameter().GetInt(times) &&
        Tables.data_DailyDo.TryGetValue(toDo, out var row) && row.GetInt(Dailydo.DataHeader.unlockid) is var function && (function == AlwaysOpen || GetfunctionIsOpen(function));
}
