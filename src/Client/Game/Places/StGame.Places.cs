using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.Game;

/// <summary>Places of the world, and the way to the shop.</summary>
public sealed partial class StGame
{
    public const string NotYet = "此功能暂未开放！";

    /// <summary>The village where everybody begins, and where nobody is ever lost.</summary>
    public const int FirstPlace = 2001;

    public const int ShopFunction = 10;

    public NodeType KindOfPlace(int place) => (NodeType)(Tables.GetDataNode(KeyOf(place))?.GetInt(DataNode.DataHeader.MIAN) ?? 0);

    /// <summary>Instances and trials: they are not on the world map and have a door of their own.</summary>
    public bool IsInstance(int place) => KindOfPlace(place) is NodeType.Instance or NodeType.ShiLian;

    /// <summary>Said to a player who wants to go elsewhere out of an instance or a trial: only its own button leads out.</summary>
    public string LeaveFirst => KindOfPlace(bp_user.Guanka) == NodeType.ShiLian ? "先离开试炼。" : "先离开副本。";

    /// <summary>Whether the hero may go there by the world map.</summary>
    public bool IsOpen(DataNode place)
    {
        var tasks = place.GetData(DataNode.DataHeader.LIMIT_TASK);
        var isReached = tasks.Length == 0 || ListCell.Ids(tasks).Any(id => GetTask(id) is null or { Status: BpTaskStatus.Done });
        var school = Tables.GetDataSchool(place.GetData(DataNode.DataHeader.LIMIT_SCHOOL));
        return isReached && (school is null || school.GetInt(DataSchool.DataHeader.SERIAL) == bp_user.Menpai);
    }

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
        var asked = Tables.GetDataNode(nodeid)?.GetFloat(DataNode.DataHeader.score) ?? 0;
        if (asked == 0 || GetPlayerScore() is not (not 0 and var score))
            return "";
        var ratio = score / asked;
        DataDifficulty[] levels = [.. Tables.data_difficulty.Values];
        var level = Array.Find(levels, level => level.GetFloat(DataDifficulty.DataHeader.ratio) >= ratio) ?? levels.LastOrDefault();
        return level?.GetData(DataDifficulty.DataHeader.name) ?? "";
    }

    public void OpenBuyPage() => OpenBuyCoinPage?.Invoke();

    /// <returns>Whether somebody has opened it.</returns>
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
