using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>Tells the server of a visit that an activity still waits for.</summary>
    public void IsFirstToMap(int mapid)
    {
        var visits = ActivityData.Find(activity => activity.ActivityType == ActivityConditionType.MapActive);
        if (visits?.ActivityDetail.FirstOrDefault(visit => visit.NeedItemId == mapid) is { DetailStatus: DetailStatus.NotCompelete })
            Link.Send(new C2GS { UpdateActivity = new() { Type = ActivityConditionType.MapActive, Id = mapid } });
    }

    /// <summary>How hard a place of the world map would be for the hero as he is; empty where nobody fights.</summary>
    public string GetDifficulty(string nodeid)
    {
        int asked = Resources.GetDataNode(nodeid)?.GetInt(DataNode.DataHeader.score) ?? 0;
        if (asked == 0 || GetPlayerScore() is not (not 0 and var score)) return "";
        float ratio = (float)score / asked;
        DataDifficulty[] levels = [.. Resources.data_difficulty.Values];
        var level = Array.Find(levels, level => level.GetFloat(DataDifficulty.DataHeader.ratio) >= ratio) ?? levels.LastOrDefault();
        return level?.GetData(DataDifficulty.DataHeader.name) ?? "";
    }

    public void OpenBuyPage() => OpenBuyCoinPage?.Invoke();
}
