/*
 * Builds the water once, in the constructor, and keeps it as a path for painting and for the test
 * in Holds. Each river becomes a ribbon along a bent curve, while seas, lakes and islands become
 * closed outlines roughened by noise. Join adds or cuts these one after the other, and Worn then
 * replaces the sharp result with a smoothed copy. The bent river lines are kept in _rivers,
 * because the currents must follow them and not the straight chart lines.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.World;

/// <summary>Rivers, lakes and the sea of the world map. They are joined into one shape, with islands as holes in it.</summary>
internal sealed partial class Waters : IDisposable
{
    private readonly SKPath _shape;
    private readonly List<(SKPoint[] Way, float Width)> _rivers = [];
    private readonly Chart _chart;
    private readonly SKPoint[] _calm;

    public Waters(Chart chart, Dice dice)
    {
        _chart = chart;
        _calm = [.. chart.Spots.Values, .. chart.Of("name", "stands").SelectMany(entry => entry.Points)];
        _shape = new();
        var noise = new Noise(dice);
        foreach (var river in chart.Of("river"))
        {
            // The river bends a little between the points of its line. It is as wide as the first number at its spring, and as the second
            // one at its mouth.
            float spring = river.Number(0, 30), mouth = river.Number(1, spring), phase = dice.Between(0, 90);
            var way = Shape.Curve(river.Points, 9);
            // The offsets of 40 here and 70 below read other stretches of the noise, so that x, y
            // and width do not change in step.
            for (var i = 0; i < way.Length; i++)
                way[i] += new SKPoint(noise.Fractal(i / 16f, phase, 3) * 26, noise.Fractal(i / 16f, phase + 40, 3) * 26);
            _rivers.Add((way, mouth));
            using var bed = Brush.Ribbon(way, 1, at => (spring + (mouth - spring) * at) * (1 + noise.Fractal(at * way.Length / 14f, phase + 70, 3) * .34f));
            _shape.Op(bed, SKPathOp.Union, _shape);
        }
        foreach (var sea in chart.Of("sea"))
            Join(Rough(noise, Shape.Curve(sea.Points, 9, true), 30), SKPathOp.Union);
        foreach (var lake in chart.Of("lake"))
            Join(Round(noise, lake), SKPathOp.Union);
        // Islands must come after all the unions, since water joined later would fill their holes
        // again.
        foreach (var island in chart.Of("island"))
            Join(Round(noise, island), SKPathOp.Difference);
        _shape = Worn(_shape);
    }

    public bool Holds(SKPoint point) => _shape.Contains(point.X, point.Y);

    public void Dispose() => _shape.Dispose();

    /// <summary>
    /// Takes over the part and disposes it, so a caller must not use it afterwards.
    /// </summary>
    private void Join(SKPath part, SKPathOp how)
    {
        _shape.Op(part, how, _shape);
        part.Dispose();
    }

    /// <summary>Makes the corners round where rivers meet.</summary>
    private static SKPath Worn(SKPath sharp)
    {
        const float step = 7;
        const int reach = 6;
        var worn = new SKPath();
        using var contours = new SKPathMeasure(sharp, true);
        do
        {
            var count = (int)(contours.Length / step);
            // Contours shorter than about 140 vanish here, be they ponds or islets. In a do loop,
            // continue still runs the condition, so the next contour is reached.
            if (count < 20)
                continue;
            var rim = Enumerable.Range(0, count).Select(i => contours.GetPosition(i * contours.Length / count)).ToArray();
            var soft = new SKPoint[count];
            for (var i = 0; i < count; i++)
            {
                var sum = SKPoint.Empty;
                // Each point becomes the mean of 13 neighbours, about 42 to each side. The rim is
                // closed, so indices wrap: for i = 0 and near = -6, adding count keeps the
                // remainder from being negative.
                for (var near = -reach; near <= reach; near++)
                    sum += rim[(i + near + count) % count];
                soft[i] = new(sum.X / (2 * reach + 1), sum.Y / (2 * reach + 1));
            }
            worn.AddPoly(soft);
        }
        while (contours.NextContour());
        // With even-odd, a contour inside another is a hole whichever way it runs, so islands stay
        // land.
        worn.FillType = SKPathFillType.EvenOdd;
        sharp.Dispose();
        return worn;
    }

    private static SKPath Round(Noise noise, Entry entry)
    {
        float wide = entry.Number(0, 100), high = entry.Number(1, wide / 2);
        var rim = Enumerable.Range(0, 60).Select(i => MathF.Tau * i / 60)
            .Select(turn => new SKPoint(entry.Points[0].X + MathF.Cos(turn) * wide, entry.Points[0].Y + MathF.Sin(turn) * high));
        return Rough(noise, [.. rim], high * .42f);
    }

    /// <summary>
    /// The shift depends on where a point lies, so neighbours move alike and the rim stays
    /// connected. The offset of 50 gives y a noise of its own.
    /// </summary>
    private static SKPath Rough(Noise noise, SKPoint[] rim, float depth) => Shape.Outline([.. rim.Select(point => new SKPoint(
        point.X + noise.Fractal(point.X / 90, point.Y / 90, 4) * depth, point.Y + noise.Fractal(point.X / 90 + 50, point.Y / 90, 4) * depth))]);
}
