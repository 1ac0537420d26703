using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop.Devices;

/// <summary>Hands mouse, keys, text and the window's own events to the stage.</summary>
internal sealed unsafe class WindowInput
{
    /// <summary>
    /// After the window was covered or resized, so many frames are shown again: its buffer takes on the new size only one or two pictures
    /// later.
    /// </summary>
    private const int FramesAfterExposure = 3;

    private static WindowInput? _watching;

    private readonly Stage _stage;
    private readonly MouseInput _mouse;
    private int _exposedFrames = FramesAfterExposure;

    public WindowInput(Stage stage, GameWindow window)
    {
        _stage = stage;
        _mouse = new MouseInput(stage);
        window.KeyDown += (_, pressed) => stage.Keyboard.Press(KeyNames.Of(pressed.Key), KeyNames.HeldModifiers);
        window.KeyUp += (_, released) => stage.Keyboard.Release(KeyNames.Of(released.Key));
        window.TextInput += (_, typed) =>
        {
            if (!char.IsControl(typed.Character))
                stage.Keyboard.Type(typed.Character.ToString());
        };
        _watching = this;
        Sdl.Watch(&Watch);
        Sdl.StopTextInput(); // otherwise an input method takes the keys, even on a page without a text field
    }

    public bool IsMinimised { get; private set; }

    /// <summary>Whether the picture must be shown again, because the window was covered or resized.</summary>
    public bool IsExposed => _exposedFrames > 0;

    /// <summary>To be called when a picture has been shown. A frame that still waits for its textures shows none, and must not count.</summary>
    public void NotePicture() => _exposedFrames = Math.Max(0, _exposedFrames - 1);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Watch(void* _, byte* happened)
    {
        _watching?.Take(happened);
        return 1;
    }

    internal void Take(byte* happened)
    {
        const uint WindowEvent = 0x200, TextEditing = 0x302;
        switch (*(uint*)happened)
        {
            case WindowEvent:
                TakeWindowEvent(happened[12]);
                break;
            case TextEditing:
                _stage.Keyboard.Compose(Marshal.PtrToStringUTF8((nint)(happened + 12))!);
                break;
            default:
                _mouse.Take(happened);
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
            case Restored when IsMinimised: // the same event also comes after full size
                IsMinimised = false;
                _exposedFrames = FramesAfterExposure;
                _stage.TellPaused(false);
                break;
        }
    }
}
