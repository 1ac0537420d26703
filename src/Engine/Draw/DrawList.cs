using System.Numerics;
using System.Runtime.InteropServices;
using Mofeng.Engine.Host;

namespace Mofeng.Engine.Draw;

/// <summary>A corner in window pixels, y downward.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public float X, Y;
    public uint Colour;
    public float U, V;
}

/// <summary>A run of quads that share a texture and a clipping area.</summary>
public readonly record struct DrawCommand(int Texture, PixelRect Clip, int FirstQuad, int QuadCount);

/// <summary>What a frame shows: four vertices a quad (top left, top right, bottom right, bottom left), in drawing order.</summary>
public sealed class DrawList
{
    private Vertex[] _vertices = new Vertex[4096];
    private DrawCommand[] _commands = new DrawCommand[64];
    private int _commandCount;
    private PixelRect _clip;

    /// <summary>The area of the window that is drawn at all; everything outside of it stays dark.</summary>
    public PixelRect Area { get; private set; }

    public int QuadCount { get; private set; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, QuadCount * 4);

    public ReadOnlySpan<DrawCommand> Commands => _commands.AsSpan(0, _commandCount);

    /// <summary>Quads added from now on show only inside this area.</summary>
    public PixelRect Clip
    {
        get => _clip;
        set => _clip = value;
    }

    public void Reset(PixelRect area)
    {
        QuadCount = 0;
        _commandCount = 0;
        Area = _clip = area;
    }

    public void Quad(int texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float u0, float v0, float u1, float v1, uint colour) =>
        Quad(texture, a, b, c, d, u0, v0, u1, v1, colour, colour);

    /// <summary>A quad whose colour changes evenly from its left side to its right one.</summary>
    public void Quad(int texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float u0, float v0, float u1, float v1, uint left, uint right)
    {
        var v = Reserve(texture);
        v[0] = new Vertex { X = a.X, Y = a.Y, Colour = left, U = u0, V = v0 };
        v[1] = new Vertex { X = b.X, Y = b.Y, Colour = right, U = u1, V = v0 };
        v[2] = new Vertex { X = c.X, Y = c.Y, Colour = right, U = u1, V = v1 };
        v[3] = new Vertex { X = d.X, Y = d.Y, Colour = left, U = u0, V = v1 };
    }

    /// <summary>Makes room for one quad. The caller fills all four vertices.</summary>
    public Span<Vertex> Reserve(int texture)
    {
        if (_commandCount > 0 && _commands[_commandCount - 1] is var last && last.Texture == texture && last.Clip == _clip)
        {
            _commands[_commandCount - 1] = last with { QuadCount = last.QuadCount + 1 };
        }
        else
        {
            if (_commandCount == _commands.Length)
                Array.Resize(ref _commands, _commandCount * 2);
            _commands[_commandCount++] = new DrawCommand(texture, _clip, QuadCount, 1);
        }

        var first = QuadCount * 4;
        if (first + 4 > _vertices.Length)
            Array.Resize(ref _vertices, _vertices.Length * 2);
        QuadCount++;
        return _vertices.AsSpan(first, 4);
    }
}
