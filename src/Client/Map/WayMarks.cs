using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>The dashes on the ground that show the way still to be walked.</summary>
public sealed class WayMarks : Graphic
{
    private readonly List<Vector2> _corners = [];

    [Setting]
    public Sprite? Picture { get; set; }

    /// <summary>Length and width of a dash, in map units.</summary>
    [Setting]
    public Vector2 Dash { get; set; } = new(0.2f, 0.06f);

    /// <summary>In map units: how far the middle of one dash is from that of the next.</summary>
    [Setting]
    public float Distance { get; set; } = 0.3f;

    /// <param name="step">Where the step under way ends, if there is one.</param>
    internal void Show(Vector2 hero, Stack<Cell>? way, Vector2? step)
    {
        var before = _corners.Count;
        _corners.Clear();
        if (way is { Count: > 0 })
        {
            _corners.Add(hero);
            if (step is { } next)
                _corners.Add(next);
            foreach (var cell in way)
                _corners.Add(MyAStar.Centre(cell.x, cell.y));
        }

        if (before + _corners.Count > 0)
            Redraw();
    }

    protected override void Paint(Painter painter)
    {
        // The dashes are counted from the goal, so they stay in place while the hero walks over them.
        var next = Distance;
        for (var i = _corners.Count - 1; i > 0; i--)
        {
            Vector2 end = _corners[i], side = _corners[i - 1] - end;
            float length = side.Length(), degrees = MathF.Atan2(side.Y, side.X) * 180 / MathF.PI;
            for (; next < length; next += Distance)
                painter.Turned(Picture, end + (side * (next / length)), Dash, degrees, Colour);
            next -= length;
        }
    }
}
