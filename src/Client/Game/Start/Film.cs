using System.Globalization;

namespace Mofeng.Client.Game;

/// <summary>A film of painted pictures with words under them, as it is written in <c>content/reels</c>.</summary>
public sealed record Film(string Music, IReadOnlyList<Film.Shot> Shots)
{
    /// <param name="Song">A line that is sung in the picture; empty for most.</param>
    public sealed record Shot(string Picture, float Seconds, Pan Pan, string Words, string Song);

    /// <summary>What the eye does while a picture is shown.</summary>
    public enum Pan
    {
        Left,
        Right,
        In,
        Out,
    }

    /// <param name="text">Its lines.</param>
    /// <param name="isWoman">Whether a heroine looks on, who may see herself in it.</param>
    /// <exception cref="FormatException">A line is neither a picture nor the music.</exception>
    public static Film Parse(string text, bool isWoman = false)
    {
        var music = "";
        var shots = new List<Shot>();
        foreach (var line in text.Split('\n'))
        {
            if (line.Length == 0 || line[0] == '#')
                continue;
            var cells = line.Split('|', StringSplitOptions.TrimEntries);
            if (cells is ["music", var clip])
                music = clip;
            else if (cells is [var picture, var seconds, var pan, var words, ..] && float.TryParse(seconds, CultureInfo.InvariantCulture, out var length) && Enum.TryParse(pan, ignoreCase: true, out Pan way))
                shots.Add(new Shot(picture.Split('/')[isWoman ? ^1 : 0], length, way, words, cells.ElementAtOrDefault(4) ?? ""));
            else
                throw new FormatException($"No film can show \"{line}\"");
        }

        return new Film(music, shots);
    }
}
