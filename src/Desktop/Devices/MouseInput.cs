using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// Takes the mouse from the queue of events. Asked only once a frame for the state of its buttons, it would miss a tap on a touchpad, which
/// can be shorter than a frame.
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
