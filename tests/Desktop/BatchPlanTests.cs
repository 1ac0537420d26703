/*
 * Fills a draw list with squares, lets the plan sort them into batches, and checks that it saves
 * calls without changing the picture. Squares may be joined across others only if texture and
 * clipping area agree and no overlap is turned round. What lies wholly behind an opaque landscape
 * is dropped. Each test has its own list and plan, and the constructor sets the window to 1000 by
 * 1000.
 */
using System.Numerics;
using Mofeng.Desktop.Drawing;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Desktop;

public class BatchPlanTests
{
    private const int Picture = 1, Writing = 2, Landscape = 9;
    private const uint White = 0xffffffff;

    private readonly DrawList _list = new();
    /// <summary>
    /// The plan learns from this function which textures are landscapes; here only number 9 is one.
    /// </summary>
    private readonly BatchPlan _plan = new(texture => texture == Landscape);

    public BatchPlanTests() => _list.Reset(new PixelRect(0, 0, 1000, 1000));

    [Fact]
    public void Many_buttons_with_captions_take_two_calls()
    {
        for (var i = 0; i < 100; i++)
        {
            Square(Picture, i % 10 * 50, i / 10 * 50, 40);
            // The caption lies inside its own button and touches no other, since buttons of 40
            // stand 50 apart. So all the buttons can be drawn first and all the captions after
            // them.
            Square(Writing, (i % 10 * 50) + 10, (i / 10 * 50) + 10, 20);
        }

        _plan.Make(_list);
        Assert.Equal([(Picture, 100), (Writing, 100)], _plan.Batches.ToArray().Select(batch => (batch.Texture, batch.QuadCount)));
    }

    [Fact]
    public void One_clipping_area_does_not_leak_into_another()
    {
        Square(Picture, 0, 0, 10);
        _list.Clip = new PixelRect(0, 0, 50, 50);
        // It has the same texture as the first square and does not overlap it, so only the
        // clipping area keeps the two apart.
        Square(Picture, 20, 20, 10);
        _plan.Make(_list);
        Assert.Equal(2, _plan.Batches.Length);
    }

    [Fact]
    public void What_a_landscape_hides_is_not_drawn()
    {
        Square(Picture, 0, 0, 1000);
        Square(Landscape, 100, 0, 1000, White);
        // The landscape before this one leaves a strip of 100 at the left open. This one fills the
        // window, so both earlier squares go.
        Square(Landscape, 0, 0, 1000, White);
        Square(Writing, 10, 10, 20);
        _plan.Make(_list);
        Assert.Equal([(Landscape, 1, true), (Writing, 1, false)], _plan.Batches.ToArray().Select(batch => (batch.Texture, batch.QuadCount, batch.IsOpaque)));
    }

    [Theory]
    [InlineData(Landscape, 0, 999, White)] // the landscape ends before the edge of the window
    [InlineData(Landscape, 0, 1000, 0xfeffffff)] // the landscape is still fading in
    [InlineData(Picture, 0, 1000, White)]
    public void What_can_be_seen_behind_something_is_drawn(int texture, int left, int size, uint colour)
    {
        // This square lies in the bottom right corner, where a landscape of size 999 leaves a
        // strip one wide uncovered.
        Square(Writing, 990, 990, 10);
        Square(texture, left, 0, size, colour);
        _plan.Make(_list);
        Assert.Equal(2, _plan.Batches.Length);
    }

    /// <summary>
    /// The plan may draw things together in one go, in any combination. Where two of them overlap, the later one must still be on top.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_slips_under_what_it_covered(int seed)
    {
        var random = new Random(seed);
        for (uint i = 0; i < 400; i++)
            Square(random.Next(1, 5), random.Next(900), random.Next(900), random.Next(5, 90), colour: i);
        _plan.Make(_list);

        var drawn = _plan.Corners.Take(400 * 4).Chunk(4).ToArray();
        Assert.Equal(400, drawn.Select(quad => quad[0].Colour).Distinct().Count());
        // A plan that joined nothing would keep the order trivially, so some joining is required.
        Assert.True(_plan.Batches.Length < _list.Commands.Length);
        for (var under = 0; under < drawn.Length; under++)
            for (var over = under + 1; over < drawn.Length; over++)
                Assert.False(drawn[over][0].Colour < drawn[under][0].Colour && Overlap(drawn[over], drawn[under]));
    }

    /// <summary>
    /// Corner 0 has the smallest coordinates and corner 2 the largest, as Square lays them out.
    /// Squares that only share an edge, such as 0 to 10 and 10 to 20, do not overlap.
    /// </summary>
    private static bool Overlap(Vertex[] a, Vertex[] b) => a[0].X < b[2].X && b[0].X < a[2].X && a[0].Y < b[2].Y && b[0].Y < a[2].Y;

    private void Square(int texture, float x, float y, float size, uint colour = 0) => _list.Quad(texture,
        new Vector2(x, y), new Vector2(x + size, y), new Vector2(x + size, y + size), new Vector2(x, y + size), 0, 0, 1, 1, colour);
}
