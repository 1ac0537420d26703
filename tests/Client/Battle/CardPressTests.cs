/*
 * Drives a single card with a simulated pointer and clock, without any fight, and writes down
 * which events its trigger raises and in what order. The constructor builds the card and links the
 * three events to one list; each test then presses, lets time pass, perhaps slides off, releases
 * and compares the list.
 */
using System.Numerics;
using Mofeng.Client.Battle;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Battle;

/// <summary>A short press on a card plays it, and a long one shows what it does.</summary>
public sealed class CardPressTests
{
    private readonly Stage _stage = new(new SilentHost());
    private readonly List<string> _told = [];

    public CardPressTests()
    {
        var card = new Element("Card", _stage.Canvas) { Size = new Vector2(100, 100) };
        card.Add(new Plain());
        var trigger = card.Add<LongPressOrClickEventTrigger>();
        trigger.onClick += () => _told.Add("tap");
        trigger.onLongPress += () => _told.Add("hold");
        trigger.onPointerUp += () => _told.Add("release");
        Pass(0.1);
    }

    /// <summary>
    /// The limit between tap and look lies between 0.5 and 1.2 seconds. A press that slides off
    /// before it gives nothing, neither during the 2 seconds outside nor at the release.
    /// </summary>
    [Theory]
    [InlineData(0.5, false, "tap")]
    [InlineData(1.2, false, "hold release")]
    [InlineData(0.5, true, "")]
    public void A_press_is_a_tap_or_a_look(double seconds, bool slidesOff, string told)
    {
        _stage.Pointer.Press(Vector2.Zero);
        Pass(seconds);
        if (slidesOff)
        {
            // The card is 100 wide, so 300 lies well outside it.
            _stage.Pointer.Move(new Vector2(300, 0));
            Pass(2);
        }

        _stage.Pointer.Release(slidesOff ? new Vector2(300, 0) : Vector2.Zero);
        Pass(0.1);
        Assert.Equal(told, string.Join(' ', _told));
    }

    [Fact]
    public void A_look_lasts_until_the_release_wherever_that_is()
    {
        _stage.Pointer.Press(Vector2.Zero);
        Pass(1.2);
        _stage.Pointer.Move(new Vector2(300, 0));
        Pass(1);
        // A further second outside the card neither ends the look nor starts another.
        Assert.Equal(["hold"], _told);
        _stage.Pointer.Release(new Vector2(300, 0));
        Pass(0.1);
        Assert.Equal(["hold", "release"], _told);
    }

    private void Pass(double seconds)
    {
        // Small steps let a press age gradually, as in real frames: 1.2 seconds are about 60
        // ticks.
        for (var past = 0.0; past < seconds; past += 0.02)
            _stage.Tick(0.02);
    }
}
