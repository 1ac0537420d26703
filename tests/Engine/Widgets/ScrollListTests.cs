/*
 * Checks how a scroll list moves, comes to rest and keeps to the ends of its content. The tests
 * build a list with Make, act on it by pointer, bar or code, let frames pass and read Position.Y,
 * which is 0 at the top and grows towards the end. With rows 100 high in a view of 300, n rows
 * leave n × 100 − 300 units to scroll. Drag leaves the pointer down, so a test that wants the list
 * let go calls Release itself.
 */
using System.Numerics;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Layout;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class ScrollListTests
{
    private readonly Playground _play = new();

    /// <summary>A list that shows 200 × 300 units, with rows that are 100 high.</summary>
    internal static ScrollList Make(Playground play, int rows)
    {
        var element = Playground.Box("List", play.Canvas, 0, 0, 200, 300);
        var viewport = Playground.Box("Viewport", element, 0, 0, 200, 300);
        var content = Playground.Box("Content", viewport, 0, 0, 200, 0);
        content.Add<Column>();
        content.Add<FitContent>();
        for (var i = 0; i < rows; i++)
            Playground.Panel($"{i}", content, 0, 0, 200, 100).Add<Button>();
        var bar = Playground.Panel("Bar", element, 110, 0, 10, 300);
        Playground.Panel("Knob", bar, 0, 0, 10, 10);
        bar.Add(new Slider { Vertical = true });
        var list = element.Add<ScrollList>();
        // Lets frames pass, so that tests find the rows placed and the content, made with a height
        // of 0, as high as its rows.
        play.Tick(2);
        return list;
    }

    [Fact]
    public void It_begins_at_the_top_and_hides_a_bar_that_is_not_needed()
    {
        var list = Make(_play, rows: 2);
        // The view reaches from −150 to 150, so a row 100 high at its top has its centre at 100.
        Assert.Equal(100, list.Element.Find("Viewport/Content").Child(0).WorldPosition.Y);
        Assert.False(list.Element.Find("Bar").Active);

        Assert.True(Make(_play, rows: 6).Element.Find("Bar").Active);
    }

    /// <summary>
    /// Three rows and the padding of 8 make 308 in a view of 300, but the 8 that stick out are free
    /// edge, so the bar stays hidden and Share moves nothing. Four rows make 408 and go on.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void The_free_edge_behind_the_last_row_is_nothing_to_scroll_to(int rows, bool goesOn)
    {
        var list = Make(_play, rows);
        list.Element.Find<Column>("Viewport/Content").Padding = new Border(0, 0, 0, 8);
        _play.Tick();
        list.Share = Vector2.One;
        Assert.Equal((goesOn, goesOn), (list.Element.Find("Bar").Active, list.Position.Y > 0));
    }

    [Fact]
    public void A_dragged_list_rests_on_whole_pixels()
    {
        _play.Host.WindowSize = (1280, 720);
        var list = Make(_play, rows: 10);
        var content = list.Element.Find("Viewport/Content");
        var top = content.Position.Y;
        // At 1280 pixels for 1920 units a unit is 2/3 of a pixel, so these 101 units would be
        // 67.33 pixels if nothing rounded them.
        _play.Drag(new Vector2(0, -100), new Vector2(0, 1));
        _play.Play(3);
        var pixels = (content.Position.Y - top) * 2 / 3;
        Assert.NotEqual(0, pixels);
        Assert.Equal(MathF.Round(pixels), pixels, 3);
    }

    [Fact]
    public void A_drag_moves_the_content_and_a_tap_still_reaches_its_row()
    {
        var list = Make(_play, rows: 10);
        string? tapped = null;
        foreach (var row in list.Element.Find("Viewport/Content").Children)
            row.Get<Button>().Clicked += () => tapped = row.Name;

        _play.Drag(new Vector2(0, -100), new Vector2(0, 50));
        _play.Tick(30); // the pointer rests before it lets go, so the list does not roll on
        _play.Release(0, 50);
        _play.Tick(30);

        Assert.Null(tapped);
        Assert.Equal(150, list.Position.Y, 1);
        // The list has moved by 150 and the tap falls 10 below the top of the view, thus 160 into
        // the content, where row 1 reaches from 100 to 200.
        _play.Tap(0, 140);
        Assert.Equal("1", tapped);
    }

    [Fact]
    public void A_quick_drag_swings_on_and_then_rests()
    {
        var list = Make(_play, rows: 50);

        _play.Drag(new Vector2(0, -100), new Vector2(0, 100));
        _play.Release(0, 100);
        var released = list.Position.Y;
        _play.Play(3);
        var rested = list.Position.Y;
        _play.Play(0.5);

        Assert.True(rested > released + 100, $"{released} → {rested}");
        Assert.Equal(rested, list.Position.Y);
    }

    [Fact]
    public void Pulled_over_its_end_it_comes_back()
    {
        var list = Make(_play, rows: 10);

        _play.Drag(new Vector2(0, 100), new Vector2(0, -100));
        // The pull is 200 long, but past its end the list follows by less than that.
        Assert.InRange(list.Position.Y, -180, -40);
        _play.Release(0, -100);
        _play.Play(1);

        Assert.Equal(0, list.Position.Y);
    }

    [Fact]
    public void Wheel_bar_and_code_move_it()
    {
        var list = Make(_play, rows: 13);
        var bar = list.Element.Find<Slider>("Bar");

        _play.Stage.Pointer.Turn(-1);
        _play.Tick(3);
        Assert.InRange(list.Position.Y, 20, 100); // it glides
        // The second turn comes while the first still glides, and neither is lost: 2 × 120 makes
        // 240.
        _play.Stage.Pointer.Turn(-1);
        _play.Play(0.6);
        Assert.Equal(240, list.Position.Y);

        // The bar runs against Share: its 0 is the end of the list, here 1300 − 300 = 1000. At one
        // half, both agree.
        bar.Value = 0;
        Assert.Equal(1000, list.Position.Y);

        list.Share = new Vector2(0, 0.5f);
        Assert.Equal(0.5f, bar.Value, 3);
    }

    [Fact]
    public void It_scrolls_no_further_than_needed_to_show_a_row()
    {
        var list = Make(_play, rows: 10);
        var content = list.Element.Find("Viewport/Content");

        // Row 4 reaches from 400 to 500, so at 200 its lower edge meets that of the view. Row 3 is
        // then in full view and moves nothing, while row 1 begins at 100, above the view.
        list.ScrollTo(content.Child(4));
        Assert.Equal(200, list.Position.Y);
        list.ScrollTo(content.Child(3));
        Assert.Equal(200, list.Position.Y);
        list.ScrollTo(content.Child(1));
        Assert.Equal(100, list.Position.Y);
    }

    [Fact]
    public void It_goes_to_the_end_of_rows_that_have_just_come()
    {
        var list = Make(_play, rows: 3);
        var content = list.Element.Find("Viewport/Content");

        for (var i = 0; i < 5; i++)
            content.Child(0).Copy();
        // No frame passes between the copies and this line, so setting Share must already count
        // the new rows: 8 × 100 − 300 = 500.
        list.Share = Vector2.One;

        Assert.Equal(500, list.Position.Y);
    }

    [Fact]
    public void A_shrinking_content_is_not_left_beyond_its_end()
    {
        var list = Make(_play, rows: 10);
        list.Share = Vector2.One;

        // The list stands at 700 when six rows go; the four that stay leave 400 − 300 = 100.
        list.Element.Find("Viewport/Content").DestroyChildren(keep: 4);
        _play.Tick();

        Assert.Equal(100, list.Position.Y);
    }
}
