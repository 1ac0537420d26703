using Mofeng.Engine.Typesetting;

namespace Mofeng.Client.Game;

/// <summary>Breaks spoken words into rows for the speech box, where a reader would pause.</summary>
public static class SpeechLines
{
    /// <summary>
    /// In characters: the width of a full row, and the width of the longest one. A row may be longer than full if only a few characters
    /// would be left for the next.
    /// </summary>
    public const int Width = 11, Longest = 14;

    /// <param name="line">The words as in the tables: "$" begins a new row, and tags for colours are not counted.</param>
    public static string Of(string line) => LineBreaks.Wrap(line.Replace('$', '\n'), Width, Longest);
}
