using Mofeng.Client.Game;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Errands: when the player sends the hero to somebody on another map, he goes on there by himself until he stands before him.</summary>
public sealed partial class MyAStar
{
    public const string NoWay = "现在还去不了那儿，先办眼前的事。";

    private const string AllGone = "这儿的都打发完了，出去走一圈再来。", NoTrace = "从这里看不出该往哪走，先打听打听。";

    /// <summary>The way to another map leads through a third one.</summary>
    private bool _isRoundabout;

    /// <summary>
    /// What the hero is on his way to do; null while the player leads him himself. It is over when he has arrived, and forgotten when the
    /// player chooses something else.
    /// </summary>
    public Errand? Errand { get; private set; }

    /// <summary>
    /// Sends the hero to a person, on other maps and in other places too. Tells the player if the person cannot be met now, or if the story
    /// has not opened a way yet.
    /// </summary>
    /// <param name="toTalk"><see cref="Errand.IsToTalk"/></param>
    public void GoTo(DataMapEvent who, bool toTalk = false) => SetOut(new Errand(who, null, toTalk));

    /// <summary>Sends the hero to where a task goes on, the same way as the arrow at his feet.</summary>
    public void GoTo(BpTask task) => SetOut(new Errand(null, task, IsToTalk: true));

    /// <summary>
    /// Whether the hero can get to this person. Within one place the story opens the ways one by one; over the world map he counts as
    /// reachable.
    /// </summary>
    public bool HasWayTo(DataMapEvent who) =>
        PlaceOf(who) != User.Guanka || IsHere(who) || (WayTo(who.GetData(MAPID)) is { } way && CellOf(way.GetData(SERIAL)) is not null);

    private bool IsHere(DataMapEvent who) => who.GetData(MAPID) == currentMap?.GetData(DataMap.DataHeader.SERIAL);

    /// <summary>The cell to which the hero has to go next to reach this person.</summary>
    private Cell? StepTo(DataMapEvent who)
    {
        var next = IsHere(who) ? who : PlaceOf(who) == User.Guanka ? WayTo(who.GetData(MAPID)) : Landing;
        return next is null ? null : CellOf(next.GetData(SERIAL));
    }

    /// <summary>The cell to which he has to go next for this task.</summary>
    private Cell? StepTo(BpTask task)
    {
        _aim = null;
        UpdateDirection(task);
        _marked = 0; // the arrow has to be turned back to the task that the player follows
        return _aim is { } aim ? CellAt(aim.x, aim.y) : null;
    }

    private string WhyNotTo(DataMapEvent who) => PlaceOf(who) != User.Guanka && Game.IsInstance(User.Guanka) ? Game.LeaveFirst : NoWay;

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
            Tables.GetDataTARGET(KeyOf(target.Id))?.Kind == BpTargetType.Movetoendnpc)
            ? Tables.GetDataNPC(place.GetData(NPCID))?.GetData(DataNPC.DataHeader.NAME)
            : null;

    /// <summary>Whether this task is about people or things that stand somewhere else with each visit to this map.</summary>
    private bool RoamHere(BpTask task) => task.Status == BpTaskStatus.Ing && task.Targrt.Any(target =>
        target.Status != BpTargetStatus.Done && Tables.GetDataTARGET(KeyOf(target.Id)) is { } goal &&
        ListCell.Ids(goal.GetData(DataTARGET.DataHeader.TARGETNPC)).Any(id => dic_DataMapEvemt.TryGetValue(id, out var place) && IsRoaming(place.Kind)));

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

    /// <summary>Goes on with an errand, from map to map.</summary>
    private void SetOut(Errand errand)
    {
        if ((errand.Task is { } task ? StepTo(task) : StepTo(errand.Who!)) is not { } next)
        {
            Game.Tips.Show(errand.Task is null ? WhyNotTo(errand.Who!) : WhyNotTo(errand.Task));
            return;
        }

        var leg = LegTo(next);
        if (leg >= errand.Last)
            return; // this way brings the hero no nearer, so the player has chosen another one at a fork or on the world map
        if (Scene is { AcceptsWalking: true })
            Errand = HeadFor(next) ? errand with { Last = leg } : null;
    }

    private Leg LegTo(Cell next) => next.CurrentNpc is { } npc && Tables.GetDataMapEvemt(npc.MapEventID) is { } place
        ? place.Kind switch { NPCType.SendWorld => Leg.World, NPCType.SendOther => _isRoundabout ? Leg.Roundabout : Leg.Gate, _ => Leg.Walk }
        : Leg.Walk;

    /// <summary>
    /// The hero has arrived on the next map, and any person who waited for him there has begun to speak. If nothing is in the way, he goes on
    /// with his errand.
    /// </summary>
    private void GoOn()
    {
        var errand = Errand;
        Errand = null;
        if (errand is not null && Scene is { AcceptsWalking: true } && !Lesson.IsPointing)
            SetOut(errand);
    }
}
