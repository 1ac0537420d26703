using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Mofeng.Engine.Core;
using Vector2 = System.Numerics.Vector2;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Hands mouse, keys, text and the window's own events to the stage. The mouse comes from the event queue and not from its state
/// at the next frame: a tap on a touchpad is shorter than a frame and would be lost.
/// </summary>
internal sealed unsafe class WindowInput
{
    /// <summary>The buffer behind a window takes on the new size only with the next picture shown, sometimes one later.</summary>
    private const int FramesAfterExposure = 3;

    private static WindowInput? _watching;

    private readonly Stage _stage;
    private int _exposedFrames = FramesAfterExposure;

    public WindowInput(Stage stage, GameWindow window)
    {
        _stage = stage;
        window.KeyDown += (_, pressed) => stage.Keyboard.Press(KeyNames.Of(pressed.Key), KeyNames.HeldModifiers);
        window.KeyUp += (_, released) => stage.Keyboard.Release(KeyNames.Of(released.Key));
        window.TextInput += (_, typed) =>
        {
            if (!char.IsControl(typed.Character))
                stage.Keyboard.Type(typed.Character.ToString());
        };
        _watching = this;
        Sdl.Watch(&Watch);
        Sdl.StopTextInput(); // else an input method swallows the keys of a page without a field
    }

    /// <summary>Nobody can see the window.</summary>
    public bool IsMinimised { get; private set; }

    /// <summary>Whether the window has lost its picture, under another window or by a change of its size.</summary>
    public bool TakeExposure()
    {
        if (_exposedFrames == 0)
            return false;
        _exposedFrames--;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Watch(void* _, byte* happened)
    {
        _watching?.Take(happened);
        return 1;
    }

    // Offsets as the window library lays its events out: type, time stamp, window and then what belongs to the kind.
    private void Take(byte* happened)
    {
        const uint WindowEvent = 0x200, MouseMoved = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403;
        const byte LeftButton = 1;
        switch (*(uint*)happened)
        {
            case WindowEvent:
                TakeWindowEvent(happened[12]);
                break;
            case MouseMoved:
                _stage.Pointer.Move(OnCanvas(happened + 20));
                break;
            case MouseDown when happened[16] == LeftButton:
                _stage.Pointer.Press(OnCanvas(happened + 20));
                break;
            case MouseUp when happened[16] == LeftButton:
                _stage.Pointer.Release(OnCanvas(happened + 20));
                break;
            case MouseWheel:
                _stage.Pointer.Turn(*(int*)(happened + 20));
                break;
        }
    }

    private void TakeWindowEvent(byte kind)
    {
        const byte Exposed = 3, SizeChanged = 6, Minimised = 7, Restored = 9;
        switch (kind)
        {
            case Exposed or SizeChanged:
                _exposedFrames = FramesAfterExposure;
                break;
            case Minimised:
                IsMinimised = true;
                _stage.TellPaused(true);
                break;
            case Restored when IsMinimised: // and not only made smaller again
                IsMinimised = false;
                _exposedFrames = FramesAfterExposure;
                _stage.TellPaused(false);
                break;
        }
    }

    private Vector2 OnCanvas(byte* point) =>
        CanvasView.For(_stage.Host.WindowSize).ToCanvas(new Vector2(*(int*)point, *(int*)(point + 4)));
}
