using System.Numerics;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class InputFieldTests
{
    private readonly Playground _play = new();

    [Fact]
    public void Chinese_text_is_typed_pasted_and_cut_at_its_limit()
    {
        var field = Make("Name");
        field.Limit = 5;
        var changes = new List<string>();
        field.Changed += changes.Add;
        _play.Tap(0, 0);

        Type("林远");
        _play.Host.Clipboard = "山\n高𠮷水";
        Press(Key.V, Modifiers.Control);

        // The rare character counts as two, and there is room for only one, so it is left out.
        Assert.Equal("林远山 高", field.Value);
        Assert.Equal(["林远", "林远山 高"], changes);

        Press(Key.A, Modifiers.Control);
        Type("沈"); // replaces the selected text, so it fits
        Assert.Equal("沈", field.Value);
    }

    [Fact]
    public void A_rare_character_may_come_in_halves_and_goes_whole()
    {
        var field = Make("Name");
        _play.Tap(0, 0);

        Type("\uD842");
        Type("\uDFB7");
        Assert.Equal("𠮷", field.Value);

        Press(Key.Backspace);
        Assert.Equal("", field.Value);
    }

    [Fact]
    public void Caret_and_selection_follow_keys_and_mouse()
    {
        var field = Make("Name");
        field.Value = "一二三四五";
        _play.Tap(-100 + 45, 0); // the caret stands after the second character
        Type("x");
        Assert.Equal("一二x三四五", field.Value);

        Press(Key.Left, Modifiers.Shift);
        Press(Key.Left, Modifiers.Shift);
        Type("y");
        Assert.Equal("一y三四五", field.Value);

        _play.Drag(new Vector2(-95, 0), new Vector2(90, 0));
        _play.Release(90, 0);
        Press(Key.X, Modifiers.Control);
        Assert.Equal(("", "一y三四五"), (field.Value, _play.Host.Clipboard));
    }

    [Fact]
    public void A_masked_text_is_neither_shown_nor_copied()
    {
        var field = Make("Password");
        field.Masked = true;
        field.Value = "秘密";
        _play.Tap(0, 0);

        Press(Key.A, Modifiers.Control);
        Press(Key.C, Modifiers.Control);
        Press(Key.X, Modifiers.Control);

        Assert.Equal("", _play.Host.Clipboard);
        Assert.Equal("秘密", field.Value);
        Assert.Equal("●●", field.Element.Find<Text>("Text").Value);
    }

    [Fact]
    public void The_systems_input_window_stands_at_the_caret_only_while_there_is_focus()
    {
        Make("Name");
        Assert.Null(_play.Host.InputWindow);

        _play.Tap(0, 0);
        var before = _play.Host.InputWindow!.Value.X;
        Type("一二");
        Assert.Equal(before + 40, _play.Host.InputWindow!.Value.X);

        Type(new string('长', 50)); // the text is longer than the field, but the caret stays inside
        Assert.InRange(_play.Host.InputWindow!.Value.X, before, 960 + 100);

        _play.Tap(500, 500);
        Assert.Null(_play.Host.InputWindow);
    }

    [Fact]
    public void Enter_submits_and_tab_goes_on()
    {
        InputField name = Make("Name"), password = Make("Password", -200);
        string? submitted = null;
        name.Submitted += value => submitted = value;
        _play.Tap(0, 0);

        Type("林远");
        Press(Key.Enter);
        Press(Key.Tab);
        Type("秘");

        Assert.Equal("林远", submitted);
        Assert.Equal("秘", password.Value);
        password.Element.Active = false;
        Assert.Null(_play.Stage.Keyboard.Focus);
    }

    [Fact]
    public void Tags_are_just_text()
    {
        var field = Make("Name");
        field.Value = "<b>";

        Assert.Equal(3, field.Element.Find<Text>("Text").Letters.Length);
        Assert.False(field.Element.Find("Placeholder").Active);
    }

    private void Type(string text)
    {
        _play.Stage.Keyboard.Type(text);
        _play.Tick();
    }

    private void Press(Key key, Modifiers modifiers = Modifiers.None)
    {
        _play.Stage.Keyboard.Press(key, modifiers);
        _play.Stage.Keyboard.Release(key);
        _play.Tick();
    }

    private InputField Make(string name, float y = 0)
    {
        var box = Playground.Panel(name, _play.Canvas, 0, y, 200, 40);
        Playground.Box("Placeholder", box, 0, 0, 200, 40).Add(new Text { Value = "请输入" });
        Playground.Box("Text", box, 0, 0, 200, 40).Add(new Text { Size = 20 });
        return box.Add<InputField>();
    }
}
