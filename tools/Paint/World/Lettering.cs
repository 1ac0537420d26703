/*
 * Writes the lettering of the map from the "name", "title" and "compass" entries of the chart.
 * Names are spread letter by letter between two points over pale haze, titles stand upright on a
 * torn strip with a seal, and the compass is built up from plate to spoon. Sizes and distances are
 * mostly shares of the entry's size, so that one number scales the whole.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Interface;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>The names of regions, the title of the map and its compass.</summary>
internal static class Lettering
{
    public static void Paint(SKCanvas canvas, Dice dice, Chart chart)
    {
        foreach (var name in chart.Of("name"))
            Name(canvas, name);
        foreach (var title in chart.Of("title"))
            Title(canvas, dice, title);
        foreach (var compass in chart.Of("compass"))
            Compass(canvas, dice, compass.Points[0], compass.Number(0, 130));
    }

    /// <summary>Writes the name of a region along the given points, for instance down a valley or along a river.</summary>
    private static void Name(SKCanvas canvas, Entry name)
    {
        var size = name.Number(0, 70);
        var text = name.Words[0];
        for (var i = 0; i < text.Length; i++)
        {
            // Three letters stand at 0, .5 and 1 of the straight way from the first to the last
            // point; points between are not used. A single letter stays at the first, as it would
            // otherwise divide by zero.
            var way = text.Length == 1 ? 0 : (float)i / (text.Length - 1);
            var at = new SKPoint(name.Points[0].X + (name.Points[^1].X - name.Points[0].X) * way,
                name.Points[0].Y + (name.Points[^1].Y - name.Points[0].Y) * way);
            Wash.Cloud(canvas, at.X, at.Y, size * .8f, size * .8f, Palette.Paper.Fade(.5f));
            Seals.Write(canvas, text[i].ToString(), at.X, at.Y, size, Palette.Ink.Fade(.62f));
        }
    }

    private static void Title(SKCanvas canvas, Dice dice, Entry title)
    {
        var text = title.Words[0];
        var size = title.Number(0, 84);
        var at = title.Points[0];
        // The point is the middle of the upper edge. Each letter takes 1.08 of the size, and the
        // extra 1.5 makes room for the margins and the seal.
        var box = new SKRect(at.X - size * .78f, at.Y, at.X + size * .78f, at.Y + size * (text.Length * 1.08f + 1.5f));
        using (var strip = Shape.Torn(dice, box, 4))
            Wash.Fill(canvas, strip, Palette.Panel, 0, .3f);
        // Inflate changes box itself, so the insets add up to 9 and then 17 pixels. The seal below
        // is measured from this smallest box.
        box.Inflate(-9, -9);
        Draw.Frame(canvas, box, 4, Palette.Ink.Fade(.85f));
        box.Inflate(-8, -8);
        Draw.Frame(canvas, box, 1.4f, Palette.Ink.Fade(.6f));
        // At size 84 the first two letters are centred about 72 and 163 pixels below the upper
        // edge.
        for (var i = 0; i < text.Length; i++)
            Seals.Write(canvas, text[i].ToString(), at.X, at.Y + size * (.86f + i * 1.08f), size, Palette.Ink);
        var seal = new SKRect(at.X - size * .3f, box.Bottom - size * .78f, at.X + size * .3f, box.Bottom - size * .18f);
        using var paste = Shape.Torn(dice, seal, 2);
        Draw.Solid(canvas, paste, Palette.Cinnabar);
        Seals.Write(canvas, "墨", seal.MidX, seal.MidY, size * .46f, Palette.Panel);
    }

    /// <summary>An old Chinese compass: a magnetic spoon on a plate, whose handle points south.</summary>
    private static void Compass(SKCanvas canvas, Dice dice, SKPoint at, float size)
    {
        var ink = Palette.Ink.Fade(.85f);
        Wash.Cloud(canvas, at.X, at.Y, size * 1.9f, size * 1.9f, Palette.Paper.Fade(.8f));
        using (var plate = Shape.Torn(dice, new SKRect(at.X - size, at.Y - size, at.X + size, at.Y + size), 3))
            Wash.Fill(canvas, plate, Palette.Gold.Mix(Palette.Paper, .55f), 0, .8f);
        Draw.Frame(canvas, new(at.X - size, at.Y - size, at.X + size, at.Y + size), 4, ink);
        Draw.Frame(canvas, new(at.X - size * .93f, at.Y - size * .93f, at.X + size * .93f, at.Y + size * .93f), 1.4f, ink.Fade(.7f));
        foreach (var (ring, width) in new[] { (.66f, 3f), (.6f, 1.2f), (.42f, 1.6f) })
            Draw.Ring(canvas, at.X, at.Y, size * ring, width, ink);
        for (var i = 0; i < 24; i++)
        {
            var turn = MathF.Tau * i / 24;
            // Sine for x and cosine for y start the marks at the bottom and go round by way of the
            // right side.
            var (x, y) = (MathF.Sin(turn), MathF.Cos(turn));
            // Every third mark begins further in and is twice as wide, which gives eight main
            // directions.
            var reach = i % 3 == 0 ? .47f : .54f;
            Brush.Line(canvas, [new(at.X + x * size * reach, at.Y + y * size * reach), new(at.X + x * size * .6f, at.Y + y * size * .6f)],
                i % 3 == 0 ? 4 : 2, ink);
        }
        // North has y = -1 because pixels grow downwards. At .79 of the size, the letters fit
        // between the ring at .66 and the inner frame at .93.
        foreach (var (letter, x, y) in new[] { ("北", 0, -1), ("南", 0, 1), ("东", 1, 0), ("西", -1, 0) })
            Seals.Write(canvas, letter, at.X + x * size * .79f, at.Y + y * size * .79f, size * .24f, letter == "南" ? Palette.Cinnabar : Palette.Ink);
        // The broad bowl lies above the middle, and the narrow handle reaches .4 of the size down,
        // towards the red letter for south.
        using var spoon = Shape.Smooth([
            new(at.X - size * .17f, at.Y - size * .12f), new(at.X, at.Y - size * .3f), new(at.X + size * .17f, at.Y - size * .12f),
                new(at.X + size * .07f, at.Y + size * .06f),
            new(at.X + size * .04f, at.Y + size * .34f), new(at.X, at.Y + size * .4f), new(at.X - size * .04f, at.Y + size * .34f),
                new(at.X - size * .07f, at.Y + size * .06f)]);
        Wash.Fill(canvas, spoon, Palette.Ink, 0, 0);
        using var bowl = new SKPaint { IsAntialias = true, Color = Palette.Pale };
        canvas.DrawOval(at.X, at.Y - size * .13f, size * .09f, size * .09f, bowl);
    }
}
