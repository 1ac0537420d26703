/*
 * Paints what a person wears on the head, over hair that is already there: Headgear is the last
 * step of both PaintFront and PaintBack. It picks the pieces by hat, and most of them go through
 * Cloth, which fills, shades and outlines a closed shape. The straw hat is split in two by Brim,
 * whose back half is called for by Behind, long before the front. Places given as a multiple of
 * wide stay still, while those from At move with the face, so front edges turn with yaw and the
 * bulk of the hat does not.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>Hats and other things on the head.</summary>
public sealed partial class Head
{
    /// <summary>
    /// In each case the pieces are listed from bottom to top, since later ones cover earlier ones.
    /// Many outlines go over the skull from left to right and return through At points along the
    /// brow, which leaves the face free. A hat without a case paints nothing.
    /// </summary>
    private void Headgear()
    {
        var cloth = person.HatColour;
        switch (person.Hat)
        {
            case Hat.Straw:
                Brim(true);
                break;
            case Hat.Scarf:
                // The edge over the brow rises in the middle, from -66 at the sides to -72. The
                // second piece hangs on the left and overlaps the first, so no gap shows between
                // them.
                Cloth([new(-wide * 1.08f, -44), new(-wide * 1.06f, -96), new(-wide * .5f, Skull - 14), new(wide * .2f, Skull - 18), new(wide * .8f, Skull + 4), new(wide * 1.1f, -84), new(wide * 1.08f, -40), At(.5f, -66), At(0, -72), At(-.5f, -66)], cloth);
                Cloth([new(-wide * .96f, -62), new(-wide * 1.4f, -52), new(-wide * 1.56f, -14), new(-wide * 1.2f, -30), new(-wide * 1.28f, 16), new(-wide * 1.02f, -24)], cloth);
                break;
            case Hat.Scholar:
                Cloth([new(-wide * .92f, -68), new(-wide * .94f, -162), new(-wide * .3f, -186), new(wide * .5f, -180), new(wide * .94f, -156), new(wide * .92f, -66), At(0, -78)], cloth);
                Line([new(-wide * .9f, -112), At(0, -122), new(wide * .9f, -110)], 3, .7f);
                // The side flaps come after the body and lie on top of it; side mirrors their
                // points, so one list serves both.
                foreach (var side in new[] { -1, 1 })
                    Cloth([new(side * wide * .9f, -92), new(side * wide * 1.24f, -70), new(side * wide * 1.3f, 24), new(side * wide * 1.1f, 20), new(side * wide * .98f, -60)], cloth);
                break;
            case Hat.Officer:
                // Unlike the scholar's flaps, these wings come first: they start at .9 of wide,
                // and the body, which reaches 1.03, then hides their inner ends.
                foreach (var side in new[] { -1, 1 })
                    Cloth([new(side * wide * .9f, -98), new(side * wide * 1.5f, -116), new(side * wide * 1.86f, -104), new(side * wide * 1.5f, -90), new(side * wide * .9f, -84)], cloth);
                Cloth([new(-wide * 1.03f, -58), new(-wide * 1.04f, -116), new(-wide * .74f, -140), new(-wide * .5f, -178), new(wide * .5f, -178), new(wide * .76f, -140), new(wide * 1.04f, -112), new(wide * 1.02f, -56), At(0, -70)], cloth);
                Line([new(-wide * 1.0f, -108), At(0, -120), new(wide, -106)], 4, .8f);
                Dot(At(0, 0).X, -94, 9, person.Trim);
                break;
            case Hat.Soldier:
                // The sides reach down to about y = 25 and the front edge comes back up through
                // At(.9, -30), so the cheeks are framed and the face stays open.
                Cloth([new(-wide * 1.1f, 26), new(-wide * 1.12f, -84), new(-wide * .56f, Skull - 22), new(wide * .1f, Skull - 32), new(wide * .66f, Skull - 16), new(wide * 1.12f, -80), new(wide * 1.1f, 24), At(.9f, -30), At(.5f, -66), At(0, -72), At(-.5f, -66), At(-.9f, -30)], cloth);
                Line([At(-.9f, -46), At(-.5f, -82), At(0, -88), At(.5f, -82), At(.9f, -46)], 7, .8f, Brush.Even);
                // The plume is drawn last, over the peak of the helmet, in the sash colour and not
                // the hat colour.
                Strand(person.Sash, [new(0, Skull - 30), new(-8, Skull - 62), new(-44, Skull - 74), new(-66, Skull - 40)], 22);
                break;
            case Hat.Crown:
                // Measured in fixed pixels around x = 0, so it keeps its size on wide and narrow
                // heads. The gold rod goes on afterwards and passes in front.
                Cloth([new(-27, Skull + 2), new(-31, Skull - 36), new(-14, Skull - 50), new(0, Skull - 44), new(14, Skull - 50), new(31, Skull - 36), new(27, Skull + 2)], cloth);
                Brush.Line(canvas, [new(-54, Skull - 14), new(54, Skull - 20)], 6, Palette.Gold, _ => 1);
                break;
            case Hat.Nun:
                Cloth([new(-wide * 1.06f, 12), new(-wide * 1.1f, -84), new(-wide * .5f, Skull - 8), new(wide * .5f, Skull - 8), new(wide * 1.1f, -80), new(wide * 1.06f, 10), At(.88f, -36), At(.4f, -68), At(0, -73), At(-.4f, -68), At(-.88f, -36)], cloth);
                Line([At(-.5f, -84), At(0, -94), At(.5f, -84)], 3, .6f);
                break;
            case Hat.Cloth:
                Cloth([new(-wide * 1.05f, -52), new(-wide * 1.02f, -104), new(-wide * .46f, Skull - 10), new(wide * .4f, Skull - 12), new(wide * 1.0f, -100), new(wide * 1.05f, -50), At(.4f, -68), At(0, -72), At(-.4f, -68)], cloth);
                Cloth([new(-16, Skull - 4), new(-24, Skull - 34), new(0, Skull - 44), new(24, Skull - 34), new(16, Skull - 4)], cloth);
                Line([At(-.9f, -70), At(0, -90), At(.9f, -70)], 3, .7f);
                break;
            case Hat.Band:
                // The same path is drawn twice. The ink line is 4 * bold wider, which leaves an
                // edge of 2 * bold along each side of the cloth; change the points in both lines
                // together.
                Brush.Line(canvas, [At(-1.02f, -44), At(-.5f, -68), At(0, -75), At(.5f, -68), At(1.02f, -44)], 19 + 4 * bold, line, _ => 1);
                Brush.Line(canvas, [At(-1.02f, -44), At(-.5f, -68), At(0, -75), At(.5f, -68), At(1.02f, -44)], 19, cloth, _ => 1);
                // The loose end starts at the left end of the band and is painted over it, which
                // hides the join.
                Strand(cloth, [new(-wide * 1.02f, -44), new(-wide * 1.4f, -34), new(-wide * 1.5f, 30), new(-wide * 1.76f, 74)], 17);
                break;
            case Hat.Rag:
                Cloth([new(-wide * 1.07f, -40), new(-wide * 1.1f, -94), new(-wide * .4f, Skull - 16), new(wide * .5f, Skull - 10), new(wide * 1.1f, -88), new(wide * 1.04f, -56), At(.3f, -62), At(-.2f, -76)], cloth);
                Patch(new(wide * .28f, -106), 22, cloth.Mix(Palette.Wash, .5f));
                break;
            case Hat.Pins:
                // Blossoms are placed by wide and not through At, so they stay beside the hair
                // when the face turns. Knots also counts this hat as open and keeps a topknot
                // visible.
                foreach (var (x, y) in new[] { (-.66f, -100f), (.72f, -96) })
                    Blossom(wide * x, y, 15, cloth);
                Blossom(wide * .9f, -70, 10, cloth.Mix(Palette.Panel, .4f));
                break;
            case Hat.Hood:
                // The outline runs down to y = 120 on both sides and leaves an opening for the
                // face. PaintBack therefore fills the skull in the hat colour first, so that cloth
                // shows through that opening from behind.
                Cloth([new(-wide * 1.2f, 120), new(-wide * 1.28f, -30), new(-wide * .86f, Skull - 10), new(0, Skull - 34), new(wide * .9f, Skull - 8), new(wide * 1.28f, -28), new(wide * 1.2f, 120), new(wide * .98f, 90), At(.96f, -20), At(.5f, -72), At(0, -84), At(-.5f, -72), At(-.96f, -20), new(-wide * .98f, 90)], cloth);
                break;
        }
    }

    /// <summary>A wide hat of bamboo. Its back is painted behind the head, and its front throws a shadow on the face.</summary>
    private void Brim(bool front)
    {
        var straw = person.HatColour;
        // The brim reaches just over twice the half width of the head: with wide at 82, about 168
        // pixels to each side. Both halves use the same across and y, which keeps their edges
        // together.
        float across = wide * 2.05f, y = -76;
        // The back half is a flat, darker oval, the underside seen beyond the head. It returns
        // early because shadow, weave and strap belong to the front.
        if (!front)
        {
            using var back = new SKPath();
            back.AddOval(new(-across, y - 34, across, y + 26));
            Fill(back, straw.Mix(Palette.Ink, .48f));
            Stroke(back, 4);
            return;
        }
        // The shadow must come before the cone: it falls on the brow, and the straw then covers
        // its upper part.
        Wash.Cloud(canvas, 0, -52, wide * 1.05f, 44, Palette.Ink.Fade(.5f));
        SKPoint[] edge = [new(-across, y - 4), new(-across * .5f, y + 19), new(0, y + 25), new(across * .5f, y + 19), new(across, y - 4)];
        // Edge gives the front rim from left to right, and the added points close the cone over a
        // blunt tip at y - 124.
        using var cone = Shape.Smooth([.. edge, new(across * .5f, y - 66), new(14, y - 124), new(-14, y - 124), new(-across * .5f, y - 66)]);
        Fill(cone, straw);
        canvas.Save();
        canvas.ClipPath(cone, SKClipOperation.Intersect, true);
        Wash.Cloud(canvas, -across * .7f, y, across * .6f, 90, Palette.Wash.Fade(.6f));
        for (var i = 0; i <= 26; i++)
        {
            // Rays run from the tip to 27 evenly spaced places on the rim: i = 0 gives -across, 13
            // gives 0 and 26 gives across. They overshoot the rim, and the clip trims them.
            var x = -across + across * i / 13;
            Brush.Line(canvas, [new(0, y - 126), new(x * .5f, y - 58), new(x, y + 26)], 3 * bold, straw.Mix(Palette.Ink, .5f).Fade(.75f), Brush.Even);
        }
        for (var ring = 1; ring < 5; ring++)
        {
            // Four rings at .2, .4, .6 and .8 of the way down. The middle hangs 6 + 24 * part
            // below the ends, so the sag grows from 10.8 to 25.2 and the cone looks round.
            var part = ring / 5f;
            Brush.Line(canvas, [new(-across * part, y - 124 + part * 118), new(0, y - 118 + part * 142), new(across * part, y - 124 + part * 118)], 2.4f * bold, straw.Mix(Palette.Ink, .4f).Fade(.7f), Brush.Even);
        }
        canvas.Restore();
        Stroke(cone, 4);
        // The strap passes 10 pixels under the chin, far outside the cone, so it has to be drawn
        // after Restore.
        Line([At(-.94f, -40), At(-.8f, 50), At(0, chin + 10), At(.8f, 50), At(.94f, -40)], 3.4f, .8f, _ => 1);
    }

    /// <summary>
    /// Takes the corners of a closed shape in order around its edge.
    /// </summary>
    private void Cloth(SKPoint[] edge, SKColor colour)
    {
        using var cloth = Shape.Smooth(edge);
        using (var watery = Grain.Watery(colour))
        using (var paint = new SKPaint { IsAntialias = true, Shader = watery })
        {
            // A solid coat goes under the watery one, so that hair cannot show through where the
            // shader is thin.
            Fill(cloth, colour.Mix(Palette.Ink, .12f));
            canvas.DrawPath(cloth, paint);
        }
        canvas.Save();
        canvas.ClipPath(cloth, SKClipOperation.Intersect, true);
        var box = cloth.Bounds;
        // The shade lies on the left edge, the same side that Face darkens. Keep the two alike, or
        // head and hat will seem lit from different sides. The clip keeps the soft cloud off the
        // face.
        Wash.Cloud(canvas, box.Left, box.MidY, box.Width * .36f, box.Height * .7f, Palette.Ink.Fade(.34f));
        canvas.Restore();
        Stroke(cloth, 4);
    }

    /// <summary>
    /// Plain cloth version of the hair strand: an ink line, then the colour, with even pressure and
    /// no highlight.
    /// </summary>
    private void Strand(SKColor colour, SKPoint[] way, float thick)
    {
        Brush.Line(canvas, way, thick + 5 * bold, line, Brush.Even);
        Brush.Line(canvas, way, thick, colour, Brush.Even);
    }

    /// <summary>
    /// Size is about half the width. The four corners are uneven on purpose of shape, reaching .7
    /// to 1 of size, so the patch looks hand cut.
    /// </summary>
    private void Patch(SKPoint middle, float size, SKColor colour)
    {
        using var patch = Shape.Outline([new(middle.X - size, middle.Y - size * .7f), new(middle.X + size, middle.Y - size), new(middle.X + size * .8f, middle.Y + size * .8f), new(middle.X - size * .9f, middle.Y + size * .7f)]);
        Fill(patch, colour);
        Stroke(patch, 2);
    }

    private void Blossom(float x, float y, float size, SKColor colour)
    {
        for (var i = 0; i < 5; i++)
        {
            // Petals stand a fifth of a turn apart, the first pointing right. Their centres lie at
            // .6 of size with a radius of .52, so a blossom of size 15 reaches about 16.8 from its
            // middle. Neighbours overlap, and the gold dot comes last to cover the crossing
            // outlines.
            var turn = MathF.Tau * i / 5;
            using var petal = new SKPath();
            petal.AddCircle(x + MathF.Cos(turn) * size * .6f, y + MathF.Sin(turn) * size * .6f, size * .52f);
            Fill(petal, colour);
            Stroke(petal, 1.6f);
        }
        Dot(x, y, size * .3f, Palette.Gold);
    }
}
