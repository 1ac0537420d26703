using SkiaSharp;

namespace Mofeng.Paint.Ink;

/// <summary>Fonts and icon outlines. They come from packages, and are never copied into the repository.</summary>
public static class Packages
{
    private static readonly Lazy<SKTypeface> LazyBrush = new(() => Face("@expo-google-fonts/ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf"));

    /// <summary>The typeface of a brush, for seals and titles that are part of a picture.</summary>
    public static SKTypeface BrushFace => LazyBrush.Value;

    public static SKTypeface Face(string file) => SKTypeface.FromFile(Find(file));

    public static string Find(string file)
    {
        var path = Path.Combine(Content(), "node_modules", file);
        return File.Exists(path) ? path : throw new FileNotFoundException($"Run 'npm ci' in content/ first: {file} is missing.", path);
    }

    /// <summary>The folder with the game's sources for pictures, tables and music.</summary>
    public static string Content()
    {
        foreach (var start in new[] { Environment.CurrentDirectory, AppContext.BaseDirectory })
            for (var folder = start; folder is not null; folder = Path.GetDirectoryName(folder))
                if (File.Exists(Path.Combine(folder, "content", "package.json")))
                    return Path.Combine(folder, "content");
        throw new DirectoryNotFoundException("Start the content builder inside the game's folder: there is no content/ above it.");
    }
}
