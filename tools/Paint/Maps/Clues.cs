using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Traces that the hero finds in the story.</summary>
public static class Clues
{
    private static readonly SKColor Iron = new(0x39, 0x40, 0x44), Shine = new(0xB9, 0xC2, 0xC2), Mud = new(0x6E, 0x5A, 0x40);

    /// <summary>Three hundred iron hooks on six chains at the foot of a dyke. One of them is missing.</summary>
    public static void Hooks(Spot spot) => spot.Lie(canvas =>
    {
        const int chains = 6, hooks = 50;
        float half = spot.Wide * MapView.Cell / 2, high = spot.High * MapView.Cell;
        for (var chain = 0; chain < chains; chain++)
        {
            var deep = (float)chain / chains;
            SKColor line = Iron.Fade(.95f - deep * .5f), shine = Shine.Fade(.9f - deep * .55f);
            float Sag(float x) => -high / 2 + chain * high / chains + 14 * (1 - x * x / half / half);
            Brush.Line(canvas, [.. Enumerable.Range(0, 13).Select(i => -half + i * half / 6).Select(x => new SKPoint(x, Sag(x)))], 4.4f, line, static _ => 1);
            for (var i = 0; i < hooks - (chain == chains - 1 ? 1 : 0); i++)
            {
                float x = -half + (i + .5f) * 2 * half / hooks, y = Sag(x);
                SKPoint[] hook = [new(x, y), new(x, y + 13), new(x + 3, y + 20), new(x + 8, y + 18), new(x + 9, y + 11)];
                Brush.Line(canvas, hook, 4.6f, line, static _ => 1);
                Brush.Line(canvas, hook, 1.8f, shine, static _ => 1);
            }
        }
    });

    /// <summary>
    /// Footprints of a man with a ladder: three steps and a stop, again and again. At each stop there are marks of the ladder's feet.
    /// </summary>
    public static void Steps(Spot spot) => spot.Lie(canvas =>
    {
        const float stride = 44;
        var count = (int)(spot.Wide * MapView.Cell / stride);
        for (var i = 0; i < count; i++)
        {
            var x = (i - (count - 1) / 2f) * stride;
            if (i % 4 == 3)
            {
                foreach (var y in new[] { -18f, 14 })
                    Pen.Rect(canvas, new(x - 7, y - 5, x + 7, y + 5), Mud.Fade(.8f), 0);
                continue;
            }
            var side = i % 2 * 18 - 9;
            Pen.Oval(canvas, x + 6, side, 9, 5.4f, Mud.Fade(.75f), 0);
            Pen.Oval(canvas, x - 8, side, 5, 4.4f, Mud.Fade(.75f), 0);
        }
    });
}
