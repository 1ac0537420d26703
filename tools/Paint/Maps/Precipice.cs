using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>The rock below a terrace, down to the clouds that hide the rest.</summary>
internal static class Precipice
{
    private const int Cell = MapView.Cell;

    /// <summary>The rock below one cell of the terrace's lower edge: pillars side by side, with longer ones behind.</summary>
    /// <param name="deep">How far down the rock goes: 1 is full, and less where other ground is near.</param>
    public static void Front(SKCanvas canvas, Dice dice, int column, int row, float deep, SKColor stone, SKColor lip)
    {
        foreach (var (place, high) in new[] { (.1f, 1.25f), (.62f, 1.1f), (.36f, .85f), (.88f, .7f) })
        {
            float x = (column + place + dice.Between(-.08f, .08f)) * Cell, wide = dice.Between(.3f, .44f) * Cell;
            Pillar(canvas, dice, new(x - wide, row * Cell - 10 + dice.Between(-5, 5), x + wide, (row + deep * high * dice.Between(.75f, 1)) * Cell), stone, lip);
        }
    }

    /// <summary>At the left and right edge of a terrace, only the upper ends of the pillars can be seen.</summary>
    /// <param name="side">-1 when the clouds are to the left, 1 when they are to the right.</param>
    public static void Side(SKCanvas canvas, Dice dice, int column, int row, int side, SKColor stone, SKColor lip)
    {
        var edge = (side < 0 ? column + 1 : column) * Cell;
        for (var i = 0; i < 3; i++)
        {
            float x = edge + side * dice.Between(4, 16), y = (row + (i + dice.Between(.1f, .4f)) / 3) * Cell, wide = dice.Between(22, 34);
            Pillar(canvas, dice, new(x - wide, y - 8, x + wide, y + dice.Between(52, 84)), stone, lip);
        }
    }

    /// <summary>The top of a mountain that rises out of the clouds.</summary>
    public static void Summit(Spot spot)
    {
        var peak = Stone.Peak(spot.Dice, Pen.Granite.Mix(Palette.Mountain, .12f));
        spot.Scene.Hang(spot.Y, canvas =>
        {
            peak.Set(canvas, spot.X, spot.Y, spot.Wide * .5f);
            for (var i = 0; i < 7; i++)
                Wash.Cloud(canvas, spot.X + spot.Dice.Near(0, 110 * spot.Wide), spot.Y - spot.Dice.Between(-20, 40) * spot.Wide, 110 * spot.Wide, 40 * spot.Wide, Palette.Panel.Fade(.8f));
        });
    }

    private static void Pillar(SKCanvas canvas, Dice dice, SKRect box, SKColor stone, SKColor lip)
    {
        float wide = box.Width, high = box.Height;
        SKPoint At(float x, float y) => new(box.Left + x * wide, box.Top + y * high);
        float waist = dice.Between(.03f, .12f), foot = dice.Between(.12f, .26f);
        SKPoint[] left = [At(0, .03f), At(.01f, .2f), At(waist, .26f), At(waist + .02f, .55f), At(foot, .63f), At(foot + .05f, 1)];
        SKPoint[] right = [At(.95f - foot, 1), At(1 - foot, .7f), At(1 - waist, .6f), At(1 - waist, .32f), At(.99f, .24f), At(1, .02f)];
        SKPoint[] edge = [At(.5f, -.02f), .. left, .. right];

        // The layer is only as large as the pillar. With one as large as the map for each of them, this would take longer than everything
        // else.
        canvas.SaveLayer(SKRect.Inflate(box, 8, 8), null);
        using var body = Shape.Outline(edge);
        using (var light = SKShader.CreateLinearGradient(At(0, .2f), At(1, .4f),
            [stone.Mix(Palette.Panel, .5f), stone.Mix(Palette.Paper, .12f), stone.Mix(Palette.Mountain, .42f)], [0, .45f, 1], SKShaderTileMode.Clamp))
        using (var fill = new SKPaint { IsAntialias = true, Shader = light })
            canvas.DrawPath(body, fill);
        canvas.Save();
        canvas.ClipPath(body, SKClipOperation.Intersect, true);
        for (var i = (int)(wide * high / 260); i > 0; i--)
        {
            var from = At(dice.Between(.02f, .98f), dice.Between(.04f, .8f));
            var length = dice.Between(.1f, .34f) * high;
            Brush.Line(canvas, [from, new(from.X + dice.Between(-2, 2), from.Y + length * .5f), new(from.X + dice.Between(-5, 5), from.Y + length)],
                dice.Between(1.2f, 4.2f), Palette.Mountain.Fade(dice.Between(.15f, .5f)), Brush.Tail);
        }
        canvas.Restore();
        Brush.Line(canvas, left, 3, Palette.Mountain.Fade(.75f));
        Brush.Line(canvas, right, 3.4f, Palette.Mountain.Fade(.85f));
        using (var melt = SKShader.CreateLinearGradient(At(0, .4f), At(0, 1), [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = melt, BlendMode = SKBlendMode.DstIn })
            canvas.DrawPaint(paint);
        canvas.Restore();
        // The grass of the terrace hangs over its edge.
        for (var x = box.Left + 3; x < box.Right; x += dice.Between(8, 15))
            Brush.Line(canvas, [new(x, box.Top - 3), new(x + 4, box.Top + 3), new(x + 7, box.Top + dice.Between(8, 18))], dice.Between(5, 10), lip.Fade(.9f), Brush.Tail);
    }
}
