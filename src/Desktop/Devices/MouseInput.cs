using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// The mouse. It comes from the event queue and not from its state at the next frame: a tap on a touchpad is shorter than a frame
/// and would be lost.
/// </summary>
internal sealed unsafe class MouseInput(Stage stage)
{
    /// <param name="happened">As the window library lays its events out: type, time stamp, window, mouse and then what belongs to the kind.</param>
    public void Take(byte* happened)
    {
        const uint Moved = 0x400, Down = 0x401, Up = 0x402, Wheel = 0x403;
        const byte LeftButton = 1;
        switch (*(uint*)happened)
        {
            case Moved:
                stage.Pointer.Move(OnCanvas(happened + 20));
                break;
            case Down when happened[16] == LeftButton:
                stage.Pointer.Press(OnCanvas(happened + 20));
                break;
            case Up when happened[16] == LeftButton:
                stage.Pointer.Release(OnCanvas(happened + 20));
                break;
            case Wheel:
                stage.Pointer.Turn(*(int*)(happened + 20));
                break;
        }
    }

    private Vector2 OnCanvas(byte* point) =>
        CanvasView.For(stage.Host.WindowSize).ToCanvas(new Vector2(*(int*)point, *(int*)(point + 4)));
}
