/*
 * Turns one text into a boxed value of the type that a setting declares. Read picks a parser by
 * that type; a parser answers null when the text does not fit, and Read turns this null into a
 * message worded by Describe. Pictures take a path of their own through the assets, because null
 * can be a good result there.
 */
using System.Globalization;
using System.Numerics;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Templates;

/// <summary>Turns attribute texts into what settings take. A text that does not fit gives a message in place of a value.</summary>
internal sealed class Values(IAssets assets)
{
    public object? Read(Type type, string text, out string? problem)
    {
        problem = null;
        // A float? is read like a float: a boxed value fits both.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return text;
        // This must return before the null check below, which would report an empty picture name
        // as a problem.
        if (type == typeof(Sprite))
            return Picture(text, out problem);
        // An unsuitable text ends as null, but a type without a parser throws, as no text could
        // fit it.
        var value =
            type == typeof(float) ? Number(text) :
            type == typeof(int) ? (int.TryParse(text, CultureInfo.InvariantCulture, out var whole) ? whole : null) :
            type == typeof(bool) ? (bool.TryParse(text, out var flag) ? flag : null) :
            type == typeof(Vector2) ? Pair(text) :
            type == typeof(Border) ? Edges(text) :
            type == typeof(Rgba) ? Colour(text) :
            type.IsEnum ? (Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null) :
            throw new NotSupportedException($"Templates cannot set a {type.Name}");
        if (value is null)
            problem = type == typeof(Rgba) ? $"no colour is called \"{text}\"" : $"\"{text}\" is no {Describe(type)}";
        return value;
    }

    public static Vector2? Pair(string text)
    {
        var parts = Numbers(text);
        // "3" gives (3, 3) and "3 4" gives (3, 4). Null from Numbers, an empty text or three
        // numbers end in the last case.
        return parts?.Length switch
        {
            1 => new Vector2(parts[0]),
            2 => new Vector2(parts[0], parts[1]),
            _ => null,
        };
    }

    private static object? Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    private static object? Colour(string text) => Palette.Read(text);

    /// <summary>
    /// "4" sets all four edges; two or three numbers give null.
    /// </summary>
    private static object? Edges(string text) => Numbers(text) switch
    {
        [var all] => new Border(all, all, all, all),
        [var left, var top, var right, var bottom] => new Border(left, top, right, bottom),
        _ => null,
    };

    /// <summary>
    /// One bad part discards the whole list. An empty text gives an empty array, not null, so
    /// callers must check the length.
    /// </summary>
    private static float[]? Numbers(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return numbers;
    }

    private static string Describe(Type type) =>
        type.IsEnum ? $"{type.Name} ({string.Join(", ", Enum.GetNames(type))})" :
        type == typeof(Vector2) ? "pair of numbers" :
        type == typeof(Border) ? "number or list of four (left top right bottom)" :
        type == typeof(bool) ? "true or false" : "number";

    private Sprite? Picture(string text, out string? problem)
    {
        problem = null;
        // An empty text means no picture: null without a problem, so callers must judge failure by
        // the problem, not the value.
        if (text.Length == 0)
            return null;
        var sprite = assets.Picture(text);
        if (sprite is null)
            problem = $"no picture is called \"{text}\"";
        return sprite;
    }
}
