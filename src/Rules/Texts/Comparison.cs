using System.Globalization;

namespace Mofeng.Rules.Texts;

internal static class Comparison
{
    /// <summary>Whether a value meets a condition. Comparison "1": the value is at least the limit; "2": it is less.</summary>
    public static bool Holds(double? value, string comparison, string limit) =>
        value is { } held && Number(limit) is { } number && comparison switch
        {
            "1" => held >= number,
            "2" => held < number,
            _ => false,
        };

    public static int? Number(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
}
