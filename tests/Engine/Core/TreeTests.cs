/*
 * Checks the tree of elements: finding by path, order among children, copying, destroying, and
 * where an element lies once its parents are placed, scaled and turned. The changes are read back
 * without a tick, so they must take effect within the call that makes them.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Core;

public sealed class TreeTests
{
    private readonly Playground _play = new();

    [Fact]
    public void Elements_are_found_by_path_hidden_ones_too()
    {
        var page = Playground.Box("Page", _play.Canvas);
        var list = Playground.Box("List", page);
        var row = Playground.Box("1", list);
        row.Active = false;

        // A path starts below the element it is asked of, while Search finds a name at any depth
        // below it. For what is missing, TryFind gives null and Find throws.
        Assert.Same(row, page.Find("List/1"));
        Assert.Same(row, page.Search("1"));
        Assert.Same(list, page.Child(0));
        Assert.Null(page.TryFind("List/2"));
    }

    [Fact]
    public void A_missing_path_is_named_whole()
    {
        var list = Playground.Box("List", Playground.Box("Page", _play.Canvas));

        var failure = Assert.Throws<MissingPartException>(() => list.Find("Row/Name"));

        // The message must hold both the full path of the element that was asked and the path that
        // was not found.
        Assert.Contains("Canvas/Page/List", failure.Message);
        Assert.Contains("Row/Name", failure.Message);
    }

    [Fact]
    public void Later_children_stand_in_front_and_may_change_places()
    {
        Element a = Playground.Box("a", _play.Canvas), b = Playground.Box("b", _play.Canvas), c = Playground.Box("c", _play.Canvas);

        // The order goes from a, b, c to b, c, a, and then c moves to the back.
        a.ToFront();
        c.Index = 0;

        Assert.Equal([c, b, a], _play.Canvas.Children);
    }

    [Fact]
    public void A_copy_of_a_hidden_row_is_shown_with_settings_but_without_listeners()
    {
        var row = Playground.Box("Row", _play.Canvas, 10, 20, 300, 40);
        row.Active = false;
        var name = Playground.Box("Name", row);
        name.Add(new Text { Value = "空", Size = 30 });
        var taps = 0;
        row.Add(new Button { Interactable = false }).Clicked += () => taps++;

        var copy = row.Copy();
        var button = copy.Get<Button>();
        copy.Find<Text>("Name").Value = "林远";

        Assert.True(copy.ActiveInTree);
        Assert.Equal(new Vector2(300, 40), copy.Size);
        Assert.Equal(30, copy.Find<Text>("Name").Size);
        // The copy has its own text, so changing it leaves the original as it was.
        Assert.Equal("空", name.Get<Text>().Value);
        Assert.False(button.Interactable);
        // Must be on before the click, or no listener would be called anyway and the count of 0
        // would prove nothing.
        button.Interactable = true;
        button.Click();
        Assert.Equal(0, taps);
    }

    [Fact]
    public void Destroyed_things_are_gone_at_once_and_count_as_none()
    {
        var list = Playground.Box("List", _play.Canvas);
        var text = Playground.Box("1", list).Add<Text>();
        var element = text.Element;

        element.Destroy();

        Assert.Empty(list.Children);
        // The variable still holds the object; Alive turns a destroyed one into null.
        Assert.Null(text.Alive());
        Assert.Null(element.Alive());
        Assert.Throws<InvalidOperationException>(() => list.Add(element));
    }

    [Fact]
    public void Places_follow_anchor_pivot_scale_and_turn_of_all_parents()
    {
        var page = Playground.Box("Page", _play.Canvas, 100, 50, 400, 200);
        page.Scale = new Vector2(2);
        page.Rotation = 90;
        var corner = Playground.Box("Corner", page, -10, 0, 20, 20);
        // The anchor is the middle of the page's right edge, 200 from its centre, and the position
        // of -10 leaves 190. Doubled and turned by 90 degrees, that gives 50 + 380 = 430.
        corner.Anchor = new Vector2(1, 0.5f);

        // 190 to the right on the page is 380 upward on the canvas.
        Assert.Equal(100, corner.WorldPosition.X, 2);
        Assert.Equal(430, corner.WorldPosition.Y, 2);
        // Goes the other way: the page's centre is 200 to the left of the anchor. Rounding takes
        // away the small error of the turn.
        corner.WorldPosition = new Vector2(100, 50);
        Assert.Equal(new Vector2(-200, 0), Vector2.Round(corner.Position));
    }

    [Fact]
    public void A_stretched_element_follows_its_parent()
    {
        var page = Playground.Box("Page", _play.Canvas, 0, 0, 400, 200);
        // Once stretched, the width of -40 is added to that of the parent: 600 - 40 = 560, with
        // the left edge at -280. The height of 30 remains its own.
        var frame = Playground.Box("Frame", page, 0, 0, -40, 30);
        frame.Stretch = Stretch.Width;

        page.Size = new Vector2(600, 200);

        Assert.Equal(new Vector2(560, 30), frame.ActualSize);
        Assert.Equal(-280, frame.WorldPosition.X + frame.LocalMin.X);
    }
}
