using Mofeng.Client.Game;
using Mofeng.Client.People;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Client.World;

/// <summary>Ways from map to map, those that cost something included, and the way out of instances and trials.</summary>
public sealed partial class MainController
{
    private const string LeaveInstance = "是否结束本次探索", LeaveTrial = "是否结束本次挑战", Unfinished = "\n还没打完，今天的次数照算。";

    /// <summary>The hero has reached a gate or signpost: takes him along it, or lets the player choose if it has several ends.</summary>
    public void SendOther(DataMapEvent mapEvent)
    {
        var kind = Game.KindOfPlace(CurrentPlace().Id);
        if (kind is NodeType.Instance or NodeType.ShiLian)
        {
            AskToLeave(kind, () =>
            {
                EndTrial();
                JinRuByMap(mapEvent.GetInt(DataMapEvent.DataHeader.SERIAL));
            });
            return;
        }

        var ways = Tables.GetDataNPC(mapEvent.GetData(DataMapEvent.DataHeader.NPCID)) is { } person ? WaysOf(person) : [];
        if (ways.Length > 1)
            InitConfirm(mapEvent);
        else if (kind is NodeType.Master or NodeType.Branch or NodeType.School)
            JinRuByMap(mapEvent.GetInt(DataMapEvent.DataHeader.SERIAL));
        else
            Log.Error("ERROR");
    }

    /// <summary>Takes the hero to the only end of this way.</summary>
    public void JinRuByMap(int mapEventid)
    {
        var person = Tables.GetDataMapEvemt(KeyOf(mapEventid))?.GetData(DataMapEvent.DataHeader.NPCID) ?? "";
        JinRuByTP(Tables.GetDataNPC(person) is { } way ? WaysOf(way).FirstOrDefault() : 0);
    }

    /// <summary>Takes the hero to the end of a way.</summary>
    public void JinRuByTP(int tpid)
    {
        if (EndOf(tpid) is { } end)
            JinruMap(end.Place, end.Map, end.Cell);
    }

    /// <summary>Pays for a way. When the server has answered, the hero goes there.</summary>
    public void SendXiaohaoCailiao(string[] s, int tpid)
    {
        // Nothing is paid for a way whose end does not exist.
        if (Game.GetItem(s[0]) is not { } thing || EndOf(tpid) is null)
            return;
        var count = ListCell.Single(s[1]).Int(0);
        if (Game.Bag.Count(thing.Id) < count || Game.Bag.Find(thing.Id) is not { } entry)
        {
            Game.Tips.Show(NotEnough);
            return;
        }

        Game.Spending.Give(entry, count, StGame.RemoveItemType.npc, tpid);
        AwaitAnswer();
        btn_confirm_tanshuo.Interactable = false; // a second press would pay a second time
    }

    /// <summary>Leaves an instance or a trial. Called by the button for it.</summary>
    public void OnClickCanelCity() => AskToLeave(Game.KindOfPlace(CurrentPlace().Id), () =>
    {
        astar.Stop();
        EndTrial();
        if (Tables.GetDataMap(User.CurrentMapName)?.GetData(DataMap.DataHeader.LEAVE) is { } way and not ("" or "0"))
            JinRuByTP(ListCell.Single(way).Int(0));
        else
            OnClickKaijieJinru();
    });

    private void AskToLeave(NodeType kind, Action leave)
    {
        if (kind == NodeType.Instance)
            Game.Ask(LeaveInstance, "确认", "取消", leave);
        if (kind == NodeType.ShiLian)
            Game.Ask(LeaveTrial + (Game.HasFoughtInTrial && !transform_cityMap_fubenmubiao.Get<Fuben>().IsDone ? Unfinished : ""), "确认", "取消", leave);
    }

    /// <summary>Ends the trial, so that a later duel outside does not count for it.</summary>
    private static void EndTrial()
    {
        if (Game.currentTrialInfo is not null && !Game.HasFoughtInTrial)
            Link.Send(new C2GS { InstanceZoneInfo = new() }); // the server takes this as "the hero is outside" and gives an unused entry back
        Game.currentTrialInfo = null;
        Game.currentDifficulty = "";
    }

    private static int[] WaysOf(DataNPC person) =>
        [.. ListCell.Ids(person.GetData(DataNPC.DataHeader.Tp)).Select(way => ListCell.Single(way).Int(0)).Where(way => way != 0)];

    private static (BpNode Place, BpMap Map, (int x, int y) Cell)? EndOf(int way, BpNode? within = null)
    {
        if (Tables.GetDataTP(KeyOf(way)) is not { } row)
            return null;
        var id = row.GetInt(DataTP.DataHeader.MAP);
        foreach (var place in within is null ? Game.listnode.Values : (IEnumerable<BpNode>)[within])
            if (place.Maps.FirstOrDefault(map => map.Id == id) is { } map)
                return (place, map, (row.GetInt(DataTP.DataHeader.X), row.GetInt(DataTP.DataHeader.Y)));
        return null;
    }
}
