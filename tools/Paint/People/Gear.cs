/*
 * Paints the thing a person holds or wears, in a space where the hand is at zero and negative y
 * leads up to the tip. Callers move, turn and scale the canvas first; Paint then chooses a picture
 * by person.Arm and builds it from a few strokes and shapes. These go through Smith, which gives
 * them a common ink outline. Later strokes cover earlier ones, so heads, guards and tassels follow
 * the shafts whose ends they hide. An arm without a case, such as None, paints nothing.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>
/// Weapons and tools. The hand is at 0, 0, and the other end points upwards. So each picture can turn them like the arm that holds them.
/// </summary>
public static class Gear
{
    private static readonly SKColor Steel = new(0xD3, 0xDA, 0xDA), Dark = new(0x6C, 0x74, 0x78), Wood = new(0x8A, 0x62, 0x40), Brass = new(0xC9, 0xA0, 0x50);

    /// <summary>Whether it is so long that it cannot be held in front of the chest.</summary>
    public static bool IsLong(Arm arm) => arm is Arm.Spear or Arm.Staff or Arm.Pole or Arm.Rod or Arm.Broom;

    /// <summary>Whether people carry this weapon on their backs while they talk.</summary>
    public static bool IsBlade(Arm arm) => arm is Arm.Sabre or Arm.Sword or Arm.ShortSword or Arm.Chopper;

    /// <param name="worn">Whether the weapon is on the person's back, in its scabbard.</param>
    public static void Paint(SKCanvas canvas, Person person, float bold = 1, bool worn = false)
    {
        var pen = new Smith(canvas, bold);
        // On the back, a brown scabbard colour takes the place of steel. The cases for swords,
        // sabre and chopper use it; the first two also leave off the tassel.
        var blade = worn ? new SKColor(0x5C, 0x3A, 0x30) : Steel;
        switch (person.Arm)
        {
            case Arm.Sword or Arm.ShortSword:
                // Distance from hand to tip. The sides, the point and the middle line are measured
                // from it, so one number makes the blade longer or shorter.
                var reach = person.Arm == Arm.Sword ? 520f : 350;
                pen.Shape(blade, new(-11, -34), new(-10, -reach + 34), new(0, -reach), new(10, -reach + 34), new(11, -34));
                pen.Line(3, Dark, new(0, -40), new(0, -reach + 24));
                pen.Hilt(Brass, worn ? null : person.Sash);
                break;
            case Arm.Sabre:
                pen.Shape(blade, new(-12, -34), new(-16, -230), new(-6, -390), new(22, -490), new(30, -380), new(24, -220), new(16, -34));
                pen.Line(3, Dark, new(-4, -44), new(-6, -230), new(6, -400));
                pen.Hilt(Brass, worn ? null : person.Sash);
                break;
            case Arm.Chopper:
                pen.Shape(blade.Mix(Dark, .3f), new(-12, -34), new(-16, -262), new(34, -276), new(46, -250), new(36, -60), new(14, -34));
                pen.Line(4, Steel, new(34, -250), new(27, -70));
                pen.Grip(Wood, 70);
                break;
            case Arm.Spear:
                // The shaft ends at -610, inside the head that starts at -600, so no gap shows.
                // The tassel at -596 then covers the joint.
                pen.Pole(Wood, -610, 470, 17);
                pen.Shape(Steel, new(-9, -600), new(-22, -650), new(0, -760), new(22, -650), new(9, -600));
                pen.Tassel(person.Sash, -596);
                break;
            case Arm.Staff:
                pen.Pole(Wood, -560, 480, 22);
                // The brass caps are 26 wide on a shaft of 22, so they stand out a little on both
                // sides.
                pen.Line(26, Brass, new(0, -556), new(0, -520));
                pen.Line(26, Brass, new(0, 440), new(0, 476));
                break;
            case Arm.Pole:
                pen.Pole(new(0x6E, 0x6A, 0x52), -680, 520, 20);
                pen.Line(25, Dark, new(0, -676), new(0, -636));
                break;
            case Arm.Rod:
                pen.Pole(new(0xA8, 0x8C, 0x52), -640, 260, 12);
                pen.Line(2.4f, Dark, new(0, -636), new(46, -400), new(52, -120));
                break;
            case Arm.Broom:
                pen.Pole(Wood, -360, 400, 16);
                // Eleven straws that spread from 2 to 13 apart below the hand. In C#, i % 2 is -1
                // for negative odd numbers, so the share of ink is 0 for odd straws on the left,
                // .2 for even ones and .4 for odd ones on the right.
                for (var i = -5; i <= 5; i++)
                    pen.Line(7, Dye.Named("straw").Mix(Palette.Ink, i % 2 * .2f + .2f), new(i * 2, 390), new(i * 8, 450), new(i * 13, 530));
                break;
            case Arm.Club:
                pen.Shape(Wood, new(-14, 60), new(-15, -60), new(-34, -250), new(-22, -330), new(22, -330), new(34, -250), new(15, -60), new(14, 60));
                pen.Line(5, Wood.Mix(Palette.Ink, .4f), new(-12, -90), new(-18, -300));
                pen.Line(5, Wood.Mix(Palette.Ink, .4f), new(12, -120), new(12, -250));
                break;
            case Arm.Hammer:
                pen.Pole(Wood, -300, 90, 22);
                pen.Shape(Dark, new(-84, -350), new(84, -350), new(88, -266), new(-88, -266));
                pen.Line(5, Steel, new(-76, -338), new(74, -338));
                break;
            case Arm.Hook:
                if (person.Has("hookhand"))
                    pen.Shape(Dark, new(-30, 44), new(-26, -84), new(-14, -112), new(16, -112), new(26, -84), new(30, 44));
                else
                    pen.Pole(Wood, -120, 70, 20);
                // A wide dark stroke with a thin steel one along it, which reads as light on the
                // metal.
                pen.Line(20, Dark, new(0, -110), new(2, -240), new(46, -300), new(94, -270), new(98, -214), new(76, -190));
                pen.Line(6, Steel, new(4, -130), new(8, -236), new(48, -290), new(88, -264));
                break;
            case Arm.Weight: // a block of stone with a handle, to grow strong by
                pen.Line(15, Dark, new(-34, -44), new(-30, -6), new(30, -6), new(34, -44));
                pen.Shape(new(0xA8, 0xA2, 0x94), new(-56, -136), new(56, -136), new(64, -44), new(-64, -44));
                pen.Line(4, Dark, new(-44, -122), new(44, -122));
                break;
            // The first case that matches wins, so the case with a condition has to stand before
            // the plain one. The same holds for the gong below.
            case Arm.Whip when person.Has("chain"):
                // Sixteen links along a sine curve: from y 10 up to about -159 at link 5, then
                // down to about 169 at link 15. Large dark links alternate with small steel ones.
                for (var i = 0; i < 16; i++)
                    pen.Disc(i * 25, 10 - 170 * MathF.Sin(i * .29f), i % 2 == 0 ? 20 : 13, i % 2 == 0 ? Dark : Steel);
                break;
            case Arm.Whip:
                pen.Grip(new(0x6E, 0x34, 0x2E), 60);
                pen.Line(13, new(0x7A, 0x3E, 0x34), new(0, -34), new(20, -180), new(130, -280), new(210, -200), new(160, -90), new(250, -30), new(330, -90));
                break;
            case Arm.Darts:
                // The darts stand 40 apart at the hand and 68 at the tips, so they open like
                // fingers.
                for (var i = -1; i <= 1; i++)
                    pen.Shape(Steel, new(i * 40 - 7, -30), new(i * 56 - 12, -100), new(i * 68, -160), new(i * 56 + 14, -100), new(i * 40 + 7, -30));
                break;
            case Arm.Fan:
                // Thirteen strips, each .19 radians wide, with 0 pointing straight up. Each strip
                // ends at the angle where the next begins, so the paper has no gaps. It reaches
                // from -1.14 to 1.33.
                for (var i = -6; i <= 6; i++)
                {
                    float turn = i * .19f, next = turn + .19f;
                    pen.Shape(i % 2 == 0 ? Palette.Panel : Palette.Panel.Mix(person.Trim, .25f), new(MathF.Sin(turn) * 56, -MathF.Cos(turn) * 56), new(MathF.Sin(turn) * 196, -MathF.Cos(turn) * 196), new(MathF.Sin(next) * 196, -MathF.Cos(next) * 196), new(MathF.Sin(next) * 56, -MathF.Cos(next) * 56));
                    // The rib runs out to 70, past the paper's inner edge at 56, so that hand and
                    // paper are joined.
                    pen.Line(5, Wood, default, new(MathF.Sin(turn) * 70, -MathF.Cos(turn) * 70));
                }
                break;
            case Arm.Brush:
                pen.Pole(new(0xA8, 0x8C, 0x52), -150, 70, 13);
                pen.Shape(Palette.Ink, new(-12, -148), new(-14, -180), new(0, -224), new(14, -180), new(12, -148));
                break;
            case Arm.Ladle:
                pen.Pole(Wood, -190, 60, 13);
                pen.Disc(0, -222, 44, Wood.Mix(Palette.Ink, .12f));
                pen.Disc(0, -226, 27, Wood.Mix(Palette.Ink, .5f));
                break;
            case Arm.Flute:
                pen.Pole(new(0x9C, 0x8A, 0x4C), -230, 170, 17);
                // Holes 34 apart, from -170 down to 0.
                for (var i = 0; i < 6; i++)
                    pen.Line(9, Palette.Ink, new(0, -170 + i * 34), new(0, -166 + i * 34));
                pen.Tassel(person.Sash, 150);
                break;
            case Arm.Abacus:
                pen.Shape(Wood, new(-96, -170), new(96, -170), new(96, -26), new(-96, -26));
                pen.Shape(Palette.Panel, new(-82, -156), new(82, -156), new(82, -40), new(-82, -40));
                for (var i = 0; i < 6; i++)
                {
                    pen.Line(3, Dark, new(-66 + i * 26, -154), new(-66 + i * 26, -42));
                    // The fifth rod stays empty. On the others, i % 3 * 7 moves the beads down by
                    // 0, 7 or 14, so the rows do not line up; the lowest bead is at -59, still
                    // above the frame's edge at -40.
                    if (i != 4)
                        for (var bead = 0; bead < 4; bead++)
                            pen.Line(17, Wood.Mix(Palette.Ink, .35f), new(-72 + i * 26, -142 + bead * 23 + i % 3 * 7), new(-60 + i * 26, -142 + bead * 23 + i % 3 * 7));
                }
                break;
            // While it is raised, the stick with its round head is shown and not the gong. On the
            // back it is the gong again.
            case Arm.Gong when person.Has("raised") && !worn:
                pen.Pole(Wood, -170, 40, 14);
                pen.Disc(0, -186, 40, person.Sash);
                break;
            case Arm.Gong:
                pen.Disc(0, -130, 92, Brass);
                pen.Disc(0, -130, 64, Brass.Mix(Palette.Panel, .25f));
                pen.Line(6, person.Sash, new(-40, -210), new(0, -20), new(40, -210));
                break;
            case Arm.Lamp:
                pen.Line(8, Wood, new(0, 30), new(0, -80), new(40, -110));
                // The disc reaches from -82 to 22. The two caps painted after it cover its top and
                // bottom.
                pen.Disc(40, -30, 52, person.Has("unlit") ? new(0x9A, 0x90, 0x80) : new(0xF6, 0xD2, 0x8A));
                pen.Line(4, new(0xC8, 0x7A, 0x40), new(10, -60), new(4, -28), new(12, 6));
                pen.Line(4, new(0xC8, 0x7A, 0x40), new(70, -60), new(76, -28), new(68, 6));
                pen.Shape(person.Sash, new(14, -80), new(66, -80), new(60, -66), new(20, -66));
                pen.Shape(person.Sash, new(20, 12), new(60, 12), new(56, 26), new(24, 26));
                break;
            case Arm.Cup:
                pen.Shape(new(0xC4, 0xB2, 0x94), new(-44, -76), new(-34, -16), new(-14, -2), new(14, -2), new(34, -16), new(44, -76));
                pen.Line(7, Wood.Mix(Palette.Ink, .2f), new(-38, -74), new(38, -74));
                break;
            case Arm.Scales:
                pen.Line(8, Wood, new(-110, -50), new(110, -70));
                // The side mirrors strings and pan. On the right the strings run from 96 to 70 and
                // 124, and the pan spans 62 to 130.
                foreach (var side in new[] { -1, 1 })
                {
                    pen.Line(3, Dark, new(side * 96, -60), new(side * 70, 20));
                    pen.Line(3, Dark, new(side * 96, -60), new(side * 124, 20));
                    pen.Shape(Brass, new(side * 96 - 34, 18), new(side * 96, 38), new(side * 96 + 34, 18));
                }
                break;
            case Arm.Needle:
                pen.Line(7, Steel, new(0, 14), new(0, -110));
                pen.Line(4, person.Sash, new(0, 10), new(40, 60), new(0, 110), new(50, 160));
                break;
        }
    }

    /// <summary>
    /// Holds canvas and line strength for one call of Paint. As a ref struct it cannot be stored in
    /// a field of a class or captured by a lambda. Bold changes outlines but not the sizes of
    /// things, so a caller that shrinks the picture can raise it: Fighter's 1.5 gives 7.5, or about
    /// 3.2 after its scale of .42.
    /// </summary>
    private readonly ref struct Smith(SKCanvas canvas, float bold)
    {
        public void Shape(SKColor colour, params ReadOnlySpan<SKPoint> edge)
        {
            // Written with Ink in front, because inside this struct the plain name Shape means
            // this method.
            using var path = Ink.Shape.Outline(edge);
            using var paint = new SKPaint { IsAntialias = true, Color = colour, StrokeJoin = SKStrokeJoin.Round };
            canvas.DrawPath(path, paint);
            // The same paint is used again as a stroke after the fill. The stroke is centred on
            // the edge, so half of it lies outside the shape.
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 5 * bold;
            paint.Color = Tailor.Line;
            canvas.DrawPath(path, paint);
        }

        public void Line(float width, SKColor colour, params SKPoint[] way)
        {
            // Strokes wider than 10 get an ink line beneath them that shows 4 * bold on each side:
            // at bold 1, a width of 17 lies on one of 25. Thinner strokes are details and stay
            // without an outline.
            if (width > 10)
                Brush.Line(canvas, way, width + 8 * bold, Tailor.Line, _ => 1);
            Brush.Line(canvas, way, width, colour, _ => 1);
        }

        public void Pole(SKColor colour, float top, float foot, float width)
        {
            // At least 11, which is just above Line's limit of 10, so a pole has an outline
            // however thin it is asked to be.
            Line(MathF.Max(width, 11), colour, new(0, top), new(0, foot));
            // A pale strip right of the middle makes the pole look round: for width 20 it is 4
            // wide and lies at 4.4.
            Brush.Line(canvas, [new(width * .22f, top), new(width * .22f, foot)], width * .2f, Palette.Panel.Fade(.5f), _ => 1);
        }

        public void Disc(float x, float y, float size, SKColor colour)
        {
            using var path = new SKPath();
            path.AddCircle(x, y, size);
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawPath(path, paint);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 5 * bold;
            paint.Color = Tailor.Line;
            canvas.DrawPath(path, paint);
        }

        /// <summary>
        /// Starts at -34, where the sword, sabre and chopper blades end, and runs down past the
        /// hand.
        /// </summary>
        public void Grip(SKColor colour, float length) => Line(20, colour, new(0, -34), new(0, length));

        public void Hilt(SKColor guard, SKColor? tassel)
        {
            Grip(new(0x4A, 0x36, 0x2E), 62);
            // Spans -42 to -24 and so covers the seam between blade and grip at -34; it has to
            // follow both.
            Shape(guard, new(-44, -42), new(44, -42), new(34, -24), new(-34, -24));
            Disc(0, 70, 13, guard);
            if (tassel is not { } silk)
                return;
            Line(6, silk, new(0, 80), new(-16, 120), new(-4, 160));
            Line(12, silk, new(-4, 156), new(-2, 204));
        }

        public void Tassel(SKColor colour, float y)
        {
            // Seven strands that start 3 apart and spread as they fall, 78 down in all. Even ones
            // have the plain colour, odd ones a darker one.
            for (var i = -3; i <= 3; i++)
                Brush.Line(canvas, [new(i * 3, y), new(i * 10, y + 34), new(i * 9, y + 78)], 11, i % 2 == 0 ? colour : colour.Mix(Palette.Ink, .3f), Brush.Tail);
        }
    }
}
