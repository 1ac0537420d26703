/*
 * Paints the face on a head, from the person's mood, age and special traits. Features sets the
 * order: eyes, brows, nose, mouth, wrinkles, marks and last a veil, each over what came before.
 * Places go through At, sideways as a share of the face and downwards in pixels, with the eyes
 * near height 0. So a side of -1 or 1 mirrors a feature, and a larger y is lower. Brows and marks
 * draw from the same dice, so an added or moved draw can change the ones after it.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>Eyes, brows, nose and mouth, and the lines that come with age.</summary>
public sealed partial class Head
{
    private void Features()
    {
        // Leaves the face blank, without wrinkles, marks or veil.
        if (person.Has("faceless"))
            return;
        var veiled = person.Has("masked");
        Eye(-1);
        Eye(1);
        Brow(-1);
        Brow(1);
        if (!veiled)
        {
            Nose();
            Mouth();
        }
        Years();
        Marks();
        // Comes last so that the cloth also covers wrinkles, scars and dirt on the lower face.
        // Nose and mouth were not painted at all.
        if (veiled)
            Veil();
    }

    private void Eye(int side)
    {
        // The patch replaces the eye on side 1, so none of the eye is painted beneath it.
        if (person.Has("patch") && side > 0)
        {
            Patch();
            return;
        }
        // A closed lid that sags from 2 to 9. The laughing eye below arches the other way, from 8
        // up to -6. A person with both traits sleeps.
        if (person.Has("asleep"))
        {
            Line([At(side * .43f - .17f, 2), At(side * .43f, 9), At(side * .43f + .17f, 2)], 5.6f);
            return;
        }
        if (person.Has("laughs"))
        {
            Line([At(side * .43f - .19f, 8), At(side * .43f, -6), At(side * .43f + .19f, 8)], 6.4f);
            return;
        }
        // Mood, build and age multiply. A tired woman of 60 gets .6 * 1.14 * .8 = .55, so her eye
        // reaches from about -4.7 to 6.9.
        var open = person.Mood switch { Mood.Sly => .62f, Mood.Tired => .6f, Mood.Merry => .72f, Mood.Fierce => .92f, Mood.Dreamy => .6f, Mood.Calm => .84f, _ => .9f };
        open *= person.Child ? 1.5f : person.Woman ? 1.14f : 1;
        open *= person.Age > 55 ? .8f : 1;
        // A positive tilt lifts the outer corner and lowers the inner one. Fierce, with 5, puts
        // them at -2 and 7; sad, with -4, at 7 and 3.4.
        var tilt = person.Mood switch { Mood.Fierce or Mood.Proud or Mood.Sly => 5f, Mood.Sad or Mood.Shy or Mood.Tired => -4, _ => person.Woman ? 3 : 1 };
        var size = person.Child ? .19f : .165f;
        var middle = side * .43f;
        SKPoint inner = At(middle - side * size, 5 + tilt * .4f), outer = At(middle + side * size * 1.12f, 3 - tilt);
        SKPoint top = At(middle, -10.5f * open + 1), low = At(middle + side * .02f, 9 * open + 2);

        using var white = Shape.Smooth([inner, new((inner.X + top.X) / 2, top.Y + 3), top, new((outer.X + top.X) / 2, (outer.Y + top.Y) / 2 - 2), outer, low]);
        Fill(white, new(0xF6, 0xF0, 0xE4));
        // The clip to the white of the eye lets the lids cut off the iris. Without it, the iris
        // would spill over narrow eyes.
        canvas.Save();
        canvas.ClipPath(white, SKClipOperation.Intersect, true);
        var gaze = At(middle + .02f + yaw * .05f, 0);
        // Bold may change the iris by a tenth at most: 1.4 counts as 1.1, which makes 9.2 into
        // about 10.1.
        var iris = (person.Child ? 11.5f : 9.2f) * MathF.Max(.9f, MathF.Min(1.1f, bold));
        Dot(gaze.X, 0, iris, new(0x3A, 0x28, 0x20));
        Dot(gaze.X, 0, iris * .55f, new(0x17, 0x12, 0x10));
        Wash.Cloud(canvas, gaze.X, top.Y, 24, 8, new SKColor(0x5A, 0x3A, 0x2E).Fade(.5f));
        canvas.Restore();
        // After Restore, so the lids do not cut the glint. Its offset is not mirrored, so both
        // eyes catch light from the same side.
        Dot(gaze.X + 3.4f, -3.6f, 2.6f, SKColors.White.Fade(.95f));

        SKPoint lash = new(outer.X + side * 4, outer.Y - (person.Woman ? 4 : 1));
        // The upper lid swells from .35 at the nose to its full width at the lash, which reaches 4
        // past the corner.
        Line([new(inner.X - side * 1, inner.Y), new((inner.X + top.X) / 2, top.Y + 2.4f), top, new((outer.X + top.X) / 2, (outer.Y + top.Y) / 2 - 2.4f), lash], person.Woman ? 6.4f : 5.6f, 1, way => .35f + .65f * way);
        Line([new(inner.X + side * 4, low.Y - 2), low, outer], 2, .5f);
        if (person.Age < 60)
            Line([At(middle - side * size * .8f, top.Y - 4), At(middle, top.Y - 7), At(middle + side * size, top.Y - 2)], 2, .45f);
    }

    private void Brow(int side)
    {
        // Heights in pixels added to the inner and outer ends of the brow. Fierce moves the inner
        // end down by 10 and the outer up by 8, which makes a frown; sad does the opposite.
        var (inner, outer) = person.Mood switch
        {
            Mood.Fierce => (10f, -8f),
            Mood.Stern => (6, -4),
            Mood.Proud => (2, -8),
            Mood.Sly => (3, -7),
            Mood.Sad or Mood.Shy => (-6, 4),
            Mood.Tired => (-3, 4),
            Mood.Merry => (-3, 0),
            _ => (0, -1),
        };
        var thick = person.Woman ? 6.5f : person.Child ? 6 : person.Frame is Frame.Thin or Frame.Slender ? 9 : 12;
        // Each brow draws its own small shift, so the two are not quite level.
        var y = (person.Child ? -31 : person.Woman ? -28 : -25) + dice.Between(-1.5f, 1.5f);
        if (person.Has("brows"))
            thick = 20;
        var colour = person.HairColour.Mix(line, person.Age > 58 ? 0 : .3f);
        if (person.Hair == Hair.Bald && person.Age < 58)
            colour = line;
        SKPoint[] arch = [At(side * .21f, y + inner), At(side * .4f, y - 5 + (inner + outer) * .3f), At(side * .58f, y - 4 + outer * .7f), At(side * .74f, y + 4 + outer * .6f)];
        // The width grows from half to full over the first quarter, then shrinks to nothing at the
        // outer end. Both formulas give 1 at .25, so there is no step.
        Brush.Line(canvas, arch, thick * MathF.Sqrt(bold), colour.Fade(.92f), way => way < .25f ? .5f + way * 2 : MathF.Pow(1 - (way - .25f) / .75f, .6f));
        // The && binds first: "brows" gives anyone these long hairs, while age above 62 gives them
        // to men alone.
        if (person.Has("brows") || person.Age > 62 && !person.Woman)
            for (var i = 0; i < 7; i++)
            {
                var root = At(side * dice.Between(.4f, .72f), y + outer * .5f);
                Brush.Line(canvas, [root, new(root.X + side * 8, root.Y + 7), new(root.X + side * 12, root.Y + dice.Between(14, 26))], 3, colour, Brush.Tail);
            }
    }

    private void Nose()
    {
        // The side that is turned away. The bridge is drawn there once the head turns by more than
        // .06, and the shadow falls on the other side.
        var far = yaw >= 0 ? 1 : -1;
        var half = person.Child || person.Woman ? .1f : person.Frame is Frame.Strong or Frame.Stout or Frame.Huge ? .17f : .13f;
        var tip = person.Child ? 27 : 35 + (person.Age > 60 ? 3 : 0);
        var shift = yaw * .16f;
        if (MathF.Abs(yaw) > .06f && !person.Child)
            Line([At(far * .1f, -14), At(far * .09f + shift, 6), At(far * .12f + shift, tip - 8), At(far * .05f + shift, tip)], 2.6f, .62f);
        Wash.Cloud(canvas, At(-far * half, tip - 6).X, tip - 5, 12, 18, new SKColor(0xA2, 0x5E, 0x48).Fade(.3f));
        Line([At(shift - half * .5f, tip), At(shift, tip + 3.4f), At(shift + half * .5f, tip)], 3.4f, .8f);
        foreach (var side in new[] { -1, 1 })
            Line([At(shift + side * half * .86f, tip - 9), At(shift + side * half * 1.12f, tip - 3), At(shift + side * half * .72f, tip + 1)], 2.6f, .7f);
        if (person.Has("rednose"))
            Wash.Cloud(canvas, At(shift, tip).X, tip - 4, 18, 15, new SKColor(0xC4, 0x3E, 0x2C).Fade(.75f));
    }

    private void Mouth()
    {
        var y = person.Child ? 53f : 62;
        var half = person.Child ? .15f : person.Woman ? .2f : .25f;
        // Curl lifts the corners of the mouth and lowers its middle; a negative one does the
        // reverse. Gape opens the mouth, and merry is the one mood that has it.
        var (curl, gape) = person.Mood switch
        {
            Mood.Merry => (9f, 7f),
            Mood.Sly => (5, 0),
            Mood.Proud => (3, 0),
            Mood.Fierce => (-5, 0),
            Mood.Stern => (-4, 0),
            Mood.Sad or Mood.Tired => (-3, 0),
            Mood.Shy => (2, 0),
            _ => (3, 0),
        };
        if (gape > 0)
            half *= 1.3f;
        var shift = yaw * .12f;
        // For sly, the left corner sinks by 1 while the right rises by 5, which gives a crooked
        // smile.
        SKPoint left = At(shift - half, y - curl * (person.Mood == Mood.Sly ? -.2f : 1)), right = At(shift + half, y - curl);
        // The lower lip follows a smile down, but the maximum stops a negative curl from pulling
        // it up. A stern man's lip stays at 62 + 8 = 70.
        SKPoint bow = At(shift, y + curl * .35f), under = At(shift, y + (person.Woman ? 11 : 8) + gape + MathF.Max(0, curl) * .3f);
        var lip = person.Skin.Mix(person.Has("pale") ? new(0xB9, 0x94, 0x90) : new(0xB2, 0x3E, 0x38), person.Woman ? .72f : person.Child ? .5f : .34f);
        if (gape > 0)
        {
            Laugh(left, right, shift, half, y, lip);
            return;
        }
        using (var lower = Shape.Smooth([new(left.X + 6, left.Y + 1), bow, new(right.X - 6, right.Y + 1), under]))
            Fill(lower, lip);
        if (person.Woman || person.Child)
        {
            using var upper = Shape.Smooth([left, At(shift - half * .3f, y - 6), At(shift, y - 3), At(shift + half * .3f, y - 6), right, bow]);
            Fill(upper, lip.Mix(line, .14f));
        }
        Line([left, new((left.X + bow.X) / 2, (left.Y + bow.Y) / 2 + 1.5f), bow, new((right.X + bow.X) / 2, (right.Y + bow.Y) / 2 + 1.5f), right], 4.4f);
        Line([At(shift - half * .4f, under.Y + 6), At(shift, under.Y + 8), At(shift + half * .4f, under.Y + 6)], 2.2f, .4f);
    }

    private void Laugh(SKPoint left, SKPoint right, float shift, float half, float y, SKColor lip)
    {
        SKPoint[] upper = [left, At(shift - half * .5f, y - 1), At(shift, y + 1), At(shift + half * .5f, y - 1), right];
        // Lip and teeth share their upper edge. The lip reaches 19 down and the teeth 12, so a rim
        // of lip stays visible below them.
        using (var lower = Shape.Smooth([.. upper, At(shift + half * .62f, y + 12), At(shift, y + 19), At(shift - half * .62f, y + 12)]))
            Fill(lower, lip);
        using (var teeth = Shape.Smooth([.. upper, At(shift + half * .55f, y + 8), At(shift, y + 12), At(shift - half * .55f, y + 8)]))
        {
            Fill(teeth, new(0xF6, 0xEF, 0xE2));
            Stroke(teeth, 1.6f);
        }
        // A thick dark stroke over the teeth looks like a missing one. It has to follow the teeth
        // and come before the lip line.
        if (person.Has("gap"))
            Line([At(shift + half * .2f, y + 2), At(shift + half * .2f, y + 10)], 8, 1, _ => 1);
        Line(upper, 4.2f);
        Line([At(shift - half * .4f, y + 24), At(shift, y + 26), At(shift + half * .4f, y + 24)], 2.2f, .4f);
    }

    private void Years()
    {
        // Grows from 0 at 34 to 1 at 70. It sets the strength of the lines and, cut to whole
        // numbers, how many there are: at 52 it is .5, giving one line beside each eye and one on
        // the forehead; at 70 there are three of each.
        var years = Math.Clamp((person.Age - 34) / 36f, 0, 1);
        if (years <= 0)
            return;
        foreach (var side in new[] { -1, 1 })
        {
            Line([At(side * .22f, 32), At(side * .34f, 46), At(side * .36f, 62)], 2.8f, years * .75f);
            Line([At(side * .28f, 16), At(side * .42f, 20), At(side * .56f, 15)], 2.2f, years * .6f);
            for (var i = 0; i < (int)(years * 3.4f); i++)
                Line([At(side * .66f, 4 + i * 5), At(side * .8f, 1 + i * 8)], 2, years * .55f);
        }
        for (var i = 0; i < (int)(years * 3.6f); i++)
            Line([At(-.36f, -52 - i * 11), At(0, -56 - i * 11), At(.36f, -52 - i * 11)], 2.2f, years * .5f);
    }

    /// <summary>
    /// The traits are tested one by one, so a face can carry several, and later ones lie over
    /// earlier ones.
    /// </summary>
    private void Marks()
    {
        var rust = new SKColor(0x8E, 0x4A, 0x38);
        if (person.Has("pocks"))
            for (var i = 0; i < 26; i++)
            {
                var spot = At(dice.Between(-.75f, .75f), dice.Between(8, 74));
                Dot(spot.X, spot.Y, dice.Between(1.6f, 3.2f), rust.Fade(.5f));
            }
        if (person.Has("soot"))
        {
            Wash.Cloud(canvas, At(.04f, 26).X, 26, 22, 13, Palette.Ink.Fade(.7f));
            Wash.Cloud(canvas, At(-.5f, 46).X, 46, 24, 9, Palette.Ink.Fade(.5f));
        }
        if (person.Has("flour"))
            Wash.Cloud(canvas, At(.5f, 34).X, 34, 26, 14, SKColors.White.Fade(.85f));
        if (person.Has("scar"))
        {
            Line([At(-.62f, -34), At(-.5f, 2), At(-.56f, 44)], 4.6f, .75f);
            // A thinner, lighter stroke slightly to the right of the dark one, so the scar looks
            // raised.
            Brush.Line(canvas, [At(-.6f, -30), At(-.48f, 2), At(-.54f, 40)], 2.4f * bold, new(0xD6, 0x8C, 0x78), Brush.Leaf);
        }
        if (person.Has("mole"))
            Dot(At(.4f, 52).X, 52, 3.4f, Palette.Ink);
        if (person.Has("blood"))
            Brush.Line(canvas, [At(.13f, 64), At(.19f, 80), At(.17f, 100)], 7 * bold, Palette.Cinnabar, Brush.Leaf);
        if (person.Has("mud"))
            for (var i = 0; i < 9; i++)
            {
                var spot = At(dice.Between(-.8f, .8f), dice.Between(-70, 86));
                Wash.Cloud(canvas, spot.X, spot.Y, dice.Between(12, 34), dice.Between(9, 22), Dye.Named("mud").Mix(Palette.Ink, .25f).Fade(.8f));
            }
        if (person.Has("lens"))
        {
            // The same place as the eye on side 1. The glass is mostly clear, so that eye shows
            // through.
            var eye = At(.43f, 0);
            using var ring = new SKPath();
            ring.AddCircle(eye.X, 0, 23);
            Fill(ring, new SKColor(0xDD, 0xEA, 0xEA).Fade(.4f));
            Stroke(ring, 4);
            Line([new(eye.X + 16, 16), new(eye.X + 30, 70), new(eye.X + 24, 130)], 2.4f);
        }
    }

    private void Patch()
    {
        using var patch = Shape.Smooth([At(.2f, -13), At(.44f, -21), At(.72f, -12), At(.68f, 14), At(.44f, 21), At(.24f, 13)]);
        // Both straps come before the patch, which hides where they start.
        Line([At(.3f, -14), At(-.2f, -50), At(-.8f, -74)], 7, 1, _ => 1);
        Line([At(.66f, 8), At(.95f, 18)], 7, 1, _ => 1);
        Fill(patch, new(0x2B, 0x26, 0x24));
        Stroke(patch, 2);
    }

    /// <summary>A cloth over nose and mouth.</summary>
    private void Veil()
    {
        var cloth = person.Colour.Mix(Palette.Ink, .3f);
        // The top edge follows the face through At, but the lower corners use the width of the
        // head directly, and the cloth ends 12 below the chin.
        using var veil = Shape.Smooth([At(-1, 8), At(-.5f, 17), At(0, 11), At(.5f, 17), At(1, 8), new(wide * .92f, 66), At(.3f, chin + 12), At(-.3f, chin + 12), new(-wide * .92f, 66)]);
        Fill(veil, cloth);
        Stroke(veil, 3.6f);
        Line([At(-.9f, 16), At(-.2f, 40), At(.1f, 44)], 3, .7f);
        Line([At(.9f, 16), At(.4f, 44), At(.1f, 60)], 3, .7f);
        Line([At(-.7f, 70), At(0, 84), At(.6f, 76)], 3, .6f);
    }
}
