using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Small strokes on the ground: blades of grass, gravel, waves, wisps on the sea of clouds.</summary>
public static class Details
{
    private const int Cell = MapView.Cell;

    public static void Paint(SKCanvas canvas, MapView view, Soil soil, Dice dice)
    {
        for (var row = 0; row < view.Down; row++)
            for (var column = 0; column < view.Across; column++)
            {
                var sign = view.At(column, row);
                var own = dice.Split();
                SKPoint Spot(float margin = 0) => new((column + own.Between(margin, 1 - margin)) * Cell, (row + own.Between(margin, 1 - margin)) * Cell);
                switch (sign)
                {
                    case Terrain.Water:
                        for (var i = 0; i < 3; i++)
                            Wave(canvas, own, Spot(.12f), view.Map.Pool == "ink" ? Palette.Panel : Palette.Mountain);
                        break;
                    case Terrain.Cloud:
                        Wisp(canvas, own, Spot());
                        break;
                    case Terrain.Road or Terrain.Paving:
                        for (var i = 0; i < 5; i++)
                            Gravel(canvas, own, Spot(.1f));
                        break;
                    case Terrain.Grass or Terrain.Herbs or Terrain.Taken:
                        for (var i = 0; i < 3; i++)
                            Sweep(canvas, own, Spot(), soil);
                        for (var i = (int)(soil.Tufts * 7 + own.Next()); i > 0; i--)
                            Tuft(canvas, own, Spot(), soil.Blade);
                        Gravel(canvas, own, Spot());
                        if (sign == Terrain.Herbs)
                            for (var i = 0; i < 9; i++)
                                Flower(canvas, own, Spot(.1f));
                        break;
                }
            }
    }

    /// <summary>The rock below the edge of a terrace, as far down as the clouds let one see.</summary>
    public static void Brink(SKCanvas canvas, Dice dice, int column, int row)
    {
        for (var i = 0; i < 46; i++)
        {
            float x = (column + dice.Next()) * Cell, y = row * Cell + dice.Between(-14, 14), length = dice.Between(24, 84);
            Brush.Line(canvas, [new(x, y), new(x + dice.Between(-3, 5), y + length * .5f), new(x + dice.Between(-9, 9), y + length)],
                dice.Between(4, 15), Palette.Mountain.Mix(Palette.Paper, dice.Next() * .5f).Fade(dice.Between(.1f, .3f)), Brush.Tail);
        }
    }

    /// <summary>A broad, nearly dry stroke, as painters set under meadows.</summary>
    private static void Sweep(SKCanvas canvas, Dice dice, SKPoint spot, Soil soil)
    {
        var wide = dice.Between(40, 110);
        Brush.Line(canvas, [new(spot.X - wide, spot.Y + 5), new(spot.X, spot.Y - dice.Between(2, 9)), new(spot.X + wide, spot.Y + 3)], dice.Between(7, 20),
            (dice.Chance(.6f) ? soil.Shaded : soil.Road).Fade(dice.Between(.06f, .2f)), Brush.Leaf);
    }

    private static void Tuft(SKCanvas canvas, Dice dice, SKPoint root, SKColor colour)
    {
        for (var i = -1; i <= 1; i++)
            Brush.Line(canvas, [root, new(root.X + i * 3, root.Y - 7), new(root.X + i * 7 + 1, root.Y - dice.Between(9, 17))], 2.6f, colour.Fade(dice.Between(.35f, .8f)), Brush.Tail);
    }

    private static void Flower(SKCanvas canvas, Dice dice, SKPoint root)
    {
        SKColor[] petals = [new(0xE9, 0xDF, 0xC4), new(0xC9, 0x7B, 0x6C), new(0xD6, 0xAE, 0x55), new(0x9C, 0x8A, 0xA8)];
        Tuft(canvas, dice, root, new(0x5F, 0x7D, 0x50));
        Pen.Oval(canvas, root.X + dice.Between(-5, 5), root.Y - 16, 3.6f, 3, dice.Pick(petals), .8f);
    }

    private static void Gravel(SKCanvas canvas, Dice dice, SKPoint spot) =>
        Brush.Line(canvas, [spot, new(spot.X + dice.Between(4, 13), spot.Y + dice.Between(-1.5f, 1.5f))], dice.Between(1.4f, 3), Palette.Wash.Fade(dice.Between(.14f, .4f)), Brush.Leaf);

    private static void Wave(SKCanvas canvas, Dice dice, SKPoint spot, SKColor colour)
    {
        var wide = dice.Between(13, 30);
        var strength = dice.Between(.12f, .34f);
        for (var i = 0; i < 2; i++)
            Brush.Line(canvas, [new(spot.X - wide, spot.Y + 4 + i * 7), new(spot.X, spot.Y - wide * .28f + i * 7), new(spot.X + wide, spot.Y + 4 + i * 7)], 2.2f, colour.Fade(strength), Brush.Leaf);
    }

    private static void Wisp(SKCanvas canvas, Dice dice, SKPoint spot)
    {
        var wide = dice.Between(70, 150);
        Wash.Cloud(canvas, spot.X, spot.Y, wide, 34, Palette.Panel.Fade(.75f));
        var colour = new SKColor(0x8A, 0x9C, 0x9C).Fade(.55f);
        Brush.Line(canvas, [new(spot.X - wide * .7f, spot.Y + 9), new(spot.X - wide * .2f, spot.Y + 12), new(spot.X + wide * .3f, spot.Y + 4), new(spot.X + wide * .45f, spot.Y - 8), new(spot.X + wide * .3f, spot.Y - 15), new(spot.X + wide * .18f, spot.Y - 7)], 2.6f, colour, Brush.Leaf);
    }
}
