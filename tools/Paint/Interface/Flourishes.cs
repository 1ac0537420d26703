/*
 * Paints brushed banners, underlines, the logo, a splash and a slash. They are laid down mainly
 * with Brush.Stroke, which takes points, a width, a colour and often a function for the thickness
 * along the way. The pieces have no fixed border, so a page scales them whole. Banner, Splash and
 * Logo are separate methods because they build a picture from several layers.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Interface;

/// <summary>Strokes and splashes of ink behind titles, for blows, and for the time while the player waits.</summary>
internal static class Flourishes
{
    public static IEnumerable<Piece> All() =>
    [
        Piece.Of("banner_red", 960, 200, Border.None, Banner),
        Piece.Of("flourish1", 360, 48, Border.None, (canvas, dice) =>
            Brush.Stroke(canvas, dice, [new(8, 26), new(120, 18), new(250, 28), new(352, 20)], 15, Palette.Ink.Fade(.85f), .6f)),
        Piece.Of("flourish2", 360, 48, Border.None, (canvas, dice) =>
            Brush.Stroke(canvas, dice, [new(8, 30), new(180, 16), new(352, 26)], 22, Palette.Cinnabar, .75f)),
        Piece.Of("flourish3", 360, 48, Border.None, (canvas, _) =>
        {
            // Both lines start at the outer end with thickness 0 and grow inwards. They stop at
            // 150 and 210, which leaves 18 pixels free on either side of the jewel.
            Brush.Line(canvas, [new(6, 24), new(80, 22), new(150, 24)], 5, Palette.Wash, way => way);
            Brush.Line(canvas, [new(354, 24), new(280, 22), new(210, 24)], 5, Palette.Wash, way => way);
            using var jewel = Shape.Outline([new(180, 12), new(192, 24), new(180, 36), new(168, 24)]);
            Draw.Solid(canvas, jewel, Palette.Cinnabar);
        }),
        Piece.Of("logo", 512, 512, Border.None, Logo),
        Piece.Of("splash", 512, 512, Border.None, Splash),
        Piece.Of("slash1", 512, 256, Border.None, (canvas, dice) =>
            Brush.Stroke(canvas, dice, [new(18, 210), new(200, 96), new(494, 40)], 58, SKColors.White, .55f, Brush.Leaf)),
    ];

    private static void Banner(SKCanvas canvas, Dice dice)
    {
        // The thickness starts at .72, is held at 1 by Min from about .09 of the way, and is
        // meanwhile lowered by the second factor, down to .78 at the end. Two thinner strokes then
        // roughen the upper and lower edges.
        Brush.Stroke(canvas, dice, [new(46, 104), new(380, 92), new(700, 104), new(930, 92)], 150, Palette.Cinnabar, .34f,
            way => MathF.Min(1, .72f + way * 3) * (1 - way * .22f));
        Brush.Stroke(canvas, dice, [new(30, 74), new(400, 58), new(820, 60)], 60, Palette.Cinnabar, .8f);
        Brush.Stroke(canvas, dice, [new(90, 142), new(460, 150), new(900, 134)], 56, Palette.Cinnabar, .7f);
    }

    private static void Splash(SKCanvas canvas, Dice dice)
    {
        Splatter.Paint(canvas, dice, new(244, 268), 252, -.62f, SKColors.White);
        // The middle is paler, as if the thickest ink had dried away from there.
        using var thin = new SKPaint { BlendMode = SKBlendMode.DstOut, Shader = SKShader.CreateRadialGradient(new(250, 262), 90, [SKColors.Black.Fade(.34f), SKColors.Transparent], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, 512, 512, thin);
    }

    private static void Logo(SKCanvas canvas, Dice dice)
    {
        var ring = new SKPoint[13];
        for (var i = 0; i < ring.Length; i++)
        {
            // Dividing by Length - 1 lets the last point reach the full 5.75 radians, which leaves
            // an opening of about 30 degrees. The reach grows from 186 to 205.2 meanwhile, so the
            // ring winds outwards a little.
            var turn = -2.2f + i * 5.75f / (ring.Length - 1);
            var reach = 186 + i * 1.6f;
            ring[i] = new(256 + MathF.Cos(turn) * reach, 256 + MathF.Sin(turn) * reach);
        }
        // The stroke swells from .5 during the first eighth of the way and then thins to .45 at
        // its end.
        Brush.Stroke(canvas, dice, ring, 66, Palette.Ink, .5f, way => MathF.Min(1, .5f + way * 4) * (1 - way * .55f));
        Seals.Write(canvas, "墨", 256, 186, 150, Palette.Ink);
        Seals.Write(canvas, "锋", 256, 332, 150, Palette.Ink);
    }
}
