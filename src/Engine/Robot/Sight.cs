using System.Globalization;
using System.Numerics;
using System.Text;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Typesetting;
using Mofeng.Engine.Widgets;

namespace Mofeng.Engine.Robot;

/// <summary>An element that the player can see: the corners of its visible part on the canvas, and its text.</summary>
public readonly record struct Seen(Element Element, int Depth, Vector2 Min, Vector2 Max, string Text)
{
    public Vector2 Middle => (Min + Max) / 2;
}

/// <summary>What a player sees on a stage, in drawing order.</summary>
public static class Sight
{
    /// <summary>An element that is fainter than this counts as invisible.</summary>
    private const float FaintestAlpha = 0.05f;

    public static List<Seen> Of(Stage stage)
    {
        var seen = new List<Seen>();
        var half = Stage.CanvasSize / 2;
        Look(stage.Map, stage.Camera.View, 0, 1, -half, half, seen);
        Look(stage.Canvas, Matrix3x2.Identity, 0, 1, -half, half, seen);
        return seen;
    }

    /// <summary>
    /// All elements that the target may mean. Those whose text is exactly that of the target come first, then those whose text only
    /// contains it.
    /// </summary>
    public static List<Seen> Find(Stage stage, Target target)
    {
        var all = Of(stage);
        var found = target.IsText
            ? [.. all.Where(seen => seen.Text.Contains(target.Words, StringComparison.Ordinal)).OrderByDescending(seen => seen.Text == target.Words)]
            : all.FindAll(seen => target.Matches(seen.Element));
        if (target.Number == 0)
            return found;
        return target.Number <= found.Count ? [found[target.Number - 1]] : [];
    }

    /// <summary>Whether a text is larger than its rectangle, or a number or word in it is broken over two lines.</summary>
    public static bool IsCrowded(Seen seen)
    {
        if (seen.Text.Length == 0)
            return false;
        var text = seen.Element.Get<Text>();
        if (!text.HasRoom)
            return true;
        var letters = text.Letters;
        for (var i = 1; i < letters.Length && !text.Vertical; i++)
            if (letters[i].Y != letters[i - 1].Y && IsOfWord(letters[i]) && IsOfWord(letters[i - 1]))
                return true;
        return false;

        static bool IsOfWord(Letter letter) => letter.Codepoint < 128 && char.IsAsciiLetterOrDigit((char)letter.Codepoint);
    }

    public static string Describe(IEnumerable<Seen> seen)
    {
        var lines = new StringBuilder();
        foreach (var one in seen)
        {
            var size = one.Max - one.Min;
            lines.Append(' ', one.Depth * 2).Append(CultureInfo.InvariantCulture,
                $"{one.Element.Name}  {one.Middle.X:0} {one.Middle.Y:0}  {size.X:0}x{size.Y:0}");
            if (one.Text.Length > 0)
                lines.Append($"  \"{one.Text}\"");
            if (one.Element.GetOrNull<Control>() is { Interactable: false })
                lines.Append("  off");
            lines.Append('\n');
        }

        return lines.ToString().TrimEnd();
    }

    private static void Look(Element element, Matrix3x2 toCanvas, int depth, float alpha, Vector2 min, Vector2 max, List<Seen> seen)
    {
        alpha *= element.Alpha;
        if (!element.Active || alpha < FaintestAlpha)
            return;
        Span<Vector2> corners = stackalloc Vector2[4];
        element.WorldCorners(corners);
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (var corner in corners)
        {
            var point = Vector2.Transform(corner, toCanvas);
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }

        // An element without a size only holds other elements. It counts as visible at its place.
        Vector2 shownMin = Vector2.Max(low, min), shownMax = Vector2.Min(high, max);
        var shows = shownMin.X <= shownMax.X && shownMin.Y <= shownMax.Y;
        if (shows)
            seen.Add(new Seen(element, depth, shownMin, shownMax, TextOf(element)));
        if (element.GetOrNull<Clip>() is not null)
        {
            if (!shows)
                return;
            (min, max) = (shownMin, shownMax);
        }

        foreach (var child in element.Children)
            Look(child, toCanvas, depth + 1, alpha, min, max, seen);
    }

    private static string TextOf(Element element)
    {
        if (element.GetOrNull<Text>() is not { } text || text.Value.Length == 0)
            return "";
        var plain = new StringBuilder();
        foreach (ref readonly var letter in text.Letters)
            plain.Append(new Rune(letter.Codepoint).ToString());
        return plain.Replace('\n', ' ').ToString().Trim();
    }
}
