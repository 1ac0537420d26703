namespace Mofeng.Engine.Draw;

/// <summary>Colours by the names that templates and texts use.</summary>
public static class Palette
{
    private static readonly Dictionary<string, Rgba> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        ["clear"] = Rgba.Clear,
        ["white"] = Rgba.White,
    };

    private static readonly Dictionary<string, Rgba>.AlternateLookup<ReadOnlySpan<char>> ByText =
        Named.GetAlternateLookup<ReadOnlySpan<char>>();

    public static void Name(string name, Rgba colour) => Named[name] = colour;

    /// <summary>Reads lines of the form "ink #2B2622".</summary>
    public static void Load(string lines)
    {
        foreach (string line in lines.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length >= 2 && Rgba.TryParse(words[1], out var colour)) Name(words[0], colour);
        }
    }

    /// <summary>A name, "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryFind(ReadOnlySpan<char> text, out Rgba colour) =>
        text.StartsWith("#") ? Rgba.TryParse(text, out colour) : ByText.TryGetValue(text, out colour);
}
