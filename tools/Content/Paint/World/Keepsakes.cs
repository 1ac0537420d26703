/*
 * Paints single objects, such as a bowl, a hook or a pair of shoes, as the emblem of a chapter.
 * Each public method stands alone: it gets canvas, point and size from view.Place, then lays
 * shapes over one another from back to front, with nearly all measures as shares of the size. No
 * state passes between them, and Pen, which turns the canvas, turns it back before it ends. Bowl,
 * Pen and Stele also use the dice from view.Place, so a draw added in the middle of one shifts its
 * later draws.
 */
using Mofeng.Content.Paint.Ink;
using Mofeng.Content.Paint.Interface;
using Mofeng.Content.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Content.Paint.World;

/// <summary>The things by which a chapter is remembered. Each stands on the middle of its ground line: across, down, height.</summary>
internal static class Keepsakes
{
    /// <summary>
    /// Stele picks one char by its index, so each char has to be a whole name. A separator would be
    /// carved as a name, and a name of two characters would be torn apart.
    /// </summary>
    private const string Families = "王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗梁宋郑谢韩唐冯于董萧程曹袁邓许傅沈曾彭吕";

    /// <summary>A bowl of medicine that still steams.</summary>
    public static void Bowl(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        Wash.Cloud(canvas, x, y, size * 1.1f, size * .13f, ink.Fade(.6f));
        using var belly = new SKPath();
        // The outline goes down the left side to the foot and up the right. The foot widens from
        // .26 to .3 of size at the ground, so the bowl stands on a ring.
        belly.MoveTo(x - size * .8f, y - size * .8f);
        belly.QuadTo(x - size * .62f, y - size * .1f, x - size * .26f, y - size * .1f);
        belly.LineTo(x - size * .3f, y);
        belly.LineTo(x + size * .3f, y);
        belly.LineTo(x + size * .26f, y - size * .1f);
        belly.QuadTo(x + size * .62f, y - size * .1f, x + size * .8f, y - size * .8f);
        belly.Close();
        Wash.Fill(canvas, belly, SKColors.White.Mix(Palette.Jade, .34f), 0, .8f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        // The dark oval is the rim, and the medicine is laid on it smaller and .015 lower. That
        // leaves .06 of rim at the back but .03 in front, as if seen from above.
        canvas.DrawOval(x, y - size * .8f, size * .82f, size * .17f, paint);
        paint.Color = Palette.Wash.Mix(Palette.Cinnabar, .25f);
        canvas.DrawOval(x, y - size * .785f, size * .74f, size * .125f, paint);
        // Each band sags by .13 in the middle to follow the round front. Its ends, at .70 and .65
        // of size, stay just inside the belly's edge.
        foreach (var band in (float[])[.58f, .5f])
            Brush.Line(canvas, [new(x - size * (.34f + band * .62f), y - size * band), new(x, y - size * (band - .13f)), new(x + size * (.34f + band * .62f), y - size * band)],
                size * .025f, Palette.Indigo.Fade(.8f));
        // Three wisps start at one size, just above the rim's .97, and rise to between 1.8 and
        // 2.1, so the steam needs as much room again as the bowl.
        for (var i = -1; i <= 1; i++)
            Brush.Line(canvas, [new(x + i * size * .3f, y - size), new(x + size * (i * .3f + .12f), y - size * 1.3f), new(x + size * (i * .3f - .08f), y - size * 1.6f),
                new(x + size * (i * .3f + .06f), y - size * dice.Between(1.8f, 2.1f))], size * .07f, ink.Fade(.24f), Brush.Leaf);
    }

    /// <summary>An iron hook that hangs from a rope. Its ground line is its lowest point.</summary>
    public static void Hook(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 50);
        var iron = Palette.Ink;
        // The rope starts at 0, the upper edge of the picture, however low the hook hangs.
        Brush.Line(canvas, [new(x + size * .02f, 0), new(x, y - size * .5f), new(x, y - size)], size * .05f, Palette.Wash.Mix(Palette.Ink, .2f), _ => 1);
        // The twists stop where the hook begins. If that point lies above the picture, none are
        // drawn.
        for (var at = 0f; at < y - size; at += size * .07f)
            Brush.Line(canvas, [new(x - size * .026f, at), new(x + size * .036f, at + size * .05f)], size * .014f, iron.Fade(.7f));
        // The ring's upper arc runs at 1.025 of size and is .055 thick, so it covers the end of
        // the rope at 1.
        using (var eye = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * .055f, Color = iron })
            canvas.DrawCircle(x, y - size * .95f, size * .075f, eye);
        SKPoint[] bend = [new(x, y - size * .88f), new(x + size * .02f, y - size * .55f), new(x + size * .2f, y - size * .3f), new(x + size * .13f, y - size * .06f),
            new(x - size * .12f, y - size * .03f), new(x - size * .28f, y - size * .2f), new(x - size * .3f, y - size * .42f)];
        // The width grows from .55 at the shank to about 1.05 halfway. The second factor takes
        // hold in the last fifth and brings it down to 0, which makes the point.
        Brush.Line(canvas, bend, size * .13f, iron, way => (.55f + .5f * MathF.Sin(way * 2.9f)) * MathF.Min(1, (1 - way) * 5));
        Brush.Line(canvas, [new(x + size * .2f, y - size * .34f), new(x + size * .14f, y - size * .1f), new(x - size * .08f, y - size * .06f)], size * .022f,
            Palette.Gold.Mix(SKColors.White, .3f).Fade(.8f), Brush.Leaf);
    }

    /// <summary>A lacquered box without its lid, and nothing in it.</summary>
    public static void Box(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 26);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        var lacquer = Palette.Cinnabar.Mix(ink, .35f);
        // Turns shares of the size into a point of the picture, with up counted from the ground
        // line, so the corners below read like a plan of the box.
        SKPoint At(float across, float up) => new(x + across * size, y - up * size);
        Wash.Cloud(canvas, x + size * .2f, y, size * 1.7f, size * .16f, ink.Fade(.6f));
        // The lid leans behind the right corner, so it is painted before the front, which overlaps
        // its lower end.
        using var lid = Shape.Outline([At(.98f, .02f), At(1.34f, .74f), At(1.5f, .7f), At(1.16f, -.02f)]);
        Wash.Fill(canvas, lid, lacquer.Mix(ink, .2f), 0, .9f);
        using var front = Shape.Outline([At(-1, .46f), At(1, .46f), At(.96f, 0), At(-.96f, 0)]);
        Wash.Fill(canvas, front, lacquer, 0, .8f);
        // The back edge is .74 wide against 1 in front, which lets one look down into the box. The
        // smaller shape of the inside goes on top and leaves a border as the thickness of the
        // wood.
        using var rim = Shape.Outline([At(-1, .46f), At(-.74f, .96f), At(.74f, .96f), At(1, .46f)]);
        Wash.Fill(canvas, rim, lacquer.Mix(Palette.Gold, .3f), 0, .5f);
        using var inside = Shape.Outline([At(-.88f, .51f), At(-.67f, .91f), At(.67f, .91f), At(.88f, .51f)]);
        Wash.Fill(canvas, inside, Palette.Ink.Mix(lacquer, .2f), 0, 0);
        // The floor ends at .72 while the inside goes up to .91; the dark strip between them is
        // the back wall.
        using var floor = Shape.Outline([At(-.8f, .51f), At(-.66f, .72f), At(.66f, .72f), At(.8f, .51f)]);
        Wash.Fill(canvas, floor, lacquer.Mix(ink, .45f), 0, .4f);
        // The disc reaches down to .2 of size and the ring's line up to .24, so the ring seems to
        // hang from the plate.
        Draw.Disc(canvas, x, y - size * .3f, size * .1f, Palette.Gold);
        Draw.Ring(canvas, x, y - size * .17f, size * .07f, size * .025f, Palette.Gold);
        foreach (var side in (float[])[-.9f, .9f])
            Brush.Line(canvas, [At(side, .45f), At(side * .98f, .01f)], size * .06f, Palette.Gold.Mix(ink, .15f), _ => 1);
    }

    /// <summary>A fishing rod that reaches out to the left, and its float: across, down (of the hand), length.</summary>
    public static void Rod(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 50);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        // Here x and y are the hand and size is the reach: the rod ends one size to the left and
        // .4 above. The line starts at that same point, so move both together.
        Brush.Line(canvas, [new(x + size * .12f, y + size * .05f), new(x - size * .5f, y - size * .32f), new(x - size, y - size * .4f)], size * .02f, ink, way => 1.1f - way * .8f);
        Brush.Line(canvas, [new(x - size, y - size * .4f), new(x - size * 1.03f, y), new(x - size * 1.02f, y + size * .42f)], size * .005f, ink.Fade(.8f), _ => 1);
        Draw.Disc(canvas, x - size * 1.02f, y + size * .42f, size * .02f, Palette.Cinnabar);
        // The ripples lie at .44, the lower edge of the float (.42 + .02). Each sags by a fifth of
        // its half width, so they look like flat rings on water.
        foreach (var ring in (float[])[.06f, .12f, .2f])
            Brush.Line(canvas, [new(x - size * (1.02f + ring), y + size * .44f), new(x - size * 1.02f, y + size * (.44f + ring * .2f)), new(x - size * (1.02f - ring), y + size * .44f)],
                size * .007f, ink.Fade(.5f), Brush.Leaf);
    }

    /// <summary>A writing brush that leans across the picture, and the stroke it has just left.</summary>
    public static void Pen(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 60);
        // The stroke ends at x and y, where the tip of the brush stands, and is painted before the
        // canvas turns, so it stays level.
        Brush.Stroke(canvas, dice, [new(x - size * 1.5f, y + size * .02f), new(x - size * .8f, y - size * .09f), new(x - size * .3f, y + size * .04f), new(x, y)], size * .2f, Palette.Ink, .35f,
            way => .5f + .5f * way);
        canvas.Save();
        // The brush is drawn upright and turned clockwise around its tip, which therefore stays on
        // the stroke. Its length of 1.15 then rises about 1.02 sizes and leans .54 to the right.
        canvas.RotateDegrees(28, x, y);
        // The hair starts at about .09 of its width and is full at .65 of the way, where 1.5 * way
        // + .03 reaches 1.
        Brush.Line(canvas, [new(x, y + size * .02f), new(x + size * .005f, y - size * .12f), new(x, y - size * .3f)], size * .13f, Palette.Ink, way => MathF.Min(1, MathF.Pow(way * 1.5f + .03f, .7f)));
        // The band runs from .28 to .35 and overlaps both the hair, which ends at .3, and the
        // handle, which begins at .34.
        Brush.Line(canvas, [new(x, y - size * .28f), new(x, y - size * .35f)], size * .1f, Palette.Cinnabar, _ => 1);
        Brush.Line(canvas, [new(x, y - size * .34f), new(x, y - size * .7f), new(x, y - size * 1.15f)], size * .072f, Palette.Wash.Mix(Palette.Gold, .45f), _ => 1);
        Brush.Line(canvas, [new(x - size * .014f, y - size * .36f), new(x - size * .014f, y - size * 1.13f)], size * .012f, Palette.Panel.Fade(.7f), _ => 1);
        foreach (var joint in (float[])[.6f, .86f, 1.14f])
            Brush.Line(canvas, [new(x - size * .038f, y - size * joint), new(x + size * .038f, y - size * joint)], size * .014f, Palette.Ink.Fade(.8f), _ => 1);
        // Without this, whatever is painted next would be turned as well.
        canvas.Restore();
    }

    /// <summary>A stone with names on it, row by row.</summary>
    public static void Stele(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 50);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        Wash.Cloud(canvas, x, y, size * .6f, size * .07f, ink.Fade(.6f));
        using var slab = Shape.Torn(dice, [new(x - size * .3f, y - size * .1f), new(x - size * .3f, y - size * .86f), new(x - size * .18f, y - size), new(x + size * .18f, y - size),
            new(x + size * .3f, y - size * .86f), new(x + size * .3f, y - size * .1f)], size * .012f);
        // The names need the filled slab beneath them. Five columns of eight make forty, from .86
        // of size down to .21, clear of the foot. Each is drawn anew, so names can repeat.
        Wash.Fill(canvas, slab, view.Mood.Low.Mix(ink, .45f), 0, .9f);
        // Family names, one below the other.
        for (var column = -2; column <= 2; column++)
            for (var row = 0; row < 8; row++)
                Seals.Write(canvas, Families[dice.Below(Families.Length)].ToString(), x + column * size * .1f, y - size * (.86f - row * .093f), size * .082f, Palette.Panel.Fade(.9f));
        // The foot comes last and reaches up to .12, over the slab's lower edge at .1.
        using var foot = Shape.Torn(dice, new SKRect(x - size * .42f, y - size * .12f, x + size * .42f, y), size * .01f);
        Wash.Fill(canvas, foot, view.Mood.Low.Mix(ink, .62f), 0, .8f);
    }

    /// <summary>A pair of new cloth shoes, for a child.</summary>
    public static void Shoes(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 18);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        // The first shoe stands to the right and .26 higher, thus further back; the second is
        // painted over it. Together they rise to .26 + .68 = .94 of size.
        foreach (var (side, down) in new[] { (.34f, -.26f), (-.4f, 0f) })
        {
            // Counts from the middle of this shoe's sole: for the first one, At(0, 0) is .34 of
            // size right of x and .26 above y.
            SKPoint At(float across, float up) => new(x + (side + across) * size, y + (down - up) * size);
            Wash.Cloud(canvas, x + side * size, y + down * size, size * 1.2f, size * .13f, ink.Fade(.5f));
            using var sole = Shape.Smooth([At(-.95f, .06f), At(-.3f, .1f), At(.5f, .1f), At(.95f, .12f), At(.9f, 0), At(0, -.03f), At(-.9f, -.02f)]);
            using var upper = Shape.Smooth([At(-.92f, .1f), At(-.9f, .62f), At(-.62f, .68f), At(-.3f, .46f), At(.1f, .5f), At(.5f, .46f), At(.88f, .3f), At(.92f, .1f), At(0, .08f)]);
            Wash.Fill(canvas, upper, Palette.Cinnabar, 0, .6f);
            using var mouth = Shape.Smooth([At(-.84f, .6f), At(-.6f, .67f), At(-.26f, .49f), At(.06f, .5f), At(-.2f, .38f), At(-.6f, .42f)]);
            Wash.Fill(canvas, mouth, ink, 0, 0);
            // The sole is filled after the upper, so that it covers the upper's lower edge.
            Wash.Fill(canvas, sole, Palette.Panel, 0, .8f);
            for (var petal = 0; petal < 5; petal++)
            {
                // Five dots, 72 degrees apart, on a circle of .085. Neighbours are 2 * .085 * sin
                // 36° = .1 apart, twice a dot's radius, so the petals just touch.
                var turn = MathF.Tau * petal / 5;
                using var thread = new SKPaint { IsAntialias = true, Color = Palette.Gold };
                canvas.DrawCircle(At(.5f + MathF.Cos(turn) * .085f, .29f + MathF.Sin(turn) * .085f), size * .05f, thread);
            }
        }
    }
}
