using System.Text.RegularExpressions;

namespace Mofeng.Rules.Texts;

/// <summary>Texts as they stand in the tables, made ready for the screen.</summary>
public static class TalkText
{
    private const int LineLength = 11;

    /// <summary>
    /// A spoken line with its breaks: at every "$", else once behind the eleventh character when the line is longer than
    /// the speech box is wide. Colour tags take no room.
    /// </summary>
    public static string Layout(string line)
    {
        if (line.Contains('$'))
            return line.Replace('$', '\n');

        var shown = 0;
        var inTag = false;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] == '<')
                inTag = true;

            if (!inTag && shown++ == LineLength)
                return line.Insert(i, "\n");

            if (line[i] == '>')
                inTag = false;
        }

        return line;
    }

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
