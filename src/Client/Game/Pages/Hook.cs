namespace Mofeng.Client.Game;

/// <summary>A screen names the hooks that it listens to once, and the same list takes its handlers off again.</summary>
internal static class Hook
{
    public static void Set<T>(ref T? hook, T handler, bool listens)
        where T : Delegate => hook = (T?)(listens ? Delegate.Combine(hook, handler) : Delegate.Remove(hook, handler));
}
