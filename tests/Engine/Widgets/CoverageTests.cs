/*
 * Checks where the quads of mostly transparent pictures stand and which part of the texture they
 * show. Each test centres a picture of 256 by 256 on the canvas, lets a frame pass, composes and
 * reads the vertices. A quad has four of them, and the first and third are opposite corners. Left
 * and Top turn places within the picture into window pixels.
 */
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

/// <summary>Of a large picture, only the parts that are not wholly transparent are drawn.</summary>
public sealed class CoverageTests
{
    private const int Side = 256;

    private readonly Playground _play = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Parts_stand_where_the_whole_picture_would_show_them(bool mirrored)
    {
        // The filled pixels lie so far apart that one quad around them all would break the limit
        // on the area below.
        Show(mirrored, new Coverage(Pixels((10, 10), (200, 90), (201, 200)), Side, Side));
        var list = _play.Stage.Compose();
        Assert.InRange(list.QuadCount, 2, 3);
        var area = 0f;
        for (var i = 0; i < list.QuadCount; i++)
        {
            var (from, to) = (list.Vertices[i * 4], list.Vertices[(i * 4) + 2]);
            area += (to.X - from.X) * (to.Y - from.Y);
            foreach (var corner in list.Vertices.Slice(i * 4, 4))
            {
                // How far across the picture the corner lies, from 0 to 1. A corner 64 pixels in
                // gives 0.25, and U must be the same, or 0.75 when mirrored.
                var across = (corner.X - Left) / Side;
                Assert.Equal(mirrored ? 1 - across : across, corner.U, 3);
                Assert.Equal((corner.Y - Top) / Side, corner.V, 3);
            }
        }

        // At most 8192 of the 65536 pixels may be drawn, which proves that empty parts are left
        // out.
        Assert.InRange(area, 1, Side * Side / 8);
    }

    /// <summary>
    /// The picture was packed without its transparent edges. Beside it, the texture holds other pictures, which must not show.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_picture_without_its_air_stands_where_it_did(bool mirrored)
    {
        var page = new TexturePage(Side, Side, () => 7);
        // The picture begins 60 pixels left of and 20 above its page, so the filled part at (4, 8)
        // of the texture stands at (64, 28) of the picture and measures 32 by 64.
        var picture = new Sprite("somebody", page, -60, -20, Side, Side, filled: new PartOfTexture(4, 8, 36, 72));
        Playground.Box("somebody", _play.Canvas, width: Side, height: Side).Add(new Image { Picture = picture, Mirrored = mirrored });
        _play.Tick();
        var list = _play.Stage.Compose();
        var (from, to) = (list.Vertices[0], list.Vertices[2]);
        Assert.Equal(1, list.QuadCount);
        // The filled part ends 96 pixels from the left edge, so when mirrored it begins 96 from
        // the right one, at 160.
        Assert.Equal((Left + (mirrored ? Side - 96 : 64), Top + 28, 32, 64), (from.X, from.Y, to.X - from.X, to.Y - from.Y));
        Assert.Equal((4f / Side, 8f / Side, 36f / Side, 72f / Side), mirrored ? (to.U, from.V, from.U, to.V) : (from.U, from.V, to.U, to.V));
    }

    [Fact]
    public void Turned_upside_down_it_stands_opposite()
    {
        var page = new TexturePage(Side, Side, () => 7);
        var picture = new Sprite("somebody", page, -60, -20, Side, Side, filled: new PartOfTexture(4, 8, 36, 72));
        _play.Canvas.Add(new UpsideDown(picture));
        _play.Tick();
        var list = _play.Stage.Compose();
        var (from, to) = (list.Vertices[0], list.Vertices[2]);
        // A half turn takes the corner (64, 28) to (192, 228). The vertices keep their order and
        // their texture coordinates, so width and height come out negative.
        Assert.Equal((Left + Side - 64, Top + Side - 28, -32f, -64f), (Whole(from.X), Whole(from.Y), Whole(to.X - from.X), Whole(to.Y - from.Y)));
        Assert.Equal((4f / Side, 8f / Side, 36f / Side, 72f / Side), (from.U, from.V, to.U, to.V));

        // The turn is reckoned in floats and may miss whole pixels by a trifle.
        static float Whole(float pixels) => MathF.Round(pixels);
    }

    [Fact]
    public void A_pixel_at_the_edge_of_a_part_also_colours_the_next_one()
    {
        // Pixel 31 is the last before the border at 32. Smoothing mixes it into its neighbour, so
        // the part reaches on to 64, while the height stays at 32.
        var parts = new Coverage(Pixels((31, 5)), Side, Side).PartsOf(new PartOfTexture(0, 0, Side, Side));
        Assert.Equal([new PartOfTexture(0, 0, 64, 32)], parts);
        // Asked only for what lies right of 64, the same pixel yields nothing.
        Assert.Empty(new Coverage(Pixels((31, 5)), Side, Side).PartsOf(new PartOfTexture(64, 0, 128, 64)));
    }

    private static float Left => (1920 - Side) / 2f;

    private static float Top => (1080 - Side) / 2f;

    private static byte[] Pixels(params (int X, int Y)[] filled)
    {
        // One byte of value 1 among a pixel's four is enough to make it count as filled.
        var pixels = new byte[Side * Side * 4];
        foreach (var (x, y) in filled)
            pixels[((y * Side) + x) * 4] = 1;
        return pixels;
    }

    private void Show(bool mirrored, Coverage coverage)
    {
        var page = new TexturePage(Side, Side, () => 7) { Coverage = coverage };
        var picture = new Sprite("banners", page, 0, 0, Side, Side);
        _ = picture.Texture;
        Playground.Box("banners", _play.Canvas, width: Side, height: Side).Add(new Image { Picture = picture, Mirrored = mirrored });
        _play.Tick();
    }

    private sealed class UpsideDown(Sprite picture) : Graphic
    {
        protected override void Paint(Painter painter) => painter.Turned(picture, Vector2.Zero, picture.Size, 180, Rgba.White);
    }
}
