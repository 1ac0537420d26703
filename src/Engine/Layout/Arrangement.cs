using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Layout;

/// <summary>Where children stand when there is more room than they need. Start means at the left, or at the top.</summary>
public enum Place
{
    Start,
    Centre,
    End,
}

/// <summary>Places the shown children of its element; hidden ones take no room.</summary>
public abstract class Arrangement : Component, ILayoutRule, IMeasured
{
    private Border _padding;
    private Place _across, _along;

    /// <summary>Free edge: left, top, right, bottom.</summary>
    [Setting]
    public Border Padding { get => _padding; set => Change(ref _padding, value); }

    /// <summary>Where the children stand along the row or column, if they do not fill it.</summary>
    [Setting]
    public Place Along { get => _along; set => Change(ref _along, value); }

    /// <summary>Where each child stands across the row or column.</summary>
    [Setting]
    public Place Across { get => _across; set => Change(ref _across, value); }

    public abstract Vector2 PreferredSize { get; }

    protected Vector2 Edges => new(_padding.Left + _padding.Right, _padding.Top + _padding.Bottom);

    /// <summary>Room for the children.</summary>
    protected Vector2 Inner => Vector2.Max(Vector2.Zero, Element.ActualSize - Edges);

    public abstract void Arrange();

    protected static float Share(Place place) => (int)place / 2f;

    /// <summary>Places a child by the upper left corner it shall have inside the padding, y downward.</summary>
    protected void Put(Element child, float x, float y) =>
        Preferred.Place(child, new Vector2(_padding.Left + x, Element.ActualSize.Y - _padding.Top - y - child.ActualSize.Y));

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayout();
    }
}
