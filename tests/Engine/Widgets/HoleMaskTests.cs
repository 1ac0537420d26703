/*
 * Lays a dark mask with one hole over a panel and checks what the pointer hits and which points
 * are covered. The panel is added first and so lies behind the mask. The hole spans x from 200 to
 * 400 and y from 50 to 150.
 */
using System.Numerics;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class HoleMaskTests
{
    private readonly Playground _play = new();
    private readonly HoleMask _mask;

    public HoleMaskTests()
    {
        Playground.Panel("Behind", _play.Canvas, 300, 100, 1000, 1000);
        _mask = Playground.Box("Guide", _play.Canvas, 0, 0, 1920, 1080)
            .Add(new HoleMask { Centre = new Vector2(300, 100), HalfSize = new Vector2(100, 50) });
    }

    /// <summary>
    /// The last three points lie one unit inside or outside an edge of the hole.
    /// </summary>
    [Theory]
    [InlineData(300, 100, "Behind")]
    [InlineData(399, 51, "Behind")]
    [InlineData(401, 100, "Guide")]
    [InlineData(300, 151, "Guide")]
    public void Only_the_hole_lets_the_pointer_through(float x, float y, string hit) =>
        Assert.Equal(hit, _play.Stage.Pointer.Pick(new Vector2(x, y))!.Name);

    [Fact]
    public void Everything_but_the_hole_is_dark_whatever_the_radius()
    {
        // No radius, one larger than the hole and one larger than the screen: the hole stays clear
        // into its corners, and the far corner of the screen stays dark.
        foreach (var radius in new[] { 0f, 400, 5000 })
        {
            _mask.Radius = radius;
            var quads = Quads();
            Assert.Equal(0, Darkness(quads, new Vector2(300, 100)));
            Assert.Equal(0, Darkness(quads, new Vector2(395, 145)));
            Assert.True(Darkness(quads, new Vector2(300, 160)) > 0);
            Assert.True(Darkness(quads, new Vector2(-950, -530)) > 0);
        }

        _mask.Radius = 150;
        var closed = Quads();
        // Fewer shapes cover a point 10 above the hole than one 150 above it, so the dark deepens
        // outwards.
        Assert.True(Darkness(closed, new Vector2(300, 300)) > Darkness(closed, new Vector2(300, 160)));
    }

    private Vector2[][] Quads()
    {
        var list = _play.Stage.Compose();
        // Turns window pixels, counted from the upper left, back into canvas units from the centre
        // with y upwards.
        var corners = list.Vertices.ToArray().Select(v => new Vector2(v.X - 960, 540 - v.Y));
        return [.. corners.Chunk(4).Skip(1)]; // the first quad is the panel behind
    }

    /// <summary>How many of the mask's shapes cover this point.</summary>
    private static int Darkness(Vector2[][] quads, Vector2 point) => quads.Count(quad =>
    {
        // A point lies inside when it is on the same side of all four edges. Both signs are
        // allowed, as a quad may run either way round; a point right on an edge is not covered.
        var sides = Enumerable.Range(0, 4).Select(i => Cross(quad[(i + 1) % 4] - quad[i], point - quad[i])).ToArray();
        return sides.All(side => side > 0) || sides.All(side => side < 0);
    });

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
