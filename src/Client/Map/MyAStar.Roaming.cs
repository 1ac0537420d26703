using System.Runtime.InteropServices;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>People and things that stand somewhere else with each visit: bandits, herbs, travellers.</summary>
public sealed partial class MyAStar
{
    private const int MostDraws = 200;

    /// <summary>Draws cells for them.</summary>
    /// <param name="keep">True if those who are there already keep their cells.</param>
    public void DataMapEventListToNPC_shuiji(bool keep)
    {
        // Those who are on the map now get their cells first. The others, who come later in the story, must not take them away.
        var roaming = dic_DataMapEvemt.Values.TakeWhile(HasPlace).Where(place => IsRoaming(place.Kind)).OrderByDescending(CheckDataMapEvent).ToList();
        var taken = TakenCells(keep ? roaming : []);
        var standing = StandingCells(keep);
        foreach (var place in roaming)
        {
            var free = FreeCells(place, taken);
            var arriving = new List<BpNPC>();
            var isHere = CheckDataMapEvent(place);
            int first = FirstCopy(place), count = place.GetInt(SHULIANG);
            for (var copy = first; copy < first + count; copy++)
            {
                var id = place.GetData(NPCID) + KeyOf(copy);
                var isKnown = Game.listNPC.TryGetValue(id, out var npc) && npc.MapEventID == place.GetData(SERIAL);
                if (isKnown && keep)
                    continue;
                if (arriving.Count == free.Count)
                {
                    if (isHere) // the others get a cell when they come
                        Log.Error($"{place.GetData(SERIAL)} has no free cell for {id}");
                    break;
                }

                if (!isKnown)
                {
                    // Since the role was saved, this number may have been given to another person.
                    if (npc is not null)
                        break;
                    npc = Game.Know(place, id);
                    Game.Assign(npc, place);
                }

                arriving.Add(npc!);
            }

            foreach (var (npc, cell) in arriving.Zip(Draw(free, arriving.Count, standing)))
            {
                Game.PutAt(npc, cell.x, cell.y);
                taken.Add((cell.x, cell.y));
                if (isHere)
                    standing.Add((cell.x, cell.y));
            }
        }
    }

    /// <summary>
    /// Draws a different cell for each person who has no fixed place. The draw is repeated until the hero can reach everybody and no person
    /// hides another. After the last try, the draw counts in which he can reach and see the most people.
    /// </summary>
    private List<Cell> Draw(List<Cell> free, int count, HashSet<(int X, int Y)> standing)
    {
        var wanted = (count + Sum(Reached([], standing)), Math.Min(count, Apart(free.Where(cell => StandsFree(cell, [])))));
        var (best, most) = (free[..count], (-1, 0));
        for (var draw = 0; draw < MostDraws && most.CompareTo(wanted) < 0; draw++)
        {
            rand.Shuffle(CollectionsMarshal.AsSpan(free));
            var drawn = free[..count];
            if ((Sum(Reached(drawn, standing)), drawn.Count(cell => StandsFree(cell, drawn))) is var reached && reached.CompareTo(most) > 0)
                (best, most) = (drawn, reached);
        }

        return best;

        static int Sum((int Drawn, int Others) reached) => reached.Drawn + reached.Others;

        bool StandsFree(Cell cell, List<Cell> drawn) =>
            !standing.Contains((cell.x, cell.y - 1)) && !drawn.Exists(other => (other.x, other.y) == (cell.x, cell.y - 1));

        // Of several cells in one column, people can stand only on every second one, or they would hide each other.
        static int Apart(IEnumerable<Cell> cells) => cells.GroupBy(static cell => cell.x).Sum(static row => (row.Count() + 1) / 2);
    }

    private (int Drawn, int Others) Reached(List<Cell> drawn, HashSet<(int X, int Y)> standing)
    {
        var (reached, others) = (0, 0);
        if (HeroCell is not { } start)
            return (drawn.Count, others);
        var seen = new HashSet<Cell> { start };
        var open = new Stack<Cell>(seen);
        while (open.TryPop(out var cell))
            for (var side = Dicrection.TOP; side <= Dicrection.RIGHT; side++)
            {
                if (PathSearch.Beyond(elements, cell, side) is not { } next || !seen.Add(next))
                    continue;
                if (standing.Contains((next.x, next.y)))
                    others++;
                else if (drawn.Contains(next))
                    reached++;
                else
                    open.Push(next);
            }

        return (reached, others);
    }

    /// <summary>
    /// The same kind of opponent may stand in several areas, also of different maps. Its copies are numbered on from one area to the next,
    /// and this is the first number for this area.
    /// </summary>
    private static int FirstCopy(DataMapEvent place)
    {
        var copy = 0;
        while (Game.listNPC.TryGetValue(place.GetData(NPCID) + KeyOf(copy), out var npc) && npc.MapEventID != place.GetData(SERIAL))
            copy++;
        return copy;
    }

    /// <summary>
    /// The cells that belong to people with a fixed place, even if they come only later. Nobody else is put there, since of two people on
    /// one cell only one would be seen.
    /// </summary>
    private HashSet<(int X, int Y)> TakenCells(List<DataMapEvent> keeping) =>
    [
        .. dic_DataMapEvemt.Values.Where(place => IsFixed(place.Kind)).Select(place => (place.GetInt(START_X), place.GetInt(START_Y))),
        .. keeping.SelectMany(Copies).Select(npc => (npc.X, npc.Y)),
    ];

    /// <summary>
    /// The cells of people who stand on the map now, and block the way. Cells that are kept free for people who come later in the story
    /// are not among them: the hero can walk there, and some maps would be closed off otherwise.
    /// </summary>
    private HashSet<(int X, int Y)> StandingCells(bool keep)
    {
        var cells = new HashSet<(int X, int Y)>();
        foreach (var place in ValidDataMapEventList().Values)
            if (IsFixed(place.Kind))
                cells.Add((place.GetInt(START_X), place.GetInt(START_Y)));
            else if (keep)
                cells.UnionWith(Copies(place).Where(npc => !IsSettled(place.Kind, npc)).Select(static npc => (npc.X, npc.Y)));
        return cells;
    }

    private List<Cell> FreeCells(DataMapEvent place, HashSet<(int X, int Y)> taken)
    {
        var cells = new List<Cell>();
        var (left, right) = Ordered(place.GetInt(START_X), place.GetInt(END_X));
        var (low, high) = Ordered(place.GetInt(START_Y), place.GetInt(END_Y));
        for (var x = left; x <= right; x++)
            for (var y = low; y <= high; y++)
                if (CellAt(x, y) is { IsOpen: true } cell && cell != HeroCell && !taken.Contains((x, y)))
                    cells.Add(cell);
        return cells;
    }

    private static (int, int) Ordered(int a, int b) => a < b ? (a, b) : (b, a);
}
