using System.Text.RegularExpressions;

namespace Mofeng.Rules.Texts;

/// <summary>Texts as they stand in the tables, made ready for the screen.</summary>
public static class TalkText
{
    /// <summary>Turns the escapes of a help text into characters: "\n" into a line break, "\u002c" into a comma.</summary>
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
