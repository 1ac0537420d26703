/*
 * Paints a haystack and a sleeping figure in layers, from the back to the front. Haystack works in
 * pixels around its foot. Both sleepers go through one private method that differs only by colours
 * and isWoman; it moves and scales the canvas, so that it and its helpers Limb, Boot and Skirt can
 * use fixed coordinates in units of the figure's size. The order of the drawing calls decides what
 * covers what.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Haystacks, and the hero asleep beside one.</summary>
internal static class Straw
{
    /// <summary>
    /// The colour of straw, for the heap, its stalks and the hat. It is mixed with another colour
    /// before use.
    /// </summary>
    private static readonly SKColor Dry = new(0xC8, 0xB0, 0x82);

    public static void Haystack(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        Wash.Cloud(canvas, x, y, size * .8f, size * .14f, ink.Fade(.45f));
        // The points run from the left foot over the top to the right foot; the last one sinks a
        // little below y and rounds the base.
        using var heap = Shape.Smooth([
            new(x - size * .56f, y), new(x - size * .48f, y - size * .4f), new(x - size * .17f, y - size * .9f), new(x + size * .05f, y - size),
            new(x + size * .37f, y - size * .6f), new(x + size * .58f, y - size * .02f), new(x, y + size * .06f)]);
        using var paint = new SKPaint { IsAntialias = true, Color = Dry.Mix(view.Mood.Low, .25f) };
        canvas.DrawPath(heap, paint);
        canvas.Save();
        // Stalks start anywhere in a box around the heap, so without the clip many would stick out
        // of it.
        canvas.ClipPath(heap, SKClipOperation.Intersect, true);
        for (var i = 0; i < 520; i++)
        {
            float across = dice.Between(-size * .55f, size * .55f), down = dice.Between(-size, size * .04f);
            // A stalk moves outwards as it hangs: one that starts .5 sizes from the middle ends at
            // .58, so the straw fans out. Every third is light and the others dark.
            Brush.Line(canvas, [new(x + across, y + down), new(x + across * 1.08f, y + down + size * .1f), new(x + across * 1.16f, y + down + size * .2f)],
                size * .011f, Dry.Mix(i % 3 == 0 ? Palette.Panel : ink, .5f).Fade(.6f), Brush.Leaf);
        }
        canvas.Restore();
    }

    /// <summary>
    /// The hero lies on his back, with his hat over his face and one knee up. The line has: across and down for where he sits, and the
    /// height of the knee.
    /// </summary>
    public static void Sleeper(View view, Stroke stroke) => Sleeper(view, stroke, Palette.Jade, Palette.Cinnabar, isWoman: false);

    /// <summary>The same for a woman.</summary>
    public static void SleepingWoman(View view, Stroke stroke) => Sleeper(view, stroke, Palette.Cinnabar, Palette.Panel, isWoman: true);

    /// <summary>
    /// The dice from Place are dropped, so the pose is the same for every sleeper. In its units y =
    /// 0 is the ground and up is negative; the knee at -.84 with a limb .3 wide reaches -.99, which
    /// makes size the height of the knee.
    /// </summary>
    private static void Sleeper(View view, Stroke stroke, SKColor coat, SKColor sash, bool isWoman)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 6);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        var robe = coat.Mix(Palette.Wash, .3f);
        canvas.Save();
        canvas.Translate(x, y);
        // A negative fourth number mirrors the figure; only its sign counts. Unmirrored, the head
        // is on the left. Translate comes before Scale, so x and y stay in pixels and the figure
        // is mirrored about its seat.
        canvas.Scale(stroke.Number(3, 1) < 0 ? -size : size, size);
        Wash.Cloud(canvas, .1f, .04f, 1.7f, .14f, ink.Fade(.45f));

        // One leg lies flat behind the other, whose knee is up.
        Limb(canvas, [new(.1f, -.16f), new(.75f, -.12f), new(1.3f, -.08f)], .24f, ink.Mix(robe, .5f));
        Boot(canvas, 1.36f, -.06f, ink);
        // The body covers the hip end of the flat leg, and the raised thigh then covers the lower
        // end of the body.
        Limb(canvas, [new(-1, -.66f), new(-.5f, -.36f), new(.08f, -.2f)], .46f, robe);
        Limb(canvas, [new(.02f, -.2f), new(.34f, -.55f), new(.6f, -.84f)], .3f, robe);
        Limb(canvas, [new(.6f, -.84f), new(.74f, -.45f), new(.86f, -.1f)], .22f, ink.Mix(robe, .35f));
        Boot(canvas, .92f, -.04f, ink);
        // The skirt has to come after the raised leg, which it hides, and before the sash, which
        // lies on top.
        if (isWoman)
            Skirt(canvas, robe);
        Limb(canvas, [new(-.22f, -.5f), new(-.14f, -.3f), new(-.2f, -.06f)], .1f, sash.Mix(Palette.Wash, .15f));

        // One hand lies on the belly, the other one under the head.
        Limb(canvas, [new(-.86f, -.72f), new(-.56f, -.66f), new(-.34f, -.46f)], .17f, robe.Mix(ink, .22f));
        // This hand ends at (-1.2, -.82), within the circle of the head, which is drawn later and
        // hides it.
        Limb(canvas, [new(-1.04f, -.66f), new(-1.36f, -.54f), new(-1.2f, -.82f)], .16f, robe.Mix(ink, .22f));

        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        // The head is a plain dark disc, because the hat covers the face.
        canvas.DrawCircle(-1.22f, -.9f, .21f, paint);
        if (isWoman)
        {
            // A woman has her hair in a high bun, and two locks in front of her ears.
            canvas.DrawCircle(-1.5f, -.9f, .13f, paint);
            Limb(canvas, [new(-1.4f, -.98f), new(-1.38f, -.9f), new(-1.4f, -.82f)], .05f, sash);
            Limb(canvas, [new(-1.18f, -.8f), new(-1.14f, -.6f), new(-1.22f, -.4f)], .045f, ink);
        }
        else
            Limb(canvas, [new(-1.3f, -.86f), new(-1.56f, -.7f), new(-1.6f, -.42f)], .09f, ink);
        // The paint is used again in another colour, so the head and the bun must be drawn by now.
        paint.Color = Dry.Mix(ink, .2f);
        using var hat = Shape.Smooth([new(-1.5f, -1.02f), new(-1.2f, -1.3f), new(-.86f, -.8f), new(-1.16f, -.92f)]);
        canvas.DrawPath(hat, paint);
        Brush.Line(canvas, [new(-1.48f, -1.03f), new(-1.16f, -.94f), new(-.87f, -.81f)], .03f, ink);
        Brush.Line(canvas, [new(-1.2f, -1.28f), new(-1.17f, -1.1f), new(-1.13f, -.95f)], .02f, ink.Fade(.6f));
        // Without this, everything painted later would be moved and scaled like the figure.
        canvas.Restore();
    }

    /// <summary>The long coat hangs over the raised knee.</summary>
    private static void Skirt(SKCanvas canvas, SKColor robe)
    {
        // The highest point, at -1, lies above the knee joint at (.6, -.84), so the cloth hangs
        // over it; the lower points almost touch the ground.
        using var skirt = Shape.Smooth([new(-.25f, -.44f), new(.2f, -.6f), new(.56f, -1), new(.76f, -.9f), new(.8f, -.5f), new(.92f, -.24f), new(.4f, -.06f), new(-.1f, -.03f)]);
        using var paint = new SKPaint { IsAntialias = true, Color = robe };
        canvas.DrawPath(skirt, paint);
        Brush.Line(canvas, [new(.62f, -.86f), new(.5f, -.5f), new(.46f, -.14f)], .03f, robe.Mix(Palette.Ink, .35f));
        Brush.Line(canvas, [new(.3f, -.56f), new(.2f, -.36f), new(.16f, -.12f)], .025f, robe.Mix(Palette.Ink, .3f));
    }

    /// <summary>
    /// Draws a thick line along the middle of a limb, with the width in figure units. The round
    /// ends form the joints: thigh and shin share the point (.6, -.84) and meet there without a
    /// gap.
    /// </summary>
    private static void Limb(SKCanvas canvas, SKPoint[] way, float width, SKColor colour)
    {
        using var path = Shape.Outline(Shape.Curve(way, .02f), false);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, Color = colour };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// x and y are the ankle. The flat oval is the foot and the upright one the raised toe, which
    /// points away from the head and turns with a mirrored figure.
    /// </summary>
    private static void Boot(SKCanvas canvas, float x, float y, SKColor ink)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawOval(x + .06f, y - .02f, .17f, .09f, paint);
        canvas.DrawOval(x + .16f, y - .1f, .07f, .15f, paint);
    }
}
