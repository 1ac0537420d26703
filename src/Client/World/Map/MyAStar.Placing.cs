using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.World.Map;

/// <summary>
/// Makes the records of those who may stand on the map, and draws the cells of those who roam. The records stay with the role.
/// </summary>
public sealed partial class MyAStar
{
    /// <summary>One of them stands on the map, at a place of its own.</summary>
    private static bool IsFixed(NPCType kind) => kind is
        NPCType.InteractedNonDestroyed or NPCType.InteractedNonDestroyedItem or NPCType.SendWorld or NPCType.SendOther or
        NPCType.Board or NPCType.FishingNpc or NPCType.ShengWang;

    /// <summary>Several copies stand somewhere in an area.</summary>
    private static bool IsRoaming(NPCType kind) => IsRoamingPerson(kind) || IsRoamingThing(kind) || kind == NPCType.SuiJiNpc;

    private static bool IsRoamingPerson(NPCType kind) => kind is NPCType.InteractedDestroyedNonrenewed or NPCType.InteractedDestroyedRenewed;

    private static bool IsRoamingThing(NPCType kind) => kind is NPCType.InteractedDestroyedNonrenewedItem or NPCType.InteractedDestroyedRenewedItem;

    /// <summary>Beaten, or used up.</summary>
    private static bool IsSettled(NPCType kind, BpNPC npc) => (IsRoamingPerson(kind) && npc.Pk) || (IsRoamingThing(kind) && npc.Interacted);

    private static NPCType KindOf(DataMapEvent place) => (NPCType)place.GetInt(SORT);

    /// <summary>A row with an open place is unfinished, and with it the rest of the map's list.</summary>
    private static bool HasPlace(DataMapEvent place) =>
        place.GetInt(START_X) != 0 && place.GetInt(START_Y) != 0 && place.GetInt(END_X) != 0 && place.GetInt(END_Y) != 0;

    /// <summary>The ones with a fixed place.</summary>
    public void DataMapEventListToNPC_dingdian()
    {
        foreach (var place in dic_DataMapEvemt.Values.TakeWhile(HasPlace).Where(place => IsFixed(KindOf(place))))
        {
            string id = place.GetData(NPCID);
            if (Game.listNPC.TryGetValue(id, out var npc)) npc.Interacted = false;
            else Add(NewNpc(place, id));
        }
    }

    /// <summary>The ones that roam.</summary>
    /// <param name="keep">Those who are there already keep their cells.</param>
    public void DataMapEventListToNPC_shuiji(bool keep)
    {
        var roaming = dic_DataMapEvemt.Values.TakeWhile(HasPlace).Where(place => IsRoaming(KindOf(place))).ToList();
        var taken = TakenCells(keep ? roaming : []);
        foreach (var place in roaming)
        {
            var free = FreeCells(place, taken);
            int first = FirstCopy(place), count = place.GetInt(SHULIANG);
            for (int copy = first; copy < first + count; copy++)
            {
                string id = place.GetData(NPCID) + KeyOf(copy);
                bool isKnown = Game.listNPC.TryGetValue(id, out var npc) && npc.MapEventID == place.GetData(SERIAL);
                if (isKnown && keep) continue;
                if (free.Count == 0)
                {
                    Log.Error($"{place.GetData(SERIAL)} has no free cell for {id}");
                    break;
                }

                if (!isKnown)
                {
                    // The number may have gone to somebody else since the role was saved.
                    if (npc is not null) break;
                    npc = NewNpc(place, id);
                    npc.MapEventID = place.GetData(SERIAL);
                    Add(npc);
                }

                int chosen = rand.Next(free.Count);
                (npc!.X, npc.Y) = (free[chosen].x, free[chosen].y);
                taken.Add((npc.X, npc.Y));
                free.RemoveAt(chosen);
            }
        }
    }

    /// <summary>Several places may share one kind of opponent; its copies are numbered through.</summary>
    private static int FirstCopy(DataMapEvent place)
    {
        int copy = 0;
        while (Game.listNPC.TryGetValue(place.GetData(NPCID) + KeyOf(copy), out var npc) && npc.MapEventID != place.GetData(SERIAL)) copy++;
        return copy;
    }

    private static BpNPC NewNpc(DataMapEvent place, string id) =>
        new() { Id = int.Parse(id), CfgId = place.GetInt(NPCID), HaoganLV = 1 };

    private static void Add(BpNPC npc)
    {
        Log.Info($"{npc.Id} {npc.MapEventID}".TrimEnd());
        Game.listNPC[KeyOf(npc.Id)] = npc;
    }

    /// <summary>Of two on one cell only one would be seen. So nobody roams to where another has his place, even if he is not there yet.</summary>
    private HashSet<(int X, int Y)> TakenCells(List<DataMapEvent> keeping) =>
    [
        .. dic_DataMapEvemt.Values.Where(place => IsFixed(KindOf(place))).Select(place => (place.GetInt(START_X), place.GetInt(START_Y))),
        .. keeping.SelectMany(Copies).Select(npc => (npc.X, npc.Y)),
    ];

    private List<Element> FreeCells(DataMapEvent place, HashSet<(int X, int Y)> taken)
    {
        var cells = new List<Element>();
        var (left, right) = Ordered(place.GetInt(START_X), place.GetInt(END_X));
        var (low, high) = Ordered(place.GetInt(START_Y), place.GetInt(END_Y));
        for (int x = left; x <= right; x++)
            for (int y = low; y <= high; y++)
                if (CellAt(x, y) is { IsOpen: true } cell && cell != HeroCell && !taken.Contains((x, y))) cells.Add(cell);
        return cells;
    }

    private static (int, int) Ordered(int a, int b) => a < b ? (a, b) : (b, a);
}
