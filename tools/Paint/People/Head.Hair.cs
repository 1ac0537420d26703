/*
 * Paints hair and beards around the face, in layers fixed by the callers in the other half of the
 * class. Behind lays down what hangs at the back, Whiskers paints the beard over the finished
 * face, and Scalp follows with the cap of hair, so hair covers the upper ends of a beard. Knots is
 * shared: Scalp calls it before the cap, PaintBack after the back of the skull. Larger shapes go
 * through Lock and loose lengths through Strand, both of which ink with the head's line colour.
 * Random offsets come from the head's one dice field, so an added or reordered draw can change
 * what is painted later.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>Hair and beards.</summary>
public sealed partial class Head
{
    /// <summary>
    /// Height of the top of the skull. Y grows downwards, so Skull - 14 lies above the head and
    /// Skull + 14 lies on it.
    /// </summary>
    private float Skull => -128;

    /// <summary>The part of the hair that is behind the head.</summary>
    private void Behind()
    {
        switch (person.Hair)
        {
            case Hair.Loose or Hair.Wild:
                using (var fall = Shape.Smooth([new(-wide * 1.1f, -70), new(-wide * 1.26f, 30), new(-wide * 1.2f, 150), new(-wide * .7f, 204), new(wide * .6f, 200), new(wide * 1.16f, 140), new(wide * 1.2f, 20), new(wide * 1.06f, -70)]))
                    Lock(fall, 60);
                break;
            case Hair.Tail:
                Strand([new(-18, Skull + 14), new(-wide * 1.2f, Skull - 4), new(-wide * 1.66f, -22), new(-wide * 1.4f, 84), new(-wide * 1.62f, 168)], 46);
                break;
            case Hair.Braid:
                Braid(new(-wide * .9f, 40), new(-wide * 1.22f, 214));
                break;
            case Hair.Bun or Hair.HighBun:
                using (var nape = Shape.Smooth([new(-wide * 1.04f, -60), new(-wide * 1.1f, 30), new(-wide * .8f, 84), new(wide * .7f, 84), new(wide * 1.04f, 26), new(wide, -60)]))
                    Lock(nape, 20);
                break;
        }
        // Tested outside the switch because a straw hat needs its back half with any hair, even on
        // a bald head. It comes after the hair so that the brim covers it; Headgear adds the front
        // half later.
        if (person.Hat == Hat.Straw)
            Brim(false);
    }

    /// <summary>
    /// The cap is a crescent: nine points run over the skull from left to right, then the At points
    /// come back along the hairline and leave the face open. The outer points stay put while the At
    /// points move with yaw, so the hairline turns with the face.
    /// </summary>
    private void Scalp()
    {
        // A bald head leaves here, before knots, cap and side locks, whatever the other traits
        // say.
        if (person.Hair == Hair.Bald)
        {
            Bald();
            return;
        }
        // Knots go down before the cap, so the cap hides where they join the head.
        Knots();
        // Middle height of the hairline; a smaller number bares more forehead. The first match
        // wins, so thin hair gives -96 even for a child or a woman.
        var high = person.Hair == Hair.Thin ? -96 : person.Child ? -64 : person.Woman ? -72 : -76;
        // Wild hair stands highest, at -128 - 12 = -140, against -134 for a woman and -130
        // otherwise.
        var top = Skull - (person.Hair == Hair.Wild ? 12 : person.Woman ? 6 : 2);
        using var cap = Shape.Smooth(
        [
            new(-wide * 1.02f, 8), new(-wide * 1.1f, -34), new(-wide * .98f, -92), new(-wide * .5f, top + 6), new(wide * .08f, top), new(wide * .62f, top + 10), new(wide * 1.02f, -86), new(wide * 1.1f, -32), new(wide * 1.01f, 6),
            At(.93f, -22), At(.78f, -52), At(.42f, high), At(.06f, high + 9), At(-.3f, high), At(-.74f, -54), At(-.92f, -22),
        ]);
        Fill(cap, person.HairColour);
        canvas.Save();
        // The strands are clipped to the cap because their random ends may fall outside it.
        // Restore must come before the outline, or the outer half of that stroke would be cut off.
        canvas.ClipPath(cap, SKClipOperation.Intersect, true);
        var parting = At(.06f, top);
        for (var i = 0; i < 44; i++)
        {
            var across = dice.Between(-1.1f, 1.1f);
            // The root drops by 46 for each unit of distance from the middle, to follow the
            // hairline. With high at -76, a strand at across = 1 starts near -30, give or take the
            // dice.
            var root = At(across * .95f, high + MathF.Abs(across) * 46 + dice.Between(-4, 10));
            // Tied-up hair gathers within 12 pixels of the middle, under the knot. Other hair runs
            // to the parting, fanned by up to 22 pixels to each side.
            SKPoint crown = person.Hair is Hair.Knot or Hair.Tail or Hair.HighBun ? new(dice.Between(-12, 12), top - 4) : new(parting.X + across * 20, top);
            Brush.Line(canvas, [root, new((root.X * 1.3f + crown.X) / 2, (root.Y + crown.Y) / 2 - 8), crown], dice.Between(1.6f, 4) * bold,
                (i % 3 == 0 ? person.HairColour.Mix(Palette.Panel, .34f) : person.HairColour.Mix(SKColors.Black, .5f)).Fade(.6f), Brush.Leaf);
        }
        canvas.Restore();
        Stroke(cap, 3);
        // Side locks are drawn after the outline so that they hide the cap's lower corners. Grown
        // women get short ones ending at 62; loose or wild hair gets long ones ending at 126, on
        // anyone.
        if (person.Woman && !person.Child || person.Hair is Hair.Loose or Hair.Wild)
            foreach (var side in new[] { -1, 1 })
                Strand([new(side * wide * .97f, -40), new(side * wide * 1.06f, 16), new(side * wide * .98f, person.Hair is Hair.Loose or Hair.Wild ? 126 : 62)], person.Hair is Hair.Loose or Hair.Wild ? 22 : 12);
        // These tufts must stay after Restore, since they rise 30 to 62 pixels above their roots
        // and would be clipped by the cap.
        if (person.Hair == Hair.Wild)
            for (var i = 0; i < 16; i++)
            {
                var root = At(dice.Between(-1, 1), dice.Between(-110, -70));
                Brush.Line(canvas, [root, new(root.X * 1.16f, root.Y - 30), new(root.X * 1.5f + dice.Between(-12, 12), root.Y - dice.Between(30, 62))], 11, person.HairColour, Brush.Tail);
            }
    }

    private void Knots()
    {
        var top = Skull - 6;
        switch (person.Hair)
        {
            // The guard covers both styles: a knot on the crown shows only bareheaded or with a
            // band or pins, and under another hat nothing is painted here. The buns below have no
            // such guard.
            case Hair.Knot or Hair.Tail when person.Hat is Hat.None or Hat.Band or Hat.Pins:
                Ball(0, top - 18, 27, 25);
                Ribbon(0, top + 2, 22);
                break;
            case Hair.HighBun:
                // The two side balls come first so that the middle one overlaps them, and the pin
                // then crosses over the whole group.
                Ball(-28, top - 6, 31, 24);
                Ball(28, top - 6, 31, 24);
                Ball(0, top - 30, 34, 27);
                Pin(new(-66, top - 8), new(64, top - 30));
                break;
            case Hair.Bun:
                Ball(0, top - 8, 36, 24);
                Pin(new(-50, top + 2), new(52, top - 16));
                break;
            case Hair.TwoBuns or Hair.BoyKnots:
                foreach (var side in new[] { -1, 1 })
                {
                    Ball(side * wide * .72f, top + 18, person.Hair == Hair.TwoBuns ? 32 : 25, person.Hair == Hair.TwoBuns ? 30 : 23);
                    Ribbon(side * wide * .62f, top + 40, 14);
                }
                break;
        }
    }

    /// <summary>
    /// Fills the bare skull in skin colour down to the forehead, which hides the top of the face
    /// shape, then adds a soft highlight.
    /// </summary>
    private void Bald()
    {
        using var skull = Shape.Smooth([new(-wide * .99f, -40), new(-wide * .92f, -92), new(-wide * .46f, Skull + 6), new(wide * .1f, Skull), new(wide * .6f, Skull + 9), new(wide * .95f, -88), new(wide, -40), At(.6f, -70), At(0, -78), At(-.6f, -70)]);
        Fill(skull, person.Skin);
        Wash.Cloud(canvas, wide * .24f, Skull + 26, 40, 18, SKColors.White.Fade(.5f));
        // The first seven points again, as an open line. Stroking the closed shape would also ink
        // a seam across the forehead, where skull and face should blend.
        Line([new(-wide * .99f, -40), new(-wide * .92f, -92), new(-wide * .46f, Skull + 6), new(wide * .1f, Skull), new(wide * .6f, Skull + 9), new(wide * .95f, -88), new(wide, -40)], 4.4f, 1, Brush.Even);
        if (person.Robe == Robe.Monk)
            for (var i = 0; i < 6; i++)
                Dot(At(-.2f + i % 3 * .2f, 0).X, -112 + i / 3 * 13, 3.6f, new SKColor(0x8E, 0x58, 0x48).Fade(.85f));
    }

    private void Whiskers()
    {
        if (person.Has("masked"))
            return;
        var colour = person.HairColour;
        // Moves the centre of the beard a little towards the side the face is turned to.
        var shift = yaw * .12f;
        switch (person.Beard)
        {
            case Beard.Stubble:
                for (var i = 0; i < 190; i++)
                {
                    // Draws 190 candidate spots and drops the bad ones without a retry, so fewer
                    // dots may appear.
                    var spot = At(dice.Between(-.8f, .8f), dice.Between(46, chin - 3));
                    // The allowed half width shrinks downwards with the jaw: at y = 65 it is .85
                    // of wide, at y = 104 only .55. The second test keeps a bare gap 44 pixels
                    // wide around the centre, between y = 54 and 74.
                    if (MathF.Abs(spot.X) < wide * (1.35f - spot.Y / 130) && !(MathF.Abs(spot.X - At(shift, 0).X) < 22 && spot.Y is > 54 and < 74))
                        Dot(spot.X, spot.Y, 1.5f * bold, colour.Fade(.55f));
                }
                break;
            case Beard.Moustache:
                Moustache(24, 12, 15);
                break;
            case Beard.Mouse:
                Moustache(34, 26, 5);
                break;
            case Beard.Goatee:
                Moustache(26, 16, 8);
                Hairs(shift - .12f, shift + .12f, chin - 16, 64, 26, 4);
                break;
            case Beard.Broom:
                // A negative drop turns the tips upwards: they end at 54 - 18 = 36 when laughing,
                // and at 74 otherwise.
                Moustache(28, person.Has("laughs") ? -18 : 20, 14);
                Hairs(-.55f, .55f, chin - 26, 72, 74, 7, 1.25f);
                break;
            case Beard.Full or Beard.Burnt:
                Moustache(30, 17, 16);
                Hairs(-.86f, .86f, chin - 44, person.Beard == Beard.Burnt ? 44 : 66, 110, 8, 1.1f);
                break;
            case Beard.Long:
                Moustache(40, 62, 9);
                Hairs(shift - .3f, shift + .3f, chin - 18, 178, 54, 6, .8f);
                break;
        }
    }

    /// <summary>
    /// Paints two mirrored halves from the middle outwards. Reach is the length of a half, and drop
    /// is how far its tip ends below y = 54. Thickness grows with the square root of bold, so a
    /// bold of 4 only doubles it and small pictures do not fill up with hair.
    /// </summary>
    private void Moustache(float reach, float drop, float thick)
    {
        var lip = At(yaw * .14f, 0).X;
        foreach (var side in new[] { -1, 1 })
        {
            Brush.Line(canvas, [new(lip + side * 3, 47), new(lip + side * reach * .6f, 50), new(lip + side * reach * 1.05f, 54 + drop * .4f), new(lip + side * reach * 1.2f, 54 + drop)], thick * MathF.Sqrt(bold), person.HairColour, Brush.Tail);
            Brush.Line(canvas, [new(lip + side * 5, 46), new(lip + side * reach * .7f, 48), new(lip + side * reach * 1.1f, 56 + drop * .4f)], thick * .22f, person.HairColour.Mix(Palette.Panel, .4f), Brush.Tail);
        }
    }

    /// <summary>A beard along the jaw, drawn hair by hair.</summary>
    private void Hairs(float from, float to, float y, float length, int count, float thick, float spread = 1)
    {
        for (var i = 0; i < count; i++)
        {
            // Multiples of .618 modulo 1 spread the roots evenly without visible rows and without
            // using dice: the first four fall at .1, .718, .336 and .954 of the range.
            var across = from + (to - from) * ((i * .618f + .1f) % 1);
            // The squared distance from the centre lifts the roots along the jaw and shortens the
            // hair. At .86 it is about .74, so the root sits some 33 pixels higher and the hair
            // loses 37% of its length.
            var edge = MathF.Abs(across) * MathF.Abs(across);
            var root = At(across, y + dice.Between(0, 16) - edge * 44);
            // Roots that would land in the bare gap near the centre are pushed down to just below
            // it.
            if (root.Y < 74 && MathF.Abs(root.X - At(yaw * .12f, 0).X) < 25)
                root.Y = 78;
            var reach = length * (1 - edge * .5f) * dice.Between(.6f, 1.1f);
            // A burnt beard is cut to 45% on the right half, on top of the shorter length that
            // Whiskers passes in.
            if (person.Beard == Beard.Burnt && across > 0)
                reach *= .45f;
            // Spread scales the tip's distance from x = 0: above 1 the beard fans out, below 1 it
            // narrows to a point.
            SKPoint tip = new(root.X * spread + dice.Between(-7, 7), root.Y + reach);
            var tone = i % 4 == 0 ? person.HairColour.Mix(Palette.Panel, .35f) : i % 3 == 0 ? person.HairColour.Mix(SKColors.Black, .4f) : person.HairColour;
            Brush.Line(canvas, [root, new(root.X * (.9f + spread * .1f), root.Y + reach * .5f), tip], thick * dice.Between(.6f, 1.2f), tone, Brush.Tail);
        }
    }

    /// <summary>
    /// One bun or braid link: an outlined shape from Lock with no strands of its own, then five
    /// curved bands, light for even i and dark for odd, which suggest wound hair.
    /// </summary>
    private void Ball(float x, float y, float across, float high)
    {
        using var ball = Shape.Blob(dice, x, y, across, high, .05f);
        Lock(ball, 0);
        for (var i = -2; i <= 2; i++)
            Brush.Line(canvas, [new(x - across * .8f, y + i * high * .3f), new(x, y + i * high * .42f - 5), new(x + across * .8f, y + i * high * .3f)], 2.4f * bold, person.HairColour.Mix(i % 2 == 0 ? Palette.Panel : SKColors.Black, .35f).Fade(.7f), Brush.Leaf);
    }

    private void Ribbon(float x, float y, float half) =>
        Brush.Line(canvas, [new(x - half, y), new(x, y + 4), new(x + half, y)], 11, person.Sash, _ => 1);

    /// <summary>
    /// The jewel sits on the end given by to, so the order of the arguments decides which side it
    /// shows on. A person marked plain gets no pin.
    /// </summary>
    private void Pin(SKPoint from, SKPoint to)
    {
        if (person.Has("plain"))
            return;
        Brush.Line(canvas, [from, to], 6.4f, Palette.Gold.Mix(Palette.Ink, .12f), _ => 1);
        Dot(to.X, to.Y, 8, person.Trim.Mix(Palette.Jade, .5f));
        Dot(to.X - 2, to.Y - 2, 2.6f, SKColors.White.Fade(.8f));
    }

    private void Braid(SKPoint from, SKPoint to)
    {
        // Nine links from start to end, way running from 0 to 1 and the size from 19 down to 14.
        // Each link is painted over the one before, and the tie goes over the last.
        for (var i = 0; i < 9; i++)
        {
            var way = i / 8f;
            Ball(from.X + (to.X - from.X) * way, from.Y + (to.Y - from.Y) * way, 19 - way * 5, 15);
        }
        Brush.Line(canvas, [new(to.X - 12, to.Y + 10), new(to.X + 12, to.Y + 12)], 11, person.Sash, _ => 1);
    }

    /// <summary>
    /// Paints the same path three times: a wider one in ink, which leaves an edge of 2.5 * bold on
    /// each side, then the hair, then a thin highlight shifted to the right. The overload that
    /// takes a colour first is for cloth and has no highlight.
    /// </summary>
    private void Strand(SKPoint[] way, float thick)
    {
        Brush.Line(canvas, way, thick + 5 * bold, line, Brush.Tail);
        Brush.Line(canvas, way, thick, person.HairColour, Brush.Tail);
        Brush.Line(canvas, way.Select(point => new SKPoint(point.X + thick * .16f, point.Y)).ToArray(), thick * .14f, person.HairColour.Mix(Palette.Panel, .4f), Brush.Leaf);
    }

    /// <summary>
    /// Fills, streaks and outlines a mass of hair. Zero strands is allowed and leaves it plain.
    /// Streaks are placed within the bounding box, so the clip is what holds them inside the shape,
    /// and it is lifted before the outline so that the stroke keeps its full width.
    /// </summary>
    private void Lock(SKPath shape, int strands)
    {
        Fill(shape, person.HairColour.Mix(SKColors.Black, .14f));
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        var box = shape.Bounds;
        for (var i = 0; i < strands; i++)
        {
            var x = dice.Between(box.Left, box.Right);
            Brush.Line(canvas, [new(x, box.Top), new(x * 1.05f, box.MidY), new(x * .96f, box.Bottom)], dice.Between(2, 4), person.HairColour.Mix(i % 2 == 0 ? Palette.Panel : SKColors.Black, .3f).Fade(.55f), Brush.Leaf);
        }
        canvas.Restore();
        Stroke(shape, 3);
    }
}
