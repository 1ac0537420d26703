using System.Text.RegularExpressions;

namespace Mofeng.Rules.Texts;

/// <summary>Texts as they stand in the tables, made ready for the screen.</summary>
public static class TalkText
{
    /// <summary>A help text with its escapes resolved: "\n" is a line break, "\u002c" a comma.</summary>
    public static string Unescape(string text)
    {
        try
        {
            return Regex.Unescape(text);
        }
        catch (ArgumentException)
        {
            return text;
        }
    }
}
