/*
 * Reads each XML page below content/ui and collects the panels that reach over the margins, so
 * that one failing run names them all. Only panels directly below the root of a page with a
 * HeaderBar count, and those with an anchor are left out.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>
/// The frames of all pages end at the same places. Otherwise they would jump when the player goes from one page to the next.
/// </summary>
public sealed class MarginTests
{
    /// <summary>
    /// Edges are the middle plus or minus half the size: at "0 0" a panel may be 1840 wide, since
    /// 920 still passes.
    /// </summary>
    private const float Left = -920, Right = 920, Top = 416, Bottom = -512;

    [Fact]
    public void Panels_below_the_bar_keep_within_the_margins()
    {
        var slips =
            from file in Directory.EnumerateFiles(Path.Combine(GameContent.Repository, "content", "ui"), "*.xml", SearchOption.AllDirectories)
            let page = XDocument.Load(file).Root!
            where page.Elements("HeaderBar").Any()
            from panel in page.Elements("Panel")
            where panel.Attribute("anchor") is null
            let middle = Pair(panel, "at")
            let half = Pair(panel, "size") / 2
            where middle.X - half.X < Left || middle.X + half.X > Right || middle.Y + half.Y > Top || middle.Y - half.Y < Bottom
            select $"{Path.GetFileName(file)}: {panel.Attribute("name")?.Value} at {middle}, half {half}";
        Assert.Empty(slips);
    }

    /// <summary>
    /// A missing attribute, or one without exactly two parts, counts as zero. The invariant culture
    /// keeps the decimal point on any machine.
    /// </summary>
    private static Vector2 Pair(XElement element, string name) =>
        element.Attribute(name)?.Value.Split(' ') is [var x, var y]
            ? new(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
            : Vector2.Zero;
}
