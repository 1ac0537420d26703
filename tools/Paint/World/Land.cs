/*
 * Paints the flat layers of the map in steps that ChartPainter calls in turn: Tint and Grass cover
 * the whole sheet, Fields follows once the waters are known, and Dykes comes after the roads and
 * so lies over them. Tint and Grass work from noise and dice alone, while Fields and Dykes read
 * their entries from the chart.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Everything flat on the world map: meadows, fields and dykes.</summary>
internal static class Land
{
    /// <summary>
    /// Tints are computed for one pixel in ten each way, 384 by 216, and then enlarged smoothly.
    /// The scales in Tint are in these coarse pixels.
    /// </summary>
    private const int Coarse = 10;

    /// <summary>Colours the whole map in uneven green and ochre, with brown edges like an old sheet of paper.</summary>
    public static void Tint(SKCanvas canvas, Dice dice)
    {
        var noise = new Noise(dice);
        SKColor green = new(0x7E, 0x96, 0x74), ochre = new(0xC0, 0x97, 0x58), brown = new(0x8A, 0x6A, 0x42);
        int width = Chart.Width / Coarse, height = Chart.Height / Coarse;
        using var tints = Sheet.Compute(width, height, (x, y) =>
        {
            var soil = noise.Fractal(x / 34f, y / 30f, 5);
            // The added 30, like the 80 below, reads another stretch of the same noise, so that
            // grain and edge don't follow the soil.
            var grain = noise.Fractal(x / 2.4f, y / 5f + 30, 2);
            // Grows from the nearest edge inwards. Noise aside, the brown ends 46 coarse pixels
            // from the left and right, but about 35 from top and bottom because of the factor 1.3.
            var rim = MathF.Min(MathF.Min(x, width - x), MathF.Min(y, height - y) * 1.3f) / 46f + noise.Fractal(x / 14f, y / 14f + 80, 3) * .4f;
            var age = Math.Clamp(1 - rim, 0, 1) * .34f;
            var land = Math.Clamp(MathF.Abs(soil) * .7f * (1 + grain * .5f), 0, .34f);
            // The stronger of age and land sets the opacity, at most .34, and their ratio sets the
            // share of brown. The .001 avoids dividing zero by zero.
            return (soil > 0 ? green : ochre).Mix(brown, age / (age + land + .001f)).Fade(MathF.Max(age, land));
        });
        using var image = SKImage.FromBitmap(tints);
        canvas.DrawImage(image, new SKRect(0, 0, Chart.Width, Chart.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    /// <summary>Grass and short strokes all over the map, more in some places than in others, so that no paper is left empty.</summary>
    public static void Grass(SKCanvas canvas, Dice dice)
    {
        var noise = new Noise(dice);
        for (var i = 0; i < 26000; i++)
        {
            float x = dice.Next() * Chart.Width, y = dice.Next() * Chart.Height;
            var thick = noise.Fractal(x / 210, y / 130, 3);
            // The threshold varies from -.05 to .75, so growth thins out gradually. Where the
            // noise is 0, about one place in sixteen still gets grass; below -.05 none does.
            if (thick < dice.Next() * .8f - .05f)
                continue;
            var size = dice.Between(5, 11);
            var ink = Palette.Jade.Mix(Palette.Wash, dice.Next()).Mix(Palette.Ink, .2f).Fade(dice.Between(.25f, .6f));
            if (dice.Chance(.45f))
                Brush.Line(canvas, [new(x - size, y), new(x, y - size * .22f), new(x + size, y)], 1.5f, ink, Brush.Leaf);
            else
                for (var blade = -1; blade <= 1; blade++)
                    Brush.Line(canvas, [new(x + blade * 2, y), new(x + blade * size * .5f, y - size * (blade == 0 ? 1 : .8f))], 1.5f, ink, Brush.Tail);
        }
    }

    /// <summary>Rice fields, as many small plots with furrows.</summary>
    public static void Fields(SKCanvas canvas, Dice dice, Chart chart, Waters waters)
    {
        foreach (var field in chart.Of("field"))
        {
            var middle = field.Points[0];
            int across = (int)field.Number(0, 4), down = (int)field.Number(1, 3);
            for (var row = 0; row < down; row++)
                for (var column = 0; column < across; column++)
                {
                    // Steps of 44 by 25 leave narrow gaps between plots of 40 by 22. Each row
                    // moves 13 pixels to the right, to match the slant of the plots.
                    var at = new SKPoint(middle.X + (column - across / 2f + row * .3f) * 44, middle.Y + (row - down / 2f) * 25);
                    // Tests the plot's first corner and a point just past the opposite one, which
                    // lies near (52, 22), so that plots keep off the water at both ends.
                    if (dice.Chance(.84f) && !waters.Holds(at) && !waters.Holds(new(at.X + 60, at.Y + 24)))
                        Plot(canvas, dice, at.X, at.Y);
                }
        }
    }

    private static void Plot(SKCanvas canvas, Dice dice, float x, float y)
    {
        // Turns shares of the plot into a slanted place on the map. Each call shakes its point
        // anew.
        SKPoint At(float across, float along) => new(x + across * 40 + along * 12 + dice.Near(0, 2), y + along * 22 + dice.Near(0, 1.5f));
        using var plot = Shape.Outline([At(0, 0), At(1, 0), At(1, 1), At(0, 1)]);
        SKColor[] crops = [new(0x8F, 0xA5, 0x78), new(0xC4, 0xA9, 0x62), new(0xA9, 0xB0, 0x82)];
        Wash.Fill(canvas, plot, dice.Pick(crops).Fade(.62f), 0, .5f);
        for (var furrow = 1; furrow < 5; furrow++)
            Brush.Line(canvas, [At(.06f, furrow / 5f), At(.94f, furrow / 5f)], 1.3f, Palette.Ink.Fade(.34f));
    }

    /// <summary>A dyke along a river, with short lines on the side of the water.</summary>
    public static void Dykes(SKCanvas canvas, Dice dice, Chart chart)
    {
        foreach (var dyke in chart.Of("dyke"))
        {
            var way = Shape.Curve(dyke.Points, 10);
            using (var earth = Brush.Ribbon(way, 17, Brush.Even))
                Wash.Fill(canvas, earth, new SKColor(0xB4, 0x93, 0x66), 0, .9f);
            Brush.Line(canvas, way, 2.4f, Palette.Ink.Fade(.85f));
            // The strokes go 12 pixels down the map, whichever way the dyke runs. Its two end
            // points get none.
            for (var i = 1; i < way.Length - 1; i++)
                Brush.Line(canvas, [way[i], new(way[i].X + dice.Near(0, 2), way[i].Y + 12)], 2.6f, Palette.Ink.Fade(.8f), Brush.Tail);
        }
    }
}
