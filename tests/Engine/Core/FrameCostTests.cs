/*
 * Measures what a frame costs on a large page, in allocated bytes and in time. The constructor
 * fills a grid with 100 cells and lets the stage settle, so that the tests start from a page that
 * is laid out and drawn. Two tests demand that unchanged frames allocate nothing, with
 * Allocated.By counting; the third takes the shortest time out of many runs through Fastest.
 */
using System.Diagnostics;
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Layout;
using Mofeng.Engine.Widgets;
using Xunit.Abstractions;

namespace Mofeng.Tests.Engine.Core;

/// <summary>A page as large as the largest of the game: 300 elements and 1,500 characters.</summary>
public sealed class FrameCostTests
{
    private readonly Playground _play = new();
    private readonly ITestOutputHelper _output;
    private readonly Element _page;

    public FrameCostTests(ITestOutputHelper output)
    {
        _output = output;
        // The page gets its texture from a function that returns a fixed number, so no real
        // loading disturbs the measurements.
        var picture = new Sprite("cell", new TexturePage(64, 64, () => 7), 0, 0, 64, 64, new Border(8, 8, 8, 8));
        _page = Playground.Box("Page", _play.Canvas, 0, 0, 1600, 900);
        _page.Add(new Grid { Cell = new Vector2(150, 50) });
        // Each cell adds three elements, itself, an icon and a name, which makes the 300. The
        // colour and size tags make the text layout handle several styles in one line.
        for (var i = 0; i < 100; i++)
        {
            var cell = Playground.Box($"{i}", _page);
            cell.Add(new Image { Picture = picture });
            cell.Add<Button>();
            Playground.Box("Icon", cell, 0, 0, 40, 40).Add(new Image { Picture = picture });
            Playground.Box("Name", cell, 0, 0, 150, 50).Add(new Text { Value = "<color=red>太极</color>剑法第<size=20>三</size>重，真气十二点", Size = 16 });
        }

        // Layout and first loading must be over before a test counts anything, or their cost would
        // be charged to the unchanged frames.
        _play.Tick(3);
        _play.Stage.Draw();
    }

    [Fact]
    public void A_frame_without_a_change_allocates_nothing_and_draws_nothing()
    {
        var passes = _play.Stage.LayoutPasses;
        var drew = false;
        // Allocated.By runs the action several times, so 100 frames become 500. The operator |=
        // calls Draw in each of them, even after one has returned true.
        Assert.Equal(0, Allocated.By(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                _play.Stage.Tick(Playground.Frame);
                drew |= _play.Stage.Draw();
            }
        }));
        Assert.Equal(passes, _play.Stage.LayoutPasses);
        Assert.False(drew);
    }

    [Fact]
    public void Drawing_an_unchanged_page_again_allocates_nothing()
    {
        // A first call outside the measurement may still allocate what later ones use again.
        _play.Stage.Compose();
        Assert.Equal(0, Allocated.By(() => _play.Stage.Compose()));
        // Guards against an empty result: a page that composed nothing would allocate nothing,
        // too.
        Assert.True(_play.Stage.Compose().QuadCount > 1500);
    }

    [Fact]
    public void A_large_page_is_composed_well_within_a_frame()
    {
        // These runs warm up the code, so that the just-in-time compiler can replace its first,
        // slower version before the clock starts.
        for (var i = 0; i < 200; i++)
            _play.Stage.Compose();
        var composed = Fastest(() => _play.Stage.Compose());
        var laidOut = Fastest(() =>
        {
            // The added space makes each text differ from the run before, so none can keep its old
            // layout. The texts grow by one space per run.
            foreach (var cell in _page.Children)
                cell.Find<Text>("Name").Value += ' ';
            _play.Tick();
            _play.Stage.Compose();
        });

        _output.WriteLine($"{_play.Stage.Compose().QuadCount} quads: composed in {composed:F2} ms; every text changed, laid out and composed in {laidOut:F2} ms");
        // The limit holds for composing alone. The time with changed texts is only written to the
        // output.
        Assert.True(composed < 5, $"{composed} ms");
    }

    // Only the fastest of many runs counts. The others were slowed down by other work of the machine.
    private static double Fastest(Action action)
    {
        var best = double.MaxValue;
        for (var i = 0; i < 50; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        return best;
    }
}
