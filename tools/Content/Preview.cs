using System.Diagnostics;
using Mofeng.Content.Build;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using Mofeng.Paint.Landscape;
using SkiaSharp;
using MapPicture = Mofeng.Paint.Maps.MapPicture;
using MapSource = Mofeng.Paint.Maps.MapSource;

namespace Mofeng.Content;

/// <summary>Paints pictures into a folder, to look at them while one works on the painters.</summary>
public static class Preview
{
    public static void Run(string[] args)
    {
        var folder = args.Length > 0 ? args[0] : "artifacts/preview";
        Directory.CreateDirectory(folder);
        var only = args.Skip(1).ToHashSet();
        if (only.Count == 0 || only.Contains("interface"))
            Interface(folder);
        Landscapes(folder, only);
        World(folder, only);
        Maps(folder, only);
    }

    /// <summary>All pieces on one sheet of paper, each with its name.</summary>
    private static void Interface(string folder)
    {
        using var sheet = Paper.Ground(1920, 1900);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 14);
        using var ink = new SKPaint { Color = Palette.Ink, IsAntialias = true };
        float x = 20, y = 30, row = 0;
        foreach (var piece in InterfacePictures.All.Where(piece => piece.Width < 1000))
        {
            if (x + piece.Width > 1900)
                (x, y, row) = (20, y + row + 34, 0);
            using var picture = piece.Paint();
            canvas.DrawBitmap(picture, x, y);
            canvas.DrawText(piece.Name, x, y - 4, font, ink);
            x += Math.Max(piece.Width, font.MeasureText(piece.Name)) + 18;
            row = Math.Max(row, piece.Height);
        }
        Save(sheet, Path.Combine(folder, "interface.png"));
    }

    private static void Landscapes(string folder, HashSet<string> only)
    {
        foreach (var scene in Scene.All(Path.Combine(Packages.Content(), "landscapes")))
        {
            if (only.Count > 0 && !only.Any(scene.Name.StartsWith))
                continue;
            var clock = Stopwatch.StartNew();
            using var picture = LandscapePainter.Paint(scene);
            Console.WriteLine($"{scene.Name}: {clock.ElapsedMilliseconds} ms");
            Save(picture, Path.Combine(folder, scene.Name + ".png"));
        }
    }

    private static void World(string folder, HashSet<string> only)
    {
        var world = new ContentSources(Packages.Content()).World;
        foreach (var picture in world.Places.Concat(world.Chapters).Concat(world.Activities).Append(world.Map))
        {
            if (only.Count > 0 && !only.Any(picture.Name.StartsWith))
                continue;
            using var painted = picture.Paint();
            Save(painted, Path.Combine(folder, picture.Name + ".png"));
        }
    }

    private static void Maps(string folder, HashSet<string> only)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(Packages.Content(), "maps"), "*.txt").Order())
        {
            var map = MapSource.Read(file);
            if (only.Count > 0 && !only.Any(map.Id.StartsWith))
                continue;
            using var picture = MapPicture.Paint(map);
            Save(picture, Path.Combine(folder, map.Id + ".png"));
        }
    }

    private static void Save(SKBitmap picture, string path)
    {
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
