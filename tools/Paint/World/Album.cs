using Mofeng.Paint.Ink;
using Mofeng.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Small landscapes of the same kind and size, together in one file: places of the world map, cards of chapters, banners.</summary>
public static class Album
{
    // Landscapes are painted so many times as large and then made smaller. At a small size, the strokes of the brush would lose their
    // hairs.
    private const int Enlarged = 3;

    /// <summary>Reads a file of landscapes, each of which begins with <c>picture NAME</c>.</summary>
    /// <param name="clear">Whether the pictures have no background, because they are laid over others.</param>
    public static IReadOnlyList<Scene> Read(string path, int width, int height, bool clear = false)
    {
        var lines = File.ReadAllLines(path);
        var scenes = new List<Scene>();
        for (var first = 0; first < lines.Length; first++)
        {
            if (!lines[first].StartsWith("picture ", StringComparison.Ordinal))
                continue;
            var next = Array.FindIndex(lines, first + 1, line => line.StartsWith("picture ", StringComparison.Ordinal));
            // Empty lines take the place of the earlier pictures, so that a fault is reported with its right line in the file.
            var own = Enumerable.Repeat("", first + 1).Concat(lines[(first + 1)..(next < 0 ? lines.Length : next)]);
            scenes.Add(Scene.Parse(lines[first].Split(' ')[1], own)[0] with { Width = width, Height = height, Clear = clear });
        }
        return scenes;
    }

    public static SKBitmap Paint(Scene scene)
    {
        using var large = LandscapePainter.Paint(scene with { Width = scene.Width * Enlarged, Height = scene.Height * Enlarged });
        return Sheet.Paint(scene.Width, scene.Height, canvas =>
        {
            using var image = SKImage.FromBitmap(large);
            canvas.DrawImage(image, new SKRect(0, 0, scene.Width, scene.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            if (scene.Clear)
                Rim.Fray(canvas, scene.Width, scene.Height);
        });
    }
}
