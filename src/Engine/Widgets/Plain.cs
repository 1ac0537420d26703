using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Widgets;

/// <summary>A rectangle of one colour. With <see cref="Rgba.Clear"/> it is an unseen area that catches the pointer.</summary>
public sealed class Plain : Graphic
{
    public Plain() => Solid = true;

    protected internal override void Paint(Painter painter)
    {
        if (Colour.A == 0)
            return;
        var (min, max) = painter.OnPixels(Element.LocalMin, Element.LocalMin + Element.ActualSize);
        painter.Shape(new(min.X, max.Y), max, new(max.X, min.Y), min, Colour);
    }
}
