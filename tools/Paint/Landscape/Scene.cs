using System.Globalization;

namespace Mofeng.Paint.Landscape;

/// <summary>A peak in a chain of mountains. All numbers are in percent of the picture's width or height.</summary>
public readonly record struct Peak(float X, float Height, float Width);

/// <summary>One line of a landscape's text: what is painted, and the numbers that say where and how.</summary>
public sealed record Stroke(string Kind, float[] Numbers, Peak[] Peaks)
{
    public float Number(int index, float otherwise) => index < Numbers.Length ? Numbers[index] : otherwise;
}

/// <summary>A landscape as it is described in its text. Later lines are painted in front of earlier ones.</summary>
/// <param name="Clear">Whether the picture has no background, because it is laid over another one.</param>
public sealed record Scene(string Name, int Width, int Height, uint Seed, Mood Mood, bool Clear, IReadOnlyList<Stroke> Strokes)
{
    /// <summary>All landscapes of the game.</summary>
    public static IEnumerable<Scene> All(string folder) =>
        Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(Read);

    /// <summary>Usually one picture. If the text has a foreground, it is two, called name-1 and name-2.</summary>
    public static IReadOnlyList<Scene> Read(string path) => Parse(Path.GetFileNameWithoutExtension(path), File.ReadAllLines(path));

    public static IReadOnlyList<Scene> Parse(string name, IEnumerable<string> lines)
    {
        var scene = new Scene(name, 1920, 1080, 1, Mood.Find("day")!, false, []);
        List<Stroke> back = [], front = [], strokes = back;
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            var words = line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (words is ["foreground"])
                    strokes = front;
                else if (words.Length > 0)
                    scene = Header(scene, words) ?? Add(scene, strokes, words);
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException or OverflowException)
            {
                throw new FormatException($"Landscape {name}, line {number}: '{line.Trim()}': {fault.Message}", fault);
            }
        }
        return front.Count == 0
            ? [scene with { Strokes = back }]
            : [scene with { Name = name + "-1", Strokes = back }, scene with { Name = name + "-2", Strokes = front, Clear = true }];
    }

    private static Scene? Header(Scene scene, string[] words) => words[0] switch
    {
        "size" => scene with { Width = (int)Number(words[1]), Height = (int)Number(words[2]) },
        "seed" => scene with { Seed = uint.Parse(words[1], CultureInfo.InvariantCulture) },
        "mood" => scene with { Mood = Mood.Find(words[1]) ?? throw new FormatException($"there is no mood '{words[1]}', only {string.Join(", ", Mood.Names)}") },
        "tint" => scene with { Mood = scene.Mood.Tinted(words[1], Number(words[2]) / 100) },
        _ => null,
    };

    private static Scene Add(Scene scene, List<Stroke> strokes, string[] words)
    {
        if (!LandscapePainter.Knows(words[0]))
            throw new FormatException($"nobody can paint '{words[0]}', only {string.Join(", ", LandscapePainter.Kinds)}");
        strokes.Add(new(words[0],
            [.. words.Skip(1).Where(word => !word.Contains(':')).Select(Number)],
            [.. words.Skip(1).Where(word => word.Contains(':')).Select(ReadPeak)]));
        return scene;
    }

    private static float Number(string word) => float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>"33:40" is a peak at 33 % of the width, with 40 % of the height above its foot. "33:40:12" also says how wide it is.</summary>
    private static Peak ReadPeak(string word)
    {
        var parts = word.Split(':').Select(Number).ToArray();
        return new(parts[0], parts[1], parts.Length > 2 ? parts[2] : 0);
    }
}
