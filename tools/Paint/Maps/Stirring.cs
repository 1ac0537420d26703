/*
 * Keeps a table of moving things, each with a box, a number of moments and a painter that draws
 * around 0, 0, with up being negative. Pictures turns the table into one small bitmap per moment,
 * and Corner tells where such a bitmap belongs. Hold uses the same painters to put a single moment
 * straight onto a larger canvas. Painters get the moment as way, a part of one full round, and
 * should look the same at 0 and 1 for the movement to repeat without a jump.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// Things on a map that always move: flames, cloth, water, smoke, rain. They are not in the map's picture. The game draws small pictures of
/// them over it, and changes those some times a second.
/// </summary>
public static class Stirring
{
    /// <summary>How many pictures cloth and fire have. The others have one, which the game moves.</summary>
    private const int Moments = 4;

    /// <param name="Box">The rectangle of the picture. 0, 0 is the place where the thing stands.</param>
    private sealed record Kind(SKRect Box, int Count, Action<SKCanvas, Dice, float> Paint);

    /// <summary>
    /// The bitmap is only as large as the box, so a box must hold its drawing at every moment. A
    /// name that is not in the table makes Hold and Corner throw.
    /// </summary>
    private static readonly Dictionary<string, Kind> Kinds = new()
    {
        ["flame"] = new(new(-36, -96, 36, 2), Moments, Flame),
        ["fall"] = new(new(-74, Afloat.Lip, 74, 40), Moments, Fall),
        ["paperlamp"] = new(new(-34, -32, 34, 54), Moments, static (canvas, _, way) => Afloat.PaperLamp(canvas, way)),
        ["smoke"] = new(new(-32, -32, 32, 32), 1, (canvas, _, _) => Wash.Cloud(canvas, 0, 0, 30, 28, Palette.Panel.Fade(.85f))),
        ["wave"] = new(new(-34, -10, 34, 14), 1, (canvas, _, _) =>
        {
            Brush.Line(canvas, [new(-30, 5), new(0, -6), new(30, 5)], 3, SKColors.White, Brush.Leaf);
            Brush.Line(canvas, [new(-18, 11), new(2, 4), new(24, 11)], 2.2f, SKColors.White, Brush.Leaf);
        }),
        ["snow"] = new(new(-8, -8, 8, 8), 1, (canvas, _, _) => Wash.Cloud(canvas, 0, 0, 8, 8, SKColors.White)),
        ["dust"] = new(new(-6, -6, 6, 6), 1, (canvas, _, _) => Wash.Cloud(canvas, 0, 0, 6, 6, new(0xFF, 0xE9, 0xB8))),
        ["rain"] = new(new(-8, -30, 8, 30), 1, (canvas, _, _) => Brush.Line(canvas, [new(6, -28), new(-6, 28)], 2, SKColors.White, Brush.Tail)),
        ["petals"] = new(new(-9, -7, 9, 7), 1, (canvas, _, _) => Brush.Line(canvas, [new(-8, 3), new(0, -2), new(8, -3)], 7, new(0xE3, 0xA0, 0xA2), Brush.Leaf)),
        ["leaves"] = new(new(-9, -7, 9, 7), 1, (canvas, _, _) => Brush.Line(canvas, [new(-8, 3), new(0, -2), new(8, -3)], 6, new(0xC9, 0x95, 0x3A), Brush.Leaf)),
    };

    static Stirring()
    {
        // The table above is already filled here, because field initialisers run before the body
        // of a static constructor. Each round has its own colour variable, so each painter keeps
        // its own colour.
        foreach (var (name, colour) in Things.Colours)
        {
            Kinds["banner_" + name] = new(new(-2, -204, 70, -68), Moments, (canvas, _, way) => Banner(canvas, way, colour));
            Kinds["flag_" + name] = new(new(0, -164, 104, -98), Moments, (canvas, _, way) => Flag(canvas, way, colour));
        }
    }

    /// <summary>All pictures of these things, called "KIND_1" and so on.</summary>
    public static IReadOnlyList<Picture> Pictures =>
    [
        .. from kind in Kinds from moment in Enumerable.Range(0, kind.Value.Count)
           select new Picture($"{kind.Key}_{moment + 1}", "", () => Paint(kind.Key, moment)),
    ];

    /// <summary>The lower left corner of the picture, counted from the place where the thing stands.</summary>
    public static SKPoint Corner(string kind) => new(Kinds[kind].Box.Left, Kinds[kind].Box.Bottom);

    /// <summary>Paints one moment of the thing, for a picture that does not move.</summary>
    public static void Hold(SKCanvas canvas, string kind, float x, float y)
    {
        canvas.Save();
        canvas.Translate(x, y);
        Kinds[kind].Paint(canvas, Dice.For(kind), .2f);
        canvas.Restore();
    }

    private static SKBitmap Paint(string name, int moment)
    {
        var kind = Kinds[name];
        return Sheet.Paint((int)kind.Box.Width, (int)kind.Box.Height, canvas =>
        {
            // Moves the foot of the thing from 0, 0 to its place in the bitmap. The flame's box
            // gives a bitmap of 72 by 98 with the foot at 36, 96.
            canvas.Translate(-kind.Box.Left, -kind.Box.Top);
            // Four moments give 0, .25, .5 and .75. The value 1 is left out, as it would repeat
            // the first picture. The dice are chosen by name and not by moment.
            kind.Paint(canvas, Dice.For(name), (float)moment / kind.Count);
        });
    }

    private static void Flame(SKCanvas canvas, Dice dice, float way)
    {
        var turn = way * MathF.Tau;
        // The largest tongue comes first, so that the smaller, brighter ones lie on top of it.
        foreach (var (size, colour) in new[] { (1f, new SKColor(0xC8, 0x4A, 0x24)), (.7f, new(0xEE, 0x8A, 0x30)), (.4f, new(0xFF, 0xDC, 0x88)) })
        {
            // Adding size to the angle puts the three tongues out of step. At way 0 the largest
            // leans 8.2 to the right and is 83.4 tall.
            float lean = MathF.Sin(turn + size * 2) * 9, tall = (78 + MathF.Cos(turn * 2 + size) * 10) * size;
            using var flame = Shape.Smooth([new(-24 * size, -2), new(-25 * size, -26 * size), new((-10 + lean * .4f) * size, -46 * size), new(lean * size, -tall),
                new((12 + lean * .5f) * size, -44 * size), new(25 * size, -30 * size), new(23 * size, -2)]);
            Pen.Fill(canvas, flame, colour);
        }
    }

    private static void Fall(SKCanvas canvas, Dice dice, float way)
    {
        for (var i = 0; i < 64; i++)
        {
            float place = dice.Between(-.9f, .9f), start = dice.Next(), length = dice.Between(26, 60);
            // Each streak falls from Lip to -20 and then starts again at the top: start .9 and way
            // .25 make 1.15, which becomes .15. This needs the same start at every moment.
            var y = Afloat.Lip - (Afloat.Lip + 20) * ((start + way) % 1);
            // The lower points stop at 10, so a streak gets shorter as it reaches the water.
            // Breadth is never asked about a height below 0.
            SKPoint At(float down) => new(place * Afloat.Breadth(MathF.Min(0, y + down)), MathF.Min(10, y + down));
            Brush.Line(canvas, [At(0), At(length * .5f), At(length)], dice.Between(1.4f, 3.4f), SKColors.White.Fade(dice.Between(.3f, .8f)), Brush.Leaf);
        }
        for (var i = 0; i < 6; i++)
            Wash.Cloud(canvas, (i - 2.5f) * 20 + MathF.Sin(way * MathF.Tau + i) * 6, 10 + MathF.Cos(way * MathF.Tau + i * 2) * 5, 24, 18, SKColors.White.Fade(.5f));
    }

    private static void Banner(SKCanvas canvas, float way, SKColor colour)
    {
        // The banner hangs from its upper edge, so the wind moves its lower end most.
        SKPoint Blown(float x, float y) => new(x + MathF.Sin(way * MathF.Tau + y * .045f) * (y + 196) * .055f + 2, y + MathF.Cos(way * MathF.Tau + x * .08f) * (y + 196) * .018f);
        // Goes around the cloth from the upper left, with two tails at the bottom. Blown scales
        // with y + 196, so the top edge hardly moves, while the tail at -82 swings by up to 6.3.
        using var cloth = Shape.Outline([Blown(4, -194), Blown(54, -197), Blown(56, -172), Blown(57, -150), Blown(55, -126), Blown(52, -104), Blown(40, -84), Blown(29, -98), Blown(16, -82), Blown(5, -100), Blown(6, -124), Blown(7, -148), Blown(5, -172)]);
        Pen.Fill(canvas, cloth, colour, 2.6f);
        Brush.Line(canvas, [Blown(19, -192), Blown(22, -146), Blown(17, -98)], 5, Palette.Ink.Fade(.22f), Brush.Leaf);
        var word = Blown(30, -142);
        // Only the place of the sign follows the wind; its shape stays. Dark ink is used when red
        // and blue are both above 190, so a strong yellow with little blue still gets the pale
        // colour.
        Pen.Write(canvas, "江", word.X, word.Y, 44, colour.Red > 190 && colour.Blue > 190 ? Palette.Ink : Palette.Panel);
    }

    private static void Flag(SKCanvas canvas, float way, SKColor colour)
    {
        // The wave grows with the distance from the pole, up to 9.2 at x 92, and runs outwards.
        // The two points at the pole do not use it and stay fixed.
        float Lift(float x) => MathF.Sin(way * MathF.Tau - x * .06f) * x * .1f;
        using var cloth = Shape.Smooth([new(4, -148), new(34, -142 + Lift(34)), new(62, -146 + Lift(62)), new(92, -136 + Lift(92)), new(66, -124 + Lift(66)), new(36, -112 + Lift(36)), new(5, -108)]);
        Pen.Fill(canvas, cloth, colour.Mix(Palette.Pale, .25f), 2.6f);
    }
}
