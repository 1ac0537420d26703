/*
 * Reports maps whose way out, defeat point or goal is unsound, and trials whose places and
 * opponents do not match. Check is the entry: it hands each map to CheckMap and each trial to
 * CheckTrial, and looks at the hidden nodes itself. Findings go to content.Report and nothing is
 * returned. A finding does not end the run, so one row can be reported for several reasons.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Map = Mofeng.Rules.Tables.DataMap.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Checks that the hero can leave each map, and that each hidden place and each trial has an opponent whose defeat ends it.
/// </summary>
internal static class GoalRules
{
    public static void Check(GameContent content)
    {
        foreach (var (id, map) in content.Tables.data_map)
            CheckMap(id, map, content);
        foreach (var node in content.Tables.data_node.Values)
            if (node.IsHidden() && node.GetInt(Node.OPEN) != 0)
                content.Report.Stop(node, Node.OPEN, "has to be 0: hidden places and trials are not on the world map.");
        foreach (var trial in content.Tables.data_trial.Values)
            CheckTrial(trial, content);
    }

    private static void CheckMap(string id, DataMap map, GameContent content)
    {
        var tables = content.Tables;
        // A FAILTP that names no known teleport point is passed over here without a report. Stands
        // with a random place are left out below, because they have no fixed cell to compare.
        if (tables.data_tp.TryGetValue(map.GetData(Map.FAILTP), out var bed))
        {
            var place = (bed.GetInt(DataTP.DataHeader.X), bed.GetInt(DataTP.DataHeader.Y));
            if (bed.GetData(DataTP.DataHeader.MAP) != id)
                content.Report.Stop(map, Map.FAILTP, "lies on another map.");
            else if (content.On(id).FirstOrDefault(stand => !stand.IsRandom() && stand.Cells().First() == place) is { } other)
                content.Report.Stop(map, Map.FAILTP, $"lies where {content.KeyOf(other)} stands.");
        }

        var hidden = tables.NodeOf(id).IsHidden();
        // All is true for an empty sequence, so a map without a single stand is reported too.
        if (!hidden && content.On(id).All(stand => stand.GetInt(Event.SORT) != 300 || !stand.IsAlwaysThere()))
            content.Report.Stop(map, Map.SERIAL, "has no way out to the world (SORT 300) that is always there.");

        if (!tables.data_mapEvemt.TryGetValue(map.GetData(Map.BOSS), out var boss))
            return;
        var npc = boss.GetData(Event.NPCID);
        if (boss.GetData(Event.MAPID) != id || boss.GetInt(Event.SORT) is not (101 or 102))
            content.Report.Stop(map, Map.BOSS, "has to be an enemy (SORT 101 or 102) on this map.");
        // The opponent's own stand is among those counted, so 1 is sound and 2 means a second
        // stand with the same NPCID.
        if (content.On(id).Count(stand => stand.GetData(Event.NPCID) == npc) > 1)
            content.Report.Stop(map, Map.BOSS, "stands on this map twice, so the goal cannot be counted.");
    }

    private static void CheckTrial(DataTrial trial, GameContent content)
    {
        var points = ListCell.Ids(trial.GetData(DataTrial.DataHeader.MAP));
        var bosses = ListCell.Ids(trial.GetData(DataTrial.DataHeader.BOSS));
        if (points.Length != bosses.Length)
            content.Report.Stop(trial, DataTrial.DataHeader.BOSS, "needs one opponent for each entry of MAP.");
        // Zip ends with the shorter list: with three points and two opponents, the third point is
        // not looked at, and only the report on the lengths tells of it.
        foreach (var (point, npc) in points.Zip(bosses))
        {
            // The way leads from the teleport point to its map, and from there to the map's BOSS.
            // A broken link gives null instead of an exception.
            var map = content.Tables.data_map.GetValueOrDefault(content.Tables.data_tp.GetValueOrDefault(point)?.GetData(DataTP.DataHeader.MAP) ?? "");
            var boss = content.Tables.data_mapEvemt.GetValueOrDefault(map?.GetData(Map.BOSS) ?? "");
            if (map is null)
                continue;
            // A map without a known BOSS gives null here, which differs from the name in the trial
            // and is therefore reported as well.
            if (boss?.GetData(Event.NPCID) != npc)
                content.Report.Stop(trial, DataTrial.DataHeader.BOSS, $"names {npc}, who is not the BOSS of map {map.GetData(Map.SERIAL)}.");
            if (content.Tables.NodeOf(map.GetData(Map.SERIAL))?.GetInt(Node.MIAN) != 5)
                content.Report.Stop(trial, DataTrial.DataHeader.MAP, $"leads to map {map.GetData(Map.SERIAL)}, whose place is no trial (MIAN 5).");
        }
    }
}
