using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Draw;

/// <summary>Something visible. Whether it also catches the pointer is its own choice.</summary>
public abstract class Graphic : Component
{
    private Rgba _colour = Rgba.White;

    [Setting]
    public Rgba Colour
    {
        get => _colour;
        set
        {
            if (_colour == value)
                return;
            _colour = value;
            Redraw();
        }
    }

    /// <summary>Catches presses, so that they do not reach what lies behind it.</summary>
    [Setting]
    public bool Solid { get; set; }

    /// <summary>For shapes that let the pointer through in places. The point is in the element's own space.</summary>
    public virtual bool Covers(Vector2 local) => true;

    protected internal abstract void Paint(Painter painter);
}

/// <summary>Cuts off what its children show outside the element's rectangle. Presses do not reach them there either.</summary>
public sealed class Clip : Component;
