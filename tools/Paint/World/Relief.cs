/*
 * Gathers mountains, plants and other things in one list of painting actions, each with the height
 * of its foot, and runs them from top to bottom of the map. Mountains are painted beforehand as
 * separate pictures, in parallel; the rest is painted straight onto the map when its turn comes.
 * Chance is drawn while the list is built, so that neither threads nor sorting affect the result.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>
/// Everything that stands on the world map: mountains, woods, villages, boats. What stands further down is painted later, over the rest.
/// </summary>
internal static class Relief
{
    private static readonly string[] Woods = ["pines", "trees", "reedbed"];

    public static void Paint(SKCanvas canvas, Dice dice, Chart chart, Waters waters, SKBitmap map)
    {
        // ToArray makes the seeds roll one after another here. Left lazy, they would roll inside
        // the parallel query, where dice would be shared.
        var seeds = chart.Of("range").Select(range => (Range: range, Seed: dice.Roll())).ToArray();
        var ranges = seeds.AsParallel().AsOrdered().Select(one => (one.Range, Picture: Range(one.Range, one.Seed))).ToArray();
        var view = new View(new("map", Chart.Width, Chart.Height, 7, Mood.Find("day")!, false, []), map, canvas);
        var standing = new List<(float Foot, Action Paint)>();
        foreach (var (range, picture) in ranges)
            standing.Add((range.Points[0].Y, () =>
            {
                // The foot lies at .9 of the picture's height, so a picture of 360 has 324 pixels
                // above the point. It is disposed once drawn, so this action can run only once.
                using (picture)
                    canvas.DrawBitmap(picture, range.Points[0].X - picture.Width / 2f, range.Points[0].Y - picture.Height * .9f);
            }
            ));
        foreach (var wood in chart.Of(Woods))
            for (var i = (int)wood.Number(0, 30); i > 0; i--)
            {
                // The numbers are count, spread across and spread down. Without the third, the
                // spread down is .45 of the second, for instance 67.5 for 150.
                float x = wood.Points[0].X + dice.Near(0, wood.Number(1, 150)), y = wood.Points[0].Y + dice.Near(0, wood.Number(2, wood.Number(1, 150) * .45f));
                // Split before the water is tested, so a plant left out does not change the chance
                // of those that follow.
                var own = dice.Split();
                if (wood.Kind == "reedbed" || !waters.Holds(new(x, y)))
                    standing.Add((y, () => Plant(canvas, own, wood.Kind, x, y)));
            }
        foreach (var thing in chart.Of("stands"))
        {
            var (at, kind) = (thing.Points[0], thing.Words[0]);
            // Turns pixels into percent of the map: x = 1920 becomes 50, and a missing size of 40
            // becomes about 1.85 percent of the height. Further numbers pass unchanged.
            float[] numbers = [at.X / Chart.Width * 100, at.Y / Chart.Height * 100, thing.Number(0, 40) / Chart.Height * 100, .. thing.Numbers.Skip(1)];
            standing.Add((at.Y, () => LandscapePainter.Paint(view, new(kind, numbers, []))));
        }
        // OrderBy is stable, so at equal feet mountains come first, then plants, then other
        // things.
        foreach (var (_, paint) in standing.OrderBy(thing => thing.Foot))
            paint();
    }

    /// <summary>
    /// A chain of mountains whose foot fades out, so that it fits anywhere. Its line has: the middle of its foot, breadth, height, and the
    /// peaks.
    /// </summary>
    private static SKBitmap Range(Entry range, uint seed)
    {
        // The caller owns the returned picture and must dispose it.
        int width = (int)range.Number(0, 600), height = (int)range.Number(1, 360);
        var mood = Mood.Find("day")!.Tinted("jade", .2f);
        var picture = LandscapePainter.Paint(new("range", width, height, seed, mood, true, [new(range.Words.FirstOrDefault("near"), [88], range.Peaks)]));
        using var canvas = new SKCanvas(picture);
        Rim.Fray(canvas, width, height);
        return picture;
    }

    private static void Plant(SKCanvas canvas, Dice dice, string kind, float x, float y)
    {
        var ink = Palette.Ink.Mix(Palette.Jade, .35f);
        var size = dice.Between(24, 38);
        // A faint shadow, laid first, ties the plant to the ground.
        Wash.Cloud(canvas, x, y, size * .6f, size * .16f, Palette.Ink.Fade(.3f));
        switch (kind)
        {
            case "pines":
                Brush.Line(canvas, [new(x, y), new(x + size * .03f, y - size)], size * .1f, ink, way => 1 - way * .6f);
                // Four boughs, from .4 down to .16 of the size to each side. Their middles lie .14
                // higher than their ends, so they hang.
                for (var storey = 0; storey < 4; storey++)
                    Brush.Line(canvas, [new(x - size * (.4f - storey * .08f), y - size * (.24f + storey * .2f)), new(x, y - size * (.38f + storey * .2f)),
                        new(x + size * (.4f - storey * .08f), y - size * (.24f + storey * .2f))], size * .13f, ink.Fade(.9f), Brush.Leaf);
                break;
            case "trees":
                Brush.Line(canvas, [new(x, y), new(x, y - size * .5f)], size * .1f, ink);
                for (var i = 0; i < 6; i++)
                {
                    using var dab = Shape.Blob(dice, x + dice.Near(0, size * .3f), y - size * dice.Between(.45f, .9f), size * .2f, size * .16f, .25f);
                    using var leaf = new SKPaint { IsAntialias = true, Color = Palette.Jade.Mix(Palette.Ink, dice.Between(.05f, .5f)).Fade(.8f) };
                    canvas.DrawPath(dab, leaf);
                }
                break;
            default:
                // Five blades, 3 pixels apart around x, bend more often to the right, as bow
                // ranges from -.3 to .4.
                for (var blade = 0; blade < 5; blade++)
                {
                    float bow = dice.Between(-.3f, .4f) * size, high = size * dice.Between(.4f, .8f);
                    Brush.Line(canvas, [new(x + blade * 3 - 6, y), new(x + blade * 3 - 6 + bow * .3f, y - high * .6f),
                        new(x + blade * 3 - 6 + bow, y - high)], 2.4f, ink.Fade(.8f),
                        way => 1 - way * .5f);
                }
                break;
        }
    }
}
