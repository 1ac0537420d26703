/*
 * Holds the measures of one head and the order in which it is painted. For a front view the caller
 * runs PaintBehind, then paints the clothes, then runs PaintFront; PaintBack paints a rear view by
 * itself. The constructor turns the person into a half width, a chin height and a dice, and the
 * hair, hat and face methods share these. At places details on the turned face, while Fill,
 * Stroke, Line and Dot put them on the canvas. Later layers cover earlier ones, so the order of
 * calls is part of the picture.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>
/// A head. 0, 0 is the middle of the face, and the chin is 112 below it. It looks straight ahead or to the right. The same head is used in
/// portraits, in fights and on the map.
/// </summary>
public sealed partial class Head
{
    private readonly SKCanvas canvas;
    private readonly Person person;
    private readonly Dice dice;
    private readonly float yaw;
    private readonly float bold;
    /// <summary>
    /// Wide is half the width of the face, measured from x = 0, and chin is the y of its lowest
    /// point.
    /// </summary>
    private readonly float wide, chin;
    private readonly SKColor line = new(0x38, 0x2B, 0x26);

    /// <param name="yaw">How far the head is turned to the right, in radians, up to 0.5.</param>
    /// <param name="bold">How much thicker lines are, so that small pictures stay clear.</param>
    public Head(SKCanvas canvas, Person person, float yaw, float bold = 1)
    {
        this.canvas = canvas;
        this.person = person;
        this.yaw = yaw;
        this.bold = bold;
        // Built from the person's Id, so the random details belong to the person and not to the
        // moment of painting.
        dice = Dice.For("head" + person.Id);
        wide = person.Frame switch { Frame.Thin => 74, Frame.Slender => 77, Frame.Stout => 93, Frame.Huge => 94, Frame.Strong => 86, _ => 82 };
        // Child is tested before Woman: a thin child gets 74 + 6 = 80, and a strong woman 86 - 4 =
        // 82.
        wide += person.Child ? 6 : person.Woman ? -4 : 0;
        chin = person.Child ? 94 : person.Woman ? 106 : 113;
    }

    /// <summary>Paints the parts that clothes will cover: the neck, and the hair behind it.</summary>
    public void PaintBehind()
    {
        // Hair first, so that the neck covers its middle.
        Behind();
        Neck();
    }

    /// <summary>
    /// Ears come before the face, which hides their inner edges. Beard, hair and hat follow the
    /// features in that order, each covering the roots or edges of the one before.
    /// </summary>
    public void PaintFront()
    {
        Ear(-1);
        // From a turn of .2 the right ear is out of sight behind the cheek.
        if (yaw < .2f)
            Ear(1);
        Face();
        Features();
        Whiskers();
        Scalp();
        Headgear();
    }

    /// <summary>Paints the head from behind, for a person who walks away.</summary>
    public void PaintBack()
    {
        Ear(-1);
        Ear(1);
        using var skull = Shape.Smooth([new(-wide, 20), new(-wide * 1.04f, -50), new(-wide * .6f, Skull + 2), new(0, Skull - 4), new(wide * .6f, Skull + 2), new(wide * 1.04f, -50), new(wide, 20), new(wide * .52f, 72), new(0, 90), new(-wide * .52f, 72)]);
        // Only a hood hides the hair completely here: the skull takes its colour, and both knots
        // and hanging hair are skipped.
        var isCovered = person.Hat == Hat.Hood;
        if (isCovered || person.Hair == Hair.Bald)
            Fill(skull, isCovered ? person.HatColour : person.Skin);
        else
            Lock(skull, 40);
        Stroke(skull, 4);
        if (!isCovered && person.Hair != Hair.Bald)
            Knots();
        // Comes after the skull, the reverse of the front view, because from this side the hair
        // hangs nearest to the viewer.
        if (!isCovered)
            Behind();
        Headgear();
    }

    /// <summary>Turns a place on the round face into pixels. From the left ear to the right one it goes from -1 to 1.</summary>
    private SKPoint At(float across, float down)
    {
        var turn = across * 1.15f;
        // A sine gives the foreshortening of a round head. Since sin(1.15) is about .913, At(1, y)
        // lands on wide when yaw is 0. Subtracting part of sin(yaw) holds the face back: at yaw .5
        // and wide 82 the middle moves about 30 pixels to the right. The height passes through
        // unchanged.
        return new(wide * (MathF.Sin(turn + yaw) - MathF.Sin(yaw) * .3f) / .913f, down);
    }

    /// <summary>
    /// Returns an open line from the left temple through the chin to the right temple. Face depends
    /// on that order, both to close the shape over the forehead and to ink the jaw alone.
    /// </summary>
    private SKPoint[] Jaw()
    {
        var full = person.Frame switch { Frame.Thin => .74f, Frame.Slender => .78f, Frame.Stout => .97f, Frame.Huge => .97f, Frame.Strong => .92f, _ => .85f };
        full -= person.Woman ? .07f : 0;
        // A child's jaw replaces the frame's value, including what was taken off for a woman.
        if (person.Child)
            full = .84f;
        var point = person.Child ? .56f : .5f;
        // The chin moves furthest and the points above it less and less, so the lower face swings
        // with the turn.
        var shift = MathF.Sin(yaw) * wide * .34f;
        float left = -wide, right = wide * (1 - yaw * .1f);
        return
        [
            new(left * .96f, -62), new(left * 1.01f, -18), new(left * .97f, 26), new(left * full + shift * .3f, 66), new(left * full * point + shift * .8f, chin - 9),
            new(shift, chin), new(right * full * point + shift * .8f, chin - 9), new(right * full + shift * .35f, 62), new(right * .96f + shift * .1f, 22), new(right + shift * .05f, -16), new(right * .95f, -62),
        ];
    }

    /// <summary>
    /// Starts at y = 60, well above the chin, so that the face overlaps it without a gap. Only the
    /// sides are inked; the bottom edge at 176 stays open to run into the body.
    /// </summary>
    public void Neck()
    {
        var half = wide * (person.Woman || person.Child ? .42f : .56f) * person.Breadth;
        using var neck = Shape.Outline([new(-half, 60), new(-half * 1.02f, 128), new(-half * 1.5f, 176), new(half * 1.5f, 176), new(half * 1.02f, 128), new(half, 60)]);
        Fill(neck, person.Skin.Mix(new(0x9A, 0x5E, 0x44), .24f));
        Line([new(-half, 92), new(-half * 1.02f, 130), new(-half * 1.4f, 168)], 3.4f);
        Line([new(half, 92), new(half * 1.02f, 130), new(half * 1.4f, 168)], 3.4f);
    }

    private void Ear(int side)
    {
        // Side is -1 for left and 1 for right. Turning brings the left ear inwards by 36 * yaw, 18
        // pixels at yaw .5, and the right one by 10 * yaw.
        var x = side * wide * .97f + (side < 0 ? yaw * 36 : -yaw * 10);
        using var ear = Shape.Smooth([new(x, -14), new(x + side * 13, -19), new(x + side * 18, -4), new(x + side * 11, 16), new(x + side * 4, 30), new(x, 22)]);
        Fill(ear, person.Skin.Mix(new(0xC0, 0x70, 0x58), .2f));
        Stroke(ear, 3);
        Line([new(x + side * 5, -9), new(x + side * 11, -7), new(x + side * 7, 8)], 2, .6f);
        if (person.Woman && !person.Child && !person.Has("plain"))
            Dot(x + side * 6, 36, 4, person.Trim.Mix(Palette.Jade, .6f));
    }

    private void Face()
    {
        var jaw = Jaw();
        using var face = Shape.Smooth([.. jaw, new(wide * .7f, -106), new(0, -120), new(-wide * .7f, -106)]);
        Fill(face, person.Skin);
        // A faceless person keeps bare skin without blush, shade or jaw line. The return stands
        // before Save, so Save and Restore stay paired.
        if (person.Has("faceless"))
            return;
        canvas.Save();
        canvas.ClipPath(face, SKClipOperation.Intersect, true);
        SKColor warm = new(0xCB, 0x6E, 0x55), shade = new(0x8D, 0x58, 0x44);
        var blush = person.Child ? .42f : person.Woman ? .3f : .2f;
        foreach (var side in new[] { -.58f, .58f })
            Wash.Cloud(canvas, At(side, 34).X, 34, 34, 24, warm.Fade(blush));
        Wash.Cloud(canvas, At(.05f, 22).X, 24, 17, 17, warm.Fade(.2f));
        Wash.Cloud(canvas, -wide * 1.04f, 40, 38, 110, shade.Fade(.36f));
        Wash.Cloud(canvas, At(0, 0).X, chin + 6, 56, 20, shade.Fade(.24f));
        Wash.Cloud(canvas, 0, -84, wide, 32, shade.Fade(.3f));
        canvas.Restore();
        // The line swells from .55 of its width at the temples to full width halfway, near the
        // chin. The forehead gets no line, since the jaw points do not include it.
        Line(jaw, 4.6f, 1, way => .55f + .45f * MathF.Sin(way * MathF.PI));
    }

    private void Fill(SKPath path, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Multiplies the width by bold, as Line does. Code that calls Brush.Line directly has to do so
    /// itself.
    /// </summary>
    private void Stroke(SKPath path, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width * bold, StrokeJoin = SKStrokeJoin.Round, Color = line };
        canvas.DrawPath(path, paint);
    }

    private void Line(SKPoint[] points, float width, float strength = 1, Pressure? pressure = null) =>
        Brush.Line(canvas, points, width * bold, line.Fade(strength), pressure ?? Brush.Leaf);

    /// <summary>
    /// Size is the radius and is not scaled by bold; the stubble multiplies it before calling.
    /// </summary>
    private void Dot(float x, float y, float size, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawCircle(x, y, size, paint);
    }
}
