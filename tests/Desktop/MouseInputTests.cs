/*
 * Feeds hand-made mouse events to the input and reads from the stage whether the pointer is down.
 */
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Desktop;

public sealed unsafe class MouseInputTests
{
    private const uint Down = 0x401, Up = 0x402;
    private const byte Left = 1, Right = 3;

    private readonly Stage _stage = new(new SilentHost());

    [Fact]
    public void Only_the_left_button_presses()
    {
        var mouse = new MouseInput(_stage);
        // The state carries over from one event to the next: releasing the right button must leave
        // the left one pressed.
        Assert.Equal([false, true, true, false], new[] { IsDown(Down, Right), IsDown(Down, Left), IsDown(Up, Right), IsDown(Up, Left) });

        bool IsDown(uint type, byte button)
        {
            // The event is built byte by byte: its type fills the first four bytes, and the button
            // is at byte 16.
            var happened = stackalloc byte[56];
            *(uint*)happened = type;
            happened[16] = button;
            mouse.Take(happened);
            _stage.Tick(1 / 30.0);
            return _stage.Pointer.IsDown;
        }
    }
}
