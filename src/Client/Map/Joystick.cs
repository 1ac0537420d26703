using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Client.Map;

public enum Dicrection
{
    NON = 0,
    TOP = 1,
    BOTTOM = 2,
    LEFT = 3,
    RIGHT = 4,
}

/// <summary>The round pad in the corner. Held to one side, it walks the hero that way.</summary>
public sealed class Joystick : Component, IPointerDown, IPointerUp, IPointerDrag
{
    /// <summary>The direction in which the pad is held at the moment.</summary>
    public static Dicrection dicrection;

    [Part("Knob")] private readonly Engine.Core.Element _knob = null!;

    /// <summary>In units. Nearer to the middle, the pad gives no direction.</summary>
    [Setting]
    public float DeadZone { get; set; } = 20;

    /// <summary>In units: how far the knob can be pulled from the middle.</summary>
    [Setting]
    public float Reach { get; set; } = 70;

    public void PointerDown(PointerEvent at) => Lean(at.Point);

    public void PointerUp(PointerEvent at) => Rest();

    public void DragBegin(PointerEvent at) => Lean(at.Point);

    public void Drag(PointerEvent at) => Lean(at.Point);

    public void DragEnd(PointerEvent at) => Rest();

    protected override void Enabled() => Rest();

    protected override void Disabled() => dicrection = Dicrection.NON;

    private void Lean(Vector2 canvas)
    {
        var way = Element.ToLocal(canvas) - Element.LocalMin - (Element.ActualSize / 2);
        var length = way.Length();
        _knob.Position = length > Reach ? way * (Reach / length) : way;
        dicrection =
            length < DeadZone ? Dicrection.NON :
            MathF.Abs(way.X) > MathF.Abs(way.Y) ? (way.X < 0 ? Dicrection.LEFT : Dicrection.RIGHT) :
            way.Y < 0 ? Dicrection.BOTTOM : Dicrection.TOP;
    }

    private void Rest()
    {
        _knob.Position = Vector2.Zero;
        dicrection = Dicrection.NON;
    }
}
