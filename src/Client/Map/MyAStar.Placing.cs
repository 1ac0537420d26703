using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// Who may stand on the map: some have a place of their own, others roam.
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
            var id = place.GetData(NPCID);
            if (Game.listNPC.TryGetValue(id, out var npc))
                Game.ForgetMeeting(npc);
            else
                Game.Know(place, id);
        }
    }
}
