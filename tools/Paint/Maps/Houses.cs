/*
 * Draws the buildings of a map from their signs, each sized by its lot in pixels. Paint picks the
 * kind and the roof's colour, then hands over to House, Hall, Sunken or the ruins. House and Hall
 * work from back to front: an upper floor with its roof, then the lower wall, then the lower roof.
 * Each part hides the raw edge of the one before it, so the order of calls has to stay. Wall
 * divides its width into bays and fills them with windows and, if asked, one door in the middle.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Houses. Each fills the cells on which the map's drawing has its sign.</summary>
public static class Houses
{
    private static readonly SKColor Slate = new(0x6B, 0x75, 0x79), Umber = new(0x86, 0x6D, 0x58), Jade = new(0x56, 0x72, 0x6A);

    /// <summary>Paints a house and lights its windows.</summary>
    /// <param name="lot">The cells on which the house stands, in pixels.</param>
    public static void Paint(SKCanvas canvas, Dice dice, char sign, SKRect lot, bool lit)
    {
        switch (sign)
        {
            case Terrain.Hall: Hall(canvas, dice, lot, lit); break;
            case Terrain.SunkenRoof: Sunken(canvas, dice, lot); break;
            case Terrain.Ruin: Ruins.Paint(canvas, dice, lot); break;
            case Terrain.Cottage: House(canvas, dice, lot, Pen.Straw.Mix(Palette.Pale, dice.Between(.1f, .5f)), true, lit); break;
            case Terrain.BrownHouse: House(canvas, dice, lot, Umber.Mix(Palette.Pale, dice.Between(0, .25f)), false, lit); break;
            // Every sign without a case of its own becomes a slate house, so an unknown sign
            // doesn't fail.
            default: House(canvas, dice, lot, Slate.Mix(Palette.Mountain, dice.Between(0, .25f)), false, lit); break;
        }
    }

    private static void House(SKCanvas canvas, Dice dice, SKRect lot, SKColor roof, bool thatch, bool lit)
    {
        var wall = lot.Height > 130 ? 70f : 48f;
        var ground = lot.Bottom - 12;
        // On a low lot the roof begins 12 pixels above the lot, so that enough of it remains over
        // the wall.
        var top = lot.Top + (lot.Height > 130 ? 14 : -12);
        if (lot.Height > 300)
        {
            // On a deep plot the house has an upper floor. With a single long roof it would look like a barn.
            Wall(canvas, dice, new(lot.Left + 52, top + 108, lot.Right - 52, top + 166), lit, false);
            Cover(canvas, dice, new(lot.Left + 26, lot.Right - 26, top, top + 118), roof, thatch);
            top += 160;
        }
        // The wall starts 14 pixels above the eaves, so no gap shows between them. On a lot 100
        // high, it begins 74 above the bottom and the roof ends 60 above it.
        Wall(canvas, dice, new(lot.Left + 20, ground - wall - 14, lot.Right - 20, ground), lit, true, thatch);
        Cover(canvas, dice, new(lot.Left - 2, lot.Right + 2, top, ground - wall), roof, thatch);
    }

    private static void Cover(SKCanvas canvas, Dice dice, Roof roof, SKColor colour, bool thatch)
    {
        if (thatch)
            roof.Thatched(canvas, dice, colour);
        else
            roof.Tiled(canvas, dice, colour);
    }

    private static void Wall(SKCanvas canvas, Dice dice, SKRect box, bool lit, bool door, bool rustic = false)
    {
        // A rustic wall skips the chance and gets plain wood. Others get either wood or red paint.
        var timber = rustic || dice.Chance(.5f) ? Pen.DarkWood.Mix(Pen.Wood, dice.Between(0, .6f)) : new SKColor(0x7A, 0x37, 0x2C);
        Pen.Rect(canvas, new(box.Left - 5, box.Bottom - 9, box.Right + 5, box.Bottom + 3), Pen.Granite.Mix(Palette.Pale, .25f));
        Pen.Rect(canvas, new(box.Left, box.Top, box.Right, box.Bottom - 8), Pen.Plaster.Mix(Pen.Wood, dice.Between(0, .2f) + (rustic ? .22f : 0)));
        for (var i = 0; i < 4; i++)
            Wash.Cloud(canvas, dice.Between(box.Left, box.Right), box.Bottom - 16, 40, 16, Palette.Pale.Fade(.25f));

        // A wall with a door needs an odd number of bays, so that one is in the middle. At 280
        // pixels, 4 becomes 5 and the door is in bay 2, counted from 0. The least is 3 with a door
        // and 2 without.
        var bays = Math.Max(2, (int)(box.Width / 66)) | (door ? 1 : 0);
        var bay = box.Width / bays;
        for (var i = 0; i < bays; i++)
        {
            // The 9 pixels left free on each side make room for the posts, which are 6 wide and
            // centred on the borders of the bays.
            SKRect frame = new(box.Left + bay * i + 9, box.Top + 18, box.Left + bay * (i + 1) - 9, box.Bottom - 9);
            if (door && i == bays / 2)
                Door(canvas, frame, rustic ? Pen.Wood : timber.Mix(Palette.Cinnabar, .25f));
            else
                Window(canvas, new(frame.Left + 2, frame.Top + 2, frame.Right - 2, frame.Bottom - (door ? 13 : 5)), lit);
        }
        // One post more than there are bays, to close both ends.
        for (var i = 0; i <= bays; i++)
            Pen.Line(canvas, new(box.Left + bay * i, box.Top), new(box.Left + bay * i, box.Bottom - 8), 6, timber);
        // The shadow under the eaves fades out 40 pixels down. It is drawn last, so that it also
        // darkens posts, door and windows.
        using var shade = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Top + 40), [Palette.Ink.Fade(.62f), Palette.Ink.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(box, paint);
    }

    private static void Door(SKCanvas canvas, SKRect frame, SKColor colour)
    {
        Pen.Rect(canvas, frame, colour);
        Pen.Line(canvas, new(frame.MidX, frame.Top), new(frame.MidX, frame.Bottom), 2, Palette.Ink);
        Pen.Oval(canvas, frame.MidX - 5, frame.MidY + 4, 2, 2, Palette.Gold, 0);
        Pen.Oval(canvas, frame.MidX + 5, frame.MidY + 4, 2, 2, Palette.Gold, 0);
        // The doorstep lies below the frame, over the stone base that Wall has already drawn.
        Pen.Rect(canvas, new(frame.Left - 4, frame.Bottom + 1, frame.Right + 4, frame.Bottom + 9), Pen.Granite, 1.5f);
    }

    private static void Window(SKCanvas canvas, SKRect frame, bool lit)
    {
        Pen.Rect(canvas, frame, lit ? new(0xF4, 0xC9, 0x72) : new(0xC9, 0xB8, 0x97));
        // No bar is drawn within 3 pixels of the right edge. A window 44 wide gets bars at 8, 16,
        // 24, 32 and 40.
        for (var x = frame.Left + 8; x < frame.Right - 3; x += 8)
            Pen.Line(canvas, new(x, frame.Top), new(x, frame.Bottom), 1.6f, Pen.DarkWood);
        Pen.Line(canvas, new(frame.Left, frame.MidY), new(frame.Right, frame.MidY), 1.6f, Pen.DarkWood);
    }

    private static void Hall(SKCanvas canvas, Dice dice, SKRect lot, bool lit)
    {
        // Higher than for a plain house, to leave room below for the platform and the step in
        // front of it.
        var ground = lot.Bottom - 22;
        var roof = Jade.Mix(Slate, dice.Between(.1f, .7f));
        Pen.Block(canvas, new(lot.Left + 2, ground - 16, lot.Right - 2, ground), 14, Pen.Granite.Mix(Palette.Paper, .3f));
        Pen.Block(canvas, new(lot.MidX - 44, ground + 4, lot.MidX + 44, ground + 12), 8, Pen.Granite);
        var tall = lot.Height > 200;
        var wall = tall ? 72f : 56f;
        var top = lot.Top + (tall ? 6 : -22);
        if (tall)
        {
            // The neck is where the upper roof ends. The upper wall runs from 16 above it to 30
            // below, and the lower roof starts 20 below, so both roofs overlap the wall.
            var neck = top + (lot.Height > 300 ? 118 : 70);
            Wall(canvas, dice, new(lot.Left + 74, neck - 16, lot.Right - 74, neck + 30), lit, false);
            new Roof(lot.Left + 34, lot.Right - 34, top, neck).Tiled(canvas, dice, roof);
            top = neck + 20;
        }
        Wall(canvas, dice, new(lot.Left + 30, ground - wall - 12, lot.Right - 30, ground - 4), lit, true);
        // An odd number of spaces between the columns, so that none of them is in front of the door.
        var columns = (int)(lot.Width / 90) | 1;
        for (var i = 0; i <= columns; i++)
        {
            var x = lot.Left + 20 + (lot.Width - 40) * i / columns;
            Pen.Rect(canvas, new(x - 5, ground - wall - 8, x + 5, ground - 3), new(0x9A, 0x3C, 0x2E), 2);
            Pen.Rect(canvas, new(x - 8, ground - 7, x + 8, ground), Pen.Granite, 1.5f);
        }
        // Comes after the wall and columns, whose tops it covers, but before the sign board, which
        // hangs just below the eaves.
        new Roof(lot.Left - 8, lot.Right + 8, top, ground - wall).Tiled(canvas, dice, roof);
        Pen.Rect(canvas, new(lot.MidX - 30, ground - wall + 4, lot.MidX + 30, ground - wall + 25), Palette.Ink);
        Pen.Rect(canvas, new(lot.MidX - 26, ground - wall + 8, lot.MidX + 26, ground - wall + 21), Palette.Gold.Mix(Palette.Ink, .35f), 0);
    }

    /// <summary>A house in the mud of the flood: only its crooked roof can be seen, with holes and rafters.</summary>
    private static void Sunken(SKCanvas canvas, Dice dice, SKRect lot)
    {
        SKColor mud = new(0x9C, 0x90, 0x72);
        // The house gets a layer of its own, because the fade below erases what it is drawn on.
        // Without the layer it would erase the map too. The margin leaves room for the tilted roof
        // and the chimney.
        canvas.SaveLayer(SKRect.Inflate(lot, MapView.Cell, MapView.Cell), null);
        canvas.Save();
        // Turns about the middle of the lower edge, so the house leans but its foot stays in
        // place. Holes and chimney are drawn within this turn and lean with it.
        canvas.RotateDegrees(dice.Between(-6, 6), lot.MidX, lot.Bottom);
        var roof = new Roof(lot.Left + 4, lot.Right - 4, lot.Top + lot.Height * .16f, lot.Bottom + 4);
        roof.Tiled(canvas, dice, Slate.Mix(mud, .5f));
        for (var i = 0; i < 2; i++)
        {
            // The holes keep to the middle of the roof. On a lot of 200 by 100, their centres lie
            // between 50 and 150 across and 40 and 70 down.
            float x = dice.Between(lot.Left + lot.Width * .25f, lot.Right - lot.Width * .25f), y = dice.Between(lot.Top + lot.Height * .4f, lot.Bottom - lot.Height * .3f);
            using var hole = Shape.Blob(dice, x, y, dice.Between(18, 32), dice.Between(13, 22), .3f);
            Pen.Fill(canvas, hole, Palette.Ink.Mix(Palette.Wash, .15f), 2.5f);
            Pen.Line(canvas, new(x - 20, y - 2), new(x + 22, y + 3), 4, Pen.DarkWood);
            Pen.Line(canvas, new(x - 3, y - 14), new(x + 1, y + 14), 4, Pen.DarkWood);
        }
        // Each of these houses has a chimney, by which people in the story find theirs.
        float flue = lot.MidX + lot.Width * dice.Between(.1f, .26f), ridge = lot.Top + lot.Height * .16f;
        Pen.Block(canvas, new(flue - 12, ridge - 26, flue + 12, ridge - 16), 34, new(0xA8, 0x84, 0x6C));
        Pen.Rect(canvas, new(flue - 6, ridge - 24, flue + 6, ridge - 19), Palette.Ink.Mix(Palette.Wash, .15f), 0);
        // Ends only the tilt, so that the fade into the mud stays level.
        canvas.Restore();
        using (var sink = SKShader.CreateLinearGradient(new(0, lot.Bottom - lot.Height * .34f), new(0, lot.Bottom - 6), [SKColors.White, SKColors.White.Fade(0)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = sink, BlendMode = SKBlendMode.DstIn })
            canvas.DrawPaint(paint);
        canvas.Restore();
        // Drawn after the layer is closed, so the mud lies over the foot of the house and isn't
        // faded with it.
        Wash.Cloud(canvas, lot.MidX, lot.Bottom - 14, lot.Width * .6f, 26, mud.Fade(.75f));
    }
}
