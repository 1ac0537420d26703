namespace Mofeng.Tests;

/// <summary>
/// What an action takes from the memory each time. When another thread has the memory cleared in the middle of it, the rest of this
/// thread's buffer counts as taken too, so of some tries the least is the true one.
/// </summary>
internal static class Allocated
{
    private const int Tries = 5;

    public static long By(Action action)
    {
        var least = long.MaxValue;
        for (var i = 0; i < Tries; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
