using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

public sealed partial class MyAStar
{
    /// <summary>
    /// Whom the settlement page names after a defeat: a teacher or a school. Only after a duel does the way back lead to them.
    /// </summary>
    public string TeacherAfter(Fight lost) =>
        lost.Kind == FightKind.Duel ? lost.Hindsight.NameTeacher(Game, Gate, Teacher(lost.Hindsight.IsByHimself)) : "";

    /// <summary>
    /// Who can teach the hero an art now, among the people whom he has met. People at other places of the world map count only if they
    /// teach a shield and the hero has none. Lessons that he can pay come first, then people on this map, then shields.
    /// </summary>
    /// <param name="byHimself">
    /// True if the hero has fought most of the duel by himself. Then he raises shields at the wrong time, so arts that shield from a single blow
    /// are left out, and he is not sent to another place for a shield.
    /// </param>
    private Teacher? Teacher(bool byHimself)
    {
        var here = currentMap?.GetData(DataMap.DataHeader.SERIAL);
        var lacksShield = !byHimself && !Game.HasShield;
        return (from place in PeopledCells.Select(static cell => Tables.GetDataMapEvemt(cell.CurrentNpc!.MapEventID)).Concat(Elsewhere()).OfType<DataMapEvent>()
                let person = Game.GetNPCForTableid(place.GetData(NPCID))
                where person is not null
                let payable = Game.ArtFrom(person, byHimself)
                let art = payable ?? Game.ArtFrom(person, byHimself, onCredit: true)
                where art is not null
                let isWanted = lacksShield && StGame.IsShield(art)
                let isNear = PlaceOf(place) == User.Guanka
                where isNear || isWanted
                orderby payable is null, place.GetData(MAPID) == here descending, isWanted descending, isNear descending
                select new Teacher(place, art, payable is null)).FirstOrDefault();
    }

    /// <summary>The nearest school that would take the hero, if a way to it begins here.</summary>
    private DataMapEvent? Gate => Landing is { } landing ? stTask.NearestGate() ?? landing : null;

    /// <summary>The way to the world map, if one begins here.</summary>
    private DataMapEvent? Landing => dic_DataMapEvemt.Values.FirstOrDefault(static place => place.Kind == NPCType.SendWorld);

    /// <summary>People on other maps to whom the hero could go now.</summary>
    private IEnumerable<DataMapEvent> Elsewhere() =>
        Game.IsInstance(User.Guanka) ? [] : Tables.data_mapEvemt.Values.Where(place =>
            place.GetData(MAPID) != currentMap?.GetData(DataMap.DataHeader.SERIAL) && IsFixed(place.Kind) && CheckDataMapEvent(place)
            && (PlaceOf(place) == User.Guanka ? HasWayTo(place) : Landing is not null));

    /// <summary>The place of the world map where this person is.</summary>
    public static int PlaceOf(DataMapEvent place) => Tables.GetDataMap(place.GetData(MAPID))?.GetInt(DataMap.DataHeader.MAPGROUP) ?? 0;
}
