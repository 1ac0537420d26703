using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>The arrow at the hero's feet. It leads to the next goal of the task that the player follows.</summary>
public sealed partial class MyAStar
{
    [Part("People/Player/Direction")] private readonly StageElement transform_player_direction = null!;

    /// <summary>The arrow itself. As a part of the hero it would lie over the names of those who stand beside him.</summary>
    [Part("Strokes")] private readonly StageElement _strokes = null!;

    /// <summary>
    /// Some tasks ask the hero to finish another task first. Then the arrow leads to the goals of that other task, which is kept here;
    /// otherwise null.
    /// </summary>
    private BpTask? _through;

    /// <summary>The cell to which the arrow was last turned.</summary>
    private (int x, int y)? _aim;

    private int _followed, _marked;
    private string _followedKey = "0";

    public void ShowDirection() => transform_player_direction.Active = true;

    public void HideeDirection() => transform_player_direction.Active = false;

    /// <summary>The cell on this map to which the arrow leads; null while the arrow is hidden.</summary>
    public Cell? Aim => transform_player_direction.Active && _aim is { } cell ? CellAt(cell.x, cell.y) : null;

    public void UpdateDirection(BpTask? task)
    {
        if (task is null || Tables.GetDataQuest(KeyOf(task.Id)) is not { } quest)
        {
            HideeDirection();
            return;
        }

        switch (task.Status)
        {
            case BpTaskStatus.Ing:
                if (!task.Targrt.Any(target => target.Status != BpTargetStatus.Done && Lead(target, quest)))
                    HideeDirection(); // without a known goal there is no arrow, since it could only lead the wrong way
                break;
            case BpTaskStatus.Tendtarge:
                if (!LeadToEnd(quest, byLastWay: true))
                    HideeDirection();
                break;
            default:
                HideeDirection();
                break;
        }
    }

    /// <summary>
    /// Turns the arrow to a person or thing on this map; of several that are alike, to one that the hero can reach. False when none is there now.
    /// </summary>
    public bool UpdateDirection(DataMapEvent place)
    {
        if (Tables.GetDataNPC(place.GetData(NPCID)) is not { } row)
            return false;
        var id = row.GetData(DataNPC.DataHeader.SERIAL);
        var kind = place.Kind;
        if (IsFixed(kind))
        {
            if (!Game.listNPC.TryGetValue(id, out var npc) || CellAt(npc.X, npc.Y)?.CurrentNpc?.Id != npc.Id)
                return false;
            UpdateDirection((npc.X, npc.Y));
            return true;
        }

        var alike = Copies(place).Where(npc => !IsSettled(kind, npc)).Select(npc => CellAt(npc.X, npc.Y)).OfType<Cell>().Where(static cell => cell.npc).ToList();
        if ((alike.Find(CanReach) ?? alike.FirstOrDefault()) is not { } cell)
            return false;
        UpdateDirection((cell.x, cell.y));
        return true;
    }

    public void UpdateDirection((int x, int y) to)
    {
        _aim = to == (0, 0) ? null : to;
        int x = to.x - User.CurrentContentX, y = to.y - User.CurrentContentY;
        if (to == (0, 0) || Math.Abs(x) + Math.Abs(y) <= 1)
        {
            HideeDirection();
            return;
        }

        transform_player_direction.Rotation = (float)(Math.Atan2(y, x) * 180 / Math.PI);
        ShowDirection();
    }

    private void DrawDirection()
    {
        _strokes.Active = transform_player_direction.ActiveInTree;
        _strokes.Position = _hero.Element.Position + (transform_player_direction.Position * _hero.Element.Scale);
        _strokes.Rotation = transform_player_direction.Rotation;
    }

    /// <summary>Turns the arrow anew only when the task or the map has changed, so that it costs nothing on a map on which nothing happens.</summary>
    private void KeepDirection()
    {
        if (_followed != User.CurrentTask)
            (_followed, _followedKey) = (User.CurrentTask, KeyOf(User.CurrentTask));
        var task = Game.GetTask(_followedKey);
        var state = StateOf(task);
        if (_marked == state)
            return;
        _marked = state;
        _through = null;
        UpdateDirection(task);
    }

    private int StateOf(BpTask? task)
    {
        var state = new HashCode();
        state.Add(currentMap);
        state.Add((User.CurrentContentX, User.CurrentContentY, User.Guanka));
        Add(task);
        Add(_through);
        state.Add(User.Task.Count);
        foreach (var cell in elements)
            if (cell?.CurrentNpc is { } npc)
                state.Add((cell.x, cell.y, npc.Id, npc.Interacted, npc.Pk));
        return state.ToHashCode();

        void Add(BpTask? one)
        {
            state.Add((one?.Id, one?.Status));
            for (var i = 0; i < one?.Targrt.Count; i++)
                state.Add((one.Targrt[i].Status, one.Targrt[i].Progress));
        }
    }

    private bool Lead(BpTarget target, DataQuest quest)
    {
        if (Tables.GetDataTARGET(KeyOf(target.Id)) is not { } row || target.Progress >= row.Count || StTask.IsWorn(target))
            return false;
        switch (row.Kind)
        {
            // The person to be reached need not be the one who takes the task back.
            case BpTargetType.Movetoendnpc when row.GetInt(DataTARGET.DataHeader.TARGETGROUP) != 0:
            case BpTargetType.Zhandou or BpTargetType.Huode or BpTargetType.Zhixing or BpTargetType.Duihua or BpTargetType.FightOnce:
                return LeadTo(
                    row.GetInt(DataTARGET.DataHeader.TARGETGROUP), row.GetData(DataTARGET.DataHeader.TARGETMAP),
                    ListCell.Ids(row.GetData(DataTARGET.DataHeader.TARGETNPC)));
            case BpTargetType.Daoda:
                var cell = ListCell.Single(row.GetData(DataTARGET.DataHeader.TARGETID));
                UpdateDirection((cell.Int(0), cell.Int(1)));
                return true;
            case BpTargetType.Movetoendnpc:
                return LeadToEnd(quest);
            case BpTargetType.Completetask:
                return LeadThrough(row);
            default:
                return false;
        }
    }

    /// <summary>
    /// For a goal like "finish task X": leads to the next goal of X. If the hero does not have X yet, it leads to the person who offers it,
    /// if the table names one.
    /// </summary>
    private bool LeadThrough(DataTARGET row)
    {
        _through = ListCell.Ids(row.GetData(DataTARGET.DataHeader.TARGETID), '|').Select(Game.GetTask)
            .FirstOrDefault(static task => task is { Status: BpTaskStatus.Ing or BpTaskStatus.Tendtarge });
        if (_through is null)
            return row.GetInt(DataTARGET.DataHeader.TARGETGROUP) is not 0 and var place &&
                LeadTo(place, row.GetData(DataTARGET.DataHeader.TARGETMAP), [row.GetData(DataTARGET.DataHeader.TARGETNPC)]);
        UpdateDirection(_through);
        return true;
    }

    private bool LeadToEnd(DataQuest quest, bool byLastWay = false) => LeadTo(
        quest.GetInt(DataQuest.DataHeader.EDNGROUP), quest.GetData(DataQuest.DataHeader.ENDMAP), [quest.GetData(DataQuest.DataHeader.ENDNPC)], byLastWay);

    /// <summary>Turns the arrow to one of these people, or to the way that leads to their map or place.</summary>
    /// <param name="byLastWay">Of several ways to the map, the last in the table instead of the first.</param>
    private bool LeadTo(int node, string map, string[] people, bool byLastWay = false)
    {
        if (node == 0)
        {
            HideeDirection();
            return true;
        }

        var places = dic_DataMapEvemt.Values;
        if (node != User.Guanka)
            return places.FirstOrDefault(place => place.Kind == NPCType.SendWorld) is { } exit && UpdateDirection(exit);
        if (map == currentMap?.GetData(DataMap.DataHeader.SERIAL))
            return people.Any(id => dic_DataMapEvemt.TryGetValue(id, out var place) && UpdateDirection(place));
        var next = NextOnWay(map);
        var ways = places.Where(place => LeadsTo(place, next));
        return (byLastWay ? ways.Reverse() : ways).Any(UpdateDirection);
    }

    private static bool LeadsTo(DataMapEvent place, string map) =>
        place.Kind == NPCType.SendOther && Tables.GetDataNPC(place.GetData(NPCID)) is { } row &&
        ListCell.Ids(row.GetData(DataNPC.DataHeader.Tp)).Any(id => Tables.GetDataTP(id)?.GetData(DataTP.DataHeader.MAP) == map);
}
