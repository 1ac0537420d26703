using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// The hero's records of people and things on the maps. They are part of the role; the map reads them and changes them only through these
/// methods.
/// </summary>
public sealed partial class StGame
{
    /// <summary>Makes a record for a person who may appear on the map.</summary>
    /// <param name="id">The number of the record. If several people share one row of the table, each has a number of his own.</param>
    public BpNPC Know(DataMapEvent place, string id)
    {
        var npc = new BpNPC { Id = Number(id), CfgId = place.GetInt(DataMapEvent.DataHeader.NPCID), HaoganLV = 1 };
        Log.Info($"{npc.Id}");
        listNPC[KeyOf(npc.Id)] = npc;
        return npc;
    }

    /// <summary>From now on this person belongs to this row of the table of map events.</summary>
    public void Assign(BpNPC npc, DataMapEvent place) => npc.MapEventID = place.GetData(DataMapEvent.DataHeader.SERIAL);

    public void PutAt(BpNPC npc, int x, int y) => (npc.X, npc.Y) = (x, y);

    /// <summary>A person appears on the map: the hero has neither talked to him nor beaten him yet.</summary>
    public void Welcome(BpNPC npc, DataMapEvent place)
    {
        Assign(npc, place);
        npc.Interacted = npc.Pk = false;
    }

    /// <summary>The hero has talked to this person, or has taken what was in this thing.</summary>
    public void HaveMet(BpNPC npc) => npc.Interacted = true;

    /// <summary>At another visit the hero can meet this person again.</summary>
    public void ForgetMeeting(BpNPC npc) => npc.Interacted = false;
}
