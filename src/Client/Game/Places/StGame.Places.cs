using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Places on the world map, and the way to the shop.</summary>
public sealed partial class StGame
{
    public const string NotYet = "此功能暂未开放！";

    /// <summary>The village where each hero begins.</summary>
    public const int FirstPlace = 2001;

    public const int ShopFunction = 10;

    public NodeType KindOfPlace(int place) => (NodeType)(Tables.GetDataNode(KeyOf(place))?.GetInt(DataNode.DataHeader.MIAN) ?? 0);

    /// <summary>Instances and trials are not on the world map. The hero enters and leaves them by a door of their own.</summary>
    public bool IsInstance(int place) => KindOfPlace(place) is NodeType.Instance or NodeType.ShiLian;

    /// <summary>Shown to a player who wants to travel out of an instance or a trial: only its own button leads out.</summary>
    public string LeaveFirst => KindOfPlace(bp_user.Guanka) == NodeType.ShiLian ? "先离开试炼。" : "先离开副本。";

    /// <summary>Whether the hero may go to this place on the world map.</summary>
    public bool IsOpen(DataNode place)
    {
        var tasks = place.GetData(DataNode.DataHeader.LIMIT_TASK);
        var isReached = tasks.Length == 0 || ListCell.Ids(tasks).Any(id => GetTask(id) is null or { Status: BpTaskStatus.Done });
        var school = Tables.GetDataSchool(place.GetData(DataNode.DataHeader.LIMIT_SCHOOL));
        return isReached && (school is null || school.GetInt(DataSchool.DataHeader.SERIAL) == bp_user.Menpai);
    }

    /// <summary>Tells the server that the hero has visited a map, if an activity has a reward for that.</summary>
    public void IsFirstToMap(int mapid)
    {
        var visits = ActivityData.Find(activity => activity.ActivityType == ActivityConditionType.MapActive);
        if (visits?.ActivityDetail.FirstOrDefault(visit => visit.NeedItemId == mapid) is { DetailStatus: DetailStatus.NotCompelete })
            Link.Send(new C2GS { UpdateActivity = new() { Type = ActivityConditionType.MapActive, Id = mapid } });
    }

    /// <summary>How hard a place on the world map is for the hero at present; empty where there are no fights.</summary>
    public string GetDifficulty(string nodeid)
    {
        var asked = Tables.GetDataNode(nodeid)?.GetFloat(DataNode.DataHeader.score) ?? 0;
        if (asked == 0 || GetPlayerScore() is not (not 0 and var score))
            return "";
        var ratio = score / asked;
        DataDifficulty[] levels = [.. Tables.data_difficulty.Values];
        var level = Array.Find(levels, level => level.GetFloat(DataDifficulty.DataHeader.ratio) >= ratio) ?? levels.LastOrDefault();
        return level?.GetData(DataDifficulty.DataHeader.name) ?? "";
    }

    public void OpenBuyPage() => OpenBuyCoinPage?.Invoke();

    /// <returns>Whether the shop was opened.</returns>
    public bool GoToShop()
    {
        if (!GetfunctionIsOpen(ShopFunction))
        {
            TellClosed(ShopFunction);
            return false;
        }

        OpenShop?.Invoke();
        return OpenShop is not null;
    }
}
