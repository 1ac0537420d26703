using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>The rock that carries a terrace above the clouds, as far down as they let one see.</summary>
internal static class Precipice
{
    private const int Cell = MapView.Cell;

    /// <summary>How far behind an edge its ground has the colour of what lies there.</summary>
    private const float Inland = 34;

    /// <summary>Below one cell of the southern edge: pillars side by side, the deeper ones behind.</summary>
    /// <param name="deep">Less than 1 where the next ground is near.</param>
    public static void Front(SKCanvas canvas, Dice dice, int column, int row, float deep, SKColor stone, SKColor lip)
    {
        foreach (var (place, high) in new[] { (.1f, 1.25f), (.62f, 1.1f), (.36f, .85f), (.88f, .7f) })
        {
            float x = (column + place + dice.Between(-.08f, .08f)) * Cell, wide = dice.Between(.3f, .44f) * Cell;
            Pillar(canvas, dice, new(x - wide, row * Cell - 10 + dice.Between(-5, 5), x + wide, (row + deep * high * dice.Between(.75f, 1)) * Cell), stone, lip);
        }
    }

    /// <summary>Along an edge that runs away from us one sees no rock, only where the ground has broken off, and the clouds that reach up to it.</summary>
    /// <param name="side">-1 where the clouds lie to the left, 1 to the right.</param>
    /// <param name="goesOn">The edge comes from the row above.</param>
    /// <param name="sky">All clouds of the map.</param>
    public static void Rim(SKCanvas canvas, Dice dice, int column, int row, int side, bool goesOn, SKPath sky, Soil soil)
    {
        var above = goesOn ? 20 : 0;
        float edge = (side < 0 ? column + 1 : column) * Cell, top = row * Cell - above, high = Cell + above;
        var broken = new List<SKPoint>();
        for (var y = 0f; y < high; y += dice.Between(9, 24))
            broken.Add(new(edge + side * dice.Between(5, 20), top + y));
        broken.Add(new(edge + side * 11, top + high));
        canvas.Save();
        canvas.ClipPath(sky);
        for (var i = 0; i < 4; i++)
            Details.Billow(canvas, dice, new(edge + side * dice.Between(14, 60), top + high * (i + dice.Next()) / 4));
        canvas.Restore();
        Earth(canvas, [new(edge - side * Inland, top), .. broken, new(edge - side * Inland, top + high)], edge, side, soil);
        Brush.Line(canvas, broken, 2.6f, Palette.Mountain.Fade(.6f), static _ => 1);
        Hang(canvas, dice, broken, soil);
    }

    /// <summary>Now and then a piece of the terrace juts out of that edge, with rock below its front.</summary>
    /// <inheritdoc cref="Rim"/>
    public static void Ledge(SKCanvas canvas, Dice dice, int column, int row, int side, SKColor stone, Soil soil)
    {
        float edge = (side < 0 ? column + 1 : column) * Cell, far = (dice.Chance(.2f) ? dice.Between(.6f, .85f) : dice.Between(.28f, .46f)) * Cell;
        float top = row * Cell + dice.Between(4, 26), bottom = top + dice.Between(50, 78);
        SKPoint At(float far, float y) => new(edge + side * far, y);
        var count = Math.Max(2, (int)(far / 26));
        for (var i = count - 1; i >= 0; i--)
        {
            float x = edge + side * far * (i + .5f) / count, wide = far / count * .5f + dice.Between(5, 9);
            Pillar(canvas, dice, new(x - wide, bottom - 12, x + wide, bottom + Cell * dice.Between(.5f, .85f) * (1 - .3f * i / count)), stone, soil.Second.Mix(soil.Blade, .45f));
        }
        SKPoint[] shape = [At(9, top), At(far * .55f, top + 5), At(far * .9f, top + 16), At(far, top + 30), At(far * .97f, bottom - 10), At(far * .7f, bottom + 2), At(far * .3f, bottom - 3), At(-4, bottom + 3)];
        Earth(canvas, [At(-Inland, top - 4), .. shape, At(-Inland, bottom + 3)], edge, side, soil);
        Brush.Line(canvas, shape[..6], 2.8f, Palette.Mountain.Fade(.65f), static _ => 1);
        Hang(canvas, dice, shape[4..], soil);
    }

    /// <summary>Ground that runs into what lies behind the edge.</summary>
    private static void Earth(SKCanvas canvas, SKPoint[] outline, float edge, int side, Soil soil)
    {
        var colour = soil.First.Mix(soil.Second, .5f);
        using var ground = Shape.Outline(outline);
        using var fade = SKShader.CreateLinearGradient(new(edge - side * Inland, 0), new(edge, 0), [colour.WithAlpha(0), colour], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fade };
        canvas.DrawPath(ground, paint);
    }

    /// <summary>What grows on the terrace hangs over its edge.</summary>
    private static void Hang(SKCanvas canvas, Dice dice, IReadOnlyList<SKPoint> edge, Soil soil)
    {
        foreach (var spot in edge)
            Brush.Line(canvas, [new(spot.X - 4, spot.Y - 4), new(spot.X + dice.Near(0, 4), spot.Y + 2), new(spot.X + dice.Near(0, 6), spot.Y + dice.Between(7, 14))],
                dice.Between(4, 8), soil.Second.Mix(soil.Blade, .45f).Fade(.9f), Brush.Tail);
    }

    /// <summary>A summit that looks out of the clouds.</summary>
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

        canvas.SaveLayer();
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
        // What grows on the terrace hangs over its edge.
        for (var x = box.Left + 3; x < box.Right; x += dice.Between(8, 15))
            Brush.Line(canvas, [new(x, box.Top - 3), new(x + 4, box.Top + 3), new(x + 7, box.Top + dice.Between(8, 18))], dice.Between(5, 10), lip.Fade(.9f), Brush.Tail);
    }
}
