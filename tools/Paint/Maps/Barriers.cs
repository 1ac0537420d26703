using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Walls, fences and palisades. Each cell is joined to its neighbours, so that a row of the same signs becomes one wall.</summary>
public static class Barriers
{
    private const float Up = 62, Thick = 17;

    /// <summary>In pixels. A house's roof is narrower than its cells, so the wall goes on for so much behind it.</summary>
    private const float Behind = 76;

    /// <param name="middle">The middle of the cell on the ground.</param>
    /// <param name="above">Whether the wall goes on in the cell above. The two before say the same for left and right.</param>
    /// <param name="houses">Whether a house stands at the left and at the right end of the wall.</param>
    public static void Wall(SKCanvas canvas, Dice dice, SKPoint middle, bool left, bool right, bool above, (bool Left, bool Right) houses)
    {
        const float reach = MapView.Cell / 2f;
        var tile = new SKColor(0x5A, 0x62, 0x65);
        if (above)
        {
            // Of a wall that runs up the map, only the tiles on top can be seen.
            SKRect strip = new(middle.X - Thick - 3, middle.Y - MapView.Cell - Up, middle.X + Thick + 3, middle.Y - Up + 8);
            Pen.Rect(canvas, strip, tile, 2.4f);
            for (var y = strip.Top + 6; y < strip.Bottom; y += 11)
                Pen.Line(canvas, new(strip.Left + 3, y), new(strip.Right - 3, y), 2.4f, Palette.Ink.Fade(.4f));
            Pen.Line(canvas, new(middle.X, strip.Top), new(middle.X, strip.Bottom), 7, tile.Mix(Palette.Ink, .5f));
        }
        var from = middle.X - (houses.Left ? reach + Behind : left ? reach : Thick);
        var to = middle.X + (houses.Right ? reach + Behind : right ? reach : Thick);
        SKRect face = new(from, middle.Y - Up + 8, to, middle.Y + 14);
        Pen.Rect(canvas, face, Pen.Plaster.Mix(Palette.Pale, .08f), 0);
        for (var i = 0; i < 3; i++)
            Wash.Cloud(canvas, dice.Between(from, to), face.Bottom - dice.Between(0, 20), 26, 14, Palette.Pale.Fade(.3f));
        Pen.Rect(canvas, new(from, face.Bottom - 9, to, face.Bottom), Pen.Granite.Mix(Palette.Pale, .4f), 0);
        Pen.Line(canvas, new(from, face.Bottom), new(to, face.Bottom), 2.4f, Palette.Ink.Fade(.8f));
        if (!left)
            Pen.Line(canvas, new(from, face.Top), new(from, face.Bottom), 2.4f, Palette.Ink.Fade(.8f));
        if (!right)
            Pen.Line(canvas, new(to, face.Top), new(to, face.Bottom), 2.4f, Palette.Ink.Fade(.8f));
        SKRect coping = new(from - (left ? 0 : 5), middle.Y - Up - 14, to + (right ? 0 : 5), middle.Y - Up + 12);
        Pen.Rect(canvas, coping, tile, 0);
        for (var x = coping.Left + 5; x < coping.Right; x += 12)
            Pen.Line(canvas, new(x, coping.Top + 5), new(x, coping.Bottom - 1), 2.4f, Palette.Ink.Fade(.4f));
        Pen.Line(canvas, new(coping.Left, coping.Bottom), new(coping.Right, coping.Bottom), 3, Palette.Ink.Fade(.85f));
        Pen.Line(canvas, new(coping.Left, coping.Top + 3), new(coping.Right, coping.Top + 3), 7, tile.Mix(Palette.Ink, .5f));
    }

    /// <summary>An open gate in a wall, with a roof of its own.</summary>
    public static void Gate(Spot spot)
    {
        var tile = new SKColor(0x5A, 0x62, 0x65);
        spot.Stand(40, canvas =>
        {
            Pen.Rect(canvas, new(-84, -112, 84, -6), Pen.Granite.Mix(Palette.Pale, .25f));
            Pen.Rect(canvas, new(-52, -92, 52, -6), new(0x4A, 0x3E, 0x34));
            Pen.Fill(canvas, Pen.Granite.Mix(Palette.Paper, .45f), new(-28, -66), new(28, -66), new(52, -6), new(-52, -6));
            foreach (var side in new[] { -1, 1 })
            {
                Pen.Fill(canvas, Pen.DarkWood.Mix(Palette.Cinnabar, .45f), new(side * 52, -92), new(side * 32, -80), new(side * 32, -18), new(side * 52, -2));
                Pen.Oval(canvas, side * 38, -46, 3, 5, Palette.Gold, 1.6f);
            }
            new Roof(-104, 104, -152, -104).Tiled(canvas, spot.Dice, tile);
            Pen.Rect(canvas, new(-32, -118, 32, -90), Palette.Ink, 2.2f);
            Pen.Write(canvas, "临江", 0, -104, 23, Palette.Gold);
        });
    }

    public static void Fence(SKCanvas canvas, Dice dice, SKPoint middle, bool left, bool right, bool above)
    {
        const float reach = MapView.Cell / 2f;
        if (above)
            for (var i = 0; i < 4; i++)
                Post(canvas, dice, middle.X, middle.Y - MapView.Cell + i * 30 + 15, 42);
        var from = left ? -reach : -4;
        var to = right ? reach : 4;
        Pen.Line(canvas, new(middle.X + from, middle.Y - 12), new(middle.X + to, middle.Y - 13), 5, Pen.Wood);
        Pen.Line(canvas, new(middle.X + from, middle.Y - 30), new(middle.X + to, middle.Y - 29), 5, Pen.Wood.Mix(Palette.Ink, .2f));
        for (var x = from; x <= to; x += 20)
            Post(canvas, dice, middle.X + x, middle.Y + 6, 48);
    }

    /// <summary>Sharpened trunks side by side.</summary>
    public static void Stakes(SKCanvas canvas, Dice dice, SKPoint middle)
    {
        for (var i = 0; i < 6; i++)
        {
            var x = middle.X - 50 + i * 20 + dice.Between(-2, 2);
            var top = middle.Y - dice.Between(78, 96);
            var bark = Pen.Wood.Mix(Palette.Ink, dice.Between(.05f, .35f));
            using var trunk = Shape.Outline([new(x - 11, middle.Y + 30), new(x - 10, top + 16), new(x, top - 6), new(x + 10, top + 16), new(x + 11, middle.Y + 30)]);
            Pen.Fill(canvas, trunk, bark, 2.4f);
            Pen.Line(canvas, new(x - 5, top + 14), new(x - 6, middle.Y + 24), 2.4f, Palette.Panel.Fade(.22f));
            Pen.Line(canvas, new(x + 4, top + 24), new(x + 4, middle.Y + 20), 1.6f, Palette.Ink.Fade(.4f));
        }
        Pen.Line(canvas, new(middle.X - 60, middle.Y - 34), new(middle.X + 60, middle.Y - 34), 6, Pen.Straw.Mix(Palette.Ink, .35f));
    }

    /// <summary>The same fence running up the map, where each trunk hides half of the next one.</summary>
    public static void StakesAlong(SKCanvas canvas, Dice dice, SKPoint middle)
    {
        for (var i = 0; i < 5; i++)
        {
            float foot = middle.Y - 70 + i * 24, x = middle.X + dice.Between(-3, 3), top = foot - dice.Between(76, 86);
            var bark = Pen.Wood.Mix(Palette.Ink, dice.Between(.1f, .3f));
            using var trunk = Shape.Outline([new(x - 15, foot), new(x - 15, top + 16), new(x, top - 8), new(x + 15, top + 16), new(x + 15, foot)]);
            Pen.Fill(canvas, trunk, bark, 2.4f);
            // The point has two sides, and one of them is in the light.
            Pen.Fill(canvas, Pen.Straw.Mix(bark, .35f), new(x - 13, top + 16), new(x, top - 5), new(x + 1, top + 21));
            Pen.Fill(canvas, bark.Mix(Palette.Ink, .4f), new(x + 1, top + 21), new(x, top - 5), new(x + 13, top + 16));
        }
    }

    /// <summary>A carved stone railing along the water.</summary>
    /// <param name="spot">If it is one cell wide, the railing runs up the map.</param>
    public static void Balustrade(Spot spot)
    {
        const int gap = MapView.Cell / 2;
        SKColor stone = Pen.Granite.Mix(Palette.Panel, .55f), shade = Pen.Granite.Mix(Palette.Ink, .12f);
        var along = spot.Wide > 1;
        var posts = (int)(MathF.Max(spot.Wide, spot.High) * 2) + 1;
        for (var i = 0; i < posts; i++)
        {
            var way = (i - (posts - 1) * .5f) * gap;
            float x = spot.X + (along ? way : 0), y = spot.Y + (along ? 0 : way);
            var isLast = i == posts - 1;
            spot.Scene.Stand(y, canvas =>
            {
                if (!isLast && along)
                {
                    Pen.Rect(canvas, new(x, y - 34, x + gap, y - 4), stone.Mix(shade, .25f), 2);
                    Pen.Rect(canvas, new(x + 14, y - 27, x + gap - 14, y - 11), shade.Mix(Palette.Ink, .15f), 1.4f);
                    Pen.Rect(canvas, new(x, y - 40, x + gap, y - 33), stone, 2);
                }
                else if (!isLast)
                    Pen.Rect(canvas, new(x - 5, y - 40, x + 5, y - 40 + gap), stone.Mix(shade, .2f), 2);
                Pen.Rect(canvas, new(x - 8, y - 46, x + 8, y), stone, 2.4f);
                Pen.Oval(canvas, x, y - 52, 8, 9, stone.Mix(Palette.Panel, .4f), 2.2f);
            });
        }
    }

    private static void Post(SKCanvas canvas, Dice dice, float x, float foot, float high)
    {
        var top = foot - high - dice.Between(0, 8);
        Pen.Line(canvas, new(x, foot), new(x + dice.Between(-2, 2), top), 8, Palette.Ink.Fade(.8f));
        Pen.Line(canvas, new(x, foot), new(x, top), 5, Pen.Wood.Mix(Palette.Paper, dice.Between(0, .25f)));
    }
}
