using Mofeng.Engine.Typesetting;

namespace Mofeng.Client.Game;

/// <summary>Breaks the guide's words into lines, and makes their box as wide as they are.</summary>
public static class HintLines
{
    /// <summary>The longest line in characters; then in units of the canvas the width of a character, and the room beside the line.</summary>
    private const int Longest = 20, Character = 28, Edges = 60;

    /// <param name="words">The text. Tags for colours take no room.</param>
    public static string Of(string words) => LineBreaks.Wrap(words, Longest, Longest);

    /// <summary>How wide a hint has to be for these lines.</summary>
    public static float WidthOf(string lines) => RichText.Strip(lines).Split('\n').Max(static line => line.Length) * Character + Edges;
}
