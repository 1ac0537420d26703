/*
 * Draws a person in a fighting pose, building the figure from back to front so that each part
 * covers the joints of the one before. Paint sets up shadow and scale, then lays down far arm,
 * back of the head, legs, skirt, torso, face, weapon and near arm; changing that order changes
 * what hides what. Joints come from the pose as canvas points, clothes and colours from the
 * person. Arms and legs are built by Tube, and cloth and skin pass through one shared tailor. Head
 * and weapon are painted around their own zero point, so the canvas is moved there and restored
 * afterwards.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>A person in a fight, from head to foot.</summary>
public sealed class Fighter(SKCanvas canvas, Person person, Pose pose)
{
    public const int Width = 720, Height = 720;

    private const float HeadSize = .54f;

    private readonly Tailor tailor = new(canvas, person, .72f);
    /// <summary>
    /// Torso, near shoulder and skirt widen by the full factor, arms and legs by its square root:
    /// at 1.44 the body grows by 44 % and the limbs by 20 %.
    /// </summary>
    private readonly float broad = person.Breadth;

    /// <summary>
    /// Decides three things together: whether a skirt is painted, whether sleeves hang wide, and
    /// whether the legs show cream cloth instead of Trousers.
    /// </summary>
    private bool Long => person.Robe is Robe.Robe or Robe.Gown or Robe.Coat or Robe.Monk or Robe.Rags;
    private bool Bare => person.Robe == Robe.Vest;
    /// <summary>
    /// Colour of the sleeves. With an apron, person.Colour goes to the apron itself, so sleeves and
    /// body take the trim; Torso makes the same choice and must stay in step.
    /// </summary>
    private SKColor Shirt => person.Robe == Robe.Apron ? person.Trim : person.Robe == Robe.Armour ? person.Sash.Mix(Palette.Ink, .2f) : person.Colour;
    private SKColor Trousers => person.Robe == Robe.Night ? person.Colour : person.Colour.Mix(Palette.Ink, .45f);

    public void Paint()
    {
        // Comes before Save, so the Restore at the end does not undo it: shadow and figure are
        // both shifted by 46, and the canvas keeps that shift afterwards.
        canvas.Translate(46, 0);
        var lying = pose == Pose.Fallen;
        // Painted before the scaling below, so the shadow multiplies its width by person.Size
        // itself. Standing, it is centred between the feet: feet at 200 and 320 put it at 260.
        Wash.Cloud(canvas, lying ? 330 : (pose.NearFoot.X + pose.FarFoot.X) / 2, 682, (lying ? 300 : 190) * person.Size, 24, Palette.Ink.Fade(.42f));
        canvas.Save();
        // Makes small people smaller, with their feet staying on the ground.
        canvas.Translate(250, 688);
        // With the two moves around it, this maps y to 688 + (y - 688) * size. At size .8 a point
        // at 188 lands at 288, while 688 stays where it is.
        canvas.Scale(person.Size);
        canvas.Translate(-250, -688);
        if (person.Has("ribbon") && !lying)
            Ribbon(30, 1);
        // True when the second hand also grips the shaft. The far arm is then left out here and
        // painted after the torso instead, because it has to reach across the chest.
        var both = Gear.IsLong(person.Arm) && !lying && !pose.FreeHand && !person.Has("onearm");
        if (person.Has("onearm"))
        {
            tailor.Piece([new(pose.Neck.X + 20, pose.Neck.Y + 18), new(pose.Neck.X + 62, pose.Neck.Y + 30), new(pose.Neck.X + 74, pose.Neck.Y + 96), new(pose.Neck.X + 40, pose.Neck.Y + 104)], Shirt.Mix(Palette.Ink, .14f));
        }
        else if (!both)
        {
            // Starts at the neck itself, not at a shoulder: the torso is painted later and covers
            // that end.
            Limb(Shirt, pose.Neck, pose.FarElbow, pose.FarHand, false);
            // The fingers come before the palm, so that the palm hides their roots.
            if (pose == Pose.Stand && person.Arm != Arm.None)
                SwordFingers(pose.FarHand);
            Hand(pose.FarHand, .9f);
        }
        Head(front: false);
        Leg(pose.FarKnee, pose.FarFoot, .92f);
        Leg(pose.NearKnee, pose.NearFoot, 1);
        if (Long)
            Skirt();
        Torso();
        Head(front: true);
        // The second arm lies over the torso but under the weapon, and its hand follows after the
        // weapon. So the shaft runs between sleeve and fingers and looks gripped.
        if (both)
            Limb(Shirt, new(pose.Neck.X + 26, pose.Neck.Y + 34), new((pose.Neck.X + SecondGrip.X) / 2 + 26, SecondGrip.Y + 6), SecondGrip, false);
        Weapon();
        if (both)
            Hand(SecondGrip, .95f);
        Limb(Bare ? person.Skin : Shirt, Shoulder, pose.NearElbow, pose.NearHand, true);
        // For a person with "hookhand", Gear gives the hook a dark cuff instead of a wooden
        // handle, and that stands in for the hand.
        if (!person.Has("hookhand"))
            Hand(pose.NearHand, 1);
        canvas.Restore();
    }

    /// <summary>The place where the second hand holds a long weapon.</summary>
    private SKPoint SecondGrip
    {
        get
        {
            // Turns the point 92 below the hand by the weapon's angle, just as Weapon turns the
            // picture. At 0 degrees the grip is straight below the near hand; at 90 the weapon
            // points right and the grip is 92 to the left.
            var turn = pose.Weapon * MathF.PI / 180;
            return new(pose.NearHand.X - MathF.Sin(turn) * 92, pose.NearHand.Y + MathF.Cos(turn) * 92);
        }
    }

    /// <summary>In a fight, friendly faces become stern.</summary>
    private Mood Face =>
        pose.Suffers ? Mood.Sad :
        person.Mood is Mood.Merry or Mood.Calm or Mood.Shy or Mood.Dreamy or Mood.Tired ? Mood.Stern :
        person.Mood;

    private SKPoint Shoulder => new(pose.Neck.X - 22 * broad, pose.Neck.Y + 34);

    /// <summary>
    /// Called twice, because the torso has to come between the back and the front of the head. Both
    /// calls must use the same transform, or the halves would not meet.
    /// </summary>
    private void Head(bool front)
    {
        canvas.Save();
        canvas.Translate(pose.Head.X, pose.Head.Y);
        canvas.RotateDegrees(pose.Tilt);
        canvas.Scale(HeadSize * (person.Child ? 1.14f : 1));
        // The changed mood goes into a copy, so the person that clothes and weapon are read from
        // stays as it was.
        var head = new Head(canvas, person with { Mood = Face }, .44f, 1.4f);
        if (front)
            head.PaintFront();
        else
            head.PaintBehind();
        canvas.Restore();
    }

    /// <summary>A silk ribbon that is blown back by the person's movements.</summary>
    private void Ribbon(float down, float length)
    {
        var silk = person.Trim.Mix(person.Sash, .35f);
        // Even at pose.Wind 0 the ribbon streams back by 60. With length 1 the first band then
        // ends 90 + 60 = 150 to the left of its start.
        float x = pose.Neck.X - 20, y = pose.Neck.Y + down, wind = 60 + pose.Wind;
        tailor.Band(15, silk, new(x, y), new(x - 70, y + 26), new(x - 60 - wind * .6f * length, y + 120), new(x - 40 - wind * length, y + 190), new(x - 90 - wind * length, y + 262));
        tailor.Band(13, silk.Mix(Palette.Ink, .1f), new(x, y + 8), new(x - 54, y + 70), new(x - 20 - wind * .4f, y + 190), new(x - 60 - wind * .7f, y + 300));
    }

    private void Torso()
    {
        var (neck, hip) = (pose.Neck, pose.Hip);
        var along = hip - neck;
        var length = along.Length;
        // A vector of length 1 at right angles to the spine, so neck and hip must not be the same
        // point. For an upright body it is (-1, 0), and At subtracts it, so positive x means
        // right. With neck (250, 300), hip (250, 500) and broad 1, At(20, .5) gives (270, 400).
        // The second value may leave the range 0 to 1: the apron reaches down to 1.6.
        SKPoint across = new(-along.Y / length, along.X / length);
        // Turns places on the body into pixels: from left to right, and from neck to hip.
        SKPoint At(float x, float y) => new(neck.X + along.X * y - across.X * x * broad, neck.Y + along.Y * y - across.Y * x * broad);
        // Half the width at the belt, before At multiplies it by broad. Woman is tested first, so
        // her frame makes no difference here.
        var waist = person.Woman ? 42f : person.Frame is Frame.Stout or Frame.Huge ? 66 : 52;
        var colour = person.Robe == Robe.Apron ? person.Trim : person.Colour;
        // The outline runs down the left side and up the right. The first pattern that matches
        // wins: a patched gown gets patches and no blossoms.
        tailor.Piece([At(-20, -.02f), At(-54, .08f), At(-66, .24f), At(-waist - 6, .62f), At(-waist, .92f), At(-waist - 8, 1.1f), At(waist + 6, 1.1f), At(waist, .92f), At(waist + 8, .6f), At(62, .24f), At(48, .08f), At(20, -.02f)], colour, box =>
        {
            if (person.Robe == Robe.Armour)
                tailor.Plates(box, 22);
            else if (person.Robe == Robe.Rags || person.Has("patched"))
                tailor.Patches(box, 3);
            else if (person.Robe == Robe.Gown && !person.Has("plain"))
                tailor.Blossoms(box, 8);
        });
        tailor.Crease(colour, At(-52, .3f), At(-30, .4f), At(-26, .86f), At(-46, .9f));
        tailor.Fold(5, At(-34, .34f), At(-20, .6f), At(-34, .86f));
        tailor.Fold(5, At(44, .36f), At(30, .6f), At(36, .84f));
        using (var throat = Shape.Outline([At(-4, -.02f), At(26, -.02f), At(22, .2f)]))
            tailor.Fill(throat, person.Skin.Mix(new(0x9A, 0x5E, 0x44), .18f));
        if (person.Robe != Robe.Armour)
        {
            tailor.Band(8, Dye.Named("white"), At(-10, -.01f), At(10, .14f), At(26, .26f));
            // The long lapel crosses from the right of the neck to the left of the belt. The short
            // one after it ends at (22, .34), on top of the long one.
            tailor.Band(14, person.Trim, At(32, 0), At(28, .22f), At(0, .6f), At(-22, .86f));
            tailor.Band(14, person.Trim, At(-18, 0), At(6, .2f), At(22, .34f));
        }
        if (person.Robe == Robe.Cape)
        {
            using var cape = Shape.Smooth([At(-20, -.06f), At(-74, .12f), At(-104, .56f), At(-60, .7f), At(0, .56f), At(56, .66f), At(82, .5f), At(62, .1f), At(22, -.06f)]);
            tailor.Fill(cape, Dye.Named("straw").Mix(Palette.Ink, .35f));
            // The clip keeps the straw inside the cape. It is lifted before the outline is drawn,
            // since half of that line lies outside the shape.
            canvas.Save();
            canvas.ClipPath(cape, SKClipOperation.Intersect, true);
            tailor.Straw(cape.Bounds, 54);
            canvas.Restore();
            tailor.Outline(cape, 4);
        }
        if (person.Robe == Robe.Monk)
            tailor.Piece([At(34, -.02f), At(58, .1f), At(50, .5f), At(-30, 1.1f), At(-58, 1.1f), At(-52, .8f), At(0, .4f)], person.Trim);
        if (person.Robe == Robe.Apron)
            tailor.Piece([At(-24, .26f), At(44, .26f), At(48, .9f), At(62, 1.6f), At(-40, 1.6f), At(-30, .9f)], person.Colour);
        // The sash comes after cape, monk's wrap and apron, so it ties over whichever of them is
        // worn.
        tailor.Band(22, person.Sash, At(-waist - 2, .93f), At(0, .98f), At(waist + 2, .93f));
        var knot = At(waist * .5f, .98f);
        // Two loose ends of the sash. Wind moves the tip by .6 of its strength and the middle by
        // less, so they bend instead of sliding sideways. The round knot is painted last and hides
        // where they begin.
        foreach (var (reach, drop) in new[] { (30f, 96f), (54, 74) })
            tailor.Piece([new(knot.X - 6, knot.Y), new(knot.X - reach * .4f - pose.Wind * .3f, knot.Y + drop * .5f), new(knot.X - reach - pose.Wind * .6f, knot.Y + drop), new(knot.X - reach + 15 - pose.Wind * .6f, knot.Y + drop + 8), new(knot.X - reach * .3f + 14 - pose.Wind * .2f, knot.Y + drop * .5f), new(knot.X + 8, knot.Y)], person.Sash);
        using var bow = new SKPath();
        bow.AddCircle(knot.X, knot.Y, 11);
        tailor.Piece(bow, person.Sash);
    }

    private void Leg(SKPoint knee, SKPoint foot, float size)
    {
        var hip = pose.Hip;
        var cloth = Bare || !Long ? Trousers : Dye.Named("cream").Mix(person.Colour, .2f);
        // The leg starts a little way towards its knee, which keeps the two legs apart at the hip.
        // At size 1 and broad 1 it narrows from 62 to 32.
        Tube(cloth, [new(hip.X + (knee.X - hip.X) * .12f, hip.Y), knee, foot], way => (62 - 30 * way) * size * MathF.Sqrt(broad));
        // Paint passes .92 for the far leg and 1 for the near one, so a size below 1 picks the far
        // foot. Giving both legs the same size would break this.
        var barefoot = person.Has("oneshoe") && size < 1;
        var ankle = new SKPoint(foot.X, foot.Y - 6);
        // A boot shaft that begins 34 % of the way up to the knee: with the knee 100 above the
        // foot, 34 above it.
        if (!person.Child && person.Robe is not (Robe.Rags or Robe.Cape or Robe.Vest))
            Tube(Palette.Ink.Mix(Palette.Wash, .25f), [new(foot.X + (knee.X - foot.X) * .34f, foot.Y + (knee.Y - foot.Y) * .34f), ankle], _ => 33 * size);
        tailor.Piece([new(foot.X - 17, foot.Y - 16), new(foot.X - 20, foot.Y + 10), new(foot.X + 22, foot.Y + 12), new(foot.X + 47, foot.Y + 9), new(foot.X + 36, foot.Y - 4), new(foot.X + 14, foot.Y - 17)], barefoot ? person.Skin : Palette.Ink.Mix(Palette.Wash, .3f));
    }

    /// <summary>The long part of a robe, which follows the legs and is moved by the wind.</summary>
    private void Skirt()
    {
        var (hip, wind) = (pose.Hip, pose.Wind);
        var (left, right) = pose.NearFoot.X < pose.FarFoot.X ? (pose.NearFoot, pose.FarFoot) : (pose.FarFoot, pose.NearFoot);
        // Knees are sorted by their feet, not by their own places, so each knee stays with its leg
        // even when the knees cross.
        var (leftKnee, rightKnee) = pose.NearFoot.X < pose.FarFoot.X ? (pose.NearKnee, pose.FarKnee) : (pose.FarKnee, pose.NearKnee);
        var half = 56 * broad;
        // Lying down, the cloth rests near the ground line at about 690, and wind, patterns and
        // trimmed hem are left out.
        if (pose == Pose.Fallen)
        {
            tailor.Piece([new(hip.X - 20, hip.Y - 52), new(hip.X + 60, hip.Y - 74), new(leftKnee.X + 18, leftKnee.Y - 22), new(right.X - 30, right.Y - 46), new(right.X - 16, 690), new(hip.X + 40, 692), new(hip.X - 24, 684)], person.Colour);
            tailor.Fold(5, new(hip.X + 10, hip.Y + 10), new(hip.X + 80, hip.Y + 6), new(right.X - 50, right.Y - 4));
            tailor.Fold(5, new(hip.X + 20, hip.Y - 30), new(leftKnee.X, leftKnee.Y + 20), new(right.X - 70, right.Y - 24));
            return;
        }
        // The corner that trails. Wind 20 puts it 46 left of the foot and 54 above it; the
        // absolute value lifts it whichever way the wind blows.
        SKPoint tail = new(left.X - 26 - wind, left.Y - 44 - MathF.Abs(wind) * .5f);
        // Runs from left to right, and the wind's share drops from 1 through .4 and .2 to nothing.
        // Outline, folds and trim all use these points, so they stay on the same edge.
        SKPoint[] hem = [tail, new(left.X + 24 - wind * .4f, left.Y - 18), new((left.X + right.X) / 2 - wind * .2f, left.Y - 40), new(right.X - 18, right.Y - 24), new(right.X + 20, right.Y - 40)];
        // The minimum keeps the left edge at least 8 outside the hip, even when the left knee is
        // far to the right.
        tailor.Piece([new(hip.X - half, hip.Y - 14), new(MathF.Min(leftKnee.X - 44 - wind * .3f, hip.X - half - 8), leftKnee.Y - 10), .. hem, new(rightKnee.X + 36, rightKnee.Y - 8), new(hip.X + half, hip.Y - 14)], person.Colour, box =>
        {
            if (person.Robe == Robe.Rags)
                tailor.Patches(box, 4);
            else if (person.Robe == Robe.Gown && !person.Has("plain"))
                tailor.Blossoms(box, 9);
            Folds(hem, half);
        });
        tailor.Band(9, person.Trim, hem);
    }

    private void Folds(SKPoint[] hem, float half)
    {
        for (var i = 0; i < 7; i++)
        {
            var part = (i + .5f) / 7;
            SKPoint top = new(pose.Hip.X - half + half * 2 * part, pose.Hip.Y + 4);
            // Finds the fold's foot along the hem. With five points, the last fold has part .93
            // and place 3.71, so it lies between points 3 and 4. Since part stays below 1, the
            // next point exists as long as the hem has two or more.
            var place = part * (hem.Length - 1);
            SKPoint from = hem[(int)place], to = hem[(int)place + 1];
            SKPoint foot = new(from.X + (to.X - from.X) * (place % 1), from.Y + (to.Y - from.Y) * (place % 1));
            SKPoint bend = new((top.X + foot.X) / 2 + (part - .5f) * 30, (top.Y + foot.Y) / 2);
            tailor.Crease(person.Colour, top, new(bend.X + 13, bend.Y), new(foot.X + 17, foot.Y), new(foot.X - 5, foot.Y), new(bend.X - 2, bend.Y));
            tailor.Fold(5.4f, top, bend, foot);
        }
    }

    private void Limb(SKColor colour, SKPoint shoulder, SKPoint elbow, SKPoint hand, bool near)
    {
        var wide = Long;
        // Needed for the far arm, which Paint passes in the shirt colour even when the person
        // wears a vest.
        if (Bare)
            colour = person.Skin;
        // The sleeve stops a tenth of the way back towards the elbow, which leaves room for the
        // hand.
        SKPoint wrist = new(hand.X + (elbow.X - hand.X) * .1f, hand.Y + (elbow.Y - hand.Y) * .1f);
        if (wide)
        {
            // The wide sleeve hangs down from the forearm.
            var drop = pose == Pose.Fallen ? 8 : (near ? 92f : 74) * (person.Woman ? 1.1f : 1);
            // Painted before the arm, so the arm covers its upper edge. The lowest part hangs from
            // the lower of wrist and elbow, so a raised or lowered forearm both look right. When
            // fallen, a drop of 8 keeps the cloth close to the arm.
            tailor.Piece([new(elbow.X - 6, elbow.Y - 14), new(wrist.X, wrist.Y - 19), new(wrist.X + 5, wrist.Y + 20), new(wrist.X - 20 - pose.Wind * .3f, wrist.Y + drop), new((wrist.X + elbow.X) / 2 - 26 - pose.Wind * .4f, MathF.Max(wrist.Y, elbow.Y) + drop * .8f), new(elbow.X - 20, elbow.Y + 24)], colour.Mix(Palette.Ink, near ? 0 : .14f));
            tailor.Band(7, person.Trim, new(wrist.X + 2, wrist.Y - 18), new(wrist.X + 5, wrist.Y + 22), new(wrist.X - 18 - pose.Wind * .3f, wrist.Y + drop - 2));
        }
        // At broad 1 the near arm narrows from 53 to about 41 under a wide sleeve and to about 31
        // in a tight one.
        Tube(colour.Mix(Palette.Ink, near ? 0 : .14f), [shoulder, elbow, wrist], way => (near ? 53 : 48) * MathF.Sqrt(broad) * (1 - way * (wide ? .22f : .42f)));
        tailor.Fold(4.6f, new(elbow.X - 17, elbow.Y - 8), new(elbow.X, elbow.Y - 1), new(elbow.X + 14, elbow.Y - 10));
        if (!wide && !Bare)
            tailor.Band(11, person.Trim, new(wrist.X - 9, wrist.Y - 13), new(wrist.X + 6, wrist.Y + 13));
        if (person.Robe == Robe.Armour)
            tailor.Piece([new(shoulder.X - 38, shoulder.Y - 16), new(shoulder.X + 24, shoulder.Y - 26), new(shoulder.X + 42, shoulder.Y + 30), new(shoulder.X - 30, shoulder.Y + 46)], person.Trim, box => tailor.Plates(box, 18));
    }

    /// <summary>
    /// The circle rounds off the start of the limb. Joining both into one path before painting
    /// avoids an outline across the joint. The way needs at least one point.
    /// </summary>
    private void Tube(SKColor colour, SKPoint[] way, Pressure width)
    {
        using var limb = Brush.Ribbon(Shape.Curve(way, 5), 1, width);
        using var joint = new SKPath();
        joint.AddCircle(way[0].X, way[0].Y, width(0) / 2);
        using var path = limb.Op(joint, SKPathOp.Union);
        tailor.Piece(path, colour);
    }

    private void Hand(SKPoint at, float size)
    {
        using var palm = Shape.Blob(tailor.Dice, at.X, at.Y, 15 * size, 14 * size, .08f);
        tailor.Piece(palm, person.Hands, line: 4);
        for (var i = -1; i <= 1; i++)
            tailor.Fold(2.6f, new(at.X + 2, at.Y + i * 6), new(at.X + 12 * size, at.Y + i * 6 - 1));
    }

    /// <summary>Two straight fingers: fencers point at their opponent with the free hand.</summary>
    private void SwordFingers(SKPoint at)
    {
        foreach (var (x, y) in new[] { (17f, -26f), (10f, -30f) })
        {
            using var finger = Brush.Ribbon([new(at.X + 2, at.Y - 4), new(at.X + x * .6f, at.Y + y * .6f), new(at.X + x, at.Y + y)], 1, _ => 11);
            tailor.Piece(finger, person.Hands, line: 4);
        }
    }

    private void Weapon()
    {
        if (person.Arm == Arm.None)
            return;
        canvas.Save();
        canvas.Translate(pose.NearHand.X, pose.NearHand.Y);
        canvas.RotateDegrees(pose.Weapon);
        // Long weapons shrink more, to fit the picture: a spear of 760 above the hand becomes
        // about 258, a sword of 520 about 218.
        canvas.Scale(Gear.IsLong(person.Arm) ? .34f : .42f);
        Gear.Paint(canvas, person, 1.5f);
        canvas.Restore();
    }
}
