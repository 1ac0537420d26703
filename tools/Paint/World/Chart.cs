/*
 * Turns the text of the world map into entries that the painters look up by kind. Parse strips
 * comments, splits each line into words, lets Read sort these by their form, and adds the places
 * from the caller. Positions in both sources are counted from the middle and become pixels here,
 * so painters work in pixels throughout.
 */
using System.Globalization;
using Mofeng.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>A place on the world map. Its position is counted from the middle of the map, to the right and upwards.</summary>
public sealed record Spot(string Id, string Name, float X, float Y);

/// <summary>One line of the text that describes the world map.</summary>
internal sealed record Entry(string Kind, string[] Words, float[] Numbers, SKPoint[] Points, Peak[] Peaks)
{
    /// <summary>
    /// Falls back only past the end of the list: to give the second number, a line must give the
    /// first too.
    /// </summary>
    public float Number(int index, float otherwise) => index < Numbers.Length ? Numbers[index] : otherwise;
}

/// <summary>The world map as it is described in <c>content/world/map.txt</c>.</summary>
internal sealed class Chart
{
    public const int Width = 3840, Height = 2160;

    private readonly IReadOnlyList<Entry> _entries;

    private Chart(IReadOnlyList<Entry> entries, IReadOnlyDictionary<string, SKPoint> spots) => (_entries, Spots) = (entries, spots);

    public IReadOnlyDictionary<string, SKPoint> Spots { get; }

    /// <summary>
    /// Keeps the order of the text, whatever the order of the kinds.
    /// </summary>
    public IEnumerable<Entry> Of(params string[] kinds) => _entries.Where(entry => kinds.Contains(entry.Kind));

    public static Chart Parse(string text, IEnumerable<Spot> spots)
    {
        var entries = new List<Entry>();
        foreach (var (number, line) in text.Split('\n').Index())
        {
            // Splitting at any white space also drops the carriage return of Windows line ends.
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            try
            {
                entries.Add(Read(words));
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"World map, line {number + 1}: '{line.Trim()}': {fault.Message}", fault);
            }
        }
        // Two places with the same id make ToDictionary throw.
        return new(entries, spots.ToDictionary(spot => spot.Id, spot => FromMiddle(spot.X, spot.Y)));
    }

    private static Entry Read(string[] words)
    {
        // The form of a word decides its list, so kinds may be mixed freely while order counts
        // within each. "range 100,50 600 20:80 far" gives one point, one number, one peak and one
        // word.
        var rest = words.Skip(1).ToLookup(word => word.Contains(',') ? ',' : word.Contains(':') ? ':' : char.IsAsciiLetter(word[0]) || word[0] > 127 ? 'a' : '0');
        return new(words[0], [.. rest['a']], [.. rest['0'].Select(Number)],
            [.. rest[','].Select(word => word.Split(',')).Select(pair => FromMiddle(Number(pair[0]), Number(pair[1])))],
            [.. rest[':'].Select(word => word.Split(':')).Select(pair => new Peak(Number(pair[0]), Number(pair[1]), pair.Length > 2 ? Number(pair[2]) : 0))]);
    }

    /// <summary>
    /// Pixels grow downwards, so y is subtracted: (100, 50) becomes (2020, 1030).
    /// </summary>
    private static SKPoint FromMiddle(float x, float y) => new(Width / 2f + x, Height / 2f - y);

    private static float Number(string word) => float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);
}
