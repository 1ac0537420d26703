/*
 * Paints a walled town, a wooden stage and a rope bridge from plain lines and filled shapes. The
 * three painters do not depend on each other. Each gets its place and size from view.Place, reads
 * the breadth as the fourth number of its line and halves it, because everything is laid out to
 * both sides of x. Parts further back are drawn first and partly covered by later ones.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>City walls, stages and bridges.</summary>
internal static class Strongholds
{
    /// <summary>A town with a wall and a gate tower. Its line has: across, down, height, breadth.</summary>
    public static void Ramparts(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 36);
        var half = view.X(stroke.Number(3, 84)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var top = y - size * .42f;
        // Nine houses stand at -.8 to .8 of the half breadth. Their feet lie slightly below the
        // top of the wall, which is drawn afterwards and hides them.
        for (var i = 0; i < 9; i++)
            Houses.Cottage(view, canvas, dice, x + half * (-.8f + .2f * i), top + size * .06f, size * dice.Between(.26f, .36f));
        using var wall = new SKPath();
        wall.MoveTo(x - half, y);
        wall.LineTo(x - half * .96f, top);
        wall.LineTo(x + half * .96f, top);
        wall.LineTo(x + half, y);
        wall.Close();
        // Merlons are .07 sizes wide and .12 apart, which leaves gaps of .05. They reach one pixel
        // into the wall, so no seam shows.
        for (var at = x - half * .96f; at < x + half * .95f; at += size * .12f)
            wall.AddRect(new(at, top - size * .07f, at + size * .07f, top + 1));
        Wash.Fill(canvas, wall, view.Mood.Low.Mix(ink, .5f), 0, .5f);
        using var joint = new SKPaint { IsAntialias = true, Color = ink.Fade(.55f) };
        // Five rows of joints, the lowest .35 sizes down a wall of .42. The dice are thrown anew
        // for each step, and the smallest step of .12 is longer than a joint of .09, so joints in
        // a row do not touch.
        for (var row = 1; row < 6; row++)
            for (var at = x - half * .94f; at < x + half * .9f; at += size * dice.Between(.12f, .4f))
                canvas.DrawRect(at, top + row * size * .07f, size * .09f, size * .012f, joint);
        using var arch = new SKPath();
        arch.MoveTo(x - size * .1f, y);
        // The arc goes over the top half of its oval, from the left side at .2 sizes up to the
        // right side. The gate is thus .3 high and stays below the top of the wall.
        arch.ArcTo(new(x - size * .1f, y - size * .3f, x + size * .1f, y - size * .1f), 180, 180, false);
        arch.LineTo(x + size * .1f, y);
        joint.Color = ink;
        canvas.DrawPath(arch, joint);
        Houses.Tower(view, canvas, x, top, size * .62f, 2, size * .8f);
    }

    /// <summary>A wooden stage for fights. Its line has: across, down, height, breadth.</summary>
    public static void Stage(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, size) = view.Place(stroke, 20);
        var half = view.X(stroke.Number(3, 70)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .4f);
        var wood = view.Mood.Low.Mix(Palette.Wash, .5f);
        // The posts come first, so that the front edge of the floor covers their upper ends.
        for (var post = -3; post <= 3; post++)
            Brush.Line(canvas, [new(x + post * half * .3f, y - size * .5f), new(x + post * half * .3f, y)], size * .09f, ink);
        using var floor = Shape.Outline([new(x - half * .82f, y - size), new(x + half * .82f, y - size), new(x + half, y - size * .5f),
            new(x - half, y - size * .5f)]);
        Wash.Fill(canvas, floor, wood, 0, .7f);
        // The factors .126 behind and .154 in front have nearly the same ratio as the far and near
        // sides of the floor, .82 to 1, so the gaps narrow along with its slanted sides.
        for (var plank = -6; plank <= 6; plank++)
            Brush.Line(canvas, [new(x + plank * half * .126f, y - size), new(x + plank * half * .154f, y - size * .5f)], size * .025f, ink.Fade(.6f));
        using var edge = Shape.Torn(dice, new SKRect(x - half, y - size * .5f, x + half, y - size * .34f), size * .02f);
        Wash.Fill(canvas, edge, ink, 0, 0);
    }

    /// <summary>A bridge of ropes and planks between two cliffs. Its line has: across, down, how far it hangs, breadth.</summary>
    public static void RopeBridge(View view, Stroke stroke)
    {
        var (canvas, _, x, y, size) = view.Place(stroke, 8);
        var half = view.X(stroke.Number(3, 30)) / 2;
        var ink = view.Mood.Ink.Mix(Palette.Ink, .5f);
        // A parabola: way runs from -1 to 1, the ends lie at y and the middle hangs a full size
        // lower. With a size of 100, way = .5 is 75 pixels below the ends. Up lifts a point from
        // the deck to the rail.
        SKPoint At(float way, float up) => new(x + way * half, y + size * (1 - way * way) - up);
        var rail = view.Height * .055f;
        // The deck and the rail are the same curve at two heights, each through nine points; the
        // deck, where up is 0, is about twice as thick.
        foreach (var up in (float[])[0, rail])
            Brush.Line(canvas, [.. Enumerable.Range(-4, 9).Select(i => At(i / 4f, up))], view.Height * (up == 0 ? .022f : .01f), ink, _ => 1);
        // The fifteen uprights take both ends from the same curve, so they follow the sag and stay
        // vertical.
        for (var i = -7; i <= 7; i++)
            Brush.Line(canvas, [At(i / 7f, 0), At(i / 7f, rail)], view.Height * .007f, ink, _ => 1);
    }
}
