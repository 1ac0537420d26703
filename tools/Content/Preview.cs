/*
 * Saves pictures as PNG files so that they can be judged by eye. Run takes the folder from the
 * first argument and treats the others as a set of words that goes to nearly every step. An empty
 * set means the interface sheet and all landscapes, world pictures and maps; otherwise a word
 * picks whatever has a name beginning with it. Together gathers the matches for one word on a
 * common sheet, while the later steps save each picture in its own file.
 */
using System.Diagnostics;
using Mofeng.Content.Build;
using Mofeng.Paint;
using Mofeng.Paint.Effects;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using Mofeng.Paint.Landscape;
using Mofeng.Paint.Props;
using SkiaSharp;
using MapPicture = Mofeng.Paint.Maps.MapPicture;
using MapSource = Mofeng.Paint.Maps.MapSource;

namespace Mofeng.Content;

/// <summary>Paints pictures into a folder, so that whoever works on a painter can look at them.</summary>
public static class Preview
{
    public static void Run(string[] args)
    {
        // The first argument is always taken as the folder, so a name can only be given after it.
        var folder = args.Length > 0 ? args[0] : "artifacts/preview";
        Directory.CreateDirectory(folder);
        var only = args.Skip(1).ToHashSet();
        if (only.Count == 0 || only.Contains("interface"))
            Interface(folder);
        // The icon is made only when asked for by name, since it writes other files than the
        // previews; an empty set doesn't include it.
        if (only.Contains("icon"))
            ProgramIcon.Save(folder);
        Together(folder, only);
        Landscapes(folder, only);
        World(folder, only);
        Maps(folder, only);
    }

    /// <summary>Paints all pictures of the interface on one sheet, each with its name.</summary>
    private static void Interface(string folder)
    {
        using var sheet = Paper.Ground(1920, 1900);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, 14);
        using var ink = new SKPaint { Color = Palette.Ink, IsAntialias = true };
        // x and y are the upper left corner of the next piece, row the height of the tallest piece
        // in the current row.
        float x = 20, y = 30, row = 0;
        foreach (var piece in InterfacePictures.All.Where(piece => piece.Width < 1000))
        {
            // A piece that would pass 1900 opens a new row below the tallest one: with y = 30 and
            // a tallest piece of 60 the next row starts at 124. The 34 leave room for the names,
            // which stand above their pieces.
            if (x + piece.Width > 1900)
                (x, y, row) = (20, y + row + 34, 0);
            using var picture = piece.Paint();
            canvas.DrawBitmap(picture, x, y);
            canvas.DrawText(piece.Name, x, y - 4, font, ink);
            // A name can be wider than its piece, so the wider of the two decides where the next
            // one starts.
            x += Math.Max(piece.Width, font.MeasureText(piece.Name)) + 18;
            row = Math.Max(row, piece.Height);
        }
        Save(sheet, Path.Combine(folder, "interface.png"));
    }

    /// <summary>
    /// Paints all people, things, icons and ink strokes whose names begin with one of these words, on one sheet for each word.
    /// </summary>
    private static void Together(string folder, HashSet<string> only)
    {
        var content = new ContentSources(Packages.Content());
        // Figures, icons and the frames of fight effects come from different places; the frames
        // are wrapped as pictures so that one search by name covers them all. Nothing is painted
        // until a word has chosen it.
        var all = PropPainter.All.Concat(content.Looks.Select(look => look.Figure)).Concat(content.GameIcons).Concat(content.PagePictures)
            .Concat(content.People.SelectMany(person => person.Figures.Append(person.Portrait).Append(person.Body).Concat(person.Fight)))
            .Concat(Series.Fights.SelectMany(effect => effect.Frames).Select(frame => new Picture(frame.Name, "", frame.Paint))).ToList();
        foreach (var word in only)
        {
            Picture[] chosen = [.. all.Where(picture => picture.Name.StartsWith(word, StringComparison.Ordinal))];
            // A word may be meant for another step, such as "interface". Going on without matches
            // would make Max fail on an empty array.
            if (chosen.Length == 0)
                continue;
            // Painted into an array at once, because the pictures are gone through several times
            // and each should be painted only once.
            SKBitmap[] painted = [.. chosen.Select(picture => picture.Paint())];
            // All cells have the size of the largest picture plus room for the gap and the name.
            // With cells 300 wide, 1800 gives 6 columns, and 13 pictures then need (13 + 5) / 6 =
            // 3 rows. The clamp keeps at least one column for very wide pictures and no more
            // columns than pictures.
            int wide = painted.Max(picture => picture.Width) + 12, high = painted.Max(picture => picture.Height) + 30, columns = Math.Clamp(1800 / wide, 1, chosen.Length);
            using var sheet = Sheet.Paint(columns * wide, (chosen.Length + columns - 1) / columns * high, canvas =>
            {
                canvas.Clear(new SKColor(0xB9, 0xBC, 0x96));
                using var font = new SKFont(SKTypeface.Default, 13);
                using var ink = new SKPaint { Color = Palette.Ink, IsAntialias = true };
                for (var i = 0; i < painted.Length; i++)
                {
                    float x = i % columns * wide + 6, y = i / columns * high + 6;
                    // Pictures of different heights stand on a common line at the bottom of the
                    // cell, so their sizes can be compared.
                    canvas.DrawBitmap(painted[i], x, y + high - 30 - painted[i].Height);
                    canvas.DrawText(chosen[i].Name, x, y + high - 14, font, ink);
                }
            });
            Save(sheet, Path.Combine(folder, word + ".png"));
        }
    }

    private static void Landscapes(string folder, HashSet<string> only)
    {
        foreach (var scene in Scene.All(Path.Combine(Packages.Content(), "landscapes")))
        {
            if (only.Count > 0 && !only.Any(scene.Name.StartsWith))
                continue;
            // The clock is read before Save, so the time is that of painting alone, without the
            // encoding.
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
            // The name is tested before Paint, so pictures that weren't asked for cost no
            // painting.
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
            // The choice goes by the map's Id and not by the file name, so every file has to be
            // read before it can be passed over.
            var map = MapSource.Read(file);
            if (only.Count > 0 && !only.Any(map.Id.StartsWith))
                continue;
            using var picture = MapPicture.Paint(map);
            Save(picture, Path.Combine(folder, map.Id + ".png"));
        }
    }

    private static void Save(SKBitmap picture, string path)
    {
        // An existing file is replaced, so a new run overwrites the pictures of the last one.
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
