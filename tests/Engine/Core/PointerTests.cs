/*
 * Checks which element a press reaches, above all when presses follow each other quickly while
 * pages come and go. A test places buttons on the canvas or panels on the map, presses through the
 * Playground, lets time pass with Play or Tick, and then compares the counts that Counted and
 * Tapped keep. What is made later stands in front, so the order of creation decides what covers
 * what. Canvas units count from the middle of the view, and 100 of them are one map unit.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Core;

public sealed class PointerTests
{
    private readonly Playground _play = new();

    [Fact]
    public void A_tap_reaches_only_the_frontmost()
    {
        var below = Button("Below", 0, 0);
        var front = Button("Front", 50, 0);

        // At 30 the two overlap and the front one wins; at -30 only the one below is there.
        _play.Tap(30, 0);
        _play.Tap(-30, 0);

        Assert.Equal((1, 1), (below.Taps, front.Taps));
    }

    /// <summary>A hand is never quite still.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void The_second_press_of_two_in_one_go_does_not_reach_what_lay_behind(float drift)
    {
        var below = Button("Below", 0, 0);
        var front = Button("Front", 0, 0);
        // Counted has subscribed first, so the tap is counted before this handler hides the
        // button.
        front.Button.Clicked += () => front.Button.Element.Active = false;

        _play.Tap(0, 0);
        // Nothing covers the button below any more, yet it gets no tap, because the press follows
        // at once. Only after the pause does the same spot work.
        _play.Tap(drift, 0);
        Assert.Equal((0, 1), (below.Taps, front.Taps));

        _play.Play(0.5);
        _play.Tap(0, 0);
        Assert.Equal(1, below.Taps);
    }

    /// <summary>A server had to be asked for it.</summary>
    [Fact]
    public void A_page_that_comes_late_takes_no_press_before_the_player_can_have_seen_it()
    {
        Button("Open", 0, 0);
        _play.Tap(0, 0);
        _play.Play(0.2);
        var late = Button("Late", 0, 0);

        // Counted from the tap on the first button this is 0.55 seconds, but the page has been
        // there for only 0.35, and that is what holds the press back. With 0.1 more it goes
        // through.
        _play.Play(0.35);
        _play.Tap(0, 0);
        Assert.Equal(0, late.Taps);

        _play.Play(0.1);
        _play.Tap(0, 0);
        Assert.Equal(1, late.Taps);
    }

    /// <summary>No page has come up: he has missed the button, or means its neighbour, or somebody comes by on the map.</summary>
    [Theory]
    [InlineData("Button", "Button")]
    [InlineData("Button", "Person")]
    [InlineData("Ground", "Button")]
    public void What_is_no_new_page_can_soon_be_pressed(string first, string then)
    {
        // The ground reaches far beyond the buttons, so a tap beside or after them lands on it.
        var ground = Playground.Panel("Ground", _play.Stage.Map, 0, 0, 20, 20).Add<Tapped>();
        var before = first == "Button" ? Button("One", 0, 0) : null;
        var next = then == "Button" ? Button("Other", 100, 0) : null;
        // Lets the buttons grow old first, so that they do not count as newly come themselves.
        _play.Play(2);
        // Hits the button at 0, or the ground when there is none. The second tap at 60 hits the
        // button at 100, or the ground.
        _play.Tap(40, 0);
        // A person as second target always comes with a button as first, so before is not null
        // here.
        if (then == "Person")
            before!.Button.Element.Destroy();
        _play.Play(0.3);
        _play.Tap(60, 0);
        // Looks at the second button if there is one, and otherwise at the ground.
        Assert.Equal(1, next?.Taps ?? ground.Taps);
    }

    /// <summary>The first press has hit somebody on the map, and at its spot the page has no button; only beside it.</summary>
    [Fact]
    public void A_slow_second_press_that_drifts_onto_a_button_of_the_new_page_does_nothing()
    {
        var person = Playground.Panel("Person", _play.Stage.Map, 0, 0, 2, 2).Add<Tapped>();
        _play.Play(2);
        _play.Tap(0, 0);
        Playground.Panel("Page", _play.Canvas, 0, 0, 900, 900);
        // Stands beside the first press at 0 but under the second at 20, so only the drift brings
        // the hand onto it.
        var buy = Button("Buy", 60, 0);
        _play.Play(0.35);
        _play.Tap(20, 0);
        Assert.Equal((1, 0), (person.Taps, buy.Taps));
    }

    /// <summary>Whoever presses a talk away does not stop at its first line.</summary>
    [Fact]
    public void A_third_press_in_one_go_is_meant_for_the_page_that_has_come_up()
    {
        var talk = Button("Talk", 0, 0);
        var opener = Button("Open", 0, 0);
        opener.Button.Clicked += opener.Button.Element.Destroy;
        // The first press removes the opener, the second comes 0.18 seconds later and is
        // swallowed, and the third reaches the talk. Of three presses two count, one for each
        // button.
        for (var press = 0; press < 3; press++)
        {
            _play.Tap(0, 0);
            _play.Play(0.18);
        }

        Assert.Equal((1, 1), (opener.Taps, talk.Taps));
    }

    [Fact]
    public void A_page_takes_no_press_while_the_last_picture_still_covers_it()
    {
        const int Frames = 30;
        // Set inside the click below, so the first tap must land before late is read.
        Counted late = null!;
        Button("Open", 0, 0).Button.Clicked += () =>
        {
            late = Button("Late", 0, 0);
            // The condition stays false throughout, so the test relies on the limit of 30 frames
            // to end the hold.
            _play.Stage.KeepPicture(static () => false, Frames);
        };
        _play.Tap(0, 0);

        // Three frames short of the limit the button already exists but takes no press.
        _play.Tick(Frames - 3);
        _play.Tap(0, 0);
        Assert.Equal(0, late.Taps);

        _play.Play(0.5);
        _play.Tap(0, 0);
        Assert.Equal(1, late.Taps);
    }

    [Fact]
    public void What_was_pressed_before_the_next_picture_could_be_seen_is_in_one_go_however_late_that_comes()
    {
        var below = Button("Below", 0, 0);
        var front = Button("Front", 0, 0);
        front.Button.Clicked += front.Button.Element.Destroy;

        _play.Tap(0, 0);
        // Goes straight to the pointer without a tick, so no frame has shown the canvas without
        // the front button. The long tick that follows must not make this press count as a late
        // one.
        _play.Stage.Pointer.Press(Vector2.Zero);
        _play.Stage.Tick(0.3);
        _play.Release(0, 0);

        Assert.Equal(0, below.Taps);
    }

    [Fact]
    public void What_a_press_has_opened_is_not_closed_by_the_second_of_two_in_one_go()
    {
        var menu = Playground.Panel("Menu", _play.Canvas, 0, 0).Add<Toggle>();
        _play.Tap(0, 0);
        _play.Tap(0, 0);
        // Two counted taps would have brought the toggle back to where it began.
        Assert.True(menu.On);

        var opener = Button("Open", 300, 0);
        Element? window = null;
        opener.Button.Clicked += () =>
        {
            window = Playground.Panel("Window", _play.Canvas, 300, 0);
            // The window lies where the opener was pressed and closes on a click, so a second
            // press that counted would close it at once.
            window.Add<Button>().Clicked += window.Destroy;
        };
        _play.Tap(300, 0);
        _play.Tap(300, 0);
        Assert.False(window!.IsDestroyed);

        _play.Play(0.5);
        _play.Tap(300, 0);
        Assert.True(window.IsDestroyed);
    }

    [Fact]
    public void Ways_back_that_lie_over_each_other_can_be_pressed_in_one_go()
    {
        // Both bear the same name, and that lets the second press through. With different names,
        // as in the tests above, the button behind gets nothing from a press that follows at once.
        var outer = Button("return", 0, 0);
        var inner = Button("return", 0, 0);
        inner.Button.Clicked += inner.Button.Element.Destroy;

        _play.Tap(0, 0);
        _play.Tap(0, 0);

        Assert.Equal((1, 1), (outer.Taps, inner.Taps));
    }

    /// <summary>Here a shelf is filled anew with each sale.</summary>
    [Fact]
    public void After_a_click_that_counts_once_even_its_like_is_none()
    {
        var sales = 0;
        Fill();
        _play.Tap(0, 0);
        // Hits the new button of the same name that the first sale has put there, and is
        // swallowed; 0.3 seconds later the next one counts.
        _play.Tap(0, 0);
        Assert.Equal(1, sales);
        _play.Play(0.3);
        _play.Tap(0, 0);
        Assert.Equal(2, sales);

        // This click does not ask to count once, so two quick taps are two.
        var plus = Button("Plus", 300, 0);
        _play.Tap(300, 0);
        _play.Tap(300, 0);
        Assert.Equal(2, plus.Taps);

        void Fill()
        {
            var buy = Button("Buy", 0, 0).Button;
            buy.Clicked += () =>
            {
                sales++;
                // Must be called while the click is running; outside of one it has no effect.
                _play.Stage.Haste.CountOnce();
                buy.Element.Destroy();
                // Puts a new button with the same handler in place of the one just destroyed, so
                // there is one on the shelf after each sale.
                Fill();
            };
        }
    }

    /// <summary>A talk goes on wherever one presses, and a hand is never quite still.</summary>
    [Fact]
    public void What_counts_once_does_so_all_over_the_button()
    {
        var talk = Button("Talk", 0, 0);
        talk.Button.Clicked += _play.Stage.Haste.CountOnce;
        var other = Button("Other", 200, 0);
        _play.Tap(-40, 0);
        // This is 80 units away from the first tap but on the same button, so it is dropped. The
        // next one hits another button and counts without any pause.
        _play.Tap(40, 0);
        _play.Tap(200, 0);
        Assert.Equal((1, 1), (talk.Taps, other.Taps));
    }

    [Fact]
    public void Only_a_click_can_say_that_it_counts_once()
    {
        var plus = Button("Plus", 0, 0);
        _play.Tap(0, 0);
        _play.Stage.Haste.CountOnce(); // by an answer that has come meanwhile
        _play.Tap(0, 0);
        Assert.Equal(2, plus.Taps);
    }

    [Fact]
    public void A_button_that_is_off_takes_no_tap_but_covers_what_is_behind()
    {
        var below = Button("Below", 0, 0);
        var front = Button("Front", 0, 0);
        // Switched off, the button still takes up its place for the pointer, so the tap ends there
        // instead of going on to the one below.
        front.Button.Interactable = false;

        _play.Tap(0, 0);

        Assert.Equal((0, 0), (below.Taps, front.Taps));
    }

    [Fact]
    public void What_is_clipped_away_cannot_be_touched()
    {
        var window = Playground.Box("Window", _play.Canvas, 0, 0, 100, 100);
        window.Add<Clip>();
        var inside = Button("Inside", 60, 0, window);

        // The window ends at 50, so at 80 the button is cut off, while at 40 it lies within.
        _play.Tap(80, 0);
        Assert.Equal(0, inside.Taps);

        _play.Tap(40, 0);
        Assert.Equal(1, inside.Taps);
    }

    [Fact]
    public void Where_a_window_lets_presses_through_they_reach_what_stands_behind()
    {
        var below = Button("Below", 0, 0);
        var window = Playground.Box("Window", _play.Canvas, 0, 0, 100, 100);
        var front = Button("Front", 0, 0, window);
        // Right of the middle the window and the button inside it are passed over; left of it they
        // catch the press.
        window.LetsThrough = static point => point.X > 0;

        _play.Tap(20, 0);
        _play.Tap(-20, 0);

        Assert.Equal((1, 1), (below.Taps, front.Taps));
    }

    [Fact]
    public void A_page_keeps_the_pointer_from_the_map()
    {
        var cell = Playground.Panel("Cell", _play.Stage.Map, 2, 1, 1, 1);
        var tapped = cell.Add<Tapped>();
        _play.Stage.Camera.Position = new Vector2(2, 0);

        // With the camera at (2, 0), the tap means the map point (2 + 0.1, 0 + 1).
        _play.Tap(10, 100); // 100 units above the middle of the view is one map unit
        Assert.Equal(new Vector2(2.1f, 1), tapped.LastPoint);
        Assert.False(_play.Stage.Pointer.IsOverCanvas);

        Playground.Panel("Page", _play.Canvas, 0, 0, 600, 600);
        _play.Tap(10, 100);
        Assert.Equal(1, tapped.Taps);
        Assert.True(_play.Stage.Pointer.IsOverCanvas);
    }

    [Fact]
    public void A_tap_on_the_map_means_what_was_pressed_though_the_land_moves_on()
    {
        var pressed = Playground.Panel("Pressed", _play.Stage.Map, 0, 0, 1, 1).Add<Tapped>();
        var come = Playground.Panel("Come", _play.Stage.Map, 1, 0, 1, 1).Add<Tapped>();

        _play.Press(20, 0);
        // After this move the hand is above map point 1.2, which belongs to the other panel. The
        // click still goes to the pressed one and carries the point of the press, 0.2.
        _play.Stage.Camera.Position = new Vector2(1, 0);
        _play.Release(20, 0);

        Assert.Equal((1, 0), (pressed.Taps, come.Taps));
        Assert.Equal(new Vector2(0.2f, 0), pressed.LastPoint);
    }

    /// <summary>On the map a hand may slide for half a cell; further on, it must still be above what it has pressed.</summary>
    [Theory]
    [InlineData(40, 0, 1)]
    [InlineData(90, 0, 0)]
    [InlineData(-90, 0, 1)]
    [InlineData(-90, 3, 1)] // the land moves on, the hand stays above the same thing
    public void A_tap_on_the_map_may_slide(float slide, float land, int taps)
    {
        // Reaches 60 canvas units to each side, and the press is at 40. A slide of 40 ends at 80,
        // outside but less than half a map unit away, and counts. One of 90 ends at 130 on the
        // neighbour and does not, while -90 ends at -50, still inside.
        var pressed = Playground.Panel("Pressed", _play.Stage.Map, 0, 0, 1.2f, 1.2f).Add<Tapped>();
        Playground.Panel("Next", _play.Stage.Map, 1.2f, 0, 1.2f, 1.2f).Add<Tapped>();

        _play.Press(40, 0);
        // With the land at 3 the release is above map point 2.5, yet it counts, since the slide is
        // measured against the land as it was at the press.
        _play.Stage.Camera.Position = new Vector2(land, 0);
        _play.Release(40 + slide, 0);

        Assert.Equal(taps, pressed.Taps);
    }

    /// <summary>The press went through to somebody below the list of tasks. He has moved with the land, or the land has moved below a button.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_page_that_comes_up_takes_a_tap_from_the_map(bool comesUp)
    {
        var person = Playground.Panel("Person", _play.Stage.Map, 0, 0, 1, 1).Add<Tapped>();
        var list = Playground.Panel("List", _play.Canvas, 0, 0, 400, 400);
        // Lets a press through only where something on the map can be picked, so whether this spot
        // is open changes as the land moves.
        list.LetsThrough = point => _play.Stage.Pointer.PickOnMap(point) is not null;

        _play.Press(0, 0);
        // Now no person is below the spot and the list no longer lets it through. The tap must
        // still count, unless a page has come up in between.
        _play.Stage.Camera.Position = new Vector2(1, 0);
        if (comesUp)
            Playground.Panel("Page", _play.Canvas, 0, 0, 900, 900);
        _play.Release(0, 0);

        Assert.Equal(comesUp ? 0 : 1, person.Taps);
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_thing()
    {
        var left = Button("Left", -100, 0);
        var right = Button("Right", 100, 0);

        _play.Press(-100, 0);
        _play.Release(100, 0);

        Assert.Equal((0, 0), (left.Taps, right.Taps));
    }

    [Fact]
    public void A_tap_at_the_edge_counts_though_the_pressed_button_sinks()
    {
        var button = Button("Button", 0, 0);

        // Lies close to the edge, where a button that moves while pressed could slip from under
        // the hand. Afterwards it must be back in its place.
        _play.Tap(0, 49.5f);

        Assert.Equal(1, button.Taps);
        Assert.Equal(Vector2.Zero, button.Button.Element.WorldPosition);
    }

    [Fact]
    public void A_drag_is_no_click()
    {
        var list = Playground.Box("List", _play.Canvas, 0, 0, 400, 400);
        var dragged = list.Add<Dragged>();
        var button = Button("Row", 0, 0, list);

        // Drag leaves the pointer down, so each one needs its own release. A way of 8 still counts
        // as a click, one of 40 does not.
        _play.Drag(Vector2.Zero, new Vector2(0, 8));
        _play.Release(0, 8);
        Assert.Equal(1, button.Taps);

        _play.Drag(Vector2.Zero, new Vector2(0, 40));
        _play.Release(0, 40);
        Assert.Equal(1, button.Taps);
        // The handler on the list gets the drag though the press was on the row, and the full way
        // arrives, with the part before the drag began.
        Assert.Equal(new Vector2(0, 40), dragged.Way);
    }

    [Fact]
    public void The_pressed_element_is_known_in_the_frame_of_the_press()
    {
        var panel = Playground.Panel("Panel", _play.Canvas);
        var watch = Playground.Box("Watch", _play.Canvas).Add<Watch>();

        // Press and release within one tick: both must be seen.
        _play.Stage.Pointer.Press(Vector2.Zero);
        _play.Stage.Pointer.Release(Vector2.Zero);
        _play.Tick();
        Assert.Same(panel, watch.Pressed);

        _play.Tick();
        Assert.Null(watch.Pressed);
        Assert.False(_play.Stage.Pointer.IsDown);
    }

    private Counted Button(string name, float x, float y, Element? parent = null) =>
        new(Playground.Panel(name, parent ?? _play.Canvas, x, y).Add<Button>());

    private sealed class Counted
    {
        public Counted(Button button)
        {
            Button = button;
            // Subscribes before any handler of a test, so a click is counted even if a later
            // handler destroys the button or throws.
            button.Clicked += () => Taps++;
        }

        public Button Button { get; }

        public int Taps { get; private set; }
    }

    private sealed class Tapped : Component, IPointerClick
    {
        public int Taps { get; private set; }

        public Vector2 LastPoint { get; private set; }

        /// <summary>
        /// On the map the event carries a map point, not a canvas one.
        /// </summary>
        public void PointerClick(PointerEvent at) => (Taps, LastPoint) = (Taps + 1, at.Point);
    }

    private sealed class Dragged : Component, IPointerDrag
    {
        public Vector2 Way { get; private set; }

        /// <summary>
        /// Starts anew with each drag, so Way holds the sum of the last one alone.
        /// </summary>
        public void DragBegin(PointerEvent at) => Way = Vector2.Zero;

        public void Drag(PointerEvent at) => Way += at.Moved;

        public void DragEnd(PointerEvent at)
        {
        }
    }

    private sealed class Watch : Component
    {
        public Element? Pressed { get; private set; }

        /// <summary>
        /// Looks during the frame, since by the next tick JustPressed no longer holds and the field
        /// goes back to null.
        /// </summary>
        protected override void EachFrame() => Pressed = Stage.Pointer.JustPressed ? Stage.Pointer.LastPressed : null;
    }
}
