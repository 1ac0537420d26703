/*
 * Draws a tiled or a thatched roof whose curve comes from one place, At, which turns a position on
 * a unit square into pixels. Tiled and Thatched both take their body from Outline, let Slope
 * colour it, lay their own covering over that and finish with the ridge. Later strokes hide the
 * ends of earlier ones, so the order of the calls matters.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A roof seen from the south. It curves out towards the eaves, and its corners turn up.</summary>
/// <param name="Left">The left corner of the eaves. Then follow the right one, and the heights of ridge and eaves.</param>
public readonly record struct Roof(float Left, float Right, float Ridge, float Eaves)
{
    private float Depth => Eaves - Ridge;
    /// <summary>
    /// How much shorter the ridge is than the eaves at each end. The cap of a fifth of the width
    /// leaves at least three fifths for the ridge.
    /// </summary>
    private float Inset => MathF.Min((Right - Left) * .2f, Depth * .5f + 8);
    private float Lift => MathF.Min(16, Depth * .16f);

    /// <summary>A point on the roof. Both numbers go from 0 to 1: from left to right, and from the ridge down to the eaves.</summary>
    private SKPoint At(float across, float down)
    {
        // With Left 0, Right 200, Ridge 0 and Eaves 100, Inset is 40 and Lift 16. At(0, .5) gets
        // swing .38, so x is 24.8, where a straight side would give 20; y is 50 less a lift of 8,
        // so 42.
        var swing = down * (.52f + .48f * down);
        var left = Left + Inset * (1 - swing);
        var right = Right - Inset * (1 - swing);
        // The fourth power keeps the middle of the eaves nearly level: the lift is full at the
        // corners but only a sixteenth of that at across .25. Times down, it fades to nothing at
        // the ridge.
        var corner = MathF.Pow(MathF.Abs(across * 2 - 1), 4) * Lift * down;
        return new(left + (right - left) * across, Ridge + Depth * down - corner);
    }

    private SKPath Outline()
    {
        var edge = new List<SKPoint>();
        for (var i = 0; i <= 10; i++)
            edge.Add(At(0, i / 10f));
        // Starts at 1, and the right side below starts at 9, because the corners of the eaves are
        // already in the list.
        for (var i = 1; i <= 24; i++)
            edge.Add(At(i / 24f, 1));
        for (var i = 9; i >= 0; i--)
            edge.Add(At(1, i / 10f));
        return Shape.Outline(edge.ToArray());
    }

    public void Tiled(SKCanvas canvas, Dice dice, SKColor tile)
    {
        using var body = Outline();
        Slope(canvas, body, dice, tile);
        // A width of 200 gives 13 ribs, and so 14 grooves, since both sides of the roof get one.
        var ribs = (int)((Right - Left) / 15);
        using var dark = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f, Color = Palette.Ink.Fade(.42f) };
        using var lit = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.6f, Color = Palette.Panel.Fade(.26f) };
        using var grooves = new SKPath();
        using var edges = new SKPath();
        for (var i = 0; i <= ribs; i++)
            for (var j = 0; j <= 6; j++)
            {
                var spot = At((float)i / ribs, j / 6f);
                if (j == 0)
                {
                    grooves.MoveTo(spot);
                    edges.MoveTo(spot.X + 4, spot.Y);
                }
                else
                {
                    grooves.LineTo(spot);
                    edges.LineTo(spot.X + 4, spot.Y);
                }
            }
        // Rows lie 13 pixels apart. A depth of 100 gives 7.7, so rows 1 to 7 are drawn, and none
        // on the ridge or the eaves.
        for (var row = 1; row < Depth / 13; row++)
            for (var i = 0; i <= 24; i++)
            {
                var spot = At(i / 24f, row / (Depth / 13));
                if (i == 0)
                    edges.MoveTo(spot);
                else
                    edges.LineTo(spot);
            }
        canvas.Save();
        canvas.ClipPath(body, SKClipOperation.Intersect, true);
        canvas.DrawPath(grooves, dark);
        canvas.DrawPath(edges, lit);
        canvas.Restore();
        // The tile ends sit halfway between two grooves. They come after Restore because they are
        // centred on the eaves, where the clip would cut off their lower part.
        for (var i = 0; i < ribs; i++)
        {
            var end = At((i + .5f) / ribs, 1);
            Pen.Oval(canvas, end.X, end.Y, 4.6f, 4.6f, tile.Mix(Palette.Ink, .45f), 1);
        }
        Pen.Edge(canvas, body, 3);
        Ridges(canvas, tile.Mix(Palette.Ink, .62f));
    }

    public void Thatched(SKCanvas canvas, Dice dice, SKColor straw)
    {
        using var body = Outline();
        Slope(canvas, body, dice, straw);
        // Works from the ridge down, so each layer of straw overlaps the one above. Layer 2 starts
        // its straws between .525 and .725 of the depth.
        for (var layer = 0; layer < 4; layer++)
            for (var i = (int)((Right - Left) / 3.6f); i > 0; i--)
            {
                var across = dice.Next();
                var down = (layer + dice.Between(.1f, .9f)) / 4;
                var from = At(across, down);
                // Nothing clips the straw, so this limit decides how far it may hang over the
                // eaves: 7 hundredths of the depth.
                var to = At(across, MathF.Min(1.07f, down + dice.Between(.16f, .3f)));
                Pen.Line(canvas, from, new(to.X + dice.Between(-3, 3), to.Y), dice.Between(1, 2.6f), straw.Mix(dice.Chance(.5f) ? Palette.Ink : Palette.Panel, dice.Between(.12f, .5f)).Fade(.8f));
            }
        Brush.Line(canvas, [At(0, 0), At(0, .5f), At(0, 1)], 3.4f, Palette.Ink.Fade(.75f));
        Brush.Line(canvas, [At(1, 0), At(1, .5f), At(1, 1)], 3.4f, Palette.Ink.Fade(.75f));
        Brush.Line(canvas, [At(-.02f, .02f), At(.3f, -.02f), At(.7f, .01f), At(1.02f, .02f)], 15, straw.Mix(Palette.Ink, .45f));
        for (var i = 1; i < 6; i++)
        {
            var knot = At(i / 6f, 0);
            Pen.Line(canvas, new(knot.X - 7, knot.Y + 11), new(knot.X + 7, knot.Y - 13), 3.4f, Pen.DarkWood);
            Pen.Line(canvas, new(knot.X + 7, knot.Y + 11), new(knot.X - 7, knot.Y - 13), 3.4f, Pen.DarkWood);
        }
    }

    private void Slope(SKCanvas canvas, SKPath body, Dice dice, SKColor colour)
    {
        using var light = SKShader.CreateLinearGradient(new(Left, Ridge), new(Left + Depth * .35f, Eaves),
            [colour.Mix(Palette.Ink, .3f), colour, colour.Mix(Palette.Panel, .24f)], [0, .55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(body, paint);
        canvas.Save();
        canvas.ClipPath(body, SKClipOperation.Intersect, true);
        for (var i = 0; i < 5; i++)
        {
            var spot = At(dice.Next(), dice.Next());
            Wash.Cloud(canvas, spot.X, spot.Y, dice.Between(30, 80), dice.Between(16, 40), (dice.Chance(.5f) ? Palette.Ink : new SKColor(0x8C, 0x94, 0x78)).Fade(.2f));
        }
        canvas.Restore();
    }

    private void Ridges(SKCanvas canvas, SKColor colour)
    {
        Brush.Line(canvas, [At(0, .02f), At(0, .4f), At(0, .8f), At(0, 1.02f)], 7, colour, way => .6f + way * .5f);
        Brush.Line(canvas, [At(1, .02f), At(1, .4f), At(1, .8f), At(1, 1.02f)], 7, colour, way => .6f + way * .5f);
        SKPoint left = At(0, 0), right = At(1, 0);
        // Both ends turn up, 14 above the ridge and 11 beyond it. The cosine gives the full width
        // at way 0 and 1, and half of it at .5.
        Brush.Line(canvas, [new(left.X - 11, left.Y - 14), new(left.X - 2, left.Y - 3), new(left.X + 24, left.Y - 2), new(right.X - 24, right.Y - 2), new(right.X + 2, right.Y - 3), new(right.X + 11, right.Y - 14)],
            12, colour, way => .75f + .25f * MathF.Cos(way * MathF.Tau));
        Pen.Line(canvas, new(left.X + 16, left.Y - 5), new(right.X - 16, right.Y - 5), 2, Palette.Panel.Fade(.35f));
    }
}
