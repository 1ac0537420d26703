using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

/// <summary>Which part of a picture is drawn where. The window is as large as the canvas, so one unit is one pixel.</summary>
public sealed class ImageTests
{
    private static readonly Sprite Square = new("square", new TexturePage(40, 40, () => 7), 0, 0, 40, 40);
    private static readonly Sprite Framed = new("framed", new TexturePage(40, 40, () => 7), 0, 0, 40, 40, new Border(10, 10, 10, 10));

    private readonly Playground _play = new();

    /// <summary>
    /// The title has the same texture as the rows of the list, so both may be drawn in one go. Still, only the rows may be cut off at the
    /// edge of the list.
    /// </summary>
    [Fact]
    public void What_a_list_cuts_off_is_cut_off_nowhere_else()
    {
        var list = Playground.Box("List", _play.Canvas);
        list.Add<Clip>();
        Playground.Panel("Row", list);
        Playground.Panel("Title", _play.Canvas, y: 200);
        _play.Tick();
        Assert.Equal(2, _play.Stage.Compose().Commands.Length);
    }

    /// <summary>Otherwise its thin lines are strong on one side and pale on the other.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1.04f, false)] // while a page grows, its frames would tremble
    public void A_frame_and_its_ground_stand_on_whole_pixels(float growth, bool isWhole)
    {
        _play.Host.WindowSize = (1440, 900);
        var element = Playground.Panel("Panel", _play.Canvas, 31, 17, 101, 67);
        element.Add(new Image { Picture = Framed });
        element.Scale = new(growth);
        _play.Tick();

        var corners = _play.Stage.Compose().Vertices;

        Assert.Equal((corners[0].X, corners[0].Y), (corners[4].X, corners[4].Y));
        Assert.Equal(isWhole, corners[0].X == MathF.Round(corners[0].X) && corners[^2].Y == MathF.Round(corners[^2].Y));
        Assert.Equal((corners[2].X, corners[2].Y), (corners[^2].X, corners[^2].Y));
    }

    [Theory]
    [InlineData(ImageFill.Stretched, 0, 0, 100, 80, 0, 0, 1, 1)]
    [InlineData(ImageFill.Whole, 10, 0, 80, 80, 0, 0, 1, 1)]
    [InlineData(ImageFill.FromLeft, 0, 0, 25, 80, 0, 0, 0.25, 1)]
    [InlineData(ImageFill.FromRight, 75, 0, 25, 80, 0.75, 0, 1, 1)]
    [InlineData(ImageFill.FromBottom, 0, 60, 100, 20, 0, 0.75, 1, 1)]
    public void Each_fill_shows_its_part(ImageFill fill, float x, float y, float width, float height, float u0, float v0, float u1, float v1)
    {
        var part = Assert.Single(Show(new Image { Picture = Square, Fill = fill, Amount = 0.25f }, 100, 80));
        Assert.Equal(new Part(x, y, width, height, u0, v0, u1, v1), part);
    }

    /// <summary>Lists copy their rows from a sample, which may be switched off at that moment.</summary>
    [Fact]
    public void A_button_wears_another_picture_while_it_is_off_and_its_copies_do_not()
    {
        var off = new Sprite("off", new TexturePage(40, 40, () => 9), 0, 0, 40, 40);
        var element = Playground.Box("Button", _play.Canvas);
        element.Add(new Image { Picture = Square });
        element.Add(new Button { Off = off, Interactable = false });
        Assert.Equal([9], Textures());
        element.Copy().Get<Button>().Interactable = true;
        Assert.Equal([9, 7], Textures());
        element.Get<Button>().Interactable = true;
        Assert.Equal([7], Textures());

        IEnumerable<int> Textures()
        {
            _play.Tick();
            return [.. _play.Stage.Compose().Commands.ToArray().Select(static command => command.Texture)];
        }
    }

    [Fact]
    public void Tiles_repeat_and_the_last_one_is_cut()
    {
        var tiles = Show(new Image { Picture = Square, Fill = ImageFill.Tiled }, 100, 40);
        Assert.Equal([(0, 40, 1), (40, 40, 1), (80, 20, 0.5f)], tiles.Select(tile => (tile.X, tile.Width, tile.U1)));
    }

    [Fact]
    public void A_frame_keeps_its_width_whatever_the_size()
    {
        var parts = Show(new Image { Picture = Framed }, 200, 100);
        Assert.Equal(9, parts.Count);
        Assert.Contains(new Part(0, 0, 10, 10, 0, 0, 0.25f, 0.25f), parts);
        Assert.Contains(new Part(10, 10, 180, 80, 0.25f, 0.25f, 0.75f, 0.75f), parts);
        Assert.Contains(new Part(190, 90, 10, 10, 0.75f, 0.75f, 1, 1), parts);
    }

    [Fact]
    public void A_change_from_code_is_seen()
    {
        var image = new Image { Picture = Square };
        Show(image, 100, 100);
        _play.Stage.Draw();
        image.Mirrored = true;
        Assert.True(_play.Stage.Draw());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_light_from_the_left_stays_there_when_a_figure_turns(bool mirrored)
    {
        Show(new Image { Picture = Square, Colour = new(200, 100, 50), ColourAtRight = new(20, 10, 5), Mirrored = mirrored }, 100, 80);
        var corners = _play.Stage.Compose().Vertices.ToArray();
        Assert.Equal([0xFF3264C8, 0xFF050A14], corners.OrderBy(static corner => corner.X).Select(static corner => corner.Colour).Distinct());
    }

    /// <summary>The parts that are drawn, with places counted from the upper left corner of the element.</summary>
    private List<Part> Show(Image image, float width, float height)
    {
        Playground.Box("Image", _play.Canvas, 0, 0, width, height).Add(image);
        float left = (1920 - width) / 2, top = (1080 - height) / 2;
        return [.. _play.Stage.Compose().Vertices.ToArray().Chunk(4).Select(corners =>
        {
            var (first, last) = (corners[0], corners[2]);
            return new Part(first.X - left, first.Y - top, last.X - first.X, last.Y - first.Y, first.U, first.V, last.U, last.V);
        })];
    }

    private readonly record struct Part(float X, float Y, float Width, float Height, float U0, float V0, float U1, float V1);
}
