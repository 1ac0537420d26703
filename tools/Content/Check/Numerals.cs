using System.Text.RegularExpressions;

namespace Mofeng.Content.Check;

/// <summary>Numbers as people say them: 五, 两成, 一百一十.</summary>
internal static partial class Numerals
{
    private const string Digits = "零一二三四五六七八九";

    private static readonly (char Sign, int Worth)[] Units = [('十', 10), ('百', 100), ('千', 1000), ('万', 10000)];

    /// <summary>All numbers of a text, with the place at which each begins.</summary>
    public static IEnumerable<(int Number, int At)> In(string text) => Spoken().Matches(text).Select(static word => (Read(word.Value), word.Index));

    /// <summary>The numbers in front of a word: the price in "烧饼五文", with "文".</summary>
    public static IEnumerable<(int Number, int At)> Before(string word, string text) =>
        Spoken().Matches(text).Where(number => text.AsSpan(number.Index + number.Length).StartsWith(word)).Select(static number => (Read(number.Value), number.Index));

    private static int Read(string word)
    {
        var (sum, digit) = (0, 0);
        foreach (var sign in word.Replace('两', '二'))
            if (Array.Find(Units, unit => unit.Sign == sign).Worth is > 0 and var worth)
                (sum, digit) = (sum + Math.Max(1, digit) * worth, 0);
            else
                digit = Digits.IndexOf(sign, StringComparison.Ordinal);
        return sum + digit;
    }

    [GeneratedRegex("[零一二两三四五六七八九十百千万]+")]
    private static partial Regex Spoken();
}
