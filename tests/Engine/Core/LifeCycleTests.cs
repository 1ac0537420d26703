/*
 * Checks when the stage calls a component and what happens when such a call fails. Small private
 * components write each call into the list _calls, which the test shares with them, and the tests
 * compare that list with the expected order. Some calls come at once, within Add, a change of
 * Active or Destroy; others come only with a tick, so it matters where a test ticks and where it
 * clears the list.
 */
using System.Collections;
using System.Collections.Concurrent;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Core;

public sealed class LifeCycleTests
{
    private readonly Playground _play = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void Calls_come_in_their_order()
    {
        var element = Playground.Box("Page", _play.Canvas);
        element.Add(new Witness(_calls));
        Assert.Equal(["Wake", "Enabled"], _calls);

        // A full fixed step has passed, yet the first tick brings no Fixed; only the second does.
        _play.Stage.Tick(Clock.FixedStep);
        Assert.Equal(["Wake", "Enabled", "First", "Frame", "Late"], _calls);

        _calls.Clear();
        _play.Stage.Tick(Clock.FixedStep);
        Assert.Equal(["Fixed", "Frame", "Late"], _calls);

        _calls.Clear();
        // Hiding and showing are told at once, and the tick between them adds nothing. Shown
        // again, the component gets neither Wake nor First a second time, and a tick of no length
        // brings a frame without a fixed step.
        element.Active = false;
        _play.Stage.Tick(Clock.FixedStep);
        element.Active = true;
        _play.Stage.Tick(0);
        element.Destroy();
        Assert.Equal(["Disabled", "Enabled", "Frame", "Late", "Disabled", "Destroyed"], _calls);
    }

    [Fact]
    public void A_hidden_element_wakes_within_the_call_that_shows_it()
    {
        var page = Playground.Box("Page", _play.Canvas);
        page.Active = false;
        // The parent is hidden, so adding the component does not wake it, and neither do ticks.
        Playground.Box("Inner", page).Add(new Witness(_calls));
        _play.Tick(2);
        Assert.Empty(_calls);

        page.Active = true;

        Assert.Equal(["Wake", "Enabled"], _calls);
    }

    [Fact]
    public void A_component_may_hide_itself_and_start_routines_while_it_wakes()
    {
        var shy = Playground.Box("Shy", _play.Canvas);
        shy.Add(new Shy(_calls));
        _play.Tick(2);
        Assert.Equal(["step"], _calls);

        // Wake does not run again here, or there would be a second "step" and the element would
        // hide itself once more.
        shy.Active = true;
        _play.Tick(2);
        Assert.Equal(["step", "frame", "frame"], _calls);
    }

    [Fact]
    public void Pause_focus_and_closing_are_told()
    {
        Playground.Box("Page", _play.Canvas).Add(new Witness(_calls));
        _calls.Clear();

        _play.Stage.TellPaused(true);
        _play.Stage.TellFocus(false);
        _play.Stage.TellClosing();

        Assert.Equal(["Paused True", "Focus False", "Closing"], _calls);
    }

    [Fact]
    public void A_missing_part_fails_at_wake_and_takes_nothing_else_with_it()
    {
        var lines = new ConcurrentQueue<string>(); // all tests share one log, and others may write into it at the same time
        // The sink is static, so it must be put back even when the test throws, or later tests
        // would log into this queue.
        var sink = Log.Sink;
        Log.Sink = (line, _) => lines.Enqueue(line);
        try
        {
            var page = Playground.Box("Bag", _play.Canvas);
            page.Add<Needy>();
            page.Add(new Witness(_calls));
            _play.Tick();
        }
        finally
        {
            Log.Sink = sink;
        }

        Assert.Contains(lines, line => line.Contains("Canvas/Bag") && line.Contains("Head/Title"));
        Assert.Equal(1, _play.Stage.Failures); // the element fails once, and is not called again in the next frames
        // The witness sits on the same element as the failing component and still gets its frames.
        Assert.Contains("Frame", _calls);
    }

    [Fact]
    public void Parts_are_there_before_wake()
    {
        // Built away from the canvas, the tree stays asleep while its parts are put together;
        // adding it below wakes it, and no tick is needed.
        var page = new Element("Bag");
        var title = new Element("Title", new Element("Head", page));
        title.Add(new Text { Value = "行囊" });
        var needy = page.Add<Needy>();

        _play.Canvas.Add(page);

        Assert.Equal("行囊", needy.Seen);
    }

    [Fact]
    public void A_broken_picture_or_layout_leaves_the_others_standing()
    {
        Playground.Box("Broken", _play.Canvas).Add<Broken>();
        Playground.Panel("Whole", _play.Canvas);

        _play.Tick();

        // Only the whole panel gives a quad. Failures is read after Compose, so that what throws
        // while the picture is made is counted as well.
        Assert.Equal(1, _play.Stage.Compose().QuadCount);
        Assert.True(_play.Stage.Failures >= 2);
    }

    [Fact]
    public void A_component_may_end_its_own_element_in_a_frame()
    {
        var doomed = Playground.Box("Doomed", _play.Canvas);
        doomed.Add(new Fleeting());
        Playground.Box("Next", _play.Canvas).Add(new Witness(_calls));

        _play.Tick(2);

        Assert.True(doomed.IsDestroyed);
        Assert.Equal(0, _play.Stage.Failures);
        // The neighbour gets both frames, so it is not skipped when the element before it goes
        // away in the middle of the first.
        Assert.Equal(2, _calls.Count(call => call == "Frame"));
    }

    private sealed class Needy : Component
    {
        /// <summary>
        /// Filled from the path below the component's own element before Wake runs, hence the null!
        /// here.
        /// </summary>
        [Part("Head/Title")]
        private Text _title = null!;

        public string Seen { get; private set; } = "";

        protected override void Wake() => Seen = _title.Value;

        /// <summary>
        /// Would throw on the missing text and raise the count of failures, so a count of 1 shows
        /// that no frame is called after a failed Wake.
        /// </summary>
        protected override void EachFrame() => Seen = _title.Value;
    }

    private sealed class Shy(List<string> calls) : Component
    {
        protected override void Wake()
        {
            // The first step runs inside this call and so is logged before the next line hides the
            // element, which ends the routine at its yield.
            StartRoutine(Steps());
            Element.Active = false;
        }

        protected override void EachFrame() => calls.Add("frame");

        private IEnumerator Steps()
        {
            calls.Add("step");
            yield return null;
            calls.Add("a step too far");
        }
    }

    /// <summary>
    /// Fails both as a layout rule and as a graphic, so one element covers both ways.
    /// </summary>
    private sealed class Broken : Graphic, ILayoutRule
    {
        public void Arrange() => throw new InvalidDataException("no room");

        protected override void Paint(Painter painter) => throw new InvalidDataException("no ink");
    }

    private sealed class Fleeting : Component
    {
        protected override void EachFrame() => Element.Destroy();
    }

    private sealed class Witness(List<string> calls) : Component
    {
        protected override void Wake() => calls.Add("Wake");

        protected override void Enabled() => calls.Add("Enabled");

        protected override void FirstFrame() => calls.Add("First");

        protected override void EachFrame() => calls.Add("Frame");

        protected override void LateFrame() => calls.Add("Late");

        protected override void FixedStep() => calls.Add("Fixed");

        protected override void Disabled() => calls.Add("Disabled");

        protected override void Destroyed() => calls.Add("Destroyed");

        protected override void Paused(bool paused) => calls.Add($"Paused {paused}");

        protected override void FocusChanged(bool focused) => calls.Add($"Focus {focused}");

        protected override void Closing() => calls.Add("Closing");
    }
}
