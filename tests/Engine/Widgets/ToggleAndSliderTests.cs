/*
 * Checks toggles, toggle groups and sliders: what they tell their listeners, in which order, and
 * how their parts follow the value. The listeners write what they hear into _told, so its order
 * shows when a notice came, and a missing entry shows that none was sent. Values are set both by
 * code and by the pointer.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class ToggleAndSliderTests
{
    private readonly Playground _play = new();
    private readonly List<string> _told = [];

    [Fact]
    public void Code_is_told_like_the_player_but_only_of_real_changes()
    {
        var toggle = Make("a", _play.Canvas);

        toggle.On = true;
        toggle.On = true;
        Assert.Equal(["a True"], _told);

        _play.Tap(0, 0);
        Assert.Equal(["a True", "a False"], _told);
    }

    [Fact]
    public void In_a_group_the_other_goes_off_first_and_is_told()
    {
        var group = Playground.Box("Group", _play.Canvas).Add<ToggleGroup>();
        Toggle a = Make("a", group.Element), b = Make("b", group.Element, 200);
        a.On = true;
        // Drops the notice from choosing a, so that the list below holds just what the change to b
        // causes.
        _told.Clear();

        b.On = true;

        Assert.Equal(["a False", "b True"], _told);
        Assert.Same(b, group.Chosen);

        _play.Tap(200, 0); // the player cannot switch off the chosen one
        Assert.True(b.On);
        b.On = false; // but code can
        Assert.Null(group.Chosen);
    }

    [Fact]
    public void Changes_nest_within_the_setting_call()
    {
        Toggle a = Make("a", _play.Canvas), b = Make("b", _play.Canvas);
        // The listener from Make was added earlier and writes before this one. Setting b.On calls
        // the listeners of b before it returns, so "b True" comes ahead of "after b".
        a.Changed += on =>
        {
            b.On = on;
            _told.Add("after b");
        };

        a.On = true;

        Assert.Equal(["a True", "b True", "after b"], _told);
    }

    [Fact]
    public void The_mark_follows()
    {
        var box = Playground.Panel("Box", _play.Canvas);
        var mark = Playground.Box("Checkmark", box);
        // The mark is there before the toggle, which hides it on being added, since it starts
        // switched off.
        var toggle = box.Add<Toggle>();
        Assert.False(mark.Active);

        toggle.On = true;
        Assert.True(mark.Active);
    }

    [Fact]
    public void A_slider_tells_real_changes_and_keeps_between_its_ends()
    {
        // The initializer sets Value before Max, and the 5 must outlast that order.
        var slider = Playground.Panel("Slider", _play.Canvas, 0, 0, 200, 20).Add(new Slider { Value = 5, Max = 10, WholeNumbers = true });
        slider.Changed += value => _told.Add($"{value}");
        Assert.Equal(5, slider.Value);

        // 5.2 rounds to the 5 already held and tells nothing; 99 is cut to 10, so the 10 after it
        // is no change. Lowering Max pulls the value down to 4, and NaN becomes 0.
        slider.Value = 5.2f;
        slider.Value = 99;
        slider.Value = 10;
        slider.Max = 4;
        slider.Value = float.NaN;

        Assert.Equal(["10", "4", "0"], _told);
    }

    [Fact]
    public void A_drag_sets_the_slider_and_moves_its_parts()
    {
        var rail = Playground.Panel("Slider", _play.Canvas, 0, 0, 220, 20);
        Element fill = Playground.Box("Fill", rail), knob = Playground.Box("Knob", rail, 0, 0, 20, 20);
        var slider = rail.Add(new Slider { Max = 100 });

        _play.Drag(new Vector2(-100, 0), new Vector2(50, 0));

        // The knob is 20 wide, so its centre travels 200 of the rail's 220 units, from −100 to
        // 100, and at 50 it has done 150 / 200 = 75 %. The fill takes its share of the whole rail:
        // 220 × 0.75 = 165.
        Assert.Equal(75, slider.Value, 1);
        Assert.Equal(50, knob.WorldPosition.X, 1);
        Assert.Equal(165, fill.ActualSize.X, 1);
    }

    [Fact]
    public void A_bar_lets_the_list_below_it_move()
    {
        var list = ScrollListTests.Make(_play, rows: 20);
        var row = list.Element.Find("Viewport/Content").Child(0);
        row.Add(new Slider { Interactable = false });

        _play.Drag(new Vector2(0, 0), new Vector2(0, 100));

        Assert.True(list.Position.Y > 50);
    }

    private Toggle Make(string name, Element parent, float x = 0)
    {
        var toggle = Playground.Panel(name, parent, x).Add<Toggle>();
        toggle.Changed += on => _told.Add($"{name} {on}");
        return toggle;
    }
}
