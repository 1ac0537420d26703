using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Engine.Robot;

/// <summary>Finds out which parts of the present picture lie over which texts. Clear parts of a picture hide nothing.</summary>
internal sealed class Layers
{
    /// <summary>
    /// A letter counts as covered when all that lies over it hides at least this share of it. With less, a player can still read it.
    /// </summary>
    private const float Opaque = 0.85f;

    private readonly Stage _stage;
    private readonly Func<int, Func<Vector2, float>> _opacityOf;
    private readonly Dictionary<int, Func<Vector2, float>> _opacities = [];
    private readonly Dictionary<Element, int> _texts = [];
    private readonly List<Sheet> _sheets = [];
    private readonly Dictionary<Element, bool> _windows = [];

    private Layers(Stage stage, Func<int, Func<Vector2, float>> opacityOf) => (_stage, _opacityOf) = (stage, opacityOf);

    /// <param name="stage">The stage. Its picture is composed for this, but not drawn.</param>
    /// <param name="opacityOf">How much a texture hides at each point of it.</param>
    public static Layers Of(Stage stage, Func<int, Func<Vector2, float>> opacityOf)
    {
        var layers = new Layers(stage, opacityOf);
        var painted = new List<(Graphic Graphic, int End)>();
        layers.Sort(stage.Compose((graphic, end) => painted.Add((graphic, end))), painted);
        return layers;
    }

    /// <summary>
    /// The texts of pages that cannot be read completely, each with the element that covers it. Texts below a newer page are left out: the
    /// player is not meant to read them.
    /// </summary>
    public List<(Seen Text, Element Cover)> Covered(List<Seen> seen)
    {
        var covered = new List<(Seen, Element)>();
        for (var i = 0; i < seen.Count; i++)
            if (seen[i].Text.Length > 0 && seen[i].Element.IsBelow(_stage.Canvas) && CoverOf(seen[i]) is { } cover && !IsSaidAgain(seen, i))
                covered.Add((seen[i], cover));
        return covered;
    }

    /// <summary>Whether the same text lies exactly over this one: a chosen button has a second caption in another colour.</summary>
    private static bool IsSaidAgain(List<Seen> seen, int text) =>
        seen.FindIndex(text + 1, other => other.Text == seen[text].Text && Vector2.Distance(other.Middle, seen[text].Middle) < 1) >= 0;

    private void Sort(DrawList list, List<(Graphic Graphic, int End)> painted)
    {
        int command = 0, quad = 0;
        foreach (var (graphic, end) in painted)
        {
            if (graphic is Text)
                (_texts[graphic.Element], quad) = (_sheets.Count, end); // the strokes of letters hide little of what lies below them
            for (; quad < end; quad++)
            {
                while (quad >= list.Commands[command].FirstQuad + list.Commands[command].QuadCount)
                    command++;
                var corners = list.Vertices.Slice(quad * 4, 4);
                if (corners[0].Colour >> 24 > 0 || corners[1].Colour >> 24 > 0)
                    _sheets.Add(new Sheet(graphic.Element, list.Commands[command], corners));
            }
        }
    }

    private Element? CoverOf(Seen seen)
    {
        var text = seen.Element.Get<Text>();
        if (!_texts.TryGetValue(seen.Element, out var first))
            return null;
        var toWindow = CanvasView.For(_stage.Host.WindowSize).ToWindow;
        var corner = text.Corner;
        foreach (ref readonly var letter in text.Letters)
        {
            var middle = new Vector2(corner.X + letter.X + (letter.Advance / 2), corner.Y - letter.Y + (letter.Size / 3));
            var place = seen.Element.ToWorld(middle);
            if (letter.Codepoint > ' ' && IsInside(place, seen) && CoverAt(Vector2.Transform(place, toWindow), seen.Element, first) is { } cover)
                return cover;
        }

        return null;
    }

    private static bool IsInside(Vector2 place, Seen seen) =>
        place.X >= seen.Min.X && place.Y >= seen.Min.Y && place.X <= seen.Max.X && place.Y <= seen.Max.Y;

    private Element? CoverAt(Vector2 window, Element text, int first)
    {
        var light = 1f;
        for (var i = first; i < _sheets.Count; i++)
        {
            var sheet = _sheets[i];
            if (sheet.PointAt(window) is not { } point || IsMeant(text, sheet.Element))
                continue;
            light *= 1 - (sheet.Strength * OpacityOf(sheet.Texture)(point));
            if (light <= 1 - Opaque)
                return sheet.Element;
        }

        return null;
    }

    /// <summary>
    /// Whether the cover is meant to lie over the text, because it belongs to something that has come up: another page, a question, a card
    /// or a short message.
    /// </summary>
    private bool IsMeant(Element text, Element cover)
    {
        var branch = cover;
        while (branch.Parent is { } parent && !text.IsBelow(parent))
            branch = parent;
        if (!_windows.TryGetValue(branch, out var isWindow))
            _windows[branch] = isWindow = branch.Parent == _stage.Canvas || IsWindow(branch);
        return isWindow;
    }

    private Func<Vector2, float> OpacityOf(int texture)
    {
        if (!_opacities.TryGetValue(texture, out var opacity))
            _opacities[texture] = opacity = _opacityOf(texture);
        return opacity;
    }

    /// <summary>Whether the element, or one below it, is a window: Escape closes it, or it catches all presses on the screen.</summary>
    private static bool IsWindow(Element element) => element.Active
        && (element.GetOrNull<Shortcut>() is { Key: Key.Escape } || (element.GetOrNull<Graphic>() is { Solid: true } && FillsCanvas(element))
            || element.Children.Any(IsWindow));

    private static bool FillsCanvas(Element element)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        element.WorldCorners(corners);
        var half = (Stage.CanvasSize / 2) - Vector2.One;
        return corners[0].X <= -half.X && corners[0].Y <= -half.Y && corners[2].X >= half.X && corners[2].Y >= half.Y;
    }

    /// <summary>A rectangle with a part of a texture, as it is drawn in the window.</summary>
    private readonly struct Sheet
    {
        private readonly PixelRect _clip;
        private readonly Vector2 _corner, _across, _down, _from, _to;

        public Sheet(Element element, DrawCommand command, ReadOnlySpan<Vertex> corners)
        {
            (Element, Texture, _clip) = (element, command.Texture, command.Clip);
            _corner = new Vector2(corners[0].X, corners[0].Y);
            _across = new Vector2(corners[1].X, corners[1].Y) - _corner;
            _down = new Vector2(corners[3].X, corners[3].Y) - _corner;
            (_from, _to) = (new Vector2(corners[0].U, corners[0].V), new Vector2(corners[2].U, corners[2].V));
            Strength = Math.Min(corners[0].Colour >> 24, corners[1].Colour >> 24) / 255f;
        }

        public Element Element { get; }

        public int Texture { get; }

        public float Strength { get; }

        /// <summary>The point of the texture that is drawn at this point of the window; null if the quad does not reach it.</summary>
        public Vector2? PointAt(Vector2 window)
        {
            if (window.X < _clip.X || window.Y < _clip.Y || window.X >= _clip.Right || window.Y >= _clip.Bottom)
                return null;
            var way = window - _corner;
            var area = (_across.X * _down.Y) - (_across.Y * _down.X);
            var (right, down) = (((way.X * _down.Y) - (way.Y * _down.X)) / area, ((_across.X * way.Y) - (_across.Y * way.X)) / area);
            return right is >= 0 and < 1 && down is >= 0 and < 1 ? _from + ((_to - _from) * new Vector2(right, down)) : null;
        }
    }
}
