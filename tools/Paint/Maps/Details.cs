/*
 * Strews small strokes over the ground of a map, choosing them by the sign of each cell. Paint
 * first gathers the abyss cells into one clip path, then goes through the rows from top to bottom,
 * so that strokes of later cells lie over those of earlier ones. The helpers keep no state: each
 * gets the cell's own dice and a place, and draws straight on the canvas.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Small strokes on the ground: grass, gravel, waves and clouds.</summary>
public static class Details
{
    private const int Cell = MapView.Cell;

    public static void Paint(SKCanvas canvas, MapView view, Soil soil, Dice dice)
    {
        // One path for the whole sky lets a bank of clouds spill from cell to cell without leaving
        // the abyss. It must be complete before the first bank is painted, as a bank may reach
        // into cells that come later.
        using var sky = new SKPath();
        for (var cell = 0; cell < view.Across * view.Down; cell++)
            if (view.IsAbyss(cell % view.Across, cell / view.Across))
                sky.AddRect(SKRect.Create(cell % view.Across * Cell, cell / view.Across * Cell, Cell, Cell));
        for (var row = 0; row < view.Down; row++)
            for (var column = 0; column < view.Across; column++)
            {
                var sign = view.At(column, row);
                // Split is called once for each cell, whatever its sign, so a cell with many
                // strokes uses the shared dice no more than an empty one.
                var own = dice.Split();
                SKPoint Spot(float margin = 0) => new((column + own.Between(margin, 1 - margin)) * Cell, (row + own.Between(margin, 1 - margin)) * Cell);
                switch (sign)
                {
                    case Terrain.Water:
                        for (var i = 0; i < 3; i++)
                            Wave(canvas, own, Spot(.12f), view.Map.Pool == "ink" ? Palette.Panel : Palette.Mountain);
                        break;
                    case Terrain.Cloud:
                        // Without Save and Restore, the clip would also cut the strokes of the
                        // cells that follow.
                        canvas.Save();
                        canvas.ClipPath(sky, SKClipOperation.Intersect, true);
                        Billow(canvas, own, Spot());
                        canvas.Restore();
                        break;
                    case Terrain.Road or Terrain.Paving:
                        for (var i = 0; i < 5; i++)
                            Gravel(canvas, own, Spot(.1f));
                        break;
                    case Terrain.Grass or Terrain.Herbs or Terrain.Taken:
                        for (var i = 0; i < 3; i++)
                            Sweep(canvas, own, Spot(), soil);
                        // The random part turns a fraction into a chance: with Tufts at .5, 3.5
                        // plus a number from 0 to 1 is cut to 3 or 4.
                        for (var i = (int)(soil.Tufts * 7 + own.Next()); i > 0; i--)
                            Tuft(canvas, own, Spot(), soil.Blade);
                        Gravel(canvas, own, Spot());
                        if (sign == Terrain.Herbs)
                            for (var i = 0; i < 9; i++)
                                Flower(canvas, own, Spot(.1f));
                        break;
                }
            }
    }

    /// <summary>A broad and nearly dry stroke, as used for meadows.</summary>
    private static void Sweep(SKCanvas canvas, Dice dice, SKPoint spot, Soil soil)
    {
        var wide = dice.Between(40, 110);
        Brush.Line(canvas, [new(spot.X - wide, spot.Y + 5), new(spot.X, spot.Y - dice.Between(2, 9)), new(spot.X + wide, spot.Y + 3)], dice.Between(7, 20),
            (dice.Chance(.6f) ? soil.Shaded : soil.Road).Fade(dice.Between(.06f, .2f)), Brush.Leaf);
    }

    private static void Tuft(SKCanvas canvas, Dice dice, SKPoint root, SKColor colour)
    {
        // Three blades share one root. The added 1 puts their tips at -6, 1 and 8, so the tuft
        // leans slightly to the right.
        for (var i = -1; i <= 1; i++)
            Brush.Line(canvas, [root, new(root.X + i * 3, root.Y - 7), new(root.X + i * 7 + 1, root.Y - dice.Between(9, 17))], 2.6f, colour.Fade(dice.Between(.35f, .8f)), Brush.Tail);
    }

    private static void Flower(SKCanvas canvas, Dice dice, SKPoint root)
    {
        SKColor[] petals = [new(0xE9, 0xDF, 0xC4), new(0xC9, 0x7B, 0x6C), new(0xD6, 0xAE, 0x55), new(0x9C, 0x8A, 0xA8)];
        Tuft(canvas, dice, root, new(0x5F, 0x7D, 0x50));
        Pen.Oval(canvas, root.X + dice.Between(-5, 5), root.Y - 16, 3.6f, 3, dice.Pick(petals), .8f);
    }

    private static void Gravel(SKCanvas canvas, Dice dice, SKPoint spot) =>
        Brush.Line(canvas, [spot, new(spot.X + dice.Between(4, 13), spot.Y + dice.Between(-1.5f, 1.5f))], dice.Between(1.4f, 3), Palette.Wash.Fade(dice.Between(.14f, .4f)), Brush.Leaf);

    private static void Wave(SKCanvas canvas, Dice dice, SKPoint spot, SKColor colour)
    {
        var wide = dice.Between(13, 30);
        // Drawn once, like the width, so that both lines of the ripple match.
        var strength = dice.Between(.12f, .34f);
        for (var i = 0; i < 2; i++)
            Brush.Line(canvas, [new(spot.X - wide, spot.Y + 4 + i * 7), new(spot.X, spot.Y - wide * .28f + i * 7), new(spot.X + wide, spot.Y + 4 + i * 7)], 2.2f, colour.Fade(strength), Brush.Leaf);
    }

    /// <summary>One bank of the sea of clouds: round and light above, dark below, where the next one covers it.</summary>
    internal static void Billow(SKCanvas canvas, Dice dice, SKPoint spot)
    {
        const int arc = 7;
        var heads = 2 + dice.Below(4);
        var reach = dice.Between(34, 62);
        float wide = 0, peak = dice.Between(.3f, .7f);
        var edge = new List<SKPoint>();
        // The heads stand side by side, and wide is their sum so far. A size stays above zero:
        // with five heads and a peak of .7, the first is .6 away, which leaves 1.15 - .78 = .37 of
        // the reach before the random factor.
        for (var head = 0; head < heads; head++)
        {
            // One of the heads is higher than the others.
            var size = reach * (1.15f - MathF.Abs((head + .5f) / heads - peak) * 1.3f) * dice.Between(.75f, 1.25f);
            // Later heads skip their first point, which would have the same x as the last point
            // before it and add an upright step.
            for (var i = head == 0 ? 0 : 1; i <= arc; i++)
                edge.Add(new(wide + size * (.5f - MathF.Cos(MathF.PI * i / arc) * .5f), -size * (.16f + MathF.Sin(MathF.PI * i / arc) * .5f)));
            wide += size;
        }
        canvas.Save();
        canvas.Translate(spot.X - wide * .5f, spot.Y);
        using var body = Shape.Outline([new(-reach * .5f, reach * .3f), .. edge, new(wide + reach * .5f, reach * .3f), new(wide, reach), new(0, reach)]);
        // The fade ends at .9 of the reach, above the body's lower edge at 1, so that no hard edge
        // shows there.
        using var fade = SKShader.CreateLinearGradient(new(0, -reach * .7f), new(0, reach * .9f),
            [new(0xFD, 0xF9, 0xEE), Palette.Panel.Fade(.72f), Palette.Panel.WithAlpha(0)], [0, .4f, 1], SKShaderTileMode.Clamp);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.4f);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade, MaskFilter = soft };
        canvas.DrawPath(body, paint);
        Brush.Line(canvas, edge, 3, new SKColor(0x6E, 0x84, 0x8A).Fade(.42f), Brush.Leaf);
        canvas.Restore();
    }
}
