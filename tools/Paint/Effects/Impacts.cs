using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>What a blow does where it lands: a burst of ink, broken ground, ringing steel, or nothing but air.</summary>
internal static class Impacts
{
    private static readonly SKColor Loam = new(0x9A, 0x6E, 0x3C);

    /// <summary>A plain blow: ink bursts away from where it was struck.</summary>
    public static void Burst(SKCanvas canvas, Dice dice, float way)
    {
        float burst = MathF.Pow(Touch.Step(way, 0, .4f), .45f), fade = 1 - Touch.Step(way, .42f, 1);
        Wash.Cloud(canvas, 0, 0, .6f * burst, .6f * burst, SKColors.White.Fade(.7f * fade));
        for (var i = 0; i < 17; i++)
        {
            float turn = MathF.Tau * i / 17 + dice.Near(0, .12f), reach = dice.Between(.5f, .95f), width = dice.Between(.06f, .15f);
            SKPoint At(float share) => new(MathF.Cos(turn) * reach * share, MathF.Sin(turn) * reach * share);
            var inner = .2f + .7f * Touch.Step(way, .1f, .8f);
            Touch.Line(canvas, [At(inner * burst), At((inner + 1) / 2 * burst), At(burst)], width, Palette.Ink.Fade(.9f * fade), Brush.Leaf);
            if (i % 3 == 0)
                Touch.Dot(canvas, At(1.1f * burst).X, At(1.1f * burst).Y, .03f * fade, Palette.Cinnabar.Fade(fade));
        }
        var heart = .3f * burst * (1 - Touch.Step(way, .2f, .7f));
        if (heart > 0)
            Touch.Dot(canvas, 0, 0, heart, SKColors.White.Fade(.9f));
    }

    /// <summary>The ground breaks and throws its stones up.</summary>
    public static void Quake(SKCanvas canvas, Dice dice, float way)
    {
        var fade = 1 - Touch.Step(way, .68f, 1);
        Wash.Cloud(canvas, 0, .72f, .95f * Touch.Step(way, 0, .3f), .34f, Loam.Mix(Palette.Panel, .25f).Fade(.75f * fade));
        for (var i = 0; i < 9; i++)
        {
            float x = (i - 4) * .19f + dice.Near(0, .04f), high = (1.35f - MathF.Abs(i - 4) * .24f) * dice.Between(.85f, 1.1f), wide = dice.Between(.09f, .15f),
                lean = (i - 4) * .05f;
            var up = MathF.Sin(Touch.Step(way, MathF.Abs(i - 4) * .04f, MathF.Abs(i - 4) * .04f + .34f) * MathF.PI / 2) * (1 - .3f * Touch.Step(way, .6f, 1));
            if (up <= 0)
                continue;
            using var rock = Shape.Outline([.. new SKPoint[] { new(x - wide, .82f), new(x - wide * .7f + lean * .6f, .82f - high * up * .62f), new(x + lean, .82f - high * up),
                new(x + wide * .8f + lean * .5f, .82f - high * up * .5f), new(x + wide, .82f) }.Select(point => new SKPoint(point.X * 160, point.Y * 160))]);
            rock.Transform(SKMatrix.CreateScale(1 / 160f, 1 / 160f));
            using var paint = new SKPaint { IsAntialias = true, Color = Loam.Mix(Palette.Ink, .2f + (i % 3) * .16f).Fade(fade) };
            canvas.DrawPath(rock, paint);
            Touch.Line(canvas, [new(x - wide, .82f), new(x - wide * .7f + lean * .6f, .82f - high * up * .62f), new(x + lean, .82f - high * up), new(x + wide, .82f)],
                .035f, Palette.Ink.Fade(fade), _ => 1);
        }
        for (var i = 0; i < 24; i++)
        {
            float start = dice.Between(0, .3f), turn = dice.Between(-2.6f, -.5f), speed = dice.Between(.7f, 1.9f), size = dice.Between(.02f, .055f);
            var since = way - start;
            if (since > 0)
                Touch.Dot(canvas, MathF.Cos(turn) * speed * since, .6f + MathF.Sin(turn) * speed * since + 1.7f * since * since, size * fade,
                    Loam.Mix(Palette.Ink, i % 2 * .4f).Fade(fade));
        }
    }

    /// <summary>Steel on steel: rings run out from where the blades met.</summary>
    public static void Clang(SKCanvas canvas, Dice dice, float way)
    {
        var fade = 1 - Touch.Step(way, .35f, 1);
        for (var ring = 0; ring < 3; ring++)
        {
            var reach = .95f * MathF.Sqrt(Touch.Step(way, ring * .12f, ring * .12f + .7f));
            if (reach <= 0)
                continue;
            Touch.Line(canvas, Touch.Arc(0, 0, reach * .5f, reach, 0, MathF.Tau, 30), .075f * fade, Palette.Ink.Fade(.7f * fade), _ => 1);
            Touch.Line(canvas, Touch.Arc(0, 0, reach * .5f, reach, 0, MathF.Tau, 30), .035f * fade, Palette.Gold.Mix(SKColors.White, .45f).Fade(fade), _ => 1);
        }
        for (var i = 0; i < 20; i++)
        {
            float turn = dice.Between(0, MathF.Tau), speed = dice.Between(.4f, 1.1f), near = speed * way, far = speed * MathF.Min(1, way + .16f);
            Touch.Line(canvas, [new(MathF.Cos(turn) * near, MathF.Sin(turn) * near), new(MathF.Cos(turn) * far, MathF.Sin(turn) * far)], .03f,
                Palette.Gold.Mix(SKColors.White, .3f).Fade(fade), Brush.Leaf);
        }
        Touch.Dot(canvas, 0, 0, .2f * (1 - Touch.Step(way, 0, .4f)), SKColors.White);
    }

    /// <summary>Where somebody stood a moment ago: dry strokes that the wind takes.</summary>
    public static void Trace(SKCanvas canvas, Dice dice, float way)
    {
        float drawn = MathF.Sqrt(Touch.Step(way, 0, .35f)), fade = 1 - Touch.Step(way, .3f, 1);
        for (var i = 0; i < 13; i++)
        {
            float y = -.85f + i * .135f + dice.Near(0, .03f), length = dice.Between(.6f, 1.5f), x = dice.Between(-.5f, .1f) + way * .25f, width = dice.Between(.05f, .14f);
            Touch.Line(canvas, [new(x - length * .5f * drawn, y + .05f), new(x, y), new(x + length * .5f * drawn, y - .03f)], width,
                Palette.Wash.Mix(Palette.Ink, dice.Next() * .8f).Fade(.6f * fade), Brush.Leaf);
        }
    }
}
