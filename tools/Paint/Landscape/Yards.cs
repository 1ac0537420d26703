/*
 * Paints a smithy, a granary, a ruined house and a pot on its fire. Each method asks View.Place
 * for the middle of the foot and the size, and measures everything else from there, with heights
 * subtracted because y grows downwards. The order of painting stands for depth: walls and roofs
 * hide the ends of what was painted before them, and light and loose things come last where they
 * must stay visible. Random details come from the dice of the line, so their order counts too.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// Places where people work, cook and store things. The line of each has: across and down for the middle of its foot, and the height.
/// </summary>
internal static class Yards
{
    /// <summary>A smithy, with fire in its door and sparks from its chimney.</summary>
    public static void Smithy(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        // The chimney starts .6 of the height up, with no foot of its own. The cottage is painted
        // after it and has to cover its lower end.
        using var stack = Shape.Outline([new(x + size * .24f, y - size * .6f), new(x + size * .28f, y - size * 1.5f), new(x + size * .48f, y - size * 1.5f),
            new(x + size * .54f, y - size * .6f)]);
        Wash.Fill(canvas, stack, view.Mood.Low.Mix(ink, .62f), 0, .7f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x + size * .24f, y - size * 1.56f, size * .28f, size * .08f, paint);
        Houses.Cottage(view, canvas, dice, x, y, size);
        Wash.Cloud(canvas, x - size * .16f, y - size * .14f, size * .44f, size * .36f, Palette.Cinnabar.Mix(Palette.Gold, .35f).Fade(.9f));
        paint.Color = new(0xFF, 0xD8, 0x80);
        canvas.DrawOval(x - size * .16f, y - size * .12f, size * .1f, size * .11f, paint);
        for (var i = 0; i < 12; i++)
        {
            // The sparks spread around .38, the middle of the chimney's top, and fly from about
            // its upper edge to 2 heights above the ground. The paint is shared, so each spark
            // sets its own colour first.
            paint.Color = Palette.Cinnabar.Mix(Palette.Gold, dice.Next()).Fade(.9f);
            canvas.DrawCircle(x + size * (.38f + dice.Near(0, .3f)), y - size * dice.Between(1.55f, 2), size * dice.Between(.012f, .03f), paint);
        }
    }

    /// <summary>A round granary with a roof of straw.</summary>
    public static void Granary(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 40);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        using var drum = new SKPath();
        drum.AddRoundRect(new SKRect(x - size * .36f, y - size * .58f, x + size * .36f, y), size * .05f, size * .05f);
        Wash.Fill(canvas, drum, view.Mood.Low.Mix(Palette.Wash, .3f), 0, .9f);
        // The middle of each hoop lies .04 of the height lower than its ends, which makes the flat
        // drum look round. The door comes afterwards and covers the hoops.
        foreach (var hoop in (float[])[.1f, .26f, .42f])
            Brush.Line(canvas, [new(x - size * .36f, y - size * hoop), new(x, y - size * (hoop - .04f)), new(x + size * .36f, y - size * hoop)],
                size * .022f, ink.Fade(.8f));
        using var door = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x - size * .08f, y - size * .34f, size * .16f, size * .34f, door);
        // The roof reaches .54 to each side where the drum has .36, and its lower edge lies at .42
        // to .5, so it hides the top of the drum at .58.
        using var straw = Shape.Outline([new(x - size * .54f, y - size * .5f), new(x, y - size), new(x + size * .54f, y - size * .5f),
            new(x, y - size * .42f)]);
        Wash.Fill(canvas, straw, Palette.Wash.Mix(ink, .35f), 0, .6f);
        // The lower ends follow the edge of the roof: .47 of the height up in the middle, and
        // about .55 for i = 7 or -7, where the roof already slopes upwards.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [new(x + i * size * .006f, y - size * .97f), new(x + i * size * .07f, y - size * (.47f + .004f * i * i * .4f))],
                size * .014f, ink.Fade(.7f));
    }

    /// <summary>A house without a roof. Only the rafters are left.</summary>
    public static void Ruin(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var half = size * 1.05f;
        // The left beam reaches past the ridge and down to the height of the walls. The right one
        // breaks off at .62 of the half width, .7 of the height up.
        Brush.Line(canvas, [new(x - half * 1.1f, y - size * .5f), new(x + half * .04f, y - size * 1.04f)], size * .06f, ink);
        Brush.Line(canvas, [new(x - half * .06f, y - size * 1.04f), new(x + half * .62f, y - size * .7f)], size * .06f, ink);
        for (var rafter = -3; rafter <= 3; rafter++)
        {
            var at = x + rafter * half * .3f;
            // Rafters get lower towards the sides, and the dice break off up to .28 of each: the
            // middle one ends between .72 and 1 of the height, the outer ones between .44 and .61.
            Brush.Line(canvas, [new(at, y), new(at + dice.Near(0, size * .04f), y - size * .5f),
                new(at, y - size * (1 - MathF.Abs(rafter) * .13f) * dice.Between(.72f, 1))],
                size * .055f, ink.Mix(Palette.Wash, .3f));
        }
        // Turns shares into a point: across counts in half widths from the middle, and up in
        // heights above the ground.
        SKPoint At(float across, float up) => new(x + across * half, y - up * size);
        // The two pieces of wall leave a gap from -.16 to .2, through which the rafters show. Torn
        // gets the dice, so the order of the two calls belongs to the picture.
        using var wall = Shape.Torn(dice, [At(-1, .56f), At(-.72f, .48f), At(-.5f, .22f), At(-.24f, .3f), At(-.16f, 0), At(-1, 0)], size * .02f);
        using var rest = Shape.Torn(dice, [At(.2f, .36f), At(.44f, .52f), At(.7f, .3f), At(1, .42f), At(1, 0), At(.2f, 0)], size * .02f);
        foreach (var part in new[] { wall, rest })
        {
            Wash.Fill(canvas, part, view.Mood.Low.Mix(SKColors.White, .3f), 0, .9f);
            using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * .02f, Color = ink };
            canvas.DrawPath(part, line);
        }
        // Bricks come last, as they lie in front of the walls.
        for (var i = 0; i < 9; i++)
        {
            using var brick = Shape.Blob(dice, x + dice.Near(0, half), y + dice.Near(0, size * .06f), size * .07f, size * .045f, .3f);
            Wash.Fill(canvas, brick, view.Mood.Low.Mix(ink, .5f), 0, .6f);
        }
    }

    /// <summary>A pot over an open fire.</summary>
    public static void Pot(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        Wash.Cloud(canvas, x, y - size * .1f, size * .8f, size * .5f, Palette.Gold.Mix(Palette.Cinnabar, .4f).Fade(.7f));
        // Nine flames stand from -.4 to .4 of the size. They are up to .5 high, while the pot
        // begins at .3, so the pot must be painted after them to stand in front of their tips.
        for (var i = 0; i < 9; i++)
        {
            var at = x + (i - 4) * size * .1f;
            Brush.Line(canvas, [new(at, y), new(at + dice.Near(0, size * .08f), y - size * .2f),
                new(at + dice.Near(0, size * .06f), y - size * dice.Between(.3f, .5f))],
                size * .13f, Palette.Cinnabar.Mix(Palette.Gold, dice.Next()), Brush.Tail);
        }
        using var belly = new SKPath();
        // An arc from 0 to 180 degrees is the lower half of the oval. Filled, it becomes a bowl
        // with a flat top .71 of the size up, and the rim below covers that edge.
        belly.AddArc(new(x - size * .42f, y - size * 1.12f, x + size * .42f, y - size * .3f), 0, 180);
        using var iron = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(belly, iron);
        canvas.DrawRoundRect(new(x - size * .5f, y - size * .78f, x + size * .5f, y - size * .68f), size * .04f, size * .04f, iron);
    }
}
