using System.Globalization;

namespace Mofeng.Client.Game;

/// <summary>A film of painted pictures with text below them, written in <c>content/reels</c>.</summary>
public sealed record Film(string Music, IReadOnlyList<Film.Shot> Shots)
{
    /// <param name="Song">A line of a song, shown in the picture; mostly empty.</param>
    public sealed record Shot(string Picture, float Seconds, Pan Pan, string Words, string Song);

    /// <summary>How the view moves over the picture.</summary>
    public enum Pan
    {
        Left,
        Right,
        In,
        Out,
    }

    /// <param name="text">The lines of the film's file.</param>
    /// <param name="isWoman">The hero is a woman. Some pictures show the hero and have a second version for her.</param>
    /// <exception cref="FormatException">A line describes neither a picture nor the music.</exception>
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
