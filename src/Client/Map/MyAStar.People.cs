using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>Puts people and things on their cells and takes them off again.</summary>
public sealed partial class MyAStar
{
    /// <summary>Shows the people and things that are on the map now. To be called when a task or the bag has changed.</summary>
    /// <param name="refresh">True if the hero was on the map before: people whom he has beaten and things that he has used up then stay away.</param>
    public void UpdateNPCShow(bool refresh)
    {
        _newcomers = 0;
        EndBreath();
        DataMapEvent[] coming = [.. ValidDataMapEventList().Values.Where(MayCome)];
        if (refresh)
            foreach (var place in InvalidDataMapEventList().Values.Where(place => MayGo(place, coming) && !Array.Exists(coming, one => IsSame(one, place))))
                DesNpc(place);
        foreach (var place in coming)
            CreateNpc(refresh, place);
        if (!refresh)
            foreach (var place in ValidDataMapEventListOnce().Values)
                CreateNpc(refresh, place);
        IUpdateNPCListUI();
        KeepScene();
    }

    /// <summary>The person with whom the hero is talking should have left the map by now, and is taken away after the talk.</summary>
    private bool _isAwaited;

    /// <summary>
    /// A person should have come, but has no free cell as long as the hero stands where he does. Tried again with the hero's next steps.
    /// </summary>
    private bool _isKeptOut;

    /// <summary>Removes a person or thing from its cell, for instance a plant that has been picked.</summary>
    public void DestroyGrid(Cell element, DataNPC row)
    {
        if (element.CurrentNpc is not { } npc || row.GetData(DataNPC.DataHeader.SERIAL) != KeyOf(npc.CfgId))
            return;
        if (Game.listNPC.TryGetValue(KeyOf(npc.Id), out var record))
            Game.HaveMet(record);
        Remove(element);
    }

    /// <summary>The two rows are about the same person in the same place. Only his words or his look change, so he neither leaves nor comes.</summary>
    private static bool IsSame(DataMapEvent one, DataMapEvent other) => IsFixed(other.Kind) &&
        (one.GetData(NPCID), one.GetData(START_X), one.GetData(START_Y)) == (other.GetData(NPCID), other.GetData(START_X), other.GetData(START_Y));

    private void CreateNpc(bool refresh, DataMapEvent place)
    {
        if (!HasPlace(place))
            return;
        var kind = place.Kind;
        if (IsFixed(kind))
        {
            var stays = false;
            if (!Game.listNPC.TryGetValue(place.GetData(NPCID), out var npc))
                return;
            if (CellAt(npc.X, npc.Y) is { } old && old.CurrentNpc?.Id == npc.Id)
            {
                if (npc.MapEventID == place.GetData(SERIAL))
                    return; // he may have been put on a cell beside his own, and stays there
                // The story has a new row of the table for him, perhaps with the same cell.
                var isHere = (old.x, old.y) == (place.GetInt(START_X), place.GetInt(START_Y));
                if (!isHere && IsAwaited(old))
                    return;
                stays = isHere && old.Person!.IsSeen;
                if (isHere)
                    Remove(old);
                else
                    Leave(old);
            }

            Game.PutAt(npc, place.GetInt(START_X), place.GetInt(START_Y));
            Show(npc, place, refresh, stays);
            return;
        }

        foreach (var npc in Copies(place))
        {
            // Some things grow again when the hero enters the map anew; the others are gone for good.
            var returns = !refresh && kind is NPCType.InteractedDestroyedRenewed or NPCType.InteractedDestroyedRenewedItem;
            if (!IsSettled(kind, npc) || returns)
                Show(npc, place, refresh);
            else if (refresh)
                DesNpc(npc);
        }
    }

    private void DesNpc(DataMapEvent place)
    {
        if (!IsFixed(place.Kind))
        {
            foreach (var npc in Copies(place))
                DesNpc(npc);
        }
        else if (Game.listNPC.TryGetValue(place.GetData(NPCID), out var npc) && npc.MapEventID == place.GetData(SERIAL))
        {
            DesNpc(npc);
        }
    }

    private void DesNpc(BpNPC npc)
    {
        if (CellAt(npc.X, npc.Y) is not { } cell)
            Log.Error($"{npc.MapEventID} has no cell");
        else if (cell.CurrentNpc?.Id == npc.Id && !IsAwaited(cell))
            Leave(cell);
    }

    /// <summary>A person with whom the hero is dealing does not leave yet. He goes when that has ended.</summary>
    private bool IsAwaited(Cell cell)
    {
        if (Scene is not { IsDealing: true } scene || scene.currentElement != cell)
            return false;
        _isAwaited = true;
        return true;
    }

    private void LetGo()
    {
        if (!_isAwaited || Scene is not { IsDealing: false })
            return;
        _isAwaited = false;
        UpdateNPCShow(refresh: true);
    }

    private void LetIn()
    {
        if (!_isKeptOut)
            return;
        _isKeptOut = false;
        UpdateNPCShow(refresh: true);
    }

    /// <summary>Whether a person on this cell would close the hero in: he could then reach less than half of the cells that he reaches now.</summary>
    private bool ClosesIn(Cell hero, Cell cell) => cell == hero || GroundAround(hero, cell) * 2 < GroundAround(hero, null);

    /// <summary>
    /// The nearest free cell that the hero can reach: if possible none that belongs to another person, and rather left or right of the
    /// wanted one than above or below it.
    /// </summary>
    private Cell? PlaceBeside(Cell hero, Cell wanted)
    {
        var taken = TakenCells([]);
        return (
            from cell in Ground(hero, null)
            where cell != hero
            orderby taken.Contains((cell.x, cell.y)), Math.Abs(cell.x - wanted.x) + Math.Abs(cell.y - wanted.y), Math.Abs(cell.y - wanted.y)
            select cell).FirstOrDefault(cell => !ClosesIn(hero, cell));
    }

    private int GroundAround(Cell start, Cell? taken) => Ground(start, taken).Count;

    /// <summary>The cells that can be reached from a cell, with one more cell taken.</summary>
    private HashSet<Cell> Ground(Cell start, Cell? taken)
    {
        var seen = new HashSet<Cell> { start };
        var open = new Stack<Cell>(seen);
        while (open.TryPop(out var here))
            for (var side = Dicrection.TOP; side <= Dicrection.RIGHT; side++)
                if (PathSearch.Beyond(elements, here, side) is { npc: false } next && next != taken && seen.Add(next))
                    open.Push(next);
        return seen;
    }

    private static IEnumerable<BpNPC> Copies(DataMapEvent place)
    {
        var first = FirstCopy(place);
        for (var copy = first; copy < first + place.GetInt(SHULIANG); copy++)
            if (Game.listNPC.TryGetValue(place.GetData(NPCID) + KeyOf(copy), out var npc) && npc.MapEventID == place.GetData(SERIAL))
                yield return npc;
    }

    /// <param name="npc">The person who comes.</param>
    /// <param name="place">His row of the table.</param>
    /// <param name="isSeen">The hero is on the map already. The person must not come onto a cell where he would close him in.</param>
    /// <param name="stays">He already stood on that cell, so he does not fade in.</param>
    private void Show(BpNPC npc, DataMapEvent place, bool isSeen, bool stays = false)
    {
        if (CellAt(npc.X, npc.Y) is not { npc: false } cell || Tables.GetDataNPC(KeyOf(npc.CfgId)) is not { } row)
            return;
        if (isSeen && !stays && HeroCell is { } hero && ClosesIn(hero, cell))
        {
            // A person of the story comes at once, if need be beside his own cell. All others wait until the hero has moved.
            if (!IsFixed(place.Kind) || PlaceBeside(hero, cell) is not { } free)
            {
                _isKeptOut = true;
                return;
            }

            cell = free;
            Game.PutAt(npc, cell.x, cell.y);
        }

        Game.Welcome(npc, place);
        if (_ended is not null)
            _joined.Add(npc.MapEventID);
        var person = Assets.Pages.Open<MapPerson>(TemplateOf(row), _people);
        person.Element.Name = npc.MapEventID; // the robot's scripts find people by this name
        person.Element.Position = Centre(cell.x, cell.y);
        person.Show(npc, row, () => MouseDown(cell, penetrate: false, npc: true));
        cell.Person = person;
        HeroFigure.TakeRank(person.Element);
        if (stays)
            person.Hush(_isHushed);
        else if (isSeen)
            Arrive(person);
    }

    private static string TemplateOf(DataNPC row)
    {
        if (Assets.GetMapFigure(row.GetData(DataNPC.DataHeader.ICON)) is not null)
            return "MapPerson";
        return row.GetData(DataNPC.DataHeader.Tp) is "" or "0" ? "MapThing" : "MapWay";
    }

    /// <summary>Frees the cell at once, while the person still fades out.</summary>
    private static void Leave(Cell cell)
    {
        if (cell.Person is not { } person)
            return;
        cell.Person = null;
        person.Element.Name = "Leaving";
        person.Vanish(() => person.Element.Destroy());
    }

    private static void Remove(Cell cell)
    {
        cell.Person?.Element.Destroy();
        cell.Person = null;
    }

    private void RemovePeople()
    {
        foreach (var cell in elements)
            if (cell is not null)
                Remove(cell);
    }
}
