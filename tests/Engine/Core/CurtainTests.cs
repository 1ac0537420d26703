/*
 * Checks when the stage loads pictures and when it holds a frame back for them. Show and Page
 * build elements whose texture pages report to two sets: a test adds a name to _unpacked to make a
 * page ready, and loading a page enters its name in _loaded. The tests then step through frames
 * with Compose or with Tick and Draw, and compare the sets and the stage's state after each step.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Core;

/// <summary>While an opaque element covers the whole screen, no frame waits for the pictures below it.</summary>
public sealed class CurtainTests
{
    private readonly Playground _play = new();
    private readonly HashSet<string> _unpacked = [], _loaded = [];

    [Fact]
    public void Pictures_below_a_curtain_come_when_they_are_ready_one_in_a_frame()
    {
        Show("ground");
        Show("people");
        var curtain = Playground.Panel("curtain", _play.Canvas, width: 1920, height: 1080);
        _play.Stage.Curtain = curtain;

        // Nothing is unpacked yet, so nothing is loaded and the frame still goes through. Once
        // both are ready, the next two frames take one picture each, and only the second makes the
        // stage complete.
        Compose();
        Assert.Equal((0, false), (_loaded.Count, _play.Stage.IsComplete));
        _unpacked.UnionWith(["ground", "people"]);
        Compose();
        Assert.Equal((1, false), (_loaded.Count, _play.Stage.IsComplete));
        Compose();
        Assert.Equal((2, true), (_loaded.Count, _play.Stage.IsComplete));
    }

    [Fact]
    public void Whatever_can_be_seen_is_waited_for()
    {
        var curtain = Playground.Panel("curtain", _play.Canvas, width: 1920, height: 1080);
        _play.Stage.Curtain = curtain;
        Show("in front");
        Compose();
        Assert.Contains("in front", _loaded);

        // Index 0 puts the element beneath the curtain, but at an alpha of 0.9 the curtain no
        // longer hides it. Its picture is therefore loaded at once, though it never was marked as
        // unpacked.
        Show("below").Index = 0;
        curtain.Alpha = 0.9f;
        Compose();
        Assert.Contains("below", _loaded);
    }

    [Fact]
    public void The_last_picture_stays_until_the_next_one_is_whole()
    {
        Assert.True(_play.Stage.Draw());
        Show("page");
        _play.Tick();
        // Without a curtain, Draw refuses the frame while the page is not unpacked and reports
        // that it waits.
        Assert.Equal((false, true), (_play.Stage.Draw(), _play.Stage.IsWaiting));

        _unpacked.Add("page");
        Assert.Equal((true, false), (_play.Stage.Draw(), _play.Stage.IsWaiting));
        // Nothing has changed since the last frame, so there is nothing to draw.
        Assert.False(_play.Stage.Draw());
    }

    [Fact]
    public void What_is_expected_is_there_before_it_is_seen_if_nobody_has_given_it_back()
    {
        TexturePage next = Page("next"), gone = Page("gone");
        foreach (var page in new[] { gone, next })
            _play.Stage.Expect(new Sprite("", page, 0, 0, 64, 64));
        _play.Stage.Draw();
        Assert.Empty(_loaded);

        // Forgetting comes before both pages are ready. From then on readiness alone must not load
        // this one.
        gone.Forget();
        _unpacked.UnionWith(["next", "gone"]);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _play.Tick();
            // Requires that the page is loaded in a frame that draws nothing, as no element shows
            // it.
            return !_play.Stage.Draw() && next.IsLoaded;
        }, TimeSpan.FromSeconds(60)));
        Assert.Equal(["next"], _loaded);
    }

    private void Compose()
    {
        _play.Tick();
        _play.Stage.Compose();
    }

    private Element Show(string name)
    {
        var element = Playground.Box(name, _play.Canvas);
        element.Add(new Image { Picture = new Sprite(name, Page(name), 0, 0, 64, 64) });
        return element;
    }

    /// <summary>
    /// The first function loads and returns the new count as the texture, so 1 for the first page;
    /// loading a name twice would give 0. The second tells whether the page is ready.
    /// </summary>
    private TexturePage Page(string name) => new(64, 64, () => _loaded.Add(name) ? _loaded.Count : 0, () => _unpacked.Contains(name));
}
