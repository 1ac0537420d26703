using System.Numerics;

namespace Mofeng.Client.Game;

/// <summary>
/// A part of a page where lines come and go and cover nothing that one reads. The oldest stands on top; once it has gone, the
/// others move up. The place of the page that was opened last is taken.
/// </summary>
public class TipPlace : GamePart
{
    private const float RowHeight = 70;

    /// <summary>Whether the page is dark here, so that a line needs no ribbon.</summary>
    internal virtual bool IsDark => false;

    /// <param name="line">0 for the oldest of them.</param>
    /// <param name="widths">Of the words of all lines, in canvas units.</param>
    internal virtual (Vector2 Middle, float Scale) PlaceOf(int line, IReadOnlyList<float> widths) =>
        (Element.WorldPosition - new Vector2(0, line * RowHeight), 1);

    protected override void Enabled()
    {
        base.Enabled();
        Game.TipPlaces.Add(this);
    }

    protected override void Disabled()
    {
        base.Disabled();
        Game.TipPlaces.Remove(this);
    }
}
