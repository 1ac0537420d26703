using Mofeng.Engine.Core;


namespace Mofeng.Client.Game;

/// <summary>
/// Whether the map takes taps and steps. Whatever keeps the hero from walking is named here once, and holds only as long as
/// its cause lives: no way out of a page, a talk or a request can leave the map dead.
/// </summary>
public static class MapGate
{
    private static readonly List<Reason> Reasons = [];

    public static bool IsOpen => Why is null;

    /// <summary>What keeps the hero from walking; null when nothing does.</summary>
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

    /// <summary>Closed whenever the page can be seen. One that comes and goes is named once.</summary>
    public static void CloseWhileShown(Element page)
    {
        if (!Reasons.Exists(reason => reason.Page == page))
            Reasons.Add(new Reason(page.Name, page, null, null));
        page.Stage.IsBehind = IsBehind;
    }

    /// <summary>A page is open, and this is neither on it nor on one that it has opened.</summary>
    private static bool IsBehind(Element element)
    {
        for (var i = Reasons.Count - 1; i >= 0; i--)
            if (Reasons[i].Page is { IsDestroyed: false, ActiveInTree: true } page)
                return !element.IsBelow(page);
        return false;
    }

    /// <summary>Closed whenever this holds, until the owner is destroyed: for a request that waits, or a work that takes time.</summary>
    public static void CloseWhile(Component owner, string why, Func<bool> holds) => Reasons.Add(new Reason(why, null, owner, holds));

    private sealed record Reason(string Name, Element? Page, Component? Owner, Func<bool>? Condition)
    {
        public bool IsOver => Page is { IsDestroyed: true } || Owner is { IsDestroyed: true };

        public bool Holds => Page is { ActiveInTree: true } || Condition?.Invoke() == true;
    }
}
