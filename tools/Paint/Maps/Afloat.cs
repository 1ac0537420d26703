/*
 * Paints boats, lamps, a waterfall and other things of the river for the map. Most methods hand a
 * paint action to the Spot, through Lie or Stand, and draw around the origin, with heights below
 * 0. Lamps and the waterfall go to the Scene instead and move the canvas to their place
 * themselves. Scatter chooses where lamps go, and lamps on water are handed to Stir while those on
 * the ground are painted at once as still ones. All chance comes from the dice of the Spot, so the
 * order of draws is part of the result.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Things on and beside the river.</summary>
public static class Afloat
{
    /// <summary>
    /// A boat with a ribbed cover. Only the cover is painted here: the other Boat paints the hull
    /// and calls this action in between, on a canvas that is already turned, mirrored and enlarged.
    /// </summary>
    public static void Boat(Spot spot) => Boat(spot, static canvas =>
    {
        using var cover = Shape.Smooth([new(-34, 0), new(-32, -28), new(-14, -43), new(14, -43), new(32, -28), new(35, 0), new(0, 4)]);
        Pen.Fill(canvas, cover, Pen.Straw.Mix(Pen.Wood, .35f), 2.8f);
        for (var i = -2; i <= 2; i++)
            Brush.Line(canvas, [new(i * 13, 2), new(i * 12, -24), new(i * 8, -42)], 2.4f, Palette.Ink.Fade(.5f));
    });

    /// <summary>A boat in which a person in a straw hat sits and looks at the land.</summary>
    public static void Ferryman(Spot spot) => Boat(spot, static canvas =>
    {
        // The coat reaches up to -52 and the brim of the hat down to -43, so the hat has to be
        // painted second to sit on the person.
        using var coat = Shape.Smooth([new(-31, 1), new(-29, -24), new(-18, -46), new(0, -52), new(18, -46), new(29, -24), new(31, 1), new(0, 5)]);
        Pen.Fill(canvas, coat, Palette.Wash.Mix(Palette.Panel, .42f), 2.8f);
        Brush.Line(canvas, [new(-2, -44), new(1, -22), new(-1, 0)], 2, Palette.Ink.Fade(.4f));
        using var hat = Shape.Smooth([new(-40, -50), new(-17, -66), new(0, -82), new(17, -66), new(40, -50), new(0, -43)]);
        Pen.Fill(canvas, hat, Pen.Straw, 2.8f);
        for (var i = -2; i <= 2; i++)
            Brush.Line(canvas, [new(0, -80), new(i * 15, -48)], 1.8f, Palette.Ink.Fade(.4f));
    });

    /// <summary>
    /// The hull that both kinds of boat share. The load is painted after the inside of the hull,
    /// and before the pole at the bow, which stays in front.
    /// </summary>
    private static void Boat(Spot spot, Action<SKCanvas> load)
    {
        // Turn and bow are drawn before the action is handed over, so they stay the same whenever,
        // and however often, it runs.
        var turn = spot.Dice.Between(-14, 14);
        var bow = spot.Dice.Chance(.5f) ? 1 : -1;
        spot.Lie(canvas =>
        {
            canvas.RotateDegrees(turn);
            // A bow of -1 mirrors the boat. As the turn is set before the scale, it tilts the boat
            // the same way on the map for both directions. The scale also holds for the ripples:
            // 108 becomes 135.
            canvas.Scale(bow * 1.25f, 1.25f);
            Ripples(canvas, spot.Dice, 108);
            Wash.Cloud(canvas, 4, 12, 104, 26, new SKColor(0x28, 0x38, 0x3C).Fade(.5f));
            using var hull = Shape.Smooth([new(-92, -22), new(-58, 8), new(0, 16), new(58, 10), new(104, -26), new(56, -16), new(0, -14), new(-56, -14)]);
            Pen.Fill(canvas, hull, Pen.Wood.Mix(Palette.Ink, .28f), 3);
            using var inside = Shape.Smooth([new(-76, -17), new(-50, -4), new(0, 1), new(52, -3), new(84, -19), new(50, -13), new(0, -11), new(-50, -11)]);
            Pen.Fill(canvas, inside, Pen.Wood.Mix(Palette.Paper, .3f), 2);
            load(canvas);
            Pen.Line(canvas, new(66, -18), new(120, -64), 4, Pen.Straw.Mix(Palette.Ink, .3f));
        });
    }

    /// <summary>A junk with ribbed sails.</summary>
    public static void Ship(Spot spot) => spot.Lie(canvas =>
    {
        Ripples(canvas, spot.Dice, 190);
        Wash.Cloud(canvas, 0, 20, 190, 34, new SKColor(0x28, 0x38, 0x3C).Fade(.5f));
        using var hull = Shape.Smooth([new(-170, -48), new(-130, 12), new(-40, 26), new(60, 24), new(140, 6), new(182, -54), new(120, -22), new(-110, -20)]);
        Pen.Fill(canvas, hull, Pen.Wood.Mix(Palette.Ink, .3f), 3.4f);
        Pen.Line(canvas, new(-144, -10), new(150, -8), 5, Palette.Cinnabar);
        Pen.Block(canvas, new(70, -56, 130, -36), 24, Pen.Wood);
        // Two masts, each with its place, the height of its sail and the width. The mast ends 20
        // above the top of the sail, and is painted first so that the sail hangs in front of it.
        foreach (var (x, high, wide) in new[] { (-70f, 150f, 62f), (24, 186, 78) })
        {
            Pen.Line(canvas, new(x, -16), new(x, -high - 20), 8, Pen.DarkWood);
            using var sail = Shape.Outline([new(x - wide * .5f, -42), new(x - wide * .62f, -high * .6f), new(x - wide * .3f, -high), new(x + wide * .5f, -high + 12), new(x + wide * .66f, -high * .5f), new(x + wide * .56f, -36)]);
            Pen.Fill(canvas, sail, new SKColor(0xC9, 0xA7, 0x7C).Mix(Palette.Cinnabar, .18f), 3);
            // Five ribs cut the sail into six parts. They fall to the right like its upper edge:
            // for a height of 150, the third goes from -92 on the left to -82 on the right.
            for (var i = 1; i < 6; i++)
                Pen.Line(canvas, new(x - wide * .58f, -40 - (high - 46) * i / 6), new(x + wide * .6f, -34 - (high - 54) * i / 6), 2.6f, Pen.DarkWood);
        }
    });

    /// <summary>
    /// Short pale strokes around the foot of a hull. They must be painted before the hull, which
    /// then covers those that fall under it; wide says how far they spread to the sides.
    /// </summary>
    private static void Ripples(SKCanvas canvas, Dice dice, float wide)
    {
        for (var i = 0; i < 7; i++)
        {
            float x = dice.Near(0, wide), y = dice.Between(10, 34);
            Brush.Line(canvas, [new(x - 26, y), new(x, y + 3), new(x + 26, y)], 2.2f, Palette.Panel.Fade(.6f), Brush.Leaf);
        }
    }

    /// <summary>Nets that hang on poles to dry.</summary>
    public static void Net(Spot spot) => spot.Stand(74, canvas =>
    {
        Pen.Line(canvas, new(-58, 2), new(-54, -88), 6, Pen.DarkWood);
        Pen.Line(canvas, new(58, 2), new(54, -88), 6, Pen.DarkWood);
        Pen.Line(canvas, new(-62, -82), new(62, -82), 5, Pen.Wood);
        for (var i = 0; i <= 11; i++)
        {
            // Twelve places from -52 to about 51, which fills the space between the poles.
            var x = -52 + i * 9.4f;
            // One string swings 7 to the right and the next 7 to the left. As the places are only
            // 9.4 apart, neighbours cross and look like a mesh. The sine lets the lower edge hang
            // unevenly, between -3 and -21; both lines need the same term to end level.
            Brush.Line(canvas, [new(x, -81), new(x + 7, -46), new(x + 2, -12 - MathF.Sin(i * .7f) * 9)], 1.6f, Palette.Wash.Fade(.8f));
            Brush.Line(canvas, [new(x, -81), new(x - 7, -46), new(x - 2, -12 - MathF.Sin(i * .7f) * 9)], 1.6f, Palette.Wash.Fade(.8f));
        }
        for (var i = 0; i < 6; i++)
            Pen.Oval(canvas, -46 + i * 18, -14 - MathF.Sin(i * 1.3f) * 8, 4, 4, Pen.Straw, 1.4f);
    });

    /// <summary>
    /// A wooden crane. Two legs meet at -150, and a slanting beam crosses them a little below that.
    /// The block hangs on a rope from the high end, and a stone weighs down the low end; both are
    /// painted last and cover the ends of rope and beam.
    /// </summary>
    public static void Crane(Spot spot) => spot.Stand(60, canvas =>
    {
        Pen.Line(canvas, new(-32, 4), new(0, -150), 9, Pen.DarkWood);
        Pen.Line(canvas, new(32, 4), new(0, -150), 9, Pen.DarkWood);
        Pen.Line(canvas, new(-18, -54), new(18, -54), 7, Pen.Wood);
        Pen.Line(canvas, new(-56, -108), new(98, -176), 9, Pen.Wood);
        Pen.Line(canvas, new(92, -174), new(92, -70), 2.4f, Pen.Straw.Mix(Palette.Ink, .3f));
        Pen.Block(canvas, new(74, -70, 110, -56), 26, Pen.Wood);
        using var stone = Shape.Blob(spot.Dice, -56, -92, 17, 15, .15f);
        Pen.Fill(canvas, stone, Pen.Granite, 2.6f);
    });

    /// <summary>Paper lamps on the water, or on the ground beside it.</summary>
    public static void Lamps(Spot spot) => Scatter(spot, 9, 36, isRiver: false, () => new SKPoint(spot.X + spot.Dice.Near(0, 130), spot.Y + spot.Dice.Near(0, 52)));

    /// <summary>Paper lamps on a long part of the river. The current has driven some of them together.</summary>
    public static void River(Spot spot)
    {
        var dice = spot.Dice;
        // One noise field serves for all tries, so the groups of lamps keep their places while
        // Scatter goes on choosing.
        var current = new Noise(dice);
        // The number grows with the area in cells: 4 by 3 cells ask for 15 lamps.
        Scatter(spot, (int)(spot.Wide * spot.High * 1.25f), 50, isRiver: true, () =>
        {
            SKPoint lamp = new(spot.X + dice.Between(-.5f, .5f) * spot.Wide * MapView.Cell, spot.Y + dice.Between(-.5f, .5f) * spot.High * MapView.Cell);
            // Null refuses the place. Lamps gather where the noise is high, and the random limit
            // gives the groups loose edges in place of a sharp border. Dividing x by more than y
            // stretches the groups sideways.
            return current.Fractal(lamp.X / 400, lamp.Y / 170, 2) < dice.Between(-.08f, .2f) ? null : lamp;
        });
    }

    /// <summary>
    /// Places up to count lamps, none closer to another than apart. The places come from choose,
    /// which may answer null. With isRiver set, a lamp on dry ground is refused too.
    /// </summary>
    private static void Scatter(Spot spot, int count, float apart, bool isRiver, Func<SKPoint?> choose)
    {
        var lamps = new List<SKPoint>();
        // The limit of 60 tries per lamp ends the search when there is no room left, so fewer
        // lamps than count may be placed: for 9 lamps it gives up after 540 tries.
        for (var tries = count * 60; tries > 0 && lamps.Count < count; tries--)
        {
            // Floats comes last because it needs a chosen lamp. Its null refuses a place half on
            // the shore, while false still allows a lamp on the ground.
            if (choose() is not { } lamp || lamps.Exists(other => SKPoint.Distance(lamp, other) < apart) || Floats(spot.Scene.View, lamp) is not { } isAfloat
                || (isRiver && !isAfloat))
                continue;
            // Lamps that float close together have one light for all of them.
            if (!lamps.Exists(other => SKPoint.Distance(lamp, other) < 54))
                spot.Scene.Glow(lamp.X, lamp.Y - 8, spot.Dice.Between(50, 84), .8f);
            // The lamp joins the list only after the test for light. Before it, the lamp would
            // find itself at distance 0 and get no glow.
            lamps.Add(lamp);
            if (isAfloat)
                spot.Scene.Stir("paperlamp", lamp.X, lamp.Y);
            else
                spot.Scene.Lie(canvas =>
                {
                    // PaperLamp paints around the origin, so the canvas is moved to the lamp and
                    // then put back.
                    canvas.Save();
                    canvas.Translate(lamp.X, lamp.Y);
                    PaperLamp(canvas);
                    canvas.Restore();
                });
        }
    }

    /// <summary>Whether a lamp can float here; null when one half of it would lie on the shore or on a jetty.</summary>
    private static bool? Floats(MapView view, SKPoint lamp)
    {
        var wet = 0;
        // Tests one point on each side of the lamp. Floor matters left of or above the map: a cast
        // alone would round -.3 to cell 0, but it belongs to cell -1.
        foreach (var (aside, down) in new[] { (-46f, 0f), (46, 0), (0, -40), (0, 36) })
            wet += view.At((int)MathF.Floor((lamp.X + aside) / MapView.Cell), (int)MathF.Floor((lamp.Y + down) / MapView.Cell)) == Terrain.Water ? 1 : 0;
        // Four wet points mean water and none means ground. One to three mean that the lamp would
        // lie across an edge.
        return wet switch { 4 => true, 0 => false, _ => null };
    }

    /// <summary>One paper lamp.</summary>
    /// <param name="way">
    /// For a lamp on the water, the moment of its movement from 0 to 1: it rocks, and the water mirrors its light. Null for one on the
    /// ground.
    /// </param>
    internal static void PaperLamp(SKCanvas canvas, float? way = null)
    {
        SKColor glow = new(0xFF, 0xC8, 0x6A);
        // A way from 0 to 1 makes one full circle, and everything that moves depends on its sine,
        // so the end of the movement fits its beginning. A lamp on the ground gets 0 and stands
        // upright.
        var turn = (way ?? 0) * MathF.Tau;
        Wash.Cloud(canvas, 0, -4, 32, 26, glow.Fade(.55f));
        for (var i = 0; i < 5 && way is not null; i++)
        {
            // Five strokes of mirrored light, each lower, narrower and fainter than the last. They
            // sway by up to 2.4 and change their width by 22 percent, and the shift for each i
            // keeps them from moving as one.
            float y = 10 + i * 8.5f, wide = (11 - i * 1.5f) * (1 + .22f * MathF.Sin(turn + i * 2.1f)), aside = MathF.Sin(turn + i * 1.4f) * 2.4f;
            Brush.Line(canvas, [new(aside - wide, y), new(aside, y + 1), new(aside + wide, y)], 4.4f - i * .5f, glow.Fade(.74f - i * .13f), Brush.Leaf);
        }
        canvas.Save();
        // The lamp rocks by 3 degrees to each side. Its glow and mirrored light are painted before
        // this and stay level.
        canvas.RotateDegrees(MathF.Sin(turn) * 3);
        Pen.Fill(canvas, new(0xC4, 0x5C, 0x40), new(-14, -3), new(14, -3), new(9, 5), new(-9, 5));
        using var paper = Shape.Smooth([new(-8, -3), new(-10, -14), new(-7, -20), new(7, -20), new(10, -14), new(8, -3)]);
        Pen.Fill(canvas, paper, new(0xF3, 0xC0, 0x6C));
        Wash.Cloud(canvas, 0, -8, 10, 11, new SKColor(0xFF, 0xF0, 0xBC));
        using var rib = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.3f, Color = new SKColor(0x6A, 0x3C, 0x28).Fade(.8f) };
        canvas.DrawPath(paper, rib);
        canvas.Restore();
    }

    /// <summary>
    /// A waterfall that ends in a pool at the Spot. The canvas is moved there first, since Fall and
    /// Breadth measure from the pool at 0 upwards.
    /// </summary>
    public static void Waterfall(Spot spot)
    {
        spot.Scene.Hang(spot.Y, canvas =>
        {
            canvas.Save();
            canvas.Translate(spot.X, spot.Y);
            Fall(canvas, spot);
            canvas.Restore();
        });
        spot.Stir("fall");
    }

    /// <summary>
    /// The top of the fall, 330 pixels above the pool. Breadth is 13 here and grows to 22 just
    /// above the ledge.
    /// </summary>
    public const float Lip = -330;
    /// <summary>
    /// Here the half width jumps from 22 to 27. Below, it grows quickly at first and then slowly,
    /// to 27 + 19 = 46 at the pool.
    /// </summary>
    private const float Ledge = -176;

    /// <summary>Half the width of a waterfall. It is narrow at the top, hits a ledge, and gets wide below it.</summary>
    /// <param name="y">The height in pixels. The pool is at 0, and the top below 0.</param>
    public static float Breadth(float y) => y < Ledge
        ? 13 + 9 * (y - Lip) / (Ledge - Lip)
        : 27 + 19 * MathF.Sqrt((y - Ledge) / -Ledge);

    /// <summary>
    /// Paints the fall from back to front: rock, a closed sheet of water, single streaks, the stone
    /// on the ledge, and foam. It expects a canvas with the pool at the origin.
    /// </summary>
    private static void Fall(SKCanvas canvas, Spot spot)
    {
        var dice = spot.Dice;
        // Wet rock on both sides.
        for (var i = 0; i < 46; i++)
        {
            // The rock starts up to 4 inside the edge of the water and up to 14 outside it. The
            // sheet comes later and covers the inner part, so no gap shows between them.
            float y = dice.Between(Lip - 14, -40), side = dice.Chance(.5f) ? 1 : -1, x = side * (Breadth(y) + dice.Between(-4, 14));
            Brush.Line(canvas, [new(x, y), new(x + side * 3, y + 26), new(x + side * dice.Between(0, 9), y + dice.Between(40, 80))], dice.Between(5, 13),
                Palette.Mountain.Mix(Palette.Ink, .35f).Fade(dice.Between(.25f, .6f)), Brush.Leaf);
        }
        // 34 heights, 10 apart, go from -330 to exactly 0. The count belongs to Lip and has to
        // change with it.
        var edge = Enumerable.Range(0, 34).Select(i => Lip + i * 10f).ToArray();
        // The outline goes down the left edge and back up the right one. Each point gets its own
        // small shift, so the two sides differ.
        using (var sheet = Shape.Outline([.. edge.Select(y => new SKPoint(-Breadth(y) + dice.Near(0, 2.5f), y)), .. edge.Reverse().Select(y => new SKPoint(Breadth(y) + dice.Near(0, 2.5f), y))]))
        using (var deep = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, Lip), default, [new(0xA8, 0xC2, 0xC2), new(0xE6, 0xEE, 0xEA), new(0xC4, 0xD6, 0xD4), new(0xF2, 0xF6, 0xF2)], [0, .14f, .5f, 1], SKShaderTileMode.Clamp) })
            canvas.DrawPath(sheet, deep);
        for (var i = 0; i < 110; i++)
        {
            float y = dice.Between(Lip, -40), place = dice.Between(-.96f, .96f), length = dice.Between(30, 90);
            // A streak keeps its share of the half width while it falls, so it moves outwards
            // where the water widens. The width is held at that of the pool, and the streak stops
            // 6 below it: one from -40 with a length of 90 would otherwise end at 50.
            SKPoint At(float down) => new(place * Breadth(MathF.Min(0, y + down)), MathF.Min(6, y + down));
            Brush.Line(canvas, [At(0), At(length * .5f), At(length)], dice.Between(1.2f, 3.6f),
                (dice.Chance(.42f) ? Palette.Indigo.Mix(Palette.Mountain, .4f) : SKColors.White).Fade(dice.Between(.2f, .75f)), Brush.Leaf);
        }
        // On the ledge a stone divides the water.
        using (var stone = Shape.Smooth([new(-17, Ledge + 14), new(-13, Ledge - 6), new(0, Ledge - 14), new(14, Ledge - 4), new(17, Ledge + 16), new(0, Ledge + 24)]))
            Pen.Fill(canvas, stone, Palette.Mountain.Mix(Palette.Ink, .25f), 2);
        // Foam around the stone also softens the sudden step in width at the ledge.
        for (var i = 0; i < 5; i++)
            Wash.Cloud(canvas, dice.Near(0, 26), Ledge + dice.Between(2, 22), 22, 10, SKColors.White.Fade(.6f));
        // Spray comes last and hides the straight lower edge of the sheet and the ends of the
        // streaks, which stop at 0 and 6.
        for (var i = 0; i < 14; i++)
            Wash.Cloud(canvas, dice.Near(0, 84), dice.Between(-34, 26), dice.Between(34, 62), dice.Between(16, 28), SKColors.White.Fade(.5f));
    }

    /// <summary>
    /// A puddle. The dice make its outline uneven, and a pale stroke in its upper half, painted
    /// after the fill, makes the surface shine.
    /// </summary>
    public static void Puddle(Spot spot) => spot.Lie(canvas =>
    {
        using var pool = Shape.Blob(spot.Dice, 0, -18, 74, 30, .3f);
        Wash.Fill(canvas, pool, new SKColor(0x8F, 0xA3, 0xA3).Fade(.7f), 1.4f, .5f);
        Brush.Line(canvas, [new(-38, -24), new(-8, -28), new(24, -24)], 4, SKColors.White.Fade(.6f), Brush.Leaf);
    });
}
