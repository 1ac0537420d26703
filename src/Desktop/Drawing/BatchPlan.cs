using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;

namespace Mofeng.Desktop.Drawing;

/// <summary>Quads that one drawing call can show. Opaque ones need not be mixed with what lies under them.</summary>
internal readonly record struct Batch(int Texture, PixelRect Clip, int FirstQuad, int QuadCount, bool IsOpaque);

/// <summary>
/// Sorts a draw list into fewer drawing calls. A page alternates between pictures and texts, and each change of the texture costs as much
/// as dozens of quads. So quads join an earlier call with the same texture, unless something drawn in between overlaps them. What lies
/// below an opaque picture that fills the whole area is left out, since each layer costs milliseconds without a graphics card.
/// </summary>
internal sealed class BatchPlan(Predicate<int> isOpaque)
{
    private const int None = -1;

    private Run[] _runs = new Run[256];
    private Open[] _open = new Open[64];
    private Batch[] _batches = new Batch[64];
    private Vertex[] _corners = new Vertex[4096];
    private int _openCount;

    public ReadOnlySpan<Batch> Batches => _batches.AsSpan(0, _openCount);

    /// <summary>Corners in the order of the batches. Longer than what is in use.</summary>
    public Vertex[] Corners => _corners;

    public void Make(DrawList list)
    {
        _openCount = 0;
        var commands = list.Commands;
        if (_runs.Length < commands.Length)
            _runs = new Run[commands.Length * 2];
        var (first, hidden) = Lowest(list);
        for (var i = first; i < commands.Length; i++)
        {
            var command = commands[i];
            if (i == first)
                command = command with { FirstQuad = command.FirstQuad + hidden, QuadCount = command.QuadCount - hidden };
            _runs[i] = new Run(command, list.Vertices, isOpaque(command.Texture));
            Place(i, command);
        }

        Gather(list.Vertices);
    }

    /// <summary>
    /// Finds the last opaque quad that fills the whole area and so hides all before it: its command, and its place within the command.
    /// </summary>
    private (int Command, int Quad) Lowest(DrawList list)
    {
        for (var i = list.Commands.Length - 1; i >= 0; i--)
        {
            ref readonly var command = ref list.Commands[i];
            if (command.Clip != list.Area || !isOpaque(command.Texture))
                continue;
            for (var quad = command.QuadCount - 1; quad >= 0; quad--)
                if (Fills(list.Area, list.Vertices.Slice((command.FirstQuad + quad) * 4, 4)))
                    return (i, quad);
        }

        return (0, 0);
    }

    private static bool Fills(PixelRect area, ReadOnlySpan<Vertex> corners)
    {
        const float Half = 0.49f; // a pixel counts as covered when its middle is
        var (a, b, c, d) = (corners[0], corners[1], corners[2], corners[3]);
        return IsSolid(a) && IsSolid(b) && IsSolid(c) && IsSolid(d) && a.X == d.X && a.Y == b.Y && b.X == c.X && c.Y == d.Y &&
               a.X <= area.X + Half && a.Y <= area.Y + Half && c.X >= area.Right - Half && c.Y >= area.Bottom - Half;
    }

    private static bool IsSolid(in Vertex corner) => corner.Colour >> 24 == byte.MaxValue;

    private void Place(int run, in DrawCommand command)
    {
        for (var i = _openCount - 1; i >= 0; i--)
        {
            ref var batch = ref _open[i];
            if (batch.Texture == command.Texture && batch.Clip == command.Clip)
            {
                _runs[batch.Last].Next = run;
                batch.Last = run;
                return;
            }

            if (Overlaps(batch.First, _runs[run]))
                break;
        }

        if (_openCount == _open.Length)
            Array.Resize(ref _open, _openCount * 2);
        _open[_openCount++] = new Open { Texture = command.Texture, Clip = command.Clip, First = run, Last = run };
    }

    private bool Overlaps(int first, in Run run)
    {
        for (var i = first; i != None; i = _runs[i].Next)
        {
            ref readonly var other = ref _runs[i];
            if (other.Left < run.Right && run.Left < other.Right && other.Top < run.Bottom && run.Top < other.Bottom)
                return true;
        }

        return false;
    }

    private void Gather(ReadOnlySpan<Vertex> corners)
    {
        if (_corners.Length < corners.Length)
            _corners = new Vertex[corners.Length * 2];
        if (_batches.Length < _open.Length)
            _batches = new Batch[_open.Length];
        var quad = 0;
        for (var i = 0; i < _openCount; i++)
        {
            var first = quad;
            var opaque = true;
            for (var run = _open[i].First; run != None; run = _runs[run].Next)
            {
                ref readonly var from = ref _runs[run];
                corners.Slice(from.FirstQuad * 4, from.QuadCount * 4).CopyTo(_corners.AsSpan(quad * 4));
                quad += from.QuadCount;
                opaque &= from.IsOpaque;
            }

            _batches[i] = new Batch(_open[i].Texture, _open[i].Clip, first, quad - first, opaque);
        }
    }

    private struct Open
    {
        public int Texture, First, Last;
        public PixelRect Clip;
    }

    /// <summary>The quads of a command with the rectangle that they cover.</summary>
    private struct Run
    {
        public readonly float Left = float.MaxValue, Top = float.MaxValue, Right = float.MinValue, Bottom = float.MinValue;
        public readonly int FirstQuad, QuadCount;
        public readonly bool IsOpaque;
        public int Next = None;

        public Run(in DrawCommand command, ReadOnlySpan<Vertex> corners, bool isOpaque)
        {
            (FirstQuad, QuadCount, IsOpaque) = (command.FirstQuad, command.QuadCount, isOpaque);
            foreach (ref readonly var corner in corners.Slice(FirstQuad * 4, QuadCount * 4))
            {
                (Left, Right) = (Math.Min(Left, corner.X), Math.Max(Right, corner.X));
                (Top, Bottom) = (Math.Min(Top, corner.Y), Math.Max(Bottom, corner.Y));
                IsOpaque &= IsSolid(corner);
            }
        }
    }
}
