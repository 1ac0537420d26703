/*
 * Checks which window, button or input field answers a key, and when a press is swallowed. Window
 * and Field build the scene, Press sends a key, and the answers gather in _heard in the order they
 * come. The constructor also listens to the keyboard itself, which speaks up when nothing in the
 * scene has taken the key. An empty _heard therefore means that the keys were taken without
 * effect, not that they went astray.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Widgets;

public sealed class ShortcutTests
{
    private readonly Playground _play = new();
    private readonly List<string> _heard = [];

    public ShortcutTests() => _play.Stage.Keyboard.Pressed += key => _heard.Add($"nobody for {key}");

    [Fact]
    public void The_frontmost_window_answers()
    {
        Window("back");
        var front = Window("front");

        Press(Key.Escape);
        front.Active = false;
        Press(Key.Escape);
        Press(Key.Enter);

        Assert.Equal(["front closed", "back closed", "nobody for Enter"], _heard);
    }

    [Fact]
    public void A_window_without_the_key_still_covers_those_behind_it()
    {
        Window("back");
        Playground.Panel("film", _play.Canvas, width: 1920, height: 1080);

        Press(Key.Escape);

        Assert.Equal(["nobody for Escape"], _heard);
    }

    [Fact]
    public void A_button_that_is_off_keeps_the_key_to_itself()
    {
        Window("back");
        Window("front").Find<Button>("close").Interactable = false;

        Press(Key.Escape);

        Assert.Empty(_heard);
    }

    [Fact]
    public void A_key_answers_nothing_that_the_player_cannot_have_read()
    {
        Window("back");
        var question = Window("question");
        _play.Stage.Haste.LetRead(question);

        // These three presses fall into the reading time and are swallowed, even the Enter that no
        // shortcut here wants. After about 0.4 seconds the window answers.
        Press(Key.Escape);
        _play.Play(0.3);
        Press(Key.Escape);
        Press(Key.Enter);
        Assert.Empty(_heard);

        _play.Play(0.1);
        Press(Key.Escape);
        Assert.Equal(["question closed"], _heard);

        _play.Stage.Haste.LetRead(question);
        // Once the window is gone, its reading time no longer holds the keys back, so the one
        // behind answers at once.
        question.Active = false; // it has gone unread
        Press(Key.Escape);
        Assert.Equal(["question closed", "back closed"], _heard);
    }

    /// <summary>
    /// With a price, the second press, 0.1 seconds after the first, is dropped and the third
    /// counts: 1, 1, 2. Without one, all three count: 1, 2, 3.
    /// </summary>
    [Theory]
    [InlineData(true, 1, 2)]
    [InlineData(false, 2, 3)]
    public void Two_presses_in_one_go_buy_once_and_three_are_meant(bool hasPrice, int two, int three)
    {
        var bought = 0;
        Window("shop").Find<Button>("close").Clicked += () =>
        {
            bought++;
            if (hasPrice)
                _play.Stage.Haste.CountOnce();
        };
        Press(Key.Escape);
        _play.Play(0.1);
        Press(Key.Escape);
        Assert.Equal(two, bought);
        _play.Play(0.1);
        Press(Key.Escape);
        Assert.Equal(three, bought);

        // After this pause, two presses 0.26 seconds apart both count, with or without a price.
        _play.Play(0.4);
        Press(Key.Escape);
        _play.Play(0.26);
        Press(Key.Escape);
        Assert.Equal(three + 2, bought);
    }

    [Fact]
    public void A_key_held_on_answers_once()
    {
        Window("back");
        Window("front").Find<Button>("close").Clicked += _play.Canvas.Find("front").Destroy;

        // No release comes between these presses, so the later two are repeats. They must not
        // reach the window that the first one has laid bare.
        for (var repeat = 0; repeat < 3; repeat++)
            _play.Stage.Keyboard.Press(Key.Escape);
        _play.Tick();

        Assert.Equal(["front closed"], _heard);
    }

    [Fact]
    public void A_key_is_let_go_with_the_window()
    {
        Window("page");
        _play.Stage.Keyboard.Press(Key.Escape);
        _play.Stage.Keyboard.Press(Key.Left);
        _play.Stage.TellFocus(false);
        _play.Stage.TellFocus(true);
        Assert.False(_play.Stage.Keyboard.IsHeld(Key.Left), "the hero would walk on");
        // Escape was not released by hand. That this press closes the page again shows that losing
        // the focus has let go of it; otherwise it would count as a repeat.
        Press(Key.Escape);

        Assert.Equal(["page closed", "nobody for Left", "page closed"], _heard);
    }

    [Fact]
    public void A_field_leaves_the_keys_of_its_window_to_the_window()
    {
        var window = Window("login");
        var enter = Playground.Panel("enter", window, y: -200);
        enter.Add<Button>().Clicked += () => _heard.Add("entered");
        enter.Add(new Shortcut { Key = Key.Enter });
        Field("name", window, 100).Focus();

        Press(Key.Enter);
        Press(Key.Escape);

        Assert.Equal(["entered", "login closed"], _heard);
    }

    [Fact]
    public void A_field_behind_a_new_window_hears_nothing_more()
    {
        var field = Field("password", Window("back"), 0);
        field.Submitted += _ => _heard.Add("submitted");
        field.Focus();
        // The new window covers the field, which hears no more although it had the focus: the x
        // goes nowhere, and Enter reaches the close button.
        Window("question").Find<Shortcut>("close").Key = Key.Enter;

        _play.Stage.Keyboard.Type("x");
        Press(Key.Enter);

        Assert.Equal(("", "question closed"), (field.Value, Assert.Single(_heard)));
    }

    [Fact]
    public void Escape_first_leaves_a_field_that_stands_in_no_window()
    {
        Field("chat", _play.Canvas, 0).Focus();

        // The field takes this Escape to give up the focus, so the listener on the keyboard does
        // not hear of it.
        Press(Key.Escape);
        Assert.Null(_play.Stage.Keyboard.Focus);
        Assert.Empty(_heard);
    }

    [Fact]
    public void Tab_stays_among_the_fields_of_the_frontmost_window()
    {
        Field("hidden", Window("back"), 100);
        var window = Window("front");
        InputField first = Field("first", window, 200), second = Field("second", window, 100);

        // The spread runs the three steps in order, with one Tab in each. The third goes round to
        // the first field again, and the one in the window behind is left out.
        InputField?[] visited = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Press(Key.Tab);
            return _play.Stage.Keyboard.Focus as InputField;
        })];

        Assert.Equal([first, second, first], visited);
    }

    [Fact]
    public void Escape_closes_an_open_choice_before_its_window()
    {
        var box = Playground.Panel("choice", Window("settings"), y: 200);
        Playground.Box("Label", box).Add<Text>();
        Playground.Panel("Item", Playground.Panel("List", box)).Add<Text>();
        var choice = box.Add<DropDown>();
        choice.SetOptions(["一", "二"]);
        choice.Open();

        // The open list uses up the first Escape, and the next one gets to the window.
        Press(Key.Escape);
        Assert.Equal((false, 0), (choice.IsOpen, _heard.Count));

        Press(Key.Escape);
        Assert.Equal(["settings closed"], _heard);
    }

    private Element Window(string name)
    {
        // Windows share one place and size, so a later one covers an earlier one. The button
        // merely notes that it was pressed; a test that wants the window gone must see to that
        // itself.
        var window = Playground.Panel(name, _play.Canvas, width: 1000, height: 800);
        var close = Playground.Panel("close", window, 400, 300);
        close.Add<Button>().Clicked += () => _heard.Add($"{name} closed");
        // Left without a key of its own, a shortcut answers Escape.
        close.Add<Shortcut>();
        return window;
    }

    private static InputField Field(string name, Element parent, float y)
    {
        var box = Playground.Panel(name, parent, 0, y, 200, 40);
        Playground.Box("Text", box, 0, 0, 200, 40).Add<Text>();
        return box.Add<InputField>();
    }

    private void Press(Key key)
    {
        // The release makes the next press of this key a new one instead of a repeat.
        _play.Stage.Keyboard.Press(key);
        _play.Stage.Keyboard.Release(key);
        _play.Tick();
    }
}
