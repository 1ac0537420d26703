/*
 * Paints single landmarks into a map picture, from a hill or a stretch of water to a walled town
 * or a pot over a fire. Each method asks view.Place for the canvas, the dice, an anchor point and
 * a size, then measures nearly everything as a fraction of that size, so a sight grows and shrinks
 * as a whole. The broad ones take their breadth apart from the height and work with half of it to
 * either side of x. There are no layers: what is drawn later covers what came before, so the order
 * of calls is the depth of the picture. The class keeps no state, but the dice are used up in the
 * order of the code, so an added or moved throw changes the values that later throws get.
 */
using Mofeng.Content.Paint.Ink;
using Mofeng.Content.Paint.Landscape;
using SkiaSharp;

namespace Mofeng.Content.Paint.World;

/// <summary>What a place on a map is known by. Each stands on the middle of its ground line: across, down, height.</summary>
internal static class Sights
{
    /// <summary>A patch of ground without a frame: across, crown, height, breadth.</summary>
    public static void Knoll(View view, Stroke stroke)
    {
        // Here y is the crown and not the foot: the outline runs from y down to y + size, so the
        // patch hangs below its anchor.
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var half = view.X(stroke.Number(3, 70)) / 2;
        var soil = view.Mood.Low.Mix(view.Mood.Ink, .3f);
        using var ground = Shape.Smooth([
            new(x - half, y + size * .62f), new(x - half * .78f, y + size * .2f), new(x - half * .3f, y), new(x + half * .25f, y + size * .05f),
            new(x + half * .8f, y + size * .24f), new(x + half, y + size * .58f), new(x + half * .55f, y + size * .92f), new(x - half * .5f, y + size)]);
        Wash.Fill(canvas, ground, soil, size * .09f, 0);
        // The strokes follow the bulge of the ground. Towards the sides the range of down shrinks
        // and the start sinks, both with the square of across: in the middle a stroke lies .12 to
        // .8 of the size below the crown, at across = .9 it lies between about .31 and .72.
        // Without the squares the strokes would lie in a flat block and leave the rounded outline
        // at its shoulders.
        for (var i = 0; i < 70; i++)
        {
            float across = dice.Near(0, .9f), down = dice.Between(.12f, .8f) * (1 - across * across * .5f);
            float at = x + across * half, from = y + size * (down + across * across * .3f), wide = half * dice.Between(.03f, .12f);
            Brush.Line(canvas, [new(at - wide, from), new(at, from - wide * .14f), new(at + wide, from + wide * .05f)], view.Height * .006f,
                view.Mood.Ink.Fade(dice.Between(.15f, .5f)), Brush.Leaf);
        }
    }

    /// <summary>Open water without a shore: across, middle, height, breadth, and how much ink has been washed in it.</summary>
    public static void Ripples(View view, Stroke stroke)
    {
        // The anchor is the middle of the water, so the clouds and lines spread above and below y
        // alike.
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var half = view.X(stroke.Number(3, 80)) / 2;
        // Number 4 is given in hundredths: 25 mixes a quarter of ink into the water.
        var water = view.Mood.Water.Mix(Palette.Indigo, view.Mood.Dark ? .2f : .38f).Mix(Palette.Ink, stroke.Number(4, 0) / 100);
        Wash.Cloud(canvas, x, y, half * 1.1f, size * .62f, water);
        Wash.Cloud(canvas, x, y, half * 1.05f, size * .55f, water.Fade(.8f));
        // The number of lines follows the proportion of the water and not its area: half = 400 and
        // size = 100 give 64 lines, and doubling both gives 64 again. The cast drops the fraction.
        for (var i = (int)(half / size * 16); i > 0; i--)
        {
            // Lines far from the middle are held closer to the centre line, at across = 1 to .4 of
            // their throw, so that the ripples taper towards both ends as the clouds beneath them
            // do.
            float across = dice.Near(0, 1), down = dice.Near(0, .42f) * (1 - MathF.Abs(across) * .6f);
            float at = x + across * half * .9f, wide = size * dice.Between(.2f, .75f), from = y + down * size;
            Brush.Line(canvas, [new(at - wide, from), new(at - wide * .35f, from - size * .035f), new(at + wide * .3f, from + size * .02f), new(at + wide, from)],
                view.Height * .009f, (dice.Chance(.68f) ? Palette.Indigo.Mix(Palette.Ink, .5f) : SKColors.White).Fade(dice.Between(.4f, .8f)), Brush.Leaf);
        }
    }

    /// <summary>A hill that lies there like a tiger, its head to the left.</summary>
    public static void Tiger(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 50);
        // Turns the figure's own measure into canvas points: the origin is the middle of the foot,
        // up counts upwards although y on the canvas grows downwards, and one unit is the size in
        // both directions.
        SKPoint At(float across, float up) => new(x + across * size, y - up * size);
        var ink = view.Mood.Ink;
        var stone = view.Mood.Low.Mix(ink, .3f);
        // The back runs from the left foot over the head, the neck at -.76 and the two humps to
        // the right foot. The order matters, for the same points serve twice: smoothed and torn as
        // the outline of the hill, and later as the ink line along its back.
        SKPoint[] back =
        [
            At(-1.5f, 0), At(-1.47f, .2f), At(-1.36f, .34f), At(-1.32f, .54f), At(-1.3f, .74f), At(-1.2f, .84f), At(-1.1f, .78f),
            At(-1f, .8f), At(-.9f, .88f), At(-.79f, .8f), At(-.76f, .66f),
            At(-.62f, .66f), At(-.4f, .86f), At(-.14f, .92f), At(.1f, .76f), At(.38f, .66f), At(.66f, .82f), At(.92f, .84f), At(1.14f, .58f), At(1.3f, .24f), At(1.5f, 0),
        ];
        using var hill = Shape.Torn(dice, [.. Shape.Curve(back, size * .06f)], size * .045f, 2);
        Wash.Fill(canvas, hill, stone, 0, 0);
        // From here to Restore everything is cut off at the hill's edge. The clouds and stripes
        // are drawn larger than the hill and rely on that; the line of the back and the trees must
        // come after Restore, or the clip would cut away what rises above the edge.
        canvas.Save();
        canvas.ClipPath(hill, SKClipOperation.Intersect, true);
        Wash.Cloud(canvas, x, y - size * .9f, size * 1.5f, size * .42f, SKColors.White.Fade(.55f));
        Wash.Cloud(canvas, x - size * 1.1f, y - size * .1f, size * .5f, size * .5f, ink.Fade(.25f));
        Wash.Cloud(canvas, x + size * .2f, y, size * 1.1f, size * .34f, ink.Fade(.4f));
        // Ravines for stripes: they hang from the back and run dry.
        for (var i = 0; i < 13; i++)
        {
            // The thirteen stripes start .15 apart, from -.6 behind the head to 1.2, each shifted
            // a little. They begin at height 1, above the highest point of the back at .92, so the
            // clip lets them start exactly at the edge. With a reach of .34 to .6 they end at a
            // height between .58 and .32.
            float across = -.6f + i * .15f + dice.Near(0, .03f), reach = dice.Between(.34f, .6f);
            Brush.Stroke(canvas, dice, [At(across, 1), At(across + .1f, 1 - reach * .6f), At(across + .02f, .92f - reach)], size * .13f, ink.Fade(.9f), .25f);
        }
        // The face is no more than three folds in the rock.
        foreach (var (from, up) in new[] { (-1.13f, .74f), (-1.02f, .77f), (-.91f, .74f) })
            Brush.Line(canvas, [At(from, up), At(from * .92f - .08f, up - .15f)], size * .04f, ink.Fade(.7f), Brush.Tail);
        // Each pair holds the outer and the inner end of one eye, mirrored about -1.02, where the
        // nose and the middle fold also lie. Both slope from .5 outside down to .41 inside; to
        // move the head, shift all these numbers together with the left part of the back.
        foreach (var (brow, eye) in new[] { (-1.27f, -1.13f), (-.78f, -.91f) })
            Brush.Line(canvas, [At(brow, .5f), At((brow + eye) / 2, .48f), At(eye, .41f)], size * .05f, ink, Brush.Leaf);
        Brush.Line(canvas, [At(-1.09f, .27f), At(-1.02f, .24f), At(-.95f, .27f)], size * .085f, ink.Fade(.85f), Brush.Leaf);
        Brush.Line(canvas, [At(-1.2f, .08f), At(-1.02f, .17f), At(-.84f, .08f)], size * .03f, ink.Fade(.7f), Brush.Leaf);
        canvas.Restore();
        // The width factor swings between .2 and 1, so the line swells and thins but never breaks
        // off.
        Brush.Line(canvas, back, size * .03f, ink, way => .6f + .4f * MathF.Sin(way * 23));
        // Each tree is stacked from three storeys that rise by .3 of its height and get smaller: a
        // tree of .3 has them at 0, .09 and .18 above its foot, with sizes of .5, .38 and .26 of
        // its height.
        foreach (var (across, up, tall) in new[] { (-.3f, .86f, .3f), (.2f, .68f, .24f), (.8f, .8f, .3f), (1.02f, .7f, .22f) })
            for (var storey = 0; storey < 3; storey++)
                Trees.Needles(canvas, dice, x + across * size, y - (up + tall * storey * .3f) * size, tall * size * (.5f - .12f * storey), ink);
    }

    /// <summary>A walled town with its gate tower: across, down, height, breadth.</summary>
    public static void Ramparts(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 36);
        var half = view.X(stroke.Number(3, 84)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var top = y - size * .42f;
        // Nine roofs from -.8 to .8 of the half breadth. They stand a little below the top of the
        // wall and are painted before it, so that the wall hides their feet and they seem to lie
        // behind it.
        for (var i = 0; i < 9; i++)
            Houses.Cottage(view, canvas, dice, x + half * (-.8f + .2f * i), top + size * .06f, size * dice.Between(.26f, .36f));
        using var wall = new SKPath();
        wall.MoveTo(x - half, y);
        wall.LineTo(x - half * .96f, top);
        wall.LineTo(x + half * .96f, top);
        wall.LineTo(x + half, y);
        wall.Close();
        // Battlements .07 wide at steps of .12, which leaves gaps of .05. Each reaches one pixel
        // into the wall so that no seam shows. Rectangle and wall both run clockwise, so the
        // overlap stays filled under the path's default winding rule; run the other way round, it
        // would become a hole.
        for (var at = x - half * .96f; at < x + half * .95f; at += size * .12f)
            wall.AddRect(new(at, top - size * .07f, at + size * .07f, top + 1));
        Wash.Fill(canvas, wall, view.Mood.Low.Mix(ink, .5f), 0, .5f);
        using var joint = new SKPaint { IsAntialias = true, Color = ink.Fade(.55f) };
        // Five rows, .07 to .35 of the size below the top, stay within the wall's height of .42.
        // The uneven steps keep the joints of neighbouring rows from lining up.
        for (var row = 1; row < 6; row++)
            for (var at = x - half * .94f; at < x + half * .9f; at += size * dice.Between(.12f, .4f))
                canvas.DrawRect(at, top + row * size * .07f, size * .09f, size * .012f, joint);
        using var arch = new SKPath();
        arch.MoveTo(x - size * .1f, y);
        // The arc starts at the left, .2 above the ground, and turns over the top to the right.
        // Since it is not forced to begin a new contour, it is joined to the left foot by a
        // straight line, which makes the left side of the gate.
        arch.ArcTo(new(x - size * .1f, y - size * .3f, x + size * .1f, y - size * .1f), 180, 180, false);
        arch.LineTo(x + size * .1f, y);
        joint.Color = ink;
        canvas.DrawPath(arch, joint);
        // The tower takes the top of the wall as its ground and comes last, so it stands in front
        // of the roofs.
        Houses.Tower(view, canvas, x, top, size * .62f, 2, size * .8f);
    }

    /// <summary>A smithy: the fire shows in the door, sparks fly from the chimney.</summary>
    public static void Smithy(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        // The chimney comes before the cottage, which is painted over its lower end.
        using var stack = Shape.Outline([new(x + size * .24f, y - size * .6f), new(x + size * .28f, y - size * 1.5f), new(x + size * .48f, y - size * 1.5f),
            new(x + size * .54f, y - size * .6f)]);
        Wash.Fill(canvas, stack, view.Mood.Low.Mix(ink, .62f), 0, .7f);
        using var paint = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x + size * .24f, y - size * 1.56f, size * .28f, size * .08f, paint);
        Houses.Cottage(view, canvas, dice, x, y, size);
        // The glow lies over the finished cottage, and the bright oval of the fire over the glow.
        // The same paint serves for the chimney's cap, the fire and the sparks, so its colour has
        // to be set before each of them.
        Wash.Cloud(canvas, x - size * .16f, y - size * .14f, size * .44f, size * .36f, Palette.Cinnabar.Mix(Palette.Gold, .35f).Fade(.9f));
        paint.Color = new(0xFF, 0xD8, 0x80);
        canvas.DrawOval(x - size * .16f, y - size * .12f, size * .1f, size * .11f, paint);
        for (var i = 0; i < 12; i++)
        {
            paint.Color = Palette.Cinnabar.Mix(Palette.Gold, dice.Next()).Fade(.9f);
            // The sparks scatter around .38, the middle of the chimney's mouth between .28 and
            // .48, and start just above its top at 1.5.
            canvas.DrawCircle(x + size * (.38f + dice.Near(0, .3f)), y - size * dice.Between(1.55f, 2), size * dice.Between(.012f, .03f), paint);
        }
    }

    /// <summary>A stage of planks to fight on: across, down, height, breadth.</summary>
    public static void Stage(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var half = view.X(stroke.Number(3, 70)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var wood = view.Mood.Low.Mix(Palette.Wash, .5f);
        // Seven posts out to .9 of the half breadth; the floor and its front edge are painted
        // later and cover their upper ends.
        for (var post = -3; post <= 3; post++)
            Brush.Line(canvas, [new(x + post * half * .3f, y - size * .5f), new(x + post * half * .3f, y)], size * .09f, ink);
        using var floor = Shape.Outline([new(x - half * .82f, y - size), new(x + half * .82f, y - size), new(x + half, y - size * .5f), new(x - half, y - size * .5f)]);
        Wash.Fill(canvas, floor, wood, 0, .7f);
        // The planks spread towards the viewer like the floor itself: .126 to .154 is nearly the
        // same proportion as its back edge of .82 to its front edge of 1. The outermost end at
        // .756 and .924 and so stay on the floor. Whoever changes the slant of the floor must
        // change both factors.
        for (var plank = -6; plank <= 6; plank++)
            Brush.Line(canvas, [new(x + plank * half * .126f, y - size), new(x + plank * half * .154f, y - size * .5f)], size * .025f, ink.Fade(.6f));
        using var edge = Shape.Torn(dice, new SKRect(x - half, y - size * .5f, x + half, y - size * .34f), size * .02f);
        Wash.Fill(canvas, edge, ink, 0, 0);
    }

    /// <summary>A house that has lost its roof; the rafters still stand.</summary>
    public static void Ruin(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 30);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var half = size * 1.05f;
        // Two beams follow the line of the lost roof. The left one reaches from the eaves to the
        // ridge, the right one breaks off at .62 of the half breadth while still .7 high.
        Brush.Line(canvas, [new(x - half * 1.1f, y - size * .5f), new(x + half * .04f, y - size * 1.04f)], size * .06f, ink);
        Brush.Line(canvas, [new(x - half * .06f, y - size * 1.04f), new(x + half * .62f, y - size * .7f)], size * .06f, ink);
        for (var rafter = -3; rafter <= 3; rafter++)
        {
            var at = x + rafter * half * .3f;
            // The rafters get shorter away from the ridge, by .13 for each step, and each is
            // broken by chance: the middle one keeps .72 to 1 of the size, the outermost about .44
            // to .61.
            Brush.Line(canvas, [new(at, y), new(at + dice.Near(0, size * .04f), y - size * .5f), new(at, y - size * (1 - MathF.Abs(rafter) * .13f) * dice.Between(.72f, 1))],
                size * .055f, ink.Mix(Palette.Wash, .3f));
        }
        SKPoint At(float across, float up) => new(x + across * half, y - up * size);
        // The walls are painted after the timber and hide its feet. Between -.16 and .2 nothing is
        // filled, so the rafters there can be seen down to the ground.
        using var wall = Shape.Torn(dice, [At(-1, .56f), At(-.72f, .48f), At(-.5f, .22f), At(-.24f, .3f), At(-.16f, 0), At(-1, 0)], size * .02f);
        using var rest = Shape.Torn(dice, [At(.2f, .36f), At(.44f, .52f), At(.7f, .3f), At(1, .42f), At(1, 0), At(.2f, 0)], size * .02f);
        foreach (var part in new[] { wall, rest })
        {
            Wash.Fill(canvas, part, view.Mood.Low.Mix(SKColors.White, .3f), 0, .9f);
            using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = size * .02f, Color = ink };
            canvas.DrawPath(part, line);
        }
        for (var i = 0; i < 9; i++)
        {
            using var brick = Shape.Blob(dice, x + dice.Near(0, half), y + dice.Near(0, size * .06f), size * .07f, size * .045f, .3f);
            Wash.Fill(canvas, brick, view.Mood.Low.Mix(ink, .5f), 0, .6f);
        }
    }

    /// <summary>A round store under a cone of straw.</summary>
    public static void Granary(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 40);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        using var drum = new SKPath();
        drum.AddRoundRect(new SKRect(x - size * .36f, y - size * .58f, x + size * .36f, y), size * .05f, size * .05f);
        Wash.Fill(canvas, drum, view.Mood.Low.Mix(Palette.Wash, .3f), 0, .9f);
        // The middle of each hoop lies .04 lower than its ends, which makes the drum look round.
        // The straw is painted afterwards and overlaps the top of the drum.
        foreach (var hoop in (float[])[.1f, .26f, .42f])
            Brush.Line(canvas, [new(x - size * .36f, y - size * hoop), new(x, y - size * (hoop - .04f)), new(x + size * .36f, y - size * hoop)], size * .022f, ink.Fade(.8f));
        using var door = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawRect(x - size * .08f, y - size * .34f, size * .16f, size * .34f, door);
        using var straw = Shape.Outline([new(x - size * .54f, y - size * .5f), new(x, y - size), new(x + size * .54f, y - size * .5f), new(x, y - size * .42f)]);
        Wash.Fill(canvas, straw, Palette.Wash.Mix(ink, .35f), 0, .6f);
        // The stalks start close together below the tip and fan out to .49 on either side. Their
        // ends rise with the square of i, from .47 in the middle to about .55 at the outermost,
        // because the cone is thin there.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [new(x + i * size * .006f, y - size * .97f), new(x + i * size * .07f, y - size * (.47f + .004f * i * i * .4f))], size * .014f, ink.Fade(.7f));
    }

    /// <summary>Planks on ropes between two cliffs: across, down, sag, breadth.</summary>
    public static void RopeBridge(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 8);
        var half = view.X(stroke.Number(3, 30)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        // The ropes hang in a parabola: way runs from -1 to 1, the ends lie at y and the middle a
        // full size below it. Here size is therefore the sag, and the anchor is the height of the
        // ends. A positive up lifts the point.
        SKPoint At(float way, float up) => new(x + way * half, y + size * (1 - way * way) - up);
        // The rail's height and the widths come from the view and not from size, so a deeper sag
        // doesn't make the bridge thicker.
        var rail = view.Height * .055f;
        foreach (var up in (float[])[0, rail])
            Brush.Line(canvas, [.. Enumerable.Range(-4, 9).Select(i => At(i / 4f, up))], view.Height * (up == 0 ? .022f : .01f), ink, _ => 1);
        // Fifteen uprights use the same curve as both ropes, so they meet them at any sag.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [At(i / 7f, 0), At(i / 7f, rail)], view.Height * .007f, ink, _ => 1);
    }

    /// <summary>A pot over an open fire.</summary>
    public static void Pot(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 16);
        var ink = view.Mood.Ink.Mix(Palette.Ink, .6f);
        Wash.Cloud(canvas, x, y - size * .1f, size * .8f, size * .5f, Palette.Gold.Mix(Palette.Cinnabar, .4f).Fade(.7f));
        for (var i = 0; i < 9; i++)
        {
            var at = x + (i - 4) * size * .1f;
            // The tips reach .3 to .5 high while the pot's bottom is at .3, so the pot painted
            // afterwards hides some of them and seems to stand in the fire.
            Brush.Line(canvas, [new(at, y), new(at + dice.Near(0, size * .08f), y - size * .2f), new(at + dice.Near(0, size * .06f), y - size * dice.Between(.3f, .5f))],
                size * .13f, Palette.Cinnabar.Mix(Palette.Gold, dice.Next()), Brush.Tail);
        }
        using var belly = new SKPath();
        // From 0 over 180 degrees gives the lower half of the oval, since angles turn clockwise on
        // the canvas. Its flat upper edge lies at .71, where the bar from .78 to .68 covers it as
        // a rim.
        belly.AddArc(new(x - size * .42f, y - size * 1.12f, x + size * .42f, y - size * .3f), 0, 180);
        using var iron = new SKPaint { IsAntialias = true, Color = ink };
        canvas.DrawPath(belly, iron);
        canvas.DrawRoundRect(new(x - size * .5f, y - size * .78f, x + size * .5f, y - size * .68f), size * .04f, size * .04f, iron);
    }
}
