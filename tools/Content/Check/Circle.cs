namespace Mofeng.Content.Check;

internal static class Circle
{
    /// <summary>Whether the ways lead from the start back to the start.</summary>
    public static bool Returns(string start, Func<string, IEnumerable<string>> ways) => Through(start, ways) is not null;

    /// <summary>The shortest way from the start back to the start, which is the first and the last entry.</summary>
    public static IReadOnlyList<T>? Through<T>(T start, Func<T, IEnumerable<T>> ways) where T : notnull
    {
        var seen = new HashSet<T>();
        var next = new Queue<IReadOnlyList<T>>([[start]]);
        while (next.TryDequeue(out var path))
            foreach (var way in ways(path[^1]))
            {
                if (way.Equals(start))
                    return [.. path, way];
                if (seen.Add(way))
                    next.Enqueue([.. path, way]);
            }
        return null;
    }
}
