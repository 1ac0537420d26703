/*
 * Checks the guide that leaves one spot of the screen open and goes away when the player presses
 * it. Each test shows it through SetPosition, which takes a point, a callback for the press, a
 * width and a height, and then lets a WaitingGame tick. xUnit makes a new instance for each test,
 * so the count of presses starts at 0.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Client.StartUp;

namespace Mofeng.Tests.Client.Widgets;

[Collection(GameCollection.Name)]
public sealed class GuideTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private int _pressed;

    private Guide Guide => _game.Game.Element.Find<Guide>("Guide");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OnlyTheHighlightedSpotTakesThePress()
    {
        // The first tap misses and must change nothing. The second is 90 and 40 off the given
        // point, just inside half of 200 by 100.
        Guide.SetPosition(new Vector2(300, 200), () => _pressed++, 200, 100);
        Tap(new Vector2(-400, -300));
        Assert.Equal((0, true), (_pressed, Guide.Element.Active));

        Tap(new Vector2(390, 240));
        Assert.Equal((1, false), (_pressed, Guide.Element.Active));
    }

    [Fact]
    public void HoleClosesInOnTheSpot()
    {
        Guide.SetPosition(Vector2.Zero, null, 80, 60);
        var mask = Guide.Element.Get<HoleMask>();
        // Read before the first tick, as the radius shrinks with the frames.
        float first = mask.Radius;
        for (int frame = 0; frame < 60; frame++) _game.Tick();

        Assert.True(first >= 1100, $"{first} does not reach the corners");
        // A target of 80 by 60 has a diagonal of 100, the middle of this range.
        Assert.InRange(mask.Radius, 90, 110); // half the diagonal of the target as it was before
        Assert.Equal(new Vector2(40, 30), mask.HalfSize);
    }

    [Fact]
    public void StepMayShowTheNextOneAtOnce()
    {
        // The callback shows the next step while the first press is still being handled. A guide
        // that hid itself after the callback would take the new step away, too.
        Guide.SetPosition(Vector2.Zero, () => Guide.SetPosition(new Vector2(500, 0), () => _pressed++, 100, 100), 100, 100);
        Tap(Vector2.Zero);
        Assert.True(Guide.Element.Active);

        Tap(new Vector2(500, 0));
        Assert.Equal((1, false), (_pressed, Guide.Element.Active));
    }

    [Fact]
    public void EscapeNeverLeavesThePlayerLocked()
    {
        // A spot this far out cannot be pressed, so Escape has to end the guide, and without
        // raising a question instead.
        Guide.SetPosition(new Vector2(5000, 0), () => _pressed++, 100, 100);
        _game.Stage.Keyboard.Press(Key.Escape);
        _game.Tick();

        Assert.False(Guide.Element.Active);
        Assert.False(_game.Game.notice.IsAsking);
    }

    private void Tap(Vector2 canvas)
    {
        _game.Stage.Pointer.Press(canvas);
        _game.Tick();
        _game.Stage.Pointer.Release(canvas);
        _game.Tick();
    }
}
