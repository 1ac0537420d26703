/*
 * Looks up outlines in the JSON file of the icon set, which is read once, when first needed, and
 * kept as SVG text by name. Get parses that text into a new path at each call, and the caller has
 * to dispose of it.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Icons;

/// <summary>The outlines of the icon set, by name, in a square of 512 units.</summary>
public static partial class IconOutlines
{
    public const int Side = 512;

    private static readonly Lazy<Dictionary<string, string>> Bodies = new(Read);

    /// <summary>
    /// Also true for names that only Drawings knows. Get throws for those, so ask Drawings.Has
    /// first, as IconPainter does.
    /// </summary>
    public static bool Has(string name) => Drawings.Has(name) || Bodies.Value.ContainsKey(name);

    public static SKPath Get(string name)
    {
        if (!Bodies.Value.TryGetValue(name, out var body))
            throw new KeyNotFoundException($"The icon set has no outline named '{name}'.");
        var outline = new SKPath();
        foreach (Match match in PathData().Matches(body))
            using (var part = SKPath.ParseSvgPathData(match.Groups[1].Value))
                outline.AddPath(part);
        return outline;
    }

    private static Dictionary<string, string> Read()
    {
        using var file = File.OpenRead(Packages.Find("@iconify-json/game-icons/icons.json"));
        using var set = JsonDocument.Parse(file);
        return set.RootElement.GetProperty("icons").EnumerateObject()
            .ToDictionary(icon => icon.Name, icon => icon.Value.GetProperty("body").GetString()!);
    }

    /// <summary>
    /// The space before the d keeps attributes such as id from matching.
    /// </summary>
    [GeneratedRegex(" d=\"([^\"]+)\"")]
    private static partial Regex PathData();
}
