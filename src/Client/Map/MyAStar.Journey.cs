using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// Walks over several maps: when the player sends the hero to a person on another map, he goes on there by himself until he stands before
/// him.
/// </summary>
public sealed partial class MyAStar
{
    public const string NoWay = "现在还去不了那儿，先办眼前的事。";

    private const string AllGone = "这儿的都打发完了，出去走一圈再来。", NoTrace = "从这里看不出该往哪走，先打听打听。";

    /// <summary>
    /// While the hero walks over several maps: what to do on the next map to go on, and the kind of way by which he gets there. If the next
    /// way is not of a nearer kind, the walk ends, because the player has chosen another way at a fork or on the world map.
    /// </summary>
    private (Action GoOn, Leg Last)? _journey;

    /// <summary>How the hero has come to this map on his journey; each leg must bring him nearer.</summary>
    private Leg _last = Leg.None;

    /// <summary>The way to another map leads through a third one.</summary>
    private bool _isRoundabout;

    /// <summary>
    /// The kinds of way, from near to far: on this map, through a gate to another map, through a map between, or over the world map to another
    /// place.
    /// </summary>
    private enum Leg
    {
        Walk,
        Gate,
        Roundabout,
        World,
        None,
    }

    /// <summary>The player has sent the hero to this person to hear what he has to say, and has not tapped the person himself.</summary>
    public bool IsSentToTalk { get; private set; }

    /// <summary>The player has sent the hero to somebody in another place, and he is on his way to the landing.</summary>
    public bool IsSentAbroad => _journey is { Last: Leg.World };

    /// <summary>
    /// Walks the hero to a person, on other maps too. Tells the player if the person cannot be met now, or if the story has not opened a
    /// way yet.
    /// </summary>
    /// <param name="toTalk">The person has something to say, and begins when the hero has come.</param>
    public void GoTo(DataMapEvent who, bool toTalk = false)
    {
        var map = who.GetData(MAPID);
        var places = dic_DataMapEvemt.Values;
        var aim =
            map == currentMap?.GetData(DataMap.DataHeader.SERIAL) ? who :
            Tables.GetDataMap(map)?.GetInt(DataMap.DataHeader.MAPGROUP) == User.Guanka ? WayTo(map) :
            places.FirstOrDefault(static place => place.GetInt(SORT) == (int)NPCType.SendWorld);
        SetOut(aim is null ? null : CellOf(aim.GetData(SERIAL)), () => GoTo(who, toTalk), NoWay, toTalk);
    }

    /// <summary>Whether the hero can go to this person: he is on this map, or on one to which a way leads from here.</summary>
    public bool HasWayTo(DataMapEvent who) =>
        who.GetData(MAPID) is var map && (map == currentMap?.GetData(DataMap.DataHeader.SERIAL) || (WayTo(map) is { } way && CellOf(way.GetData(SERIAL)) is not null));

    /// <summary>Walks to where a task goes on, the same way as the arrow at the hero's feet.</summary>
    public void GoTo(BpTask task)
    {
        _aim = null;
        UpdateDirection(task);
        _marked = 0; // the arrow has to be turned back to the task that the player follows
        SetOut(_aim is { } aim ? CellAt(aim.x, aim.y) : null, () => GoTo(task), WhyNotTo(task), toTalk: true);
    }

    private string WhyNotTo(BpTask task) =>
        Game.IsInstance(User.Guanka) ? Game.LeaveFirst
        : RoamHere(task) ? AllGone
        : task.Targrt.FirstOrDefault(StTask.IsWorn) is { } worn ? $"先{Tables.GetDataTARGET(KeyOf(worn.Id))!.GetData(DataTARGET.DataHeader.DESC)}。"
        : Absent(task) is { } person ? $"{person}出门去了，还没回来。"
        : NoTrace;

    /// <summary>The person on this map to whom the hero only has to go for this task, if he is away now.</summary>
    private string? Absent(BpTask task) =>
        Tables.GetDataQuest(KeyOf(task.Id))?.GetData(DataQuest.DataHeader.ENDNPC) is { } end && dic_DataMapEvemt.TryGetValue(end, out var place) && CellOf(end) is null &&
        task.Targrt.All(static target => target.Status == BpTargetStatus.Done ||
            Tables.GetDataTARGET(KeyOf(target.Id))?.GetInt(DataTARGET.DataHeader.TYPE) == (int)BpTargetType.Movetoendnpc)
            ? Tables.GetDataNPC(place.GetData(NPCID))?.GetData(DataNPC.DataHeader.NAME)
            : null;

    /// <summary>Whether this task is about people or things that stand somewhere else with each visit to this map.</summary>
    private bool RoamHere(BpTask task) => task.Status == BpTaskStatus.Ing && task.Targrt.Any(target =>
        target.Status != BpTargetStatus.Done && Tables.GetDataTARGET(KeyOf(target.Id)) is { } goal &&
        ListCell.Ids(goal.GetData(DataTARGET.DataHeader.TARGETNPC)).Any(id => dic_DataMapEvemt.TryGetValue(id, out var place) && IsRoaming(KindOf(place))));

    private DataMapEvent? WayTo(string map)
    {
        var next = NextOnWay(map);
        return dic_DataMapEvemt.Values.FirstOrDefault(place => LeadsTo(place, next));
    }

    /// <summary>The next map on the way to another one of this place: that map itself, or one from which an open way leads there.</summary>
    private string NextOnWay(string map)
    {
        var between = IsBesideThis(map) ? null : Tables.data_mapEvemt.Values
            .Where(place => LeadsTo(place, map) && stTask.Check(place.GetData(LIMIT_QUEST)) && stTask.Check(place.GetData(LIMIT_ITEM)))
            .Select(static place => place.GetData(MAPID)).FirstOrDefault(IsBesideThis);
        _isRoundabout = between is not null;
        return between ?? map;

        bool IsBesideThis(string other) => dic_DataMapEvemt.Values.Any(place => LeadsTo(place, other));
    }

    private void SetOut(Cell? aim, Action again, string refusal, bool toTalk)
    {
        if (aim is null)
        {
            Game.ShowTips(refusal);
            return;
        }

        var leg = aim.CurrentNpc is { } npc && Tables.GetDataMapEvemt(npc.MapEventID) is { } place
            ? KindOf(place) switch { NPCType.SendWorld => Leg.World, NPCType.SendOther => _isRoundabout ? Leg.Roundabout : Leg.Gate, _ => Leg.Walk }
            : Leg.Walk;
        if (leg >= _last)
            return; // this way brings the hero no nearer, so the player has chosen another one at a fork or on the world map
        MouseDown(aim, penetrate: true, npc: aim.npc);
        IsSentToTalk = toTalk;
        if (b_mouseclick && leg != Leg.Walk)
            _journey = (again, leg);
    }

    /// <summary>
    /// Goes on with a walk over several maps. To be called when the hero has arrived on the next one, and any person who waited for him
    /// there has begun to speak.
    /// </summary>
    private void GoOn()
    {
        if (_journey is not { } journey)
            return;
        _journey = null;
        if (Scene is not { AcceptsWalking: true } || Lesson.IsPointing)
            return;
        _last = journey.Last;
        journey.GoOn();
        _last = Leg.None;
    }
}
