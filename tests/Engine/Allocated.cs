namespace Mofeng.Tests;

/// <summary>
/// How many bytes an action allocates. If another thread starts a garbage collection meanwhile, the rest of this thread's buffer is
/// counted, too. So the action runs several times, and the smallest number is right.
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
