/*
 * Paints a table top seen from above and a row of eight written sheets on it. Table fills every
 * pixel, so it has to come before anything that should lie on it. Sheets moves and turns the
 * canvas for each sheet and calls Sheet, which draws around the origin: shadow, paper, small text,
 * name, one large stroke, seal. The sheets differ in the stroke and the name, which are taken from
 * two arrays by the same index.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// Eight sheets from the story, all with the same false report about the flood. In each of them, one stroke of a character is too large.
/// </summary>
internal static class Letters
{
    /// <summary>
    /// The 46 characters fill four columns of ten and six places of a fifth. More than 50 would
    /// start a sixth column, which would run into the name at the left edge.
    /// </summary>
    private const string Text = "是岁七月望夜墨江大涨风雨不止回龙堤自溃水入下九乡此天数也非人力所能挽八门同证各无异言立此为凭";

    /// <summary>
    /// Goes with Eternal index by index: sheet i gets both entries i. The loop counts by Eternal,
    /// so this array must not be shorter.
    /// </summary>
    private static readonly string[] Schools = ["华山派", "峨嵋派", "丐帮", "桃花岛", "天策府", "唐门", "武当派", "少林寺"];

    /// <summary>The strokes of the character 永 in the order in which they are written, in a square from -1 to 1.</summary>
    private static readonly SKPoint[][] Eternal =
    [
        [new(-.16f, -.95f), new(.02f, -.82f), new(.14f, -.62f)],
        [new(-.42f, -.44f), new(-.14f, -.5f), new(.1f, -.46f)],
        [new(.04f, -.55f), new(.07f, .1f), new(.04f, .82f)],
        [new(.1f, .88f), new(-.1f, .8f), new(-.34f, .52f)],
        [new(-.9f, -.06f), new(-.6f, -.08f), new(-.24f, -.2f)],
        [new(-.24f, -.18f), new(-.42f, .3f), new(-.92f, .7f)],
        [new(.72f, -.56f), new(.46f, -.26f), new(.1f, -.06f)],
        [new(.08f, -.12f), new(.42f, .36f), new(.96f, .7f)],
    ];

    /// <summary>A dark table that fills the picture.</summary>
    public static void Table(View view, Stroke stroke)
    {
        var dice = view.Dice(stroke);
        var noise = new Noise(dice);
        var plank = view.Y(17);
        SKColor light = new(0x5A, 0x43, 0x30), dark = new(0x2E, 0x22, 0x1A);
        for (var y = 0; y < view.Height; y++)
        {
            var row = view.Row(y);
            var board = (int)(y / plank);
            // Distance in pixels to the nearer edge of the board, used below to darken the joints.
            var gap = MathF.Min(y - board * plank, (board + 1) * plank - y);
            for (var x = 0; x < view.Width; x++)
            {
                // Dividing x by 1500 but y by only 8 stretches the noise into long streaks along
                // the board. The board number shifts the noise, so the grain does not run on from
                // one board into the next.
                var grain = noise.Fractal(x / 1500f + board * 9, y / 8f + noise.At(x / 300f, board) * 3, 4);
                // The last factor is .25 on a joint and reaches 1 from 2.25 pixels away, which
                // draws a thin dark line between boards.
                var shade = Math.Clamp(.5f + grain * .55f + noise.At(board * 1.7f, 5) * .3f, 0, 1) * MathF.Min(1, gap / 3 + .25f);
                var colour = dark.Mix(light, shade);
                View.Lay(row, x, colour.Red, colour.Green, colour.Blue, 1);
            }
        }
        // Lamp colour in the middle, nothing halfway out, and darkness at the rim. It is laid over
        // the finished wood.
        using var lamp = SKShader.CreateRadialGradient(new(view.X(50), view.Y(46)), view.X(58),
            [view.Mood.Light.Fade(.2f), SKColors.Transparent, SKColors.Black.Fade(.55f)], [0, .5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = lamp, IsDither = true };
        view.Canvas.DrawPaint(paint);
    }

    /// <summary>Eight sheets in a row. The line has: across and down for the middle of the row, and the height of a sheet.</summary>
    public static void Sheets(View view, Stroke stroke)
    {
        var (canvas, dice, x, y, high) = view.Place(stroke, 36);
        var wide = high * .6f;
        for (var i = 0; i < Eternal.Length; i++)
        {
            canvas.Save();
            // Subtracting 3.5 centres the indices 0 to 7 on the row, so it must change if the
            // number of sheets does. The turn comes after the move, so each sheet turns about its
            // own middle.
            canvas.Translate(x + (i - 3.5f) * wide * 1.13f, y + dice.Near(0, high * .05f));
            canvas.RotateDegrees(dice.Near(0, 4));
            Sheet(canvas, dice, wide, high, Eternal[i], Schools[i]);
            canvas.Restore();
        }
    }

    private static void Sheet(SKCanvas canvas, Dice dice, float wide, float high, SKPoint[] stroke, string school)
    {
        var box = new SKRect(-wide / 2, -high / 2, wide / 2, high / 2);
        using var sheet = Shape.Torn(dice, box, wide * .014f);
        using (var shade = new SKPaint { Color = SKColors.Black.Fade(.5f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, wide * .03f) })
        {
            canvas.Translate(wide * .02f, high * .018f);
            canvas.DrawPath(sheet, shade);
            // Takes back the shift of the shadow exactly; otherwise paper and writing would move
            // with it.
            canvas.Translate(-wide * .02f, -high * .018f);
            shade.MaskFilter.Dispose();
        }
        Wash.Fill(canvas, sheet, Palette.Paper.Mix(Palette.Gold, .08f), 0, 0);

        const int rows = 10;
        var step = high * .84f / rows;
        // Old Chinese order: down each column, columns from right to left. Character 23, for
        // example, is in column 2, row 3, so it stands .43 of the width from the right edge.
        for (var i = 0; i < Text.Length; i++)
            Write(canvas, Text[i], box.Right - wide * (.12f + .155f * (i / rows)), box.Top + high * .08f + step * (i % rows + .5f), step * .78f,
                Palette.Ink.Fade(.72f));
        for (var i = 0; i < school.Length; i++)
            Write(canvas, school[i], box.Left + wide * .12f, box.Top + high * .3f + step * 1.15f * i, step * .95f, Palette.Ink.Fade(.85f));

        // The stroke's square is scaled to the sheet and painted in full ink over the paler text.
        // Its width is 0 at both ends, swells quickly within the first and last ninth, and narrows
        // to half in the middle.
        Brush.Line(canvas, [.. stroke.Select(point => new SKPoint(point.X * wide * .42f, point.Y * high * .36f))], wide * .13f, Palette.Ink,
            way => (1 - .4f * MathF.Sin(MathF.PI * way) - .2f * way) * MathF.Sqrt(MathF.Min(1, MathF.Min(way, 1 - way) * 9)));
        using var seal = Shape.Torn(dice, SKRect.Create(box.Left + wide * .05f, box.Bottom - high * .2f, wide * .15f, wide * .15f), wide * .012f);
        Wash.Fill(canvas, seal, Palette.Cinnabar, 0, 0);
    }

    private static void Write(SKCanvas canvas, char letter, float x, float y, float size, SKColor ink) =>
        Interface.Seals.Write(canvas, letter.ToString(), x, y, size, ink);
}
