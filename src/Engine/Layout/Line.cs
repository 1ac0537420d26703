using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Layout;

/// <summary>Places children one after the other, as a row or as a column.</summary>
public abstract class Line(bool isUpright) : Arrangement
{
    private float _spacing;
    private bool _sizeChildren;

    [Setting]
    public float Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Gives each child the size that its content needs, but across the line not more than there is room.</summary>
    [Setting]
    public bool SizeChildren { get => _sizeChildren; set => Change(ref _sizeChildren, value); }

    public override Vector2 PreferredSize
    {
        get
        {
            var (length, breadth) = Measure(preferred: _sizeChildren);
            return Turn(length, breadth) + Edges;
        }
    }

    public override void Arrange()
    {
        var room = Inner;
        if (_sizeChildren)
            FitChildren(room);
        var (length, _) = Measure(preferred: false);
        var at = (AlongOf(room) - length) * Share(Along);
        for (var i = 0; i < Element.Children.Count; i++)
        {
            var child = Element.Children[i];
            if (!child.Active)
                continue;
            var aside = (AcrossOf(room) - AcrossOf(child.ActualSize)) * Share(Across);
            if (isUpright)
                Put(child, aside, at);
            else
                Put(child, at, aside);
            at += AlongOf(child.ActualSize) + _spacing;
        }
    }

    private void FitChildren(Vector2 room)
    {
        for (var i = 0; i < Element.Children.Count; i++)
        {
            var child = Element.Children[i];
            if (!child.Active)
                continue;
            var width = Preferred.Of(child).X;
            Preferred.Resize(child, isUpright ? Math.Min(width, room.X) : width, null);
            var height = Preferred.Of(child).Y; // the height of a text depends on the width that it has now
            Preferred.Resize(child, null, isUpright ? height : Math.Min(height, room.Y));
        }
    }

    private (float Length, float Breadth) Measure(bool preferred)
    {
        float length = 0, breadth = 0;
        var isFirst = true;
        for (var i = 0; i < Element.Children.Count; i++)
        {
            var child = Element.Children[i];
            if (!child.Active)
                continue;
            var size = preferred ? Preferred.Of(child) : child.ActualSize;
            length += AlongOf(size) + (isFirst ? 0 : _spacing);
            isFirst = false;
            breadth = Math.Max(breadth, AcrossOf(size));
        }

        return (length, breadth);
    }

    private float AlongOf(Vector2 size) => isUpright ? size.Y : size.X;

    private float AcrossOf(Vector2 size) => isUpright ? size.X : size.Y;

    private Vector2 Turn(float length, float breadth) => isUpright ? new Vector2(breadth, length) : new Vector2(length, breadth);
}

/// <summary>Children side by side, the first one at the left.</summary>
public sealed class Row() : Line(isUpright: false);

/// <summary>Children one below the other, the first one above.</summary>
public sealed class Column() : Line(isUpright: true);
