using Mofeng.Engine.Core;


namespace Mofeng.Client.Game;

/// <summary>
/// Whether the hero can walk on the map. Everything that keeps him from it is listed here with its cause, and counts only while the cause
/// lasts. So the map can never stay blocked because a page forgot to free it.
/// </summary>
public static class MapGate
{
    private static readonly List<Reason> Reasons = [];

    public static bool IsOpen => Why is null;

    /// <summary>The name of what keeps the hero from walking; null when nothing does.</summary>
    public static string? Why
    {
        get
        {
            for (var i = Reasons.Count - 1; i >= 0; i--)
            {
                if (Reasons[i].IsOver)
                    Reasons.RemoveAt(i);
                else if (Reasons[i].Holds)
                    return Reasons[i].Name;
            }

            return null;
        }
    }

    /// <summary>Keeps the hero from walking whenever this page is visible. To be called once for each page, however often it is shown.</summary>
    public static void CloseWhileShown(Element page)
    {
        if (!Reasons.Exists(reason => reason.Page == page))
            Reasons.Add(new Reason(page.Name, page, null, null));
        page.Stage.IsBehind = IsBehind;
    }

    /// <summary>Whether a page lies over this element. The page that was opened last, and all on it, are in front.</summary>
    private static bool IsBehind(Element element)
    {
        for (var i = Reasons.Count - 1; i >= 0; i--)
            if (Reasons[i].Page is { IsDestroyed: false, ActiveInTree: true } page)
                return !element.IsBelow(page);
        return false;
    }

    /// <summary>
    /// Keeps the hero from walking while the condition is true, until the owner is destroyed. Used for requests that wait for an answer,
    /// and for work that takes time.
    /// </summary>
    public static void CloseWhile(Component owner, string why, Func<bool> holds) => Reasons.Add(new Reason(why, null, owner, holds));

    private sealed record Reason(string Name, Element? Page, Component? Owner, Func<bool>? Condition)
    {
        public bool IsOver => Page is { IsDestroyed: true } || Owner is { IsDestroyed: true };

        public bool Holds => Page is { ActiveInTree: true } || Condition?.Invoke() == true;
    }
}
