namespace Mofeng.Paint.Maps;

/// <summary>A person or a thing that stands on a map. The hero has to be able to get there.</summary>
public readonly record struct MapStand(string What, int X, int Y);

/// <summary>Finds faults in a map because of which the hero could get stuck.</summary>
public static class MapCheck
{
    private static readonly Dictionary<string, IReadOnlyCollection<string>> Words = new()
    {
        ["light"] = Light.Names,
        ["ground"] = Soil.Names,
        ["water"] = ["river", "ink"],
        ["lanes"] = ["laid", "worn"],
        ["shore"] = ["laid", "worn"],
    };

    /// <param name="arrivals">Cells where the hero can appear, besides ferry landings and ways to other maps.</param>
    /// <param name="stands">Where the tables put people and things. The hero must be able to walk to the cell, or to one beside it.</param>
    public static IReadOnlyList<MapFault> Faults(MapSource map, IEnumerable<MapStand>? arrivals = null, IEnumerable<MapStand>? stands = null)
    {
        var faults = new List<MapFault>(map.Faults);
        faults.AddRange(
            from choice in map.Choices
            let known = Words[choice.Of]
            where !known.Contains(choice.Word)
            select new MapFault(choice.File, choice.Row, 1, $"No {choice.Of} is called '{choice.Word}'. Known are {string.Join(", ", known)}."));
        foreach (var thing in map.Things)
            if (!Things.IsKnown(thing))
                faults.Add(new(thing.File, thing.Row, 1, $"No painter knows '{$"{thing.Kind} {thing.Colour}".TrimEnd()}'."));
            else if (Things.Blocks(thing.Kind) && map.IsOpen(thing.Cell.X, thing.Cell.Y))
                faults.Add(map.Fault(thing.Cell.X, thing.Cell.Y, $"A {thing.Kind} stands on open ground; draw '{Terrain.Taken}' under it."));

        foreach (var passer in map.Things.Where(thing => thing.Kind == MapThing.Passer))
            if (Enumerable.Range(passer.Cell.X, (int)passer.Wide).Any(x => !map.IsOpen(x, passer.Cell.Y)))
                faults.Add(new(passer.File, passer.Row, 1, "Whoever passes by here would walk over closed ground."));

        var entries = map.Things
            .Where(thing => thing.Kind is MapThing.Landing or MapThing.Way)
            .Select(thing => new MapStand(thing.Kind, thing.Cell.X, thing.Cell.Y))
            .Concat(arrivals ?? []).ToList();
        faults.AddRange(entries.Where(entry => !map.IsOpen(entry.X, entry.Y))
            .Select(entry => map.Fault(entry.X, entry.Y, $"{entry.What} ({entry.X},{entry.Y}) is on closed ground.")));

        var start = entries.Where(entry => map.IsOpen(entry.X, entry.Y)).Select(entry => (entry.X, entry.Y)).FirstOrDefault(FirstOpen(map));
        var reached = Walk(map, start);
        foreach (var (what, x, y) in stands ?? [])
            if (!map.Contains(x, y) || !reached.Contains((x, y)) && !Around(x, y).Any(reached.Contains))
                faults.Add(map.Fault(x, y, $"{what} ({x},{y}) cannot be reached."));

        for (var y = map.Height; y >= 1; y--)
            for (var x = 1; x <= map.Width; x++)
                if (map.IsOpen(x, y) && !reached.Contains((x, y)))
                {
                    faults.Add(map.Fault(x, y, $"Open ground at ({x},{y}) cannot be reached."));
                    // Tells one fault for each closed area, and not for each of its cells.
                    reached.UnionWith(Walk(map, (x, y)));
                }
        return faults;
    }

    private static HashSet<(int X, int Y)> Walk(MapSource map, (int X, int Y) start)
    {
        var reached = new HashSet<(int X, int Y)>();
        var next = new Stack<(int X, int Y)>([start]);
        while (next.TryPop(out var cell))
            if (map.IsOpen(cell.X, cell.Y) && reached.Add(cell))
                foreach (var side in Around(cell.X, cell.Y))
                    next.Push(side);
        return reached;
    }

    private static (int X, int Y) FirstOpen(MapSource map)
    {
        for (var y = 1; y <= map.Height; y++)
            for (var x = 1; x <= map.Width; x++)
                if (map.IsOpen(x, y))
                    return (x, y);
        return default;
    }

    private static (int X, int Y)[] Around(int x, int y) => [(x, y + 1), (x, y - 1), (x - 1, y), (x + 1, y)];
}
