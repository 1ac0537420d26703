/*
 * Paints four kinds of ground in perspective: slabs, boards, cracked rock and fallen needles. Each
 * public method first makes a Floor, whose constructor already paints the soil beneath, and then
 * asks it where to draw. Positions are given as across and depth on the ground; Floor turns them
 * into canvas points, line widths and strengths, so that everything shrinks and fades alike.
 * Paving and Planks go row by row from the viewer outwards, while Bare and Needles scatter their
 * marks by dice.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>
/// Floors that people have laid, and ground without grass. The line of each has the height of its far end and how dark it is, like open
/// ground.
/// </summary>
internal static class Floors
{
    /// <summary>Stone slabs, worn by feet.</summary>
    public static void Paving(View view, Stroke stroke)
    {
        var floor = new Floor(view, stroke);
        var (dice, ink) = (view.Dice(stroke), view.Mood.Ink);
        // Far falls to 0 at depth 34, which is what ends this loop. With slabs .85 deep that makes
        // about 40 rows.
        for (var row = 0; floor.Far(row * Slab) > 0; row++)
        {
            // Every second row is shifted by half a slab, so that the joints do not run on from
            // row to row. A small random shift is added to each row.
            float from = row * Slab, to = from + Slab, offset = row % 2 * .5f + dice.Near(0, .06f), shade = floor.Strength(from);
            // Measured at the far edge of the row, because more of the floor fits between the
            // sides of the picture there. The 1 adds a column at each side to make up for the
            // shift and the rounding.
            var half = floor.HalfWidth(to) / Wide + 1;
            for (var column = (int)-half; column <= half; column++)
            {
                float left = (column + offset) * Wide, right = left + Wide;
                SKPoint[] edge = [floor.At(left, from), floor.At(left, to), floor.At(right, to), floor.At(right, from)];
                using var slab = Shape.Outline(edge);
                using var tone = new SKPaint { IsAntialias = true, Color = (dice.Chance(.5f) ? ink : Palette.Panel).Fade(dice.Next() * .14f * shade) };
                view.Canvas.DrawPath(slab, tone);
                // Only the left edge is drawn here, since the right one is the left edge of the
                // next slab. The line across the near edge is drawn once for the whole row, after
                // its slabs, so that their tone does not cover it.
                Brush.Line(view.Canvas, [edge[0], edge[1]], floor.Thick(from, 3.4f), ink.Fade(.5f * shade));
                if (dice.Chance(.1f))
                    Crack(view, dice, floor, left + Wide * dice.Next(), from + Slab * dice.Next(), Wide * .5f);
            }
            Brush.Line(view.Canvas, [floor.At(-floor.HalfWidth(from) - 1, from), floor.At(0, from), floor.At(floor.HalfWidth(from) + 1, from)],
                floor.Thick(from, 3.6f), ink.Fade(.55f * shade));
        }
    }

    /// <summary>Boards from side to side, as on a quay or in a barn.</summary>
    public static void Planks(View view, Stroke stroke)
    {
        var floor = new Floor(view, stroke);
        var (dice, ink) = (view.Dice(stroke), view.Mood.Ink);
        var wood = new SKColor(0x8A, 0x66, 0x42).Mix(view.Mood.Low, .45f);
        for (var row = 0; floor.Far(row * Board) > 0; row++)
        {
            // The board ends 2 units outside the picture at its far edge, so its ends stay out of
            // sight.
            float from = row * Board, to = from + Board, reach = floor.HalfWidth(to) + 2, shade = floor.Strength(from);
            using var board = Shape.Outline([floor.At(-reach, from), floor.At(-reach, to), floor.At(reach, to), floor.At(reach, from)]);
            using var tone = new SKPaint { IsAntialias = true, Color = wood.Mix(ink, dice.Between(0, .3f)).Fade(.62f * shade) };
            view.Canvas.DrawPath(board, tone);
            for (var grain = 0; grain < 16; grain++)
            {
                float at = from + Board * dice.Next(), start = dice.Between(-reach, reach), length = dice.Between(.4f, 2);
                Brush.Line(view.Canvas, [floor.At(start, at), floor.At(start + length / 2, at + .02f), floor.At(start + length, at)], floor.Thick(at, 1.6f), ink.Fade(.28f * shade), Brush.Leaf);
            }
            // The random start, up to 3 units in, keeps the joints of neighbouring boards from
            // lining up.
            for (var joint = -reach + dice.Next() * 3; joint < reach; joint += dice.Between(2.4f, 4.4f))
            {
                Brush.Line(view.Canvas, [floor.At(joint, from), floor.At(joint, to)], floor.Thick(from, 3), ink.Fade(.6f * shade));
                foreach (var nail in (float[])[-.09f, .09f])
                    Brush.Line(view.Canvas, [floor.At(joint + nail, from + Board * .5f), floor.At(joint + nail + .02f, from + Board * .5f)], floor.Thick(from, 5), ink.Fade(.6f * shade));
            }
            Brush.Line(view.Canvas, [floor.At(-reach, from), floor.At(0, from), floor.At(reach, from)], floor.Thick(from, 4.2f), ink.Fade(.7f * shade));
        }
    }

    /// <summary>Bare rock with its cracks.</summary>
    public static void Bare(View view, Stroke stroke)
    {
        var floor = new Floor(view, stroke);
        var dice = view.Dice(stroke);
        for (var i = 0; i < 90; i++)
        {
            // Multiplying two throws favours small depths, so most cracks lie near the viewer: two
            // throws of .5 give 3.5, where a single one would give 7.
            var depth = dice.Next() * dice.Next() * 14;
            Crack(view, dice, floor, dice.Between(-1, 1) * floor.HalfWidth(depth), depth, dice.Between(.5f, 1.6f));
        }
        for (var i = 0; i < 60; i++)
        {
            float depth = dice.Next() * 12, across = dice.Between(-1, 1) * floor.HalfWidth(depth);
            var place = floor.At(across, depth);
            Wash.Cloud(view.Canvas, place.X, place.Y, floor.Thick(depth, 130), floor.Thick(depth, 16), (dice.Chance(.5f) ? view.Mood.Ink : Palette.Panel).Fade(.12f));
        }
    }

    /// <summary>The floor of a wood: needles and leaves.</summary>
    public static void Needles(View view, Stroke stroke)
    {
        var floor = new Floor(view, stroke);
        var (dice, ink) = (view.Dice(stroke), view.Mood.Ink);
        var leaf = new SKColor(0x9C, 0x5E, 0x2E).Mix(view.Mood.Low, .3f);
        for (var i = 0; i < 2600; i++)
        {
            float depth = dice.Next() * dice.Next() * 16, across = dice.Between(-1, 1) * floor.HalfWidth(depth), turn = dice.Between(-.5f, .5f), length = dice.Between(.05f, .13f);
            Brush.Line(view.Canvas, [floor.At(across, depth), floor.At(across + length, depth + turn * length * 3)], floor.Thick(depth, dice.Between(2, 5)),
                (dice.Chance(.35f) ? leaf : ink).Fade(dice.Between(.2f, .55f)), Brush.Leaf);
        }
    }

    private const float Slab = .85f, Wide = .95f, Board = .8f;

    /// <summary>
    /// Draws a crooked line of five points that wanders to the right. Across and depth are moved on
    /// after each point, and the depth reached at the end sets the width and strength of the whole
    /// line.
    /// </summary>
    private static void Crack(View view, Dice dice, Floor floor, float across, float depth, float length)
    {
        var way = new SKPoint[5];
        for (var i = 0; i < way.Length; i++)
        {
            way[i] = floor.At(across, depth);
            across += length / way.Length * dice.Between(.4f, 1.4f);
            // A depth below 0 would lie under the lower edge of the picture, and at -4.2 the
            // division in Near would fail.
            depth = MathF.Max(0, depth + dice.Near(0, .22f));
        }
        Brush.Line(view.Canvas, way, floor.Thick(depth, 3.2f), view.Mood.Ink.Fade(.5f * floor.Strength(depth)), Brush.Leaf);
    }

    /// <summary>
    /// A floor seen at a slant. At depth 0 it meets the lower edge of the picture, and all its lines run to one point in the distance.
    /// </summary>
    private sealed class Floor
    {
        private const float Lens = 4.2f, Furthest = 34;

        private readonly float _middle, _top, _high, _unit;

        /// <summary>
        /// Painting the soil is part of making a Floor, so it must be made before anything that
        /// should lie on top.
        /// </summary>
        public Floor(View view, Stroke stroke)
        {
            Soil.Bed(view, stroke, new Noise(view.Dice(stroke)));
            (_middle, _top, _unit) = (view.Width / 2f, view.Y(stroke.Number(0, 72)), view.Height / 1080f);
            _high = view.Height - _top;
        }

        /// <summary>
        /// At depth 0 Near is 1, which puts the point on the lower edge. At depth 4.2 it is .5:
        /// distances across are halved, and the point lies .45 of the way down from the top of the
        /// floor.
        /// </summary>
        public SKPoint At(float across, float depth) => new(_middle + across * 330 * _unit * Near(depth), _top + _high * (Near(depth) * 1.1f - .1f));

        /// <summary>
        /// The share of the floor's height still left above its far end, and 0 from depth 34 on.
        /// The formula alone would reach 0 only at depth 42.
        /// </summary>
        public float Far(float depth) => depth < Furthest ? Near(depth) * 1.1f - .1f : 0;

        /// <summary>
        /// The across value that meets the side of the picture. At 1920 by 1080 it is about 2.9 at
        /// depth 0 and twice that at depth 4.2.
        /// </summary>
        public float HalfWidth(float depth) => _middle / (330 * _unit * Near(depth));

        /// <summary>
        /// Never thinner than half a pixel, so that distant lines do not vanish.
        /// </summary>
        public float Thick(float depth, float width) => MathF.Max(.5f, width * Near(depth) * _unit);

        /// <summary>How strongly lines are drawn: hardly at all in the distance.</summary>
        public float Strength(float depth) => Math.Clamp(Far(depth) * 2.6f, 0, 1);

        private static float Near(float depth) => Lens / (Lens + depth);
    }
}
