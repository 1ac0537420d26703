/*
 * Opens drop-downs, picks rows and closes them by real taps, then checks value, caption and where
 * the list hangs. The constructor builds the label, the list and its sample row before it adds the
 * DropDown to their box. Places count from the centre of the parent, with y upwards, so the list
 * at -100 lies below its button.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Layout;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class DropDownTests
{
    private readonly Playground _play = new();
    private readonly DropDown _choice;

    public DropDownTests()
    {
        var box = Playground.Panel("Skill", _play.Canvas, 0, 0, 200, 40);
        Playground.Box("Label", box, 0, 0, 200, 40).Add<Text>();
        var list = Playground.Panel("List", box, 0, -100, 200, 120);
        list.Add<Column>();
        Playground.Panel("Item", list, 0, 0, 200, 40).Add<Text>();
        _choice = box.Add<DropDown>();
        // Covers y from -25 to -175 and comes later on the canvas, so a tap on a row reaches the
        // list only if opening brings it to the front.
        Playground.Panel("Page in front", _play.Canvas, 0, -100, 400, 150);
        _choice.SetOptions(["剑", "刀", "枪"]);
        _choice.Caption = "请选择";
    }

    [Fact]
    public void The_list_opens_in_front_of_everything_and_a_choice_closes_it()
    {
        var chosen = new List<int>();
        _choice.Changed += chosen.Add;

        _play.Tap(0, 0);
        Assert.True(_choice.IsOpen);
        _play.Tap(0, -100); // the second of three rows, which lie between -40 and -160

        Assert.Equal([1], chosen);
        Assert.Equal("刀", _choice.Caption);
        Assert.False(_choice.IsOpen);
        // Once closed, the list must hang under its drop-down again.
        Assert.Same(_choice.Element, _choice.Element.Find("List").Parent);
    }

    [Fact]
    public void A_tap_beside_it_closes_it_without_a_choice()
    {
        _play.Tap(0, 0);
        _play.Tap(500, 300);

        Assert.False(_choice.IsOpen);
        Assert.Equal((-1, "请选择"), (_choice.Value, _choice.Caption));
    }

    [Fact]
    public void A_long_list_scrolls_by_the_wheel_and_stays_on_the_screen()
    {
        var box = Playground.Panel("Item", _play.Canvas, 0, -450, 200, 40);
        Playground.Box("Label", box, 0, 0, 200, 40).Add<Text>();
        var list = Playground.Panel("List", box, 0, -150, 220, 100);
        var content = Playground.Box("Content", Playground.Box("Viewport", list, 0, 0, 200, 100), 0, 0, 200, 40);
        // Stretched in height with a size of 0, the viewport takes the height of the list,
        // whatever that becomes on opening.
        content.Parent!.Stretch = Stretch.Height;
        content.Parent.Size = new Vector2(200, 0);
        content.Add<Column>();
        content.Add<FitContent>();
        Playground.Panel("Item", content, 0, 0, 200, 40).Add<Text>();
        list.Add<ScrollList>();
        // Twenty rows of 40 need 800, so at 200 only five show and the rest must be scrolled to.
        var choice = box.Add(new DropDown { Tallest = 200 });
        choice.SetOptions(Enumerable.Range(1, 20).Select(number => $"{number}"));

        // The second round shows that closing puts the list back in its place and that it can be
        // opened and scrolled again.
        for (var round = 0; round < 2; round++)
        {
            choice.Open();
            _play.Tick();
            // The wheel turns what lies under the pointer, so the pointer must be over the open
            // list first.
            _play.Stage.Pointer.Move(new Vector2(0, -440));
            _play.Tick();
            _play.Stage.Pointer.Turn(-100);
            _play.Play(1); // the list glides
            _play.Tap(0, -540 + 20); // the last row, just above the lower edge of the screen

            Assert.Equal((19, new Vector2(0, -150)), (choice.Value, list.Position));
            // Takes the choice back, so that the next round must make it anew.
            choice.Value = -1;
        }
    }

    [Fact]
    public void An_open_list_goes_with_its_page()
    {
        _choice.Open();
        // Counted while open. Two children must go: the drop-down's own box and what opening put
        // on the canvas.
        var before = _play.Canvas.Children.Count;

        _choice.Element.Destroy();

        Assert.Equal(before - 2, _play.Canvas.Children.Count);
        Assert.Equal(0, _play.Stage.Failures);
    }
}
