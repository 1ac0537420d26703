using System.Runtime.InteropServices;

namespace Mofeng.Engine.Draw;

/// <summary>
/// Knows which parts of a texture are not clear. A picture as large as the screen may consist of two banners and much air. Without a
/// graphics card, drawing the air would take as long as drawing the banners, so it is left out.
/// </summary>
public sealed class Coverage
{
    /// <summary>Pixels of a cell's side.</summary>
    private const int Cell = 32;

    private readonly bool[] _isFilled;
    private readonly int _columns, _rows;

    /// <param name="pixels">RGBA rows.</param>
    public Coverage(ReadOnlySpan<byte> pixels, int width, int height)
    {
        (_columns, _rows) = ((width + Cell - 1) / Cell, (height + Cell - 1) / Cell);
        _isFilled = new bool[_columns * _rows];
        var colours = MemoryMarshal.Cast<byte, uint>(pixels);
        for (var row = 0; row < _rows; row++)
            for (var column = 0; column < _columns; column++)
                _isFilled[(row * _columns) + column] = IsFilled(colours, width, height, column * Cell, row * Cell);
    }

    /// <summary>The filled parts of an area, in pixels of the texture. None overlaps another.</summary>
    public List<PartOfTexture> PartsOf(PartOfTexture area)
    {
        List<PartOfTexture> parts = [];
        var (x, y, right, bottom) = area;
        for (var row = y / Cell; row * Cell < bottom; row++)
        {
            int top = Math.Max(y, row * Cell), end = Math.Min(bottom, (row + 1) * Cell);
            for (var column = x / Cell; column * Cell < right; column++)
            {
                var first = column;
                while (column * Cell < right && _isFilled[(row * _columns) + column])
                    column++;
                if (column > first)
                    Add(new PartOfTexture(Math.Max(x, first * Cell), top, Math.Min(right, column * Cell), end));
            }
        }

        return parts;

        void Add(PartOfTexture part)
        {
            var above = parts.FindIndex(other => other.Bottom == part.Top && other.Left == part.Left && other.Right == part.Right);
            if (above < 0)
                parts.Add(part);
            else
                parts[above] = parts[above] with { Bottom = part.Bottom };
        }
    }

    /// <summary>Also true when only a pixel next to the cell is filled: when the picture is scaled, that pixel colours the cell's edge.</summary>
    private static bool IsFilled(ReadOnlySpan<uint> colours, int width, int height, int x, int y)
    {
        int left = Math.Max(0, x - 1), right = Math.Min(width, x + Cell + 1), bottom = Math.Min(height, y + Cell + 1);
        for (var line = Math.Max(0, y - 1); line < bottom; line++)
            if (colours[((line * width) + left)..((line * width) + right)].ContainsAnyExcept(0u))
                return true;
        return false;
    }
}

/// <summary>In pixels, from the upper left corner.</summary>
public readonly record struct PartOfTexture(int Left, int Top, int Right, int Bottom);
