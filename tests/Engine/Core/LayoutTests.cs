/*
 * Checks layout by numbers: each test builds a small tree on a Playground canvas, has it laid out
 * by a tick or by LayoutNow, and compares sizes and positions with values worked out by hand.
 * World positions count from the middle of the canvas with y upward, so a box 500 wide at 0 begins
 * at -250. xUnit makes a new instance for each test, so no canvas is shared.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Layout;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Core;

public sealed class LayoutTests
{
    private readonly Playground _play = new();

    [Fact]
    public void A_row_places_its_shown_children_whatever_their_anchors()
    {
        var row = Playground.Box("Row", _play.Canvas, 0, 0, 500, 100);
        row.Add(new Row { Spacing = 10, Padding = new Border(20, 0, 20, 0), Across = Place.Centre });
        var first = Playground.Box("1", row, 0, 0, 100, 50);
        var hidden = Playground.Box("2", row, 0, 0, 100, 50);
        var last = Playground.Box("3", row, 0, 0, 60, 100);
        last.Anchor = last.Pivot = new Vector2(0, 1);
        hidden.Active = false;

        _play.Tick();

        // The padding puts the first child's left edge at -230. The hidden child takes neither
        // width nor spacing, so the last begins at -230 + 100 + 10. Its pivot is its top left
        // corner, which is why y is 50 and not 0.
        Assert.Equal(new Vector2(-230 + 50, 0), first.WorldPosition);
        Assert.Equal(new Vector2(-230 + 110, 50), last.WorldPosition);
    }

    [Fact]
    public void Nested_texts_grow_their_pages_in_one_tick()
    {
        // A character is as wide as its size, a line 1.2 times as high.
        var page = Playground.Box("Page", _play.Canvas, 0, 0, 240, 10);
        page.Add(new Column { Spacing = 5, Padding = new Border(20, 10, 20, 10), SizeChildren = true });
        page.Add<FitContent>();
        var chapter = Playground.Box("Chapter", page);
        chapter.Add(new Column { SizeChildren = true });
        chapter.Add<FitContent>();
        Playground.Box("Title", chapter).Add(new Text { Value = "墨锋", Size = 20 });
        Playground.Box("Body", chapter).Add(new Text { Value = new string('字', 25), Size = 20 });
        var end = Playground.Box("End", page);
        end.Add(new Text { Value = "完", Size = 20 });

        _play.Tick();

        // The padding leaves 200 of 240, room for ten characters of size 20, so 25 of them need
        // three lines.
        Assert.Equal(200, chapter.Find("Body").Size.X, 1);
        Assert.Equal(3, chapter.Find<Text>("Body").LineCount);
        Assert.Equal(4 * 24, chapter.Size.Y, 1);
        // Sizes must travel from the texts through the chapter to the page within the one tick: 96
        // + 24 + 5 + 20 = 145.
        Assert.Equal((4 * 24) + 24 + 5 + 20, page.Size.Y, 1);
        Assert.Equal((-page.Size.Y / 2) + 10 + 12, end.WorldPosition.Y, 1);
    }

    [Fact]
    public void A_hint_grows_with_its_text_and_then_breaks_lines()
    {
        var hint = Playground.Box("Hint", _play.Canvas);
        var text = hint.Add(new Text { Size = 20, Value = "短" });
        hint.Add(new FitContent { Width = true, MostWidth = 200 });

        _play.Tick();
        Assert.Equal(20, hint.Size.X, 1);

        // Unbroken, these would be 300 wide; held at 200 they make two lines of 24.
        text.Value = new string('长', 15);
        _play.Tick();
        Assert.Equal(new Vector2(200, 48), Vector2.Round(hint.Size));
    }

    [Fact]
    public void A_grid_fills_line_by_line()
    {
        var grid = Playground.Box("Grid", _play.Canvas, 0, 0, 340, 10);
        grid.Add(new Grid { Cell = new Vector2(100, 50), Spacing = new Vector2(10, 20) });
        grid.Add<FitContent>();
        for (var i = 0; i < 4; i++)
            Playground.Box($"{i}", grid);

        _play.Tick();

        // Three cells and two gaps take 320 of the 340, a fourth does not fit, so there are two
        // lines: 50 + 20 + 50.
        Assert.Equal(120, grid.Size.Y);
        Assert.Equal(new Vector2(-170 + 50, 60 - 25), grid.Child(0).WorldPosition);
        Assert.Equal(new Vector2(-170 + 270, 60 - 25), grid.Child(2).WorldPosition);
        Assert.Equal(new Vector2(-170 + 50, 60 - 95), grid.Child(3).WorldPosition);
    }

    [Fact]
    public void What_a_screen_has_just_shown_is_laid_out_before_the_next_fixed_step()
    {
        var page = Playground.Box("Page", _play.Canvas, 0, 0, 400, 10);
        page.Active = false;
        page.Add<Column>();
        page.Add<FitContent>();
        Playground.Box("1", page, 0, 0, 100, 70);
        var ruler = Playground.Box("Ruler", _play.Canvas).Add(new Ruler(page));
        _play.Tick(3);

        page.Active = true;
        _play.Stage.Tick(Clock.FixedStep);

        // Had the fixed step run before the layout, the ruler would have read the height of 10 the
        // page was built with.
        Assert.Equal(70, ruler.Seen);
    }

    [Fact]
    public void A_screen_may_measure_within_its_own_call()
    {
        var list = Playground.Box("List", _play.Canvas, 0, 0, 400, 10);
        list.Add<Column>();
        list.Add<FitContent>();
        _play.Tick();

        for (var i = 0; i < 3; i++)
            Playground.Box($"{i}", list, 0, 0, 100, 30);
        // No tick lies between adding the rows and reading the size, so this call alone must bring
        // the 90.
        list.LayoutNow();

        Assert.Equal(90, list.Size.Y);
    }

    /// <summary>
    /// Reads the height from inside the fixed step, because a look after the tick could not tell
    /// which of the two came first.
    /// </summary>
    private sealed class Ruler(Element page) : Component
    {
        public float Seen { get; private set; }

        protected override void FixedStep() => Seen = page.Size.Y;
    }
}
