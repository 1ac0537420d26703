using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Robot;

/// <summary>
/// What a command is about. Either the end of an element's path (<c>Buttons/btn_char</c>) or a visible text in quotes, with a number if
/// there are several of them, in drawing order (<c>Row#2</c>). Or a place in a picture of 1920 × 1080, counted from its upper left corner
/// (<c>@960,540</c>), whatever is there.
/// </summary>
public sealed record Target(string Words, bool IsText, int Number = 0)
{
    /// <summary>On the canvas; null for a target that has to be found.</summary>
    public Vector2? Place { get; private init; }

    public static Target Parse(string word, bool quoted, int number)
    {
        if (word.Length == 0)
            throw new FormatException("names nothing");
        var target = new Target(word, quoted, number);
        return word[0] == '@' && !quoted ? target with { Place = PlaceOf(word) } : target;
    }

    public bool Matches(Element element)
    {
        var rest = Words.AsSpan();
        for (var here = element; here is not null; here = here.Parent)
        {
            var slash = rest.LastIndexOf('/');
            if (!rest[(slash + 1)..].SequenceEqual(here.Name))
                return false;
            if (slash < 0)
                return true;
            rest = rest[..slash];
        }

        return false;
    }

    private static Vector2 PlaceOf(string word)
    {
        var numbers = word[1..].Split(',');
        if (numbers.Length != 2 || !Read(numbers[0], out var right) || !Read(numbers[1], out var down))
            throw new FormatException($"\"{word}\" is no place: it needs two numbers, as in @960,540");
        return new Vector2(right - (Stage.CanvasSize.X / 2), (Stage.CanvasSize.Y / 2) - down);

        static bool Read(string number, out int value) => int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out value);
    }

    public override string ToString() => (IsText ? $"\"{Words}\"" : Words) + (Number > 0 ? $"#{Number}" : "");
}
