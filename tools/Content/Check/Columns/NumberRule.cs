/*
 * Checks numbers in cells as text, so that a fault can quote what was written. Whole and Range
 * share TryWhole, which takes a number only in its plain spelling, while Decimal is content with
 * anything that can be read.
 */
using System.Globalization;

namespace Mofeng.Content.Check.Columns;

internal static class NumberRule
{
    /// <summary>
    /// No spaces and no thousands separators. A number too large for an int, such as 3000000000,
    /// counts as no whole number.
    /// </summary>
    private const NumberStyles WholeStyle = NumberStyles.AllowLeadingSign;

    public static string? Whole(string text) =>
        TryWhole(text, out _) ? null : $"'{text}' is no whole number.";

    /// <summary>"1..5" or, without an upper end, "1..".</summary>
    public static string? Range(string form, string text)
    {
        if (!TryWhole(text, out var number))
            return $"'{text}' is no whole number.";

        var ends = form.Split("..");
        var least = int.Parse(ends[0], CultureInfo.InvariantCulture);
        // Without an upper end, as in "1..", a number can only be too small, and the message below
        // relies on that.
        var most = ends[1].Length > 0 ? int.Parse(ends[1], CultureInfo.InvariantCulture) : int.MaxValue;
        return number >= least && number <= most ? null
            : most == int.MaxValue ? $"{text} is too small: at least {least}."
            : $"{text} is not between {least} and {most}.";
    }

    public static string? Decimal(string text, float least)
    {
        // An exponent is not allowed: "1e3" is no number here.
        const NumberStyles style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;
        if (!float.TryParse(text, style, CultureInfo.InvariantCulture, out var number))
            return $"'{text}' is no number.";
        return number >= least ? null : $"{text} is too small: " + (least > 0 ? "above 0." : "not below 0.");
    }

    // "+5" and "007" can be read as numbers, but the game would not find a row by them.
    private static bool TryWhole(string text, out int number) =>
        int.TryParse(text, WholeStyle, CultureInfo.InvariantCulture, out number)
        && number.ToString(CultureInfo.InvariantCulture) == text;
}
