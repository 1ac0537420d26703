using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The records of those who have stood on a map. They stay with the role, and the map only reads them.</summary>
public sealed partial class StGame
{
    /// <summary>Makes the record of somebody who may come to stand on the map.</summary>
    /// <param name="id">The number of the record; copies of one kind have one each.</param>
    public BpNPC Know(DataMapEvent place, string id)
    {
        var npc = new BpNPC { Id = Number(id), CfgId = place.GetInt(DataMapEvent.DataHeader.NPCID), HaoganLV = 1 };
        Log.Info($"{npc.Id}");
        listNPC[KeyOf(npc.Id)] = npc;
        return npc;
    }

    /// <summary>Somebody belongs to this row of the map from now on.</summary>
    public void Assign(BpNPC npc, DataMapEvent place) => npc.MapEventID = place.GetData(DataMapEvent.DataHeader.SERIAL);

    public void PutAt(BpNPC npc, int x, int y) => (npc.X, npc.Y) = (x, y);

    /// <summary>Somebody comes onto the map: neither dealt with nor beaten.</summary>
    public void Welcome(BpNPC npc, DataMapEvent place)
    {
        Assign(npc, place);
        npc.Interacted = npc.Pk = false;
    }

    /// <summary>The hero has met somebody, or has emptied something.</summary>
    public void HaveMet(BpNPC npc) => npc.Interacted = true;

    /// <summary>Another visit: he can be met again.</summary>
    public void ForgetMeeting(BpNPC npc) => npc.Interacted = false;
}
