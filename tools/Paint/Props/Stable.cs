/*
 * Paints one saddled horse that faces left, built from overlapping shapes in a fixed order from
 * back to front. Horse draws the tail and the far legs, then the body, the near legs, the neck and
 * head, and the saddle last. Leg serves both pairs of legs and takes only their position and
 * colour. No random values are used, so the drawing commands are the same on every call.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>Animals that belong to a place and not to the story.</summary>
internal static class Stable
{
    /// <summary>
    /// Mane also colours the tail and the hooves, and Cloth both the bridle and the blanket.
    /// </summary>
    private static readonly SKColor Coat = new(0x9A, 0x62, 0x40), Mane = new(0x3E, 0x2C, 0x24), Cloth = new(0xA8, 0x40, 0x34);

    /// <summary>A saddled horse of the army.</summary>
    public static void Horse(Spot spot) => spot.Stand(66, static canvas =>
    {
        Brush.Line(canvas, [new(58, -88), new(76, -72), new(78, -42), new(70, -18)], 15, Mane, Brush.Tail);
        // The far legs are darkened and come before the body, which hides their tops.
        foreach (var x in new[] { -24f, 38 })
            Leg(canvas, x, Coat.Mix(Palette.Ink, .35f));
        using var body = Shape.Smooth([new(-50, -86), new(-18, -92), new(22, -89), new(54, -95), new(68, -76), new(60, -50), new(18, -44), new(-26, -44), new(-54, -58)]);
        Pen.Fill(canvas, body, Coat, 2.8f);
        foreach (var x in new[] { -41f, 54 })
            Leg(canvas, x, Coat);
        using var neck = Shape.Smooth([new(-54, -58), new(-32, -62), new(-24, -90), new(-42, -126), new(-62, -134), new(-68, -112), new(-60, -88)]);
        Pen.Fill(canvas, neck, Coat, 2.8f);
        // A patch in the coat colour covers part of the join between neck and body.
        Pen.Fill(canvas, Coat, new(-62, -82), new(-38, -66), new(-30, -60), new(-20, -80), new(-34, -88));
        // The profile falls from 1 at way 0 to .5 at way 1, so the mane thins towards the back.
        Brush.Line(canvas, [new(-56, -142), new(-38, -128), new(-27, -104), new(-18, -86)], 13, Mane, static way => 1 - .5f * way);
        Pen.Fill(canvas, Coat.Mix(Palette.Ink, .2f), new(-58, -134), new(-54, -156), new(-45, -132));
        using var head = Shape.Smooth([new(-48, -138), new(-64, -138), new(-84, -114), new(-97, -97), new(-90, -87), new(-74, -92), new(-57, -106), new(-46, -122)]);
        Pen.Fill(canvas, head, Coat, 2.8f);
        Brush.Line(canvas, [new(-62, -136), new(-76, -120), new(-88, -104)], 6, Palette.Panel, Brush.Leaf);
        Pen.Line(canvas, new(-82, -115), new(-72, -95), 3, Cloth);
        Pen.Line(canvas, new(-74, -104), new(-50, -122), 3, Cloth);
        Pen.Oval(canvas, -64, -121, 3, 3.4f, Palette.Ink, 0);
        Pen.Oval(canvas, -90, -97, 1.8f, 1.5f, Palette.Ink, 0);
        using var blanket = Shape.Smooth([new(-14, -93), new(22, -91), new(28, -62), new(-16, -60)]);
        Pen.Fill(canvas, blanket, Cloth, 2.4f);
        using var saddle = Shape.Smooth([new(-10, -98), new(4, -92), new(20, -98), new(18, -82), new(-6, -82)]);
        Pen.Fill(canvas, saddle, Pen.DarkWood, 2.2f);
    });

    private static void Leg(SKCanvas canvas, float x, SKColor colour)
    {
        using var leg = Shape.Smooth([new(x - 9, -62), new(x + 9, -62), new(x + 5, -34), new(x + 5, -6), new(x - 5, -6), new(x - 4, -34)]);
        Pen.Fill(canvas, leg, colour, 2.4f);
        // The hoof begins at -8, two units above the end of the leg at -6, and so covers the cut
        // edge.
        Pen.Rect(canvas, new(x - 7, -8, x + 6, 1), Mane, 1.6f);
    }
}
