/*
 * Paints a standing or walking person from layers that cover each other, from the front or from
 * behind. Paint sets the origin on the ground between the feet, scales by the person's size and
 * lets Rest take over for a resting pose. Otherwise it calls Feet, Head, Sleeve, Body and Carry in
 * an order that depends on the view, and from the front it ends with Hold and Offer. Head is
 * called twice, for what lies behind the body and what lies before it. The canvas stays moved and
 * scaled afterwards, so a caller that paints more has to save it first.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>A person on the map, seen a little from above. The head is large, so that the player recognises him.</summary>
/// <param name="step">0 for standing, 1 and -1 for the two halves of a step.</param>
/// <param name="away">Whether the person is seen from behind.</param>
public sealed partial class Walker(SKCanvas canvas, Person person, int step, bool away)
{
    public const int Width = 112, Height = 150;

    /// <summary>
    /// The head is drawn in its own larger units and shrunk by HeadSize. Ground leaves 8 pixels of
    /// the height below the feet.
    /// </summary>
    private const float HeadSize = .215f, Ground = 142;

    private readonly Tailor tailor = new(canvas, person, .5f);
    /// <summary>
    /// Widths are multiplied by this and heights are not, so a broad person is no taller.
    /// </summary>
    private readonly float broad = person.Breadth;

    /// <summary>The place of the hand. Long things stand on the ground, and short ones are held lower.</summary>
    private SKPoint Grip => person.Has("raised") ? new(27 * broad + 3, -106) : person.Has("carves") ? new(25 * broad + 4, -76) : person.Has("reach") ? new(17 * broad + 12, -64) : new(25 * broad, Gear.IsLong(person.Arm) ? -46 : -36);

    /// <summary>Whether the weapon is on the person's back. It is not when he gives it to another person.</summary>
    private bool Wears => Gear.IsBlade(person.Arm) && !person.Has("reach");

    /// <summary>Whether the thing is in the person's hand: neither on his back nor at his feet. A chain needs both hands.</summary>
    private bool Holds => person.Arm != Arm.None && !Wears && !person.Has("dropped") && !person.Has("chain");

    /// <summary>
    /// Long clothes reach almost to the feet. This decides the hem, the width of the cuffs, whether
    /// Feet paints legs, and the colour of the lap in Sink.
    /// </summary>
    private bool Long => person.Robe is Robe.Robe or Robe.Gown or Robe.Coat or Robe.Monk or Robe.Rags;

    public void Paint()
    {
        // The shadow is painted before the canvas moves, so it uses picture coordinates and does
        // not change with the person's size.
        if (!person.Has("shadowless"))
            Wash.Cloud(canvas, 57, Ground, 30, 8, Palette.Ink.Fade(.6f));
        canvas.Translate(56, Ground);
        // Size counts for less than half: size 1 gives 1, and size .5 still gives .775. As the
        // origin is already on the ground, the feet stay there.
        canvas.Scale(.55f + .45f * person.Size);
        if (person.Has("casts"))
            Shade();
        if (Rest())
            return;
        if (person.Has("spilt"))
            Spill();
        // In both halves of a step the body is 2 pixels higher than when standing.
        if (step != 0)
            canvas.Translate(0, -2);
        // A blade on the back is painted first when the person is seen from the front, so the body
        // covers it. From behind it comes after the body, with the mirrored angle: 360 - 148 =
        // 212.
        var blade = Wears;
        if (blade && !away)
            Weapon(new(-13 * broad, -62), 148, .13f, true);
        Feet();
        if (away)
        {
            Head(behind: true);
            if (Holds)
            {
                canvas.Save();
                // From behind, the right hand is on the left of the picture. The mirrored canvas
                // moves the thing there and turns its tilt round as well. It comes before the
                // body, which covers part of it.
                canvas.Scale(-1, 1);
                Carry(new(17 * broad + 11, Gear.IsLong(person.Arm) ? -46 : -33), 4);
                canvas.Restore();
            }
            if (person.Has("chain"))
                Hold(); // the chain hangs down at both sides
            // From behind both sleeves lie under the body; from the front the right one lies over
            // it and over the thing in the hand.
            Sleeve(-1);
            Sleeve(1);
            Body();
            if (blade)
                Weapon(new(13 * broad, -66), 212, .13f, true);
            Head();
            return;
        }
        Head(behind: true);
        Sleeve(-1);
        Body();
        if (Holds)
            Carry(Grip, 6);
        // A hand on the mouth must lie over the face, so this sleeve is left to Hold, which runs
        // after Head.
        if (!person.Has("mouth"))
            Sleeve(1);
        Head();
        Hold();
        Offer();
    }

    /// <summary>
    /// The view and the flag together choose one of four parts. Each person needs both calls, with
    /// true before the body and with false after it.
    /// </summary>
    private void Head(bool behind = false)
    {
        canvas.Save();
        canvas.Translate(0, -94);
        canvas.RotateDegrees(step * 1.5f);
        canvas.Scale(HeadSize);
        var head = new Head(canvas, person, away ? 0 : person.Has("chats") ? .5f : .2f, 1.7f);
        if (away && behind)
            head.Neck();
        else if (away)
            head.PaintBack();
        else if (behind)
            head.PaintBehind();
        else
            head.PaintFront();
        canvas.Restore();
    }

    private void Body()
    {
        var half = 17 * broad;
        // For a breadth of 1, long clothes are about 27.5 wide on each side of the hem and short
        // ones about 20. The step moves only the hem, by 2.5, so the shoulders stay still.
        var hem = Long ? -7f : -24;
        var flare = Long ? 1.62f : 1.18f;
        var sway = step * 2.5f;
        var colour = person.Robe == Robe.Apron ? person.Trim : person.Colour;
        tailor.Piece([new(-7, -74), new(-half, -66), new(-half * .94f, -42), new(-half * flare + sway, hem - 2), new(sway, hem + 3), new(half * flare + sway, hem - 2), new(half * .94f, -42), new(half, -66), new(7, -74)], colour, box =>
        {
            if (person.Robe == Robe.Armour)
                tailor.Plates(box, 8);
            else if (person.Robe == Robe.Rags || person.Has("patched"))
                tailor.Patches(box, 3);
            else if (person.Robe == Robe.Gown && !person.Has("plain"))
                tailor.Blossoms(box, 3.4f);
            for (var i = -1; i <= 1; i++)
                tailor.Fold(2.6f, new(i * half * .5f, -36), new(i * half * .8f + sway, hem));
        }, 3.4f);
        if (Long)
            Brush.Line(canvas, [new(-half * flare + sway, hem - 3), new(sway, hem + 1), new(half * flare + sway, hem - 3)], 3, person.Trim, _ => 1);
        // The upper garment comes before the sash, which ties it to the body. The sash is a dark
        // line with a narrower coloured one on it.
        Over(half);
        Brush.Line(canvas, [new(-half - 1, -41), new(0, -38), new(half + 1, -41)], 7.6f, Tailor.Line, _ => 1);
        Brush.Line(canvas, [new(-half, -41), new(0, -38), new(half, -41)], 5.4f, person.Sash, _ => 1);
        if (away)
            return;
        Brush.Line(canvas, [new(-2, -38), new(-4 + sway * .6f, -27), new(-5 + sway, -16)], 4.6f, person.Sash.Mix(Palette.Ink, .2f), _ => 1);
        Brush.Line(canvas, [new(-7, -74), new(0, -60)], 4, person.Trim, _ => 1);
        // The right edge of the collar is painted last and runs on to the left side of the waist,
        // so it lies over the left edge.
        Brush.Line(canvas, [new(7, -74), new(0, -60), new(-9 * broad, -45)], 4, person.Trim, _ => 1);
    }

    /// <summary>
    /// Adds what is worn over the clothes. Apron and coat show nothing extra from behind; cape,
    /// monk's cloth and bag are painted in both views.
    /// </summary>
    private void Over(float half)
    {
        switch (person.Robe)
        {
            case Robe.Apron when !away:
                tailor.Piece([new(-half * .6f, -60), new(half * .6f, -60), new(half * 1.0f, -18), new(-half * 1.0f, -18)], person.Colour, line: 3);
                break;
            case Robe.Cape:
                using (var cape = Shape.Smooth([new(-8, -75), new(-half * 1.5f, -58), new(-half * 1.7f, -34), new(0, -30), new(half * 1.7f, -34), new(half * 1.5f, -58), new(8, -75)]))
                {
                    tailor.Fill(cape, Dye.Named("straw").Mix(Palette.Ink, .3f));
                    canvas.Save();
                    canvas.ClipPath(cape, SKClipOperation.Intersect, true);
                    // At a quarter of the scale the straw needs fourfold numbers: half * 7 becomes
                    // 1.75 of half, and -310 to -110 becomes -77.5 to -27.5. That just covers the
                    // cape, and the clip cuts off the rest.
                    canvas.Scale(.25f);
                    tailor.Straw(new(-half * 7, -310, half * 7, -110), 70);
                    canvas.Restore();
                    tailor.Outline(cape, 3);
                }
                break;
            case Robe.Monk:
                tailor.Piece([new(7, -74), new(half, -66), new(half * .9f, -48), new(-half * 1.2f, -20), new(-half, -42)], person.Trim, line: 3);
                break;
            case Robe.Coat when !away:
                foreach (var side in new[] { -1, 1 })
                    tailor.Piece([new(side * 8, -73), new(side * half, -66), new(side * half * 1.66f, -9), new(side * half * .8f, -8)], person.Trim.Mix(person.Colour, .25f), line: 3);
                break;
        }
        if (person.Has("bag"))
            tailor.Piece([new(-half - 6, -36), new(-half - 5, -18), new(-half + 10, -17), new(-half + 10, -35)], Dye.Named("leather"), line: 3);
    }

    private void Sleeve(int side)
    {
        if (side < 0 && person.Has("onearm"))
        {
            var edge = 17 * broad * (away ? -1 : 1);
            tailor.Piece([new(-edge * .7f, -68), new(-edge - MathF.Sign(edge) * 6, -60), new(-edge - MathF.Sign(edge) * 7, -47), new(-edge * .8f, -46)], person.Robe == Robe.Armour ? person.Sash : person.Colour, line: 3.2f);
            return;
        }
        var half = 17 * broad;
        // For a breadth of 1 a resting hand is 26 from the middle. Step 1 puts both hands at 30
        // and step -1 at 22.
        var swing = step * side * 4f;
        var raised = side > 0 && !away && Holds;
        var bare = person.Robe == Robe.Vest;
        var colour = bare ? person.Skin : person.Robe == Robe.Apron ? person.Trim : person.Robe == Robe.Armour ? person.Sash : person.Colour;
        SKPoint shoulder = new(side * half * .86f, -66), hand = raised ? Grip : side > 0 && person.Has("reach") ? new(half + 12, -68) : new(side * (half + 9) + swing, -33 + MathF.Abs(swing) * .4f);
        var cuff = Long ? 9f : 4;
        // Hands that meet go before any other place for them, even before Grip. They end up 3
        // pixels left and right of the middle.
        if (Together is { } meeting)
            hand = new(side * 3, meeting);
        else if (side < 0 && person.Has("carves"))
            hand = new(-8, -56);
        tailor.Piece([new(shoulder.X - side * 5, shoulder.Y), new(shoulder.X + side * 4, shoulder.Y + 2), new(hand.X + side * 5, hand.Y - 2), new(hand.X + side * 2, hand.Y + cuff), new(hand.X - side * 6, hand.Y + cuff * .7f), new(shoulder.X - side * 4, shoulder.Y + 16)], colour, line: 3.2f);
        if (person.Has("sleeve") && !away)
            return; // this hand is in the other sleeve
        if (raised && person.Has("hookhand"))
            return;
        using var palm = new SKPath();
        // A wide sleeve hangs over the hand, so the palm sits 3 pixels lower there unless the hand
        // holds something.
        palm.AddCircle(hand.X + side, hand.Y + (Long && !raised ? 5 : 2), 4);
        tailor.Piece(palm, person.Hands, line: 2.4f);
    }

    private void Feet()
    {
        foreach (var side in new[] { -1, 1 })
        {
            // The foot on the side of the step is lifted by 5. Standing is 0, which matches
            // neither side, so both feet stay down.
            var lift = step == side ? 5f : 0;
            float x = side * 7.4f * broad, y = -lift;
            if (!Long)
                Brush.Line(canvas, [new(x, -28), new(x, y - 4)], 12 * broad, Tailor.Line, _ => 1);
            if (!Long)
                Brush.Line(canvas, [new(x, -28), new(x, y - 4)], 9 * broad, person.Robe == Robe.Night ? person.Colour : person.Colour.Mix(Palette.Ink, .42f), _ => 1);
            using var shoe = new SKPath();
            shoe.AddOval(new(x - 7, y - 7, x + 8, y + 2));
            tailor.Piece(shoe, person.Has("oneshoe") && side < 0 ? person.Skin : Palette.Ink.Mix(Palette.Wash, .25f), line: 2.6f);
        }
    }

    /// <summary>The thing in the person's hand, held upright. The cord of a whip hangs down to the ground.</summary>
    private void Carry(SKPoint at, float degrees)
    {
        if (person.Arm == Arm.Whip)
            Weapon(at, 105, .11f, false);
        else
            Weapon(at, degrees, Gear.IsLong(person.Arm) ? .1f : .17f, false);
    }

    /// <summary>
    /// The shift comes before turn and scale, so the place counts in pixels of the body and the
    /// thing turns round the hand. The saved canvas keeps all this from the next layer.
    /// </summary>
    private void Weapon(SKPoint at, float degrees, float size, bool worn)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(size);
        Gear.Paint(canvas, person, 2.4f, worn);
        canvas.Restore();
    }
}
