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
        Playground.Panel("Page in front", _play.Canvas, 0, -100, 400, 150);
        _choice.SetOptions(["剑", "刀", "枪"]);
        _choice.Caption = "请选择";
    }

    [Fact]
    public void TheListOpensInFrontOfEverythingAndAChoiceClosesIt()
    {
        var chosen = new List<int>();
        _choice.Changed += chosen.Add;

        _play.Tap(0, 0);
        Assert.True(_choice.IsOpen);
        _play.Tap(0, -100); // the second of three rows from -40 to -160

        Assert.Equal([1], chosen);
        Assert.Equal("刀", _choice.Caption);
        Assert.False(_choice.IsOpen);
        Assert.Same(_choice.Element, _choice.Element.Find("List").Parent);
    }

    [Fact]
    public void ATapBesideItClosesItWithoutAChoice()
    {
        _play.Tap(0, 0);
        _play.Tap(500, 300);

        Assert.False(_choice.IsOpen);
        Assert.Equal((-1, "请选择"), (_choice.Value, _choice.Caption));
    }

    [Fact]
    public void AnOpenListGoesWithItsPage()
    {
        _choice.Open();
        int before = _play.Canvas.Children.Count;

        _choice.Element.Destroy();

        Assert.Equal(before - 2, _play.Canvas.Children.Count);
        Assert.Equal(0, _play.Stage.Failures);
    }
}
