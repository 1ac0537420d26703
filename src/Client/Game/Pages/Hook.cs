namespace Mofeng.Client.Game;

/// <summary>
/// Adds and removes a page's event handlers with one method: called with true when the page is shown, and with false when it is hidden.
/// </summary>
internal static class Hook
{
    public static void Set<T>(ref T? hook, T handler, bool listens)
        where T : Delegate => hook = (T?)(listens ? Delegate.Combine(hook, handler) : Delegate.Remove(hook, handler));
}
