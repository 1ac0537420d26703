using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

public sealed partial class MyAStar
{
    /// <summary>
    /// Somebody who could make the hero a better fighter at once, and how: on this map, or else on one beside it. For a shield, if he
    /// has none, it is worth going to another place. He is sent to nobody whom he has not met.
    /// </summary>
    public (DataMapEvent Place, DataSkill Art)? Teacher
    {
        get
        {
            var here = currentMap?.GetData(DataMap.DataHeader.SERIAL);
            var lacksShield = !Game.HasShield;
            return (from place in PeopledCells.Select(static cell => Tables.GetDataMapEvemt(cell.CurrentNpc!.MapEventID)).Concat(Elsewhere()).OfType<DataMapEvent>()
                    let art = Game.GetNPCForTableid(place.GetData(NPCID)) is { } person ? Game.ArtFrom(person) : null
                    where art is not null
                    let isWanted = lacksShield && StGame.IsShield(art)
                    let isNear = PlaceOf(place) == User.Guanka
                    where isNear || isWanted
                    orderby place.GetData(MAPID) == here descending, isWanted descending, isNear descending
                    select ((DataMapEvent, DataSkill)?)(place, art)).FirstOrDefault();
        }
    }

    /// <summary>The way to the world map, if one begins here.</summary>
    public DataMapEvent? Landing => dic_DataMapEvemt.Values.FirstOrDefault(static place => KindOf(place) == NPCType.SendWorld);

    /// <summary>People on other maps to whom the hero could go now.</summary>
    private IEnumerable<DataMapEvent> Elsewhere() =>
        Game.IsInstance(User.Guanka) ? [] : Tables.data_mapEvemt.Values.Where(place =>
            place.GetData(MAPID) != currentMap?.GetData(DataMap.DataHeader.SERIAL) && IsFixed(KindOf(place)) && CheckDataMapEvent(place)
            && (PlaceOf(place) == User.Guanka ? HasWayTo(place) : Landing is not null));

    private static int PlaceOf(DataMapEvent place) => Tables.GetDataMap(place.GetData(MAPID))?.GetInt(DataMap.DataHeader.MAPGROUP) ?? 0;
}
