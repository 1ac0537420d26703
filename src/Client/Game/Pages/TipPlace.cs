using System.Numerics;

namespace Mofeng.Client.Game;

/// <summary>
/// A part of a page where tips cover nothing that the player reads. The oldest stands on top; when it has gone, the others move up. If
/// several pages have such a part, that of the newest page is used.
/// </summary>
public class TipPlace : GamePart
{
    private const float RowHeight = 70;

    /// <summary>Whether the page is dark here, so that a tip can be read without a ribbon behind it.</summary>
    internal virtual bool IsDark => false;

    /// <param name="line">The tip's number, 0 for the oldest.</param>
    /// <param name="widths">The widths of all tips, in canvas units.</param>
    internal virtual (Vector2 Middle, float Scale) PlaceOf(int line, IReadOnlyList<float> widths) =>
        (Element.WorldPosition - new Vector2(0, line * RowHeight), 1);

    protected override void Enabled()
    {
        base.Enabled();
        Game.Tips.Places.Add(this);
    }

    protected override void Disabled()
    {
        base.Disabled();
        Game.Tips.Places.Remove(this);
    }
}
