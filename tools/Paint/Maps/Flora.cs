/*
 * Paints the plants of a map as stamps: a small sheet with its size, the point that is set on the
 * ground, and a routine that draws on it. Paint chooses the stamp by the sign. Leafy trees, bushes
 * and the old tree get their leaves from Clump, pines from Needles, and the rest are drawn
 * straight from strokes. Coordinates are those of the sheet, with y growing downwards, so an angle
 * with a negative sine points up. All chance comes from the dice handed in.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Trees, bamboo and reeds. Each is painted once and then put on the map in many places, with its foot on the ground.</summary>
public static class Flora
{
    /// <summary>
    /// Boughs is the dark leaf colour that goes with Blossoms, not a colour of wood; trunk and
    /// limbs use Bark.
    /// </summary>
    private static readonly SKColor Bark = new(0x42, 0x35, 0x2B), Blossoms = new(0xF6, 0xDF, 0xD4), Boughs = new(0xC2, 0x84, 0x80);

    /// <summary>
    /// A sign without a case of its own becomes a green tree in one of two tints. The last number
    /// for Leafy scales the dabs in each clump: .82 gives 44 instead of 54.
    /// </summary>
    public static Stamp Paint(char sign, Dice dice) => sign switch
    {
        Terrain.Pine => Pine(dice),
        Terrain.Bamboo => Bamboo(dice),
        Terrain.Blossom => Leafy(dice, Blossoms, Boughs, .82f),
        Terrain.Ginkgo => Leafy(dice, new(0xE3, 0xBD, 0x5A), new(0x9A, 0x6B, 0x2C), .95f),
        Terrain.Dead => Bare(dice),
        Terrain.Reeds => Reeds(dice),
        _ => dice.Chance(.5f)
            ? Leafy(dice, new(0x9D, 0xB0, 0x7B), new(0x33, 0x4E, 0x41), 1)
            : Leafy(dice, new(0xB2, 0xB0, 0x76), new(0x44, 0x56, 0x3B), 1),
    };

    /// <summary>A low bush that fills the gaps in a wood.</summary>
    public static Stamp Bush(Dice dice, SKColor light, SKColor dark) => new(110, 80, 55, 70, canvas =>
    {
        Clump(canvas, dice, 36, 50, 25, 18, light, dark, 46);
        Clump(canvas, dice, 72, 48, 27, 20, light, dark, 50);
        Clump(canvas, dice, 54, 38, 26, 18, light, dark, 46);
    });

    /// <summary>
    /// The foot at 105, 206 belongs to the fixed coordinates in the drawing method below.
    /// OldBlossom moves the canvas by the same numbers, so all three must change together.
    /// </summary>
    private static Stamp Leafy(Dice dice, SKColor light, SKColor dark, float full) => new(210, 220, 105, 206, canvas => Leafy(canvas, dice, light, dark, full));

    /// <summary>A very large old tree. It stands only where it hides nothing that the player has to see.</summary>
    public static void OldBlossom(Spot spot) => spot.Stand(78 * spot.Wide, canvas =>
    {
        // Scale has to come before Translate: the shift is then scaled too, and the foot of the
        // tree lands on the origin at any width.
        canvas.Scale(spot.Wide);
        canvas.Translate(-105, -206);
        Leafy(canvas, spot.Dice, Blossoms, Boughs, 1.3f);
    });

    private static void Leafy(SKCanvas canvas, Dice dice, SKColor light, SKColor dark, float full)
    {
        var lean = dice.Between(-12, 12);
        SKPoint fork = new(105 + lean * .5f, 140);
        Brush.Line(canvas, [new(104, 207), new(103 + lean * .2f, 172), fork], 15, Bark, way => 1.1f - way * .45f);
        foreach (var reach in new[] { -42f, -8, 38 })
            Brush.Line(canvas, [fork, new(fork.X + reach * .5f, 118), new(fork.X + reach, 84 + MathF.Abs(reach) * .5f)], 8, Bark, Brush.Tail);
        var clumps = new List<SKPoint>();
        // Seven clumps form a ring around the fork, and the eighth, with a reach of 0, fills the
        // middle at a height of 88 - 14 = 74. As they hang on the fork, the crown follows the lean
        // of the trunk.
        for (var i = 0; i < 8; i++)
        {
            var turn = MathF.Tau * i / 7 + dice.Between(-.2f, .2f);
            var reach = i == 7 ? 0 : 1f;
            clumps.Add(new(fork.X + MathF.Cos(turn) * 46 * reach, 88 + MathF.Sin(turn) * 30 * reach + (i == 7 ? -14 : 0)));
        }
        // Lower leaves are painted first, so that the lit ones above cover them.
        foreach (var clump in clumps.OrderByDescending(clump => clump.Y))
            Clump(canvas, dice, clump.X, clump.Y, dice.Between(28, 37), dice.Between(21, 27), light, dark, (int)(54 * full));
    }

    /// <summary>Leaves as short strokes, dark below and light above.</summary>
    public static void Clump(SKCanvas canvas, Dice dice, float x, float y, float wide, float high, SKColor light, SKColor dark, int dabs)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // A dark body, a little smaller than the clump and set lower, closes the gaps between the
        // dabs.
        using (var body = Shape.Blob(dice, x, y + high * .1f, wide * .9f, high * .88f, .2f))
        {
            paint.Color = dark.Fade(.62f);
            canvas.DrawPath(body, paint);
        }
        for (var i = 0; i < dabs; i++)
        {
            var turn = dice.Between(0, MathF.Tau);
            // The square root spreads the dabs evenly over the area; without it they would crowd
            // in the middle. The factor lets a few cross the rim.
            var reach = MathF.Sqrt(dice.Next()) * 1.06f;
            var down = MathF.Sin(turn) * reach;
            // Painted from below upwards, so that lit leaves lie over dark ones.
            var lit = Math.Clamp(.5f - down * .52f + MathF.Cos(turn) * -.14f + dice.Between(-.2f, .2f), 0, 1);
            // The first half of the dabs, wherever they fall, keeps less than half of its light
            // and makes a dark layer under the rest. A dab at the very top drops from about 1 to
            // .45.
            if (i < dabs / 2)
                lit *= .45f;
            paint.Color = dark.Mix(light, lit).Fade(dice.Between(.55f, .92f));
            canvas.Save();
            canvas.Translate(x + MathF.Cos(turn) * reach * wide, y + down * high);
            canvas.RotateDegrees(dice.Between(-50, 50));
            canvas.DrawOval(0, 0, dice.Between(3.6f, 7), dice.Between(2, 3.6f), paint);
            canvas.Restore();
        }
    }

    private static Stamp Pine(Dice dice) => new(220, 250, 110, 236, canvas =>
    {
        var sway = dice.Between(-20, 20);
        // A point on the trunk, from 0 at the foot to 1 at the top, where y is 40. Trunk, branches
        // and crown all use it, so they stay joined however the trunk sways.
        SKPoint At(float way) => new(110 + MathF.Sin(way * 3.6f) * sway, 236 - way * 196);
        Brush.Line(canvas, [At(0), At(.25f), At(.5f), At(.75f), At(1)], 15, new(0x4A, 0x35, 0x2A), way => 1.1f - way * .75f);
        var side = dice.Chance(.5f) ? 1 : -1;
        for (var i = 0; i < 7; i++, side = -side)
        {
            var from = At(.34f + i * .105f);
            var reach = (66 - i * 7.5f) * dice.Between(.75f, 1.1f);
            SKPoint tip = new(from.X + side * reach, from.Y + dice.Between(-6, 8));
            Brush.Line(canvas, [from, new((from.X + tip.X) / 2, from.Y + 5), tip], 5, new(0x3A, 0x2D, 0x26), Brush.Tail);
            // Wide is half the width here, so the needles cover the branch from 8 before the trunk
            // to a little past the tip.
            Needles(canvas, dice, from.X + side * reach * .62f, tip.Y - 3, reach * .62f + 8);
        }
        Needles(canvas, dice, At(1).X, At(1).Y + 4, 30);
    });

    private static void Needles(SKCanvas canvas, Dice dice, float x, float y, float wide)
    {
        SKColor dark = new(0x24, 0x3B, 0x38), light = new(0x6E, 0x8A, 0x74);
        using var paint = new SKPaint { IsAntialias = true, Color = dark.Fade(.7f) };
        canvas.DrawOval(x, y + 1, wide * .9f, 8.5f, paint);
        // The same paint serves for both, so the filled oval must be drawn before the style
        // changes to strokes.
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeCap = SKStrokeCap.Round;
        for (var fan = 0; fan < 8; fan++)
        {
            SKPoint root = new(x + (fan / 3.5f - 1) * wide * .8f, y + 4 + dice.Between(-2, 2));
            for (var i = 0; i < 13; i++)
            {
                // Runs from 1.02 to 1.98 half turns, which opens each fan upwards from left to
                // right.
                var turn = MathF.PI * (1.02f + i / 12.5f);
                var length = dice.Between(11, 17);
                paint.Color = dark.Mix(light, dice.Next() * .9f).Fade(.9f);
                paint.StrokeWidth = dice.Between(1, 1.9f);
                canvas.DrawLine(root.X, root.Y, root.X + MathF.Cos(turn) * length, root.Y + MathF.Sin(turn) * length * .85f, paint);
            }
        }
    }

    private static Stamp Bamboo(Dice dice) => new(200, 250, 100, 236, canvas =>
    {
        SKColor stem = new(0x7E, 0x95, 0x5C), dark = new(0x2F, 0x4D, 0x3A), light = new(0x96, 0xAB, 0x6B);
        using var joint = new SKPaint { IsAntialias = true, Color = dark.Fade(.8f), StrokeWidth = 2 };
        for (var stalk = 0; stalk < 8; stalk++)
        {
            var foot = 34 + stalk * 19 + dice.Between(-6, 6);
            var height = dice.Between(150, 220);
            var lean = dice.Between(-16, 16);
            var colour = stem.Mix(dark, dice.Between(0, .55f));
            Brush.Line(canvas, [new(foot, 236 - dice.Between(0, 14)), new(foot + lean * .3f, 236 - height * .5f), new(foot + lean, 236 - height)], 6.5f, colour, way => 1 - way * .55f);
            // Seven joints at equal steps: a stalk 170 high has one every 20 pixels. Their shift
            // to the side only roughly follows the bend of the stalk.
            for (var i = 1; i < 8; i++)
                canvas.DrawLine(foot + lean * .1f * i - 3, 236 - height * i / 8.5f, foot + lean * .1f * i + 3, 236 - height * i / 8.5f, joint);
            for (var i = 0; i < 9; i++)
            {
                var way = dice.Between(.45f, 1);
                SKPoint root = new(foot + lean * way, 236 - height * way);
                for (var leaf = 0; leaf < 3; leaf++)
                {
                    // The sine is positive in this range, so leaves hang down, to the left or to
                    // the right.
                    var turn = dice.Between(.15f, 2.9f);
                    var length = dice.Between(18, 30);
                    Brush.Line(canvas, [root, new(root.X + MathF.Cos(turn) * length * .5f, root.Y + MathF.Sin(turn) * length * .3f),
                        new(root.X + MathF.Cos(turn) * length, root.Y + MathF.Sin(turn) * length * .75f)], 6, dark.Mix(light, dice.Next()), Brush.Leaf);
                }
            }
        }
    });

    private static Stamp Bare(Dice dice) => new(200, 220, 100, 208, canvas =>
    {
        // Draws one limb and then two or three thinner ones from its end. The width ends the
        // recursion: 15, 9.3, 5.8, 3.6, 2.2 and 1.4, where the twig is still drawn but grows no
        // further. A factor nearer to 1 adds generations, and each at least doubles the number of
        // limbs. A limb tapers to .65 of its width and the next starts at .62, so the joints
        // hardly show.
        void Grow(SKPoint from, float turn, float length, float width)
        {
            SKPoint to = new(from.X + MathF.Cos(turn) * length, from.Y + MathF.Sin(turn) * length);
            SKPoint bend = new((from.X + to.X) / 2 + dice.Between(-5, 5), (from.Y + to.Y) / 2);
            Brush.Line(canvas, [from, bend, to], width, Bark.Mix(Palette.Pale, dice.Next() * .25f), way => 1 - way * .35f);
            if (width < 2)
                return;
            for (var i = dice.Chance(.35f) ? 3 : 2; i > 0; i--)
                Grow(to, turn + dice.Between(-.85f, .85f), length * dice.Between(.62f, .86f), width * .62f);
        }
        Grow(new(100, 208), -MathF.PI / 2 + dice.Between(-.2f, .2f), 58, 15);
    });

    private static Stamp Reeds(Dice dice) => new(200, 190, 100, 176, canvas =>
    {
        SKColor dark = new(0x53, 0x62, 0x40), light = new(0xB5, 0xAE, 0x78), plume = new(0xE4, 0xD6, 0xB6);
        for (var i = 0; i < 46; i++)
        {
            SKPoint foot = new(dice.Near(100, 78), 176 - dice.Between(0, 34));
            var height = dice.Between(60, 122);
            var lean = dice.Between(-8, 30);
            SKPoint tip = new(foot.X + lean, foot.Y - height);
            Brush.Line(canvas, [foot, new(foot.X + lean * .25f, foot.Y - height * .6f), tip], dice.Between(2.4f, 4.6f), dark.Mix(light, dice.Next()), Brush.Tail);
            // Each fourth reed, 12 of the 46, bears a plume. The broader stroke goes first, so
            // that it shows as a rim around the narrower one.
            if (i % 4 == 0)
            {
                Brush.Line(canvas, [tip, new(tip.X + 6, tip.Y - 12), new(tip.X + 17, tip.Y - 17)], 10, plume.Mix(Palette.Pale, .35f), Brush.Leaf);
                Brush.Line(canvas, [tip, new(tip.X + 5, tip.Y - 13), new(tip.X + 14, tip.Y - 20)], 7, plume, Brush.Leaf);
            }
        }
    });
}
