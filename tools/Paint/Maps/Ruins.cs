/*
 * Paints a ruined house into a rectangle of the map, from the back to the front, so that each part
 * covers what stands behind it. Paint works out where the walls stand and passes these places to
 * the helpers, which measure heights upwards from a foot line. The parts draw from the same dice
 * one after another, so moving or adding a call also changes the random shapes that come later.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A house without a roof: what is left of its walls, posts, fallen rafters, and puddles of rain.</summary>
internal static class Ruins
{
    private static readonly SKColor Wall = Pen.Plaster.Mix(Palette.Pale, .18f), Old = Pen.DarkWood.Mix(Palette.Ink, .25f);

    public static void Paint(SKCanvas canvas, Dice dice, SKRect lot)
    {
        // A lot of 400 by 300 at 0, 0 gives left 22, right 378, back 130 and front 286. The side
        // walls and the front wall reach 12 further out than left and right.
        float left = lot.Left + 22, right = lot.Right - 22, back = lot.Top + 130, front = lot.Bottom - 14;
        Floor(canvas, dice, new(left, back - 6, right, front));
        Broken(canvas, dice, left, right, back, 104, .5f);
        Shelf(canvas, dice, left + (right - left) * .3f, back);
        foreach (var x in new[] { left, right })
            Side(canvas, dice, x, back, front);
        for (var i = 0; i <= 5; i++)
        {
            var x = left + (right - left) * i / 5;
            var high = dice.Between(70, 150);
            Pen.Fill(canvas, Old, new(x - 7, back + 4), new(x - 6, back - high), new(x - 1, back - high - dice.Between(6, 18)), new(x + 6, back - high + 6), new(x + 7, back + 4));
        }
        // One beam is still in its place. The others have fallen.
        Pen.Line(canvas, new(left - 12, back - 108), new(left + (right - left) * .42f, back - 114), 10, Old);
        Pen.Line(canvas, new(left + (right - left) * .56f, back - 92), new(right - 40, front - 60), 11, Old);
        Pen.Line(canvas, new(left + (right - left) * .72f, back - 30), new(right - 130, front - 34), 9, Old.Mix(Pen.Wood, .3f));
        // The two fallen rafters above end inside this box, so the rubble lies on their lower
        // ends.
        Rubble(canvas, dice, new(right - 150, front - 70, right - 20, front - 26), 16);
        var door = left + (right - left) * .5f;
        // The front wall comes after everything inside the house and hides its lower part. It is
        // kept lower than the back wall so that the room can be seen over it. The two halves leave
        // a gap of 92 for the door.
        Broken(canvas, dice, left - 12, door - 46, front, 62, .6f);
        Broken(canvas, dice, door + 46, right + 12, front, 70, .7f);
        foreach (var x in new[] { door - 46, door + 46 })
            Pen.Rect(canvas, new(x - 6, front - 96, x + 6, front), Old, 2.4f);
        Pen.Line(canvas, new(door - 58, front - 94), new(door + 54, front - 84), 10, Old);
        Rubble(canvas, dice, new(left + 10, front - 8, left + 130, front + 8), 9);
    }

    private static void Floor(SKCanvas canvas, Dice dice, SKRect box)
    {
        SKColor mud = new(0x93, 0x8C, 0x74);
        Pen.Rect(canvas, box, mud, 0);
        // There is no clip here. The centres keep 60 away from the sides so that the stains do not
        // spill far past the floor.
        for (var i = 0; i < 16; i++)
            Wash.Cloud(canvas, dice.Between(box.Left + 60, box.Right - 60), dice.Between(box.Top + 20, box.Bottom - 16), 60, 24, (dice.Chance(.5f) ? Palette.Ink : new SKColor(0x7E, 0x8C, 0x62)).Fade(.2f));
        // The rest of the floor's boards.
        for (var i = 0; i < 9; i++)
        {
            // Each board is drawn around its own origin. Without Save and Restore, the shifts and
            // turns would add up from board to board.
            canvas.Save();
            canvas.Translate(dice.Between(box.Left + 60, box.Right - 60), dice.Between(box.Top + 30, box.Bottom - 20));
            canvas.RotateDegrees(dice.Near(0, 24));
            Pen.Rect(canvas, new(-dice.Between(24, 52), -5, dice.Between(24, 52), 5), Pen.Wood.Mix(mud, dice.Between(.2f, .6f)), 1.4f);
            canvas.Restore();
        }
        using (var pool = Shape.Blob(dice, box.MidX - box.Width * .12f, box.MidY + 16, 84, 28, .25f))
            Wash.Fill(canvas, pool, new(0x8F, 0xA3, 0xA3), 1, .4f);
        for (var i = 0; i < 26; i++)
        {
            float x = dice.Between(box.Left + 10, box.Right - 10), y = dice.Between(box.Top + 20, box.Bottom);
            for (var blade = -1; blade <= 1; blade++)
                Brush.Line(canvas, [new(x, y), new(x + blade * 5, y - dice.Between(12, 26))], 3, new SKColor(0x5C, 0x70, 0x4C).Fade(.85f), Brush.Tail);
        }
    }

    /// <summary>A wall whose upper edge has crumbled away.</summary>
    private static void Broken(SKCanvas canvas, Dice dice, float left, float right, float foot, float high, float loss)
    {
        var edge = new List<SKPoint> { new(left, foot) };
        // Follows the broken top from left to right, one point every 24 pixels. With high 104 and
        // loss .5, a throw of .5 gives a height of 78, and the wall keeps at least 52.
        for (var x = left; x < right; x += 24)
            edge.Add(new(x, foot - high * (1 - dice.Next() * loss)));
        // The loop stops short of the right end, so the end gets its own point, at a fixed height
        // whatever the loss.
        edge.Add(new(right, foot - high * .6f));
        edge.Add(new(right, foot));
        using var wall = Shape.Outline([.. edge]);
        Pen.Fill(canvas, wall, Wall, 2.8f);
        canvas.Save();
        // Stains and bricks are placed without regard to the crumbled edge, so the clip has to cut
        // off what lies above it.
        canvas.ClipPath(wall, SKClipOperation.Intersect, true);
        for (var i = 0; i < (right - left) / 16; i++)
            Wash.Cloud(canvas, dice.Between(left, right), foot - dice.Between(0, high), 30, 20, (dice.Chance(.5f) ? Palette.Pale : new SKColor(0x6E, 0x7C, 0x5C)).Fade(.4f));
        for (var i = 0; i < (right - left) / 40; i++)
        {
            // Where the plaster has come off, bricks can be seen.
            float x = dice.Between(left, right - 20), y = foot - dice.Between(8, high * .6f);
            // Three bricks stacked upwards, 8 apart and 7 high, which leaves a joint of 1. The
            // middle one is moved 9 to the right.
            for (var brick = 0; brick < 3; brick++)
                Pen.Rect(canvas, new(x + brick % 2 * 9, y - brick * 8, x + 17 + brick % 2 * 9, y - brick * 8 + 7), new(0x9C, 0x7C, 0x68), 1.2f);
        }
        canvas.Restore();
    }

    /// <summary>A wall that runs down the map. It is lower where more of it has fallen.</summary>
    private static void Side(SKCanvas canvas, Dice dice, float x, float back, float front)
    {
        const float thick = 12, piece = 18;
        // Kept from piece to piece, so the top goes up and down in steps instead of jumping at
        // random. A step can go down by 30 but up by only 20, which pulls the wall lower towards
        // the front.
        var high = 84f;
        for (var foot = back; foot <= front; foot += piece)
        {
            high = Math.Clamp(high + dice.Between(-30, 20), 16, 96);
            SKRect face = new(x - thick, foot - high, x + thick, foot);
            Pen.Rect(canvas, face, Wall.Mix(Palette.Ink, .22f), 0);
            // The lines keep 8 away from top and bottom, so a piece of the least height, 16, gets
            // none.
            for (var y = face.Bottom - 8; y > face.Top + 8; y -= 9)
                Pen.Line(canvas, new(face.Left + 2, y), new(face.Right - 2, y), 1.4f, Palette.Ink.Fade(.28f));
            // The top of the wall, seen from above. It is paler than the face, and only the long
            // sides get lines below, so that the pieces join into one wall.
            Pen.Rect(canvas, new(face.Left, face.Top - piece * .7f, face.Right, face.Top), Wall.Mix(Palette.Panel, dice.Between(.1f, .4f)), 2);
            Pen.Line(canvas, new(face.Left, face.Top), new(face.Left, foot), 2.4f, Palette.Ink.Fade(.8f));
            Pen.Line(canvas, new(face.Right, face.Top), new(face.Right, foot), 2.4f, Palette.Ink.Fade(.8f));
        }
    }

    /// <summary>A shelf with compartments for letters. Some of them are filled.</summary>
    private static void Shelf(SKCanvas canvas, Dice dice, float x, float foot)
    {
        Pen.Rect(canvas, new(x, foot - 74, x + 116, foot + 6), Pen.Wood.Mix(Palette.Ink, .15f), 2.6f);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 4; column++)
            {
                // Columns are 27 apart and 23 wide, so the last one ends at x + 110 and leaves the
                // same margin of 6 as on the left.
                SKRect hole = new(x + 6 + column * 27, foot - 69 + row * 24, x + 29 + column * 27, foot - 49 + row * 24);
                Pen.Rect(canvas, hole, Palette.Ink.Mix(Pen.DarkWood, .4f), 1.4f);
                if (dice.Chance(.6f))
                    Pen.Rect(canvas, new(hole.Left + 4, hole.Top + 5, hole.Right - 5, hole.Bottom), Palette.Panel.Mix(Palette.Gold, dice.Between(0, .4f)), 1.2f);
            }
    }

    private static void Rubble(SKCanvas canvas, Dice dice, SKRect box, int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The box limits only the centres; the pieces themselves can stick out over its edge.
            using var tile = Shape.Blob(dice, dice.Between(box.Left, box.Right), dice.Between(box.Top, box.Bottom), dice.Between(9, 20), dice.Between(6, 11), .3f);
            Pen.Fill(canvas, tile, new SKColor(0x6B, 0x75, 0x79).Mix(Pen.Granite, dice.Next()), 2);
        }
    }
}
