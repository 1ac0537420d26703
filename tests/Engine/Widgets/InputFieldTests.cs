/*
 * Types, pastes, selects and composes text in input fields through the stage's keyboard and
 * pointer, then checks value, shown text, clipboard and the place of the system's input window.
 * Make builds a field from a panel, a placeholder and a text; a tap gives it the focus, and the
 * helpers pass a frame after each key or text. Letters still being composed are shown but are not
 * part of Value until they arrive as typed text.
 */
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
        // The line break becomes a space. With the two letters already there, 山, the space and 高
        // make five, which is the limit.
        _play.Host.Clipboard = "山\n高𠮷水";
        Press(Key.V, Modifiers.Control);

        // The rare character counts as two, and there is room for only one, so it is left out.
        Assert.Equal("林远山 高", field.Value);
        // A paste is one change, however many letters it brings.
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

        // The two halves of one UTF-16 pair come in separate frames and must join; a single
        // Backspace then removes both.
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
        // The field begins at -100 and a letter is 20 wide, so 45 is nearest to the end of the
        // second one.
        _play.Tap(-100 + 45, 0); // the caret stands after the second character
        Type("x");
        Assert.Equal("一二x三四五", field.Value);

        // The caret stands after the x, so two steps select 二x, which the y then replaces.
        Press(Key.Left, Modifiers.Shift);
        Press(Key.Left, Modifiers.Shift);
        Type("y");
        Assert.Equal("一y三四五", field.Value);

        _play.Drag(new Vector2(-95, 0), new Vector2(90, 0));
        // Drag leaves the button down, so the selection is finished here.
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

        // Everything is selected, so only the mask keeps the text from being copied or cut.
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
        // Two letters of 20 units each move the caret 40 pixels.
        Assert.Equal(before + 40, _play.Host.InputWindow!.Value.X);

        // Fifty letters take 1000 units in a field of 200. The window must stop at the field's
        // right edge, 100 right of the screen's centre at 960.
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
        // Enter leaves the focus in the first field, so it is Tab that sends the next letters to
        // the password.
        Press(Key.Tab);
        Type("秘");

        Assert.Equal("林远", submitted);
        Assert.Equal("秘", password.Value);
        // A field that is switched off must not go on holding the focus.
        password.Element.Active = false;
        Assert.Null(_play.Stage.Keyboard.Focus);
    }

    [Fact]
    public void Tags_are_just_text()
    {
        var field = Make("Name");
        field.Value = "<b>";

        // All three characters are shown as letters, so the text is not read as markup.
        Assert.Equal(3, field.Element.Find<Text>("Text").Letters.Length);
        Assert.False(field.Element.Find("Placeholder").Active);
    }

    /// <summary>
    /// Masked, the six characters of "ni hao", space included, count with 林 and 远 as eight dots;
    /// the finished word leaves four.
    /// </summary>
    [Theory]
    [InlineData(false, "林ni hao远", "林你好远")]
    [InlineData(true, "●●●●●●●●", "●●●●")]
    public void The_letters_of_an_unfinished_word_stand_at_the_caret_and_count_for_nothing(bool isMasked, string composing, string finished)
    {
        var field = Make("Name");
        (field.Masked, field.Value) = (isMasked, "林x远");
        var changes = new List<string>();
        field.Changed += changes.Add;
        _play.Tap(0, 0);
        // Puts the caret before 远; the next key selects the x, which the composed letters hide but
        // do not yet remove.
        Press(Key.Left);
        Press(Key.Left, Modifiers.Shift);
        var start = _play.Host.InputWindow!.Value.X;

        Compose("ni hao");
        Assert.Equal((composing, "林x远"), (Shown(field), field.Value));
        Assert.True(_play.Host.InputWindow!.Value.X > start);
        _play.Tap(-95, 0); // a word that is begun does not move
        // An empty composition gives the word up, and the x is there again.
        Compose("");
        Assert.Equal("林x远", field.Value);

        Compose("ni hao");
        // A finished word first empties the composition and then comes as typed text. Only that
        // replaces the x, so Changed is told once.
        Compose("");
        Type("你好");
        Assert.Equal((finished, "林你好远"), (Shown(field), field.Value));
        Assert.Equal(["林你好远"], changes);
    }

    [Theory]
    [InlineData("the next field")]
    [InlineData("nowhere")]
    [InlineData("the page closes")]
    public void Who_leaves_amid_a_word_leaves_its_letters_behind(string next)
    {
        InputField name = Make("Name"), password = Make("Password", -200);
        _play.Tap(0, 0);
        Type("林");
        Compose("yuan");

        if (next == "the page closes")
            name.Element.Active = false;
        else
            _play.Tap(0, next == "nowhere" ? 300 : -200);
        // The unfinished letters neither enter the value nor move on to the next field.
        Assert.Equal(("林", "林", ""), (name.Value, Shown(name), Shown(password)));

        // Needed after the page has closed; in the other two cases the field is already on. The
        // dropped letters must not come back with the focus.
        name.Element.Active = true;
        _play.Tap(0, 0);
        Assert.Equal("林", Shown(name));
    }

    [Fact]
    public void The_systems_input_window_follows_the_caret_into_a_window_of_another_size()
    {
        Make("Name");
        _play.Tap(0, 0);
        var (x, y) = (_play.Host.InputWindow!.Value.X, _play.Host.InputWindow!.Value.Y);

        _play.Host.WindowSize = (960, 540);
        // No tick passes here, so drawing alone must bring the input window to its new place. Half
        // the window size halves both coordinates.
        _play.Stage.Draw();

        Assert.Equal((x / 2, y / 2), (_play.Host.InputWindow!.Value.X, _play.Host.InputWindow!.Value.Y));
    }

    private static string Shown(InputField field) => field.Element.Find<Text>("Text").Value;

    private void Compose(string letters)
    {
        _play.Stage.Keyboard.Compose(letters);
        _play.Tick();
    }

    private void Type(string text)
    {
        _play.Stage.Keyboard.Type(text);
        _play.Tick();
    }

    private void Press(Key key, Modifiers modifiers = Modifiers.None)
    {
        _play.Stage.Keyboard.Press(key, modifiers);
        // The key is down and up again before the frame passes, and must still count.
        _play.Stage.Keyboard.Release(key);
        _play.Tick();
    }

    private InputField Make(string name, float y = 0)
    {
        var box = Playground.Panel(name, _play.Canvas, 0, y, 200, 40);
        Playground.Box("Placeholder", box, 0, 0, 200, 40).Add(new Text { Value = "请输入" });
        // The size of 20 makes a Chinese letter 20 units wide, on which the caret places in the
        // tests rest.
        Playground.Box("Text", box, 0, 0, 200, 40).Add(new Text { Size = 20 });
        return box.Add<InputField>();
    }
}
