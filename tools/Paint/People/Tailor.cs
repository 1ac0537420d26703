/*
 * Paints the clothes of one person straight onto the canvas it is given. Piece is the base: it
 * lays colour and shade inside a shape, calls an optional pattern while the clip is set, and draws
 * the outline last. Patches, Plates, Straw and Blossoms take a box as such a pattern does, and may
 * paint beyond it, so they rely on the caller's clip. Patches and Straw draw from one shared Dice,
 * so the order of calls decides how the cloth looks.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.People;

/// <summary>Draws cloth with its folds, and other materials of clothes.</summary>
public sealed class Tailor(SKCanvas canvas, Person person, float bold = 1)
{
    public static readonly SKColor Line = new(0x35, 0x2A, 0x27);

    /// <summary>
    /// Seeded once by the person's id. Each draw moves it on, so an extra draw changes the random
    /// details painted after it.
    /// </summary>
    public Dice Dice { get; } = Dice.For("cloth" + person.Id);

    /// <summary>A piece of cloth: colour, shadow at the left and below, and an outline of ink.</summary>
    public void Piece(SKPoint[] edge, SKColor colour, Action<SKRect>? pattern = null, float line = 4.6f)
    {
        using var path = Shape.Smooth(edge);
        Piece(path, colour, pattern, line);
    }

    /// <summary>
    /// The path stays the caller's to dispose. The pattern gets the bounds of the path in canvas
    /// coordinates, and a line of 0 leaves out the outline.
    /// </summary>
    public void Piece(SKPath path, SKColor colour, Action<SKRect>? pattern = null, float line = 4.6f)
    {
        Fill(path, colour.Mix(Palette.Ink, .08f));
        using (var watery = Grain.Watery(colour))
        using (var paint = new SKPaint { IsAntialias = true, Shader = watery })
            canvas.DrawPath(path, paint);
        // The clip keeps shade and pattern inside the shape. Without the matching Restore, later
        // drawing would be cut off too.
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        var box = path.Bounds;
        var shade = colour.Mix(new(0x20, 0x1C, 0x28), .72f);
        // For a box 100 wide and 200 high at the origin, the dark clouds are centred at (0, 120)
        // and (50, 200), and the light one at (68, 52).
        Wash.Cloud(canvas, box.Left, box.MidY + box.Height * .1f, box.Width * .46f, box.Height * .7f, shade.Fade(.42f));
        Wash.Cloud(canvas, box.MidX, box.Bottom, box.Width * .7f, box.Height * .3f, shade.Fade(.36f));
        Wash.Cloud(canvas, box.Left + box.Width * .68f, box.Top + box.Height * .26f, box.Width * .3f, box.Height * .3f, Palette.Panel.Fade(.2f));
        pattern?.Invoke(box);
        canvas.Restore();
        // Drawn after Restore, because half of a stroke lies outside its path and the clip would
        // cut that half away.
        if (line > 0)
            Outline(path, line);
    }

    public void Fill(SKPath path, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
    }

    public void Outline(SKPath path, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width * bold, StrokeJoin = SKStrokeJoin.Round, Color = Line };
        canvas.DrawPath(path, paint);
    }

    /// <summary>A fold: a line that is thick where the cloth is held, and gets thinner.</summary>
    public void Fold(float width, params SKPoint[] way) => Brush.Line(canvas, way, width * bold, Line.Fade(.78f), Brush.Tail);

    /// <summary>The dark side of a fold.</summary>
    public void Crease(SKColor colour, params SKPoint[] edge)
    {
        using var path = Shape.Smooth(edge);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = soft, Color = colour.Mix(new(0x20, 0x1C, 0x28), .6f).Fade(.4f) };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Unlike Fold, the width is not multiplied by bold.
    /// </summary>
    public void Soft(float width, SKColor colour, params SKPoint[] way) =>
        Brush.Line(canvas, way, width, colour.Mix(Palette.Ink, .45f).Fade(.4f), Brush.Leaf);

    /// <summary>A band that has the same width everywhere, for collars, sashes and straps.</summary>
    public void Band(float width, SKColor colour, params SKPoint[] way)
    {
        // The dark line lies beneath the cloth and shows at both sides: with a width of 20 and a
        // bold of 1 it is 27 wide, which leaves 3.5 on each.
        Brush.Line(canvas, way, width + 7 * bold, Line, _ => 1);
        using var cloth = Brush.Ribbon(Shape.Curve(way, MathF.Max(1.5f, width * .3f)), width, _ => 1);
        Fill(cloth, colour);
        canvas.Save();
        canvas.ClipPath(cloth, SKClipOperation.Intersect, true);
        var shade = colour.Mix(Palette.Ink, .35f);
        // Shifted down and to the left by about a third of the width, to match the shadow side in
        // Piece. The clip cuts off what leaves the band.
        Brush.Line(canvas, [.. way.Select(point => new SKPoint(point.X - width * .34f, point.Y + width * .34f))], width * .5f, shade.Fade(.4f), _ => 1);
        // Only bands of 20 or more get the two thin lines, each shifted by about a quarter of the
        // width along both axes.
        if (width >= 20)
            foreach (var side in new[] { -.36f, .36f })
                Brush.Line(canvas, [.. way.Select(point => new SKPoint(point.X + width * side * .7f, point.Y + width * side * .7f))], 2, shade.Fade(.7f), _ => 1);
        canvas.Restore();
    }

    public void Patches(SKRect box, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // In a box of 100 by 100 the centre lies between 15 and 85, and the size, which is
            // about half the patch's width, between 8 and 14.
            float x = Dice.Between(box.Left + box.Width * .15f, box.Right - box.Width * .15f), y = Dice.Between(box.Top + box.Height * .15f, box.Bottom - box.Height * .15f), size = MathF.Min(box.Width, box.Height) * Dice.Between(.08f, .14f);
            using var patch = Shape.Outline([new(x - size, y - size * .8f), new(x + size, y - size), new(x + size * .9f, y + size), new(x - size * .8f, y + size * .9f)]);
            Fill(patch, Dice.Pick([Dye.Named("ash"), Dye.Named("brown"), Dye.Named("indigo"), Dye.Named("mud")]).Mix(person.Colour, .3f));
            Outline(patch, 2);
            // Five short stitches, which cross the upper edge of the patch.
            for (var stitch = -2; stitch <= 2; stitch++)
                Fold(2, new(x + stitch * size * .36f, y - size * 1.2f), new(x + stitch * size * .36f, y - size * .7f));
        }
    }

    /// <summary>Rows of small metal plates, as on a soldier's armour.</summary>
    public void Plates(SKRect box, float size)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.4f * bold, Color = Line.Fade(.7f) };
        // Odd rows are shifted by half a plate, so columns start at -1 to fill the gap at the
        // left. With a size of 10, row 0 has plates at 0 and 10, row 1 at -5, 5 and 15.
        for (var row = 0; row * size < box.Height + size; row++)
            for (var column = -1; column * size < box.Width + size; column++)
            {
                var x = box.Left + (column + row % 2 * .5f) * size;
                var y = box.Top + row * size * .8f;
                canvas.DrawArc(new(x, y - size, x + size, y + size * .7f), 0, 180, false, paint);
            }
    }

    /// <summary>Layers of straw, as on a rain coat.</summary>
    public void Straw(SKRect box, float length)
    {
        var straw = Dye.Named("straw");
        // Goes from top to bottom, so that each layer covers the lower ends of the one above.
        // Layers are .42 of a length apart, while a stalk reaches down .8 to 1.2 of it.
        for (var y = box.Top - length * .3f; y < box.Bottom; y += length * .42f)
            for (var x = box.Left - 6; x < box.Right + 6; x += 5 * MathF.Sqrt(bold))
            {
                // Stalks spread outwards from the middle: at the edge of the box, a length of 50
                // leans by 10.
                var lean = (x - box.MidX) / box.Width * length * .4f;
                Brush.Line(canvas, [new(x, y), new(x + lean * .4f + Dice.Between(-3, 3), y + length * .5f), new(x + lean + Dice.Between(-7, 7), y + length * Dice.Between(.8f, 1.2f))],
                    Dice.Between(3, 7), straw.Mix(Dice.Chance(.55f) ? Palette.Ink : Palette.Panel, Dice.Between(.1f, .55f)), Brush.Tail);
            }
    }

    /// <summary>Small flowers woven into expensive cloth.</summary>
    public void Blossoms(SKRect box, float size)
    {
        var thread = person.Trim.Mix(person.Colour, .35f);
        for (var row = 0; row * size * 3.6f < box.Height; row++)
            for (var column = 0; column * size * 4 < box.Width; column++)
            {
                // With a size of 10 and a box at the origin, row 0 has flowers at x 12 and 52, and
                // row 1 starts at 32, in between. Rows are 36 apart.
                float x = box.Left + (column + row % 2 * .5f + .3f) * size * 4, y = box.Top + (row + .4f) * size * 3.6f;
                for (var petal = 0; petal < 5; petal++)
                {
                    // Petals are 72 degrees apart, and each row is turned by one radian more, so
                    // that flowers in neighbouring rows differ.
                    var turn = MathF.Tau * petal / 5 + row;
                    using var paint = new SKPaint { IsAntialias = true, Color = thread.Fade(.75f) };
                    canvas.DrawCircle(x + MathF.Cos(turn) * size * .5f, y + MathF.Sin(turn) * size * .5f, size * .34f, paint);
                }
            }
    }
}
