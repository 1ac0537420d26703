using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Which people and things may stand on the map. Some have a fixed cell, others stand somewhere else with each visit.</summary>
public sealed partial class MyAStar
{
    /// <summary>Whether each row of this kind stands for a single person or thing with a fixed cell.</summary>
    private static bool IsFixed(NPCType kind) => kind is
        NPCType.InteractedNonDestroyed or NPCType.InteractedNonDestroyedItem or NPCType.SendWorld or NPCType.SendOther or
        NPCType.Board or NPCType.FishingNpc or NPCType.ShengWang;

    /// <summary>There are several of this kind, on cells drawn by lot.</summary>
    private static bool IsRoaming(NPCType kind) => IsRoamingPerson(kind) || IsRoamingThing(kind) || kind == NPCType.SuiJiNpc;

    private static bool IsRoamingPerson(NPCType kind) => kind is NPCType.InteractedDestroyedNonrenewed or NPCType.InteractedDestroyedRenewed;

    private static bool IsRoamingThing(NPCType kind) => kind is NPCType.InteractedDestroyedNonrenewedItem or NPCType.InteractedDestroyedRenewedItem;

    /// <summary>A person whom the hero has beaten, or a thing that he has used up.</summary>
    private static bool IsSettled(NPCType kind, BpNPC npc) => (IsRoamingPerson(kind) && npc.Pk) || (IsRoamingThing(kind) && npc.Interacted);

    /// <summary>A row without a place is unfinished. The rows after it are left out, too.</summary>
    private static bool HasPlace(DataMapEvent place) =>
        place.GetInt(START_X) != 0 && place.GetInt(START_Y) != 0 && place.GetInt(END_X) != 0 && place.GetInt(END_Y) != 0;

    /// <summary>Creates the people and things with a fixed cell.</summary>
    public void DataMapEventListToNPC_dingdian()
    {
        foreach (var place in dic_DataMapEvemt.Values.TakeWhile(HasPlace).Where(place => IsFixed(place.Kind)))
        {
            var id = place.GetData(NPCID);
            if (Game.listNPC.TryGetValue(id, out var npc))
                Game.ForgetMeeting(npc);
            else
                Game.Know(place, id);
        }
    }
}
