using System.Numerics;

namespace Mofeng.Engine.Core;

/// <summary>Which sides follow the parent's size.</summary>
[Flags]
public enum Stretch
{
    None = 0,
    Width = 1,
    Height = 2,
    Both = 3,
}

public sealed partial class Element
{
    private Stage? _stage;
    private Vector2 _position;
    private Vector2 _size = new(100, 100);
    private Vector2 _anchor = new(0.5f, 0.5f);
    private Vector2 _pivot = new(0.5f, 0.5f);
    private Vector2 _scale = Vector2.One;
    private Vector2 _shift;
    private float _rotation;
    private Stretch _stretch;
    private Matrix3x2 _world;
    private bool _worldIsKnown;

    /// <summary>From the parent's anchor point to this element's pivot, y upward.</summary>
    public Vector2 Position
    {
        get => _position;
        set
        {
            if (_position == value)
                return;
            _position = value;
            Moved();
        }
    }

    /// <summary>Added to the position for a passing effect, so that layouts and tweens may set the position meanwhile.</summary>
    public Vector2 Shift
    {
        get => _shift;
        set
        {
            if (_shift == value)
                return;
            _shift = value;
            Moved();
        }
    }

    /// <summary>Own size; on a stretched side what is added to the parent's size, so -40 leaves 20 free at both ends.</summary>
    public Vector2 Size
    {
        get => _size;
        set
        {
            if (_size == value)
                return;
            _size = value;
            SizeMayHaveChanged();
            Moved();
        }
    }

    public Stretch Stretch
    {
        get => _stretch;
        set
        {
            if (_stretch == value)
                return;
            _stretch = value;
            SizeMayHaveChanged();
            Moved();
        }
    }

    /// <summary>Point of the parent that the position counts from: (0, 0) is its lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Anchor
    {
        get => _anchor;
        set
        {
            if (_anchor == value)
                return;
            _anchor = value;
            Moved();
        }
    }

    /// <summary>
    /// The point of this element that stands at <see cref="Position"/>, and around which the element turns and grows. 0, 0 is its lower
    /// left corner and 1, 1 its upper right one.
    /// </summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value)
                return;
            _pivot = value;
            Moved();
        }
    }

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale == value)
                return;
            _scale = value;
            Moved();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
                return;
            _rotation = value;
            Moved();
        }
    }

    /// <summary>The size on the screen's canvas before scaling, stretched sides included.</summary>
    public Vector2 ActualSize
    {
        get
        {
            if (_stretch == Stretch.None || Parent is null)
                return _size;
            var parent = Parent.ActualSize;
            return new Vector2(
                (_stretch & Stretch.Width) != 0 ? parent.X + _size.X : _size.X,
                (_stretch & Stretch.Height) != 0 ? parent.Y + _size.Y : _size.Y);
        }
    }

    /// <summary>Lower left corner, counted from the pivot.</summary>
    public Vector2 LocalMin => -_pivot * ActualSize;

    /// <summary>The pivot's place on the root: canvas units, or map units below the stage's map.</summary>
    public Vector2 WorldPosition
    {
        get => World.Translation;
        set
        {
            if (Parent is null)
                return;
            Matrix3x2.Invert(Parent.World, out var inverse);
            Position = Vector2.Transform(value, inverse) - AnchorPoint(Parent);
        }
    }

    /// <summary>From this element's space (origin at the pivot) to the root's.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (_worldIsKnown)
                return _world;
            _world = Local;
            if (Parent is not null)
                _world *= Parent.World;
            _worldIsKnown = true;
            return _world;
        }
    }

    private Matrix3x2 Local
    {
        get
        {
            var place = _position + _shift;
            if (Parent is not null)
                place += AnchorPoint(Parent);
            var turn = _rotation == 0 ? Matrix3x2.Identity : Matrix3x2.CreateRotation(_rotation * MathF.PI / 180);
            return Matrix3x2.CreateScale(_scale) * turn * Matrix3x2.CreateTranslation(place);
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 world) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(world, inverse) : new Vector2(float.NaN);

    /// <summary>Whether a point lies inside this element's rectangle.</summary>
    public bool Contains(Vector2 world)
    {
        var point = ToLocal(world) - LocalMin;
        var size = ActualSize;
        return point.X >= 0 && point.Y >= 0 && point.X < size.X && point.Y < size.Y;
    }

    /// <summary>The corners on the root: lower left, upper left, upper right, lower right.</summary>
    public void WorldCorners(Span<Vector2> corners)
    {
        Vector2 min = LocalMin, max = min + ActualSize;
        corners[0] = ToWorld(min);
        corners[1] = ToWorld(new Vector2(min.X, max.Y));
        corners[2] = ToWorld(max);
        corners[3] = ToWorld(new Vector2(max.X, min.Y));
    }

    private Vector2 AnchorPoint(Element parent) => (_anchor - parent._pivot) * parent.ActualSize;

    private void Moved()
    {
        ForgetWorld();
        Redraw();
    }

    private void ForgetWorld()
    {
        if (!_worldIsKnown)
            return; // then the children's places are unknown, too
        _worldIsKnown = false;
        foreach (var child in _children)
            child.ForgetWorld();
    }

    private void TakeGeometry(Element other)
    {
        (_position, _size, _anchor, _pivot) = (other._position, other._size, other._anchor, other._pivot);
        (_scale, _rotation, _stretch) = (other._scale, other._rotation, other._stretch);
    }
}
