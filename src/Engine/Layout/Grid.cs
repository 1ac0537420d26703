/*
 * Lays out the active children in equal cells, filling one line before it begins the next.
 * PreferredSize and Arrange share ColumnsIn and SizeOf, so the size asked for matches the block
 * that is placed. Arrange then spreads the room left over by the shares of the alignment.
 */
using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Layout;

/// <summary>Children of one size, line by line from the upper left corner.</summary>
public sealed class Grid : Arrangement
{
    private Vector2 _cell = new(112, 112), _spacing;
    private int _columns;

    /// <summary>The size that every child gets.</summary>
    [Setting]
    public Vector2 Cell { get => _cell; set => Change(ref _cell, value); }

    [Setting]
    public Vector2 Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>0 takes as many as fit into the width.</summary>
    [Setting]
    public int Columns { get => _columns; set => Change(ref _columns, value); }

    public override Vector2 PreferredSize
    {
        get
        {
            int count = CountShown(), columns = Math.Min(count, ColumnsIn(Inner.X));
            return SizeOf(columns, count) + Edges;
        }
    }

    public override void Arrange()
    {
        var room = Inner;
        int columns = ColumnsIn(room.X), count = CountShown(), placed = 0;
        var free = room - SizeOf(Math.Min(columns, count), count);
        for (var i = 0; i < Element.Children.Count; i++)
        {
            var child = Element.Children[i];
            if (!child.Active)
                continue;
            Preferred.Resize(child, _cell.X, _cell.Y);
            var step = _cell + _spacing;
            Put(child, (free.X * Share(Along)) + (placed % columns * step.X), (free.Y * Share(Across)) + (placed / columns * step.Y));
            placed++;
        }
    }

    /// <summary>
    /// n cells have n - 1 gaps, so one spacing is added first: (344 + 4) / (112 + 4) = 3. The 0.01
    /// absorbs rounding when cells fit exactly.
    /// </summary>
    private int ColumnsIn(float width) =>
        _columns > 0 ? _columns : Math.Max(1, (int)((width + _spacing.X + 0.01f) / Math.Max(1, _cell.X + _spacing.X)));

    private Vector2 SizeOf(int columns, int count)
    {
        // PreferredSize passes 0 columns when nothing is shown, which the division below could not
        // take.
        if (count == 0)
            return Vector2.Zero;
        // Rounds up: 7 children in 3 columns need 9 / 3 = 3 lines.
        var rows = (count + columns - 1) / columns;
        return new Vector2(columns, rows) * (_cell + _spacing) - _spacing;
    }

    private int CountShown()
    {
        var count = 0;
        for (var i = 0; i < Element.Children.Count; i++)
            if (Element.Children[i].Active)
                count++;
        return count;
    }
}
