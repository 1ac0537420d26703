namespace Mofeng.Content.Check;

internal static class Circle
{
    /// <summary>Whether one comes back to the start by following the ways.</summary>
    public static bool Returns(string start, Func<string, IEnumerable<string>> ways)
    {
        var seen = new HashSet<string>();
        var next = new Stack<string>(ways(start));
        while (next.TryPop(out var place))
        {
            if (place == start)
                return true;
            if (seen.Add(place))
                foreach (var way in ways(place))
                    next.Push(way);
        }

        return false;
    }
}
