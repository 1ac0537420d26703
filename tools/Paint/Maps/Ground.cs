/*
 * Paints the flat ground of a map as a small picture that is stretched over the canvas. The
 * constructor sorts the map's signs into one kind of ground per cell and decides from their counts
 * how roads look. Paint takes the picture from a shared cache or lets Washes compute it through
 * Shade. For each point, Shade has Blend measure the shares of the kinds around it, then passes a
 * colour through Land, Bank or Water, and Cloud. Soft edges follow these shares, while kerbs and
 * built banks follow the distance from Inside. Places are measured in cells, not pixels.
 */
using System.Collections.Concurrent;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>
/// Everything flat on a map: grass, earth, roads, paving, water and the sea of clouds. Each pixel is worked out, but at a lower resolution,
/// because these colours have no fine lines. Those are drawn over it later.
/// </summary>
public sealed class Ground
{
    /// <summary>Maps of the same place at different hours share one ground.</summary>
    private static readonly ConcurrentDictionary<(string Bed, int Grain), SKImage> Known = [];

    /// <summary>
    /// The number of a kind is its index in the shares that Blend fills, so another kind also needs
    /// a longer span in Shade.
    /// </summary>
    private enum Kind : byte { Land, Shade, Road, Paving, Water, Cloud }

    private readonly MapView view;
    private readonly Soil soil;
    private readonly Noise noise;
    /// <summary>
    /// Row by row, with a ring one cell wide around the map, so that neighbours can be read at its
    /// edge. Cell (0, 0) is at index Across + 3.
    /// </summary>
    private readonly Kind[] cells;
    private readonly bool planked, town, kerbs, banked;
    private readonly SKColor shallow, deep, shore;

    public Ground(MapView view, Soil soil, Dice dice)
    {
        this.view = view;
        this.soil = soil;
        noise = new(dice);
        // Sort reads this flag, so it has to be set before the cells are filled.
        planked = view.Map.Ground == "planks";
        banked = planked || view.Map.Shore == "laid";
        var ink = view.Map.Pool == "ink";
        shallow = ink ? new(0x8C, 0x8E, 0x88) : new(0xBC, 0xCB, 0xC0);
        deep = ink ? new(0x30, 0x32, 0x34) : new(0x84, 0xA3, 0x9F);
        shore = soil.First.Mix(Palette.Wash, ink ? .1f : .3f);
        cells = new Kind[(view.Across + 2) * (view.Down + 2)];
        // Sort looks at neighbours too, so for the ring view.At is asked about places up to two
        // cells outside the map.
        for (var row = -1; row <= view.Down; row++)
            for (var column = -1; column <= view.Across; column++)
                cells[(row + 1) * (view.Across + 2) + column + 1] = Sort(column, row);
        // Paving here includes the buildings that Sort counts as paved because they touch paving.
        town = cells.Count(kind => kind == Kind.Paving) > cells.Count(kind => kind == Kind.Land);
        // The cells outside the town's wall would count as land. So only the cells decide on which the hero can walk.
        int Walked(char sign) => Enumerable.Range(0, view.Down * view.Across).Count(i => view.At(i % view.Across, i / view.Across) == sign);
        // Worn lanes rule out kerbs even in a town. The next line makes a place with kerbs a town,
        // so kerbs never occur without the town's straighter edges.
        kerbs = view.Map.Lanes != "worn" && (town || Walked(Terrain.Paving) > Walked(Terrain.Grass) + Walked(Terrain.Herbs));
        town |= kerbs;
    }

    /// <param name="grain">How many pixels of the picture, in each direction, get one colour.</param>
    public void Paint(SKCanvas canvas, int grain)
    {
        // The first picture for a bed and grain is kept, with the noise and soil of the Ground
        // that made it. Two threads may both run Washes, but both get the one image that was
        // stored. It is shared, so nobody may dispose of it after drawing.
        var washes = Known.GetOrAdd((view.Map.Bed, grain), _ => Washes(grain));
        canvas.DrawImage(washes, new SKRect(0, 0, view.Width, view.Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
    }

    private SKImage Washes(int grain)
    {
        // Turns a pixel of the small picture into cells. With a grain of a quarter of a cell,
        // pixel 6 lies at 1.5 cells.
        var scale = (float)grain / MapView.Cell;
        using var washes = Sheet.Compute(view.Width / grain, view.Height / grain, (x, y) => Shade(x * scale, y * scale));
        return SKImage.FromBitmap(washes);
    }

    private Kind Sort(int column, int row)
    {
        var sign = view.At(column, row);
        // The order of the arms counts: planks over an abyss are cloud before nearness to water is
        // asked. Planks and stakes near water become water, so that it runs on beneath them,
        // except on a planked map.
        return sign switch
        {
            Terrain.Water or Terrain.Reeds => Kind.Water,
            Terrain.Cloud => Kind.Cloud,
            Terrain.Road => Kind.Road,
            Terrain.Paving => Kind.Paving,
            Terrain.Planks when view.IsAbyss(column, row) => Kind.Cloud,
            Terrain.Planks => planked || !NearWater(column, row) ? Kind.Land : Kind.Water,
            Terrain.Stakes when !planked && NearWater(column, row) => Kind.Water,
            Terrain.Wall or Terrain.Stall or Terrain.Hall or Terrain.TiledHouse or Terrain.BrownHouse => NearPaving(column, row) ? Kind.Paving : Kind.Land,
            Terrain.Grass or Terrain.Herbs or Terrain.Fence or Terrain.Cottage or Terrain.SunkenRoof or Terrain.Ruin or Terrain.Goods => Kind.Land,
            Terrain.Taken when Laid(column - 1, row) + Laid(column + 1, row) + Laid(column, row - 1) + Laid(column, row + 1) > 1 => Kind.Paving,
            _ => Kind.Shade,
        };

        // A taken cell is paved if at least two of its four direct neighbours are. Diagonal ones
        // don't count.
        int Laid(int x, int y) => view.At(x, y) is Terrain.Paving ? 1 : 0;
    }

    private bool NearWater(int column, int row) => Near(column, row, Terrain.Water);

    private bool NearPaving(int column, int row) => Near(column, row, Terrain.Paving);

    /// <summary>
    /// Looks at the cell itself and the eight around it.
    /// </summary>
    private bool Near(int column, int row, char sign)
    {
        for (var dy = -1; dy <= 1; dy++)
            for (var dx = -1; dx <= 1; dx++)
                if (view.At(column + dx, row + dy) == sign)
                    return true;
        return false;
    }

    private SKColor Shade(float x, float y)
    {
        // Three sizes of noise: broad patches, bends of about a cell, and fine grain. All the
        // steps below share them.
        var slow = noise.Fractal(x * .42f, y * .55f, 3);
        var bent = noise.Fractal(x * 1.3f + 9, y * 1.3f, 3);
        var fine = noise.At(x * 7, y * 7);
        // Blend adds to these shares, so they have to start at zero.
        Span<float> share = stackalloc float[6];
        // In a town, the edges of roads are straighter.
        var stray = town ? .05f : .2f;
        Blend(x + bent * stray, y + noise.At(x * 1.4f, y * 1.4f + 31) * stray, share);
        if (banked) // the ground keeps its colour up to a built bank
        {
            // Water's share is taken out of the others: paving .5 beside water .5 becomes 1, so it
            // doesn't fade towards the bank. The floor of .05 prevents a division by zero in open
            // water.
            var dry = MathF.Max(.05f, 1 - share[(int)Kind.Water]);
            foreach (ref var part in share)
                part /= dry;
        }

        var colour = Land(x, y, share, slow, bent, fine);
        // Bank measures its own distances and doesn't use the shares, which no longer add up to 1
        // here.
        if (banked)
            colour = Bank(colour, x, y, slow);
        else if (share[(int)Kind.Water] > .2f)
            colour = Water(colour, share[(int)Kind.Water] + fine * .012f, slow);
        if (share[(int)Kind.Cloud] > .2f)
            colour = Cloud(colour, share[(int)Kind.Cloud], slow, bent);
        // The colour is uneven, like thin ink that has dried.
        return Lighten(colour, (bent * .5f + fine * .22f) * 9);
    }

    private SKColor Land(float x, float y, Span<float> share, float slow, float bent, float fine)
    {
        var colour = soil.First.Mix(soil.Second, Smooth(.1f, .9f, .5f + slow * 1.1f));
        colour = colour.Mix(soil.Shaded, Smooth(.15f, .95f, share[(int)Kind.Shade] + bent * .12f) * .85f);
        // Six boards to a cell. Planked maps stop here, so roads and paving don't show on them.
        if (planked)
            return colour.Mix(Palette.Ink, Joint(y * 6, .08f) * .45f);
        // The limit lies below .44, where the slabs begin to show, so no step can be seen. Masonry
        // gets the slabbed floor and returns it unchanged away from the road.
        if (kerbs && share[(int)Kind.Paving] + share[(int)Kind.Road] > .4f)
            return Masonry(x, y, slow, fine, colour.Mix(Slabs(x, y, slow), Smooth(.44f, .52f, share[(int)Kind.Paving] + share[(int)Kind.Road] + fine * .02f)));
        // In a town, road counts as paving, so slabs run on beneath the lane that is laid over
        // them next.
        var paved = share[(int)Kind.Paving] + (town ? share[(int)Kind.Road] : 0);
        if (paved > .4f)
            colour = colour.Mix(Slabs(x, y, slow), Smooth(.44f, .52f, paved + fine * .02f));
        if (town && share[(int)Kind.Road] > .3f)
        {
            // In a town, a road is a smoother and lighter lane between kerbs.
            var lane = share[(int)Kind.Road];
            return colour.Mix(Palette.Panel, Smooth(.46f, .54f, lane) * .42f).Mix(Palette.Wash, Bump(lane, .5f, .035f) * .34f);
        }
        var road = share[(int)Kind.Road] + fine * .03f + bent * .05f;
        if (road > .3f)
        {
            // A darker rim where the share is near .47, just outside the middle of the road's
            // edge. The road's own colour then covers its inner side.
            colour = colour.Mix(Palette.Wash, Bump(road, .47f, .07f) * .2f);
            colour = colour.Mix(soil.Road.Mix(soil.First, Smooth(.1f, .5f, MathF.Abs(slow)) * .25f), Smooth(.42f, .56f, road) * .93f);
        }
        return colour;
    }

    /// <summary>A paved road: larger and paler stones in straight lines, between kerbs that are a little higher.</summary>
    private SKColor Masonry(float x, float y, float slow, float fine, SKColor floor)
    {
        const float kerb = .085f;
        // Signed distance to the road's edge: shadow from -.05 to 0, kerb from 0 to .085, and road
        // stones beyond.
        var inside = Inside(x, y, Kind.Road) + fine * .006f;
        if (inside < -.05f)
            return floor;
        if (inside < 0) // the shadow of the kerb on the ground beside it
            return floor.Mix(Palette.Wash, (1 + inside / .05f) * .3f);
        if (inside > kerb)
        {
            // Rows are half a cell deep and stones one cell long. Odd rows move by half a stone: y
            // = 1.2 is in row 2 without a shift, y = 1.7 in row 3 with .5.
            float row = MathF.Floor(y * 2), shift = row % 2 * .5f;
            // The noise is read at one point per stone, so the whole stone has one tone.
            var tone = noise.At(MathF.Floor(x + shift) * 3.7f + .5f, row * 4.3f + .5f);
            // The row joint is measured in half cells, so .02 there is about as wide as .011 along
            // the row.
            var joint = MathF.Max(Joint(y * 2 + noise.At(x * 2, y) * .02f, .02f), Joint(x + shift + noise.At(x, y * 3) * .02f, .011f));
            return soil.Paving.Mix(Palette.Panel, .46f + tone * .2f + slow * .1f).Mix(Palette.Wash, joint * .3f + (1 - Smooth(kerb, kerb + .05f, inside)) * .24f);
        }
        var cut = MathF.Max(Joint(x * 1.5f + .25f, .02f), Joint(y * 1.5f + .25f, .02f));
        return soil.Paving.Mix(Palette.Wash, .3f - Smooth(.02f, kerb, inside) * .16f + cut * .2f + Bump(inside, .004f, .014f) * .3f);
    }

    /// <summary>The built edge of the water: a border of stone, and below it, where it can be seen, the wall that holds the bank.</summary>
    private SKColor Bank(SKColor land, float x, float y, float slow)
    {
        const float rim = .1f, face = .24f;
        var inside = Inside(x, y, Kind.Water);
        if (inside < -rim)
            return land;
        int column = (int)x, row = (int)y;
        if (inside < 0)
        {
            // With water directly above or below, the rim runs sideways and its joints are counted
            // along x, otherwise along y.
            var along = Is(Kind.Water, column, row - 1) || Is(Kind.Water, column, row + 1) ? x : y;
            return (planked ? soil.Shaded : soil.Paving.Mix(Palette.Panel, .35f)).Mix(Palette.Wash, Joint(along * 1.5f, .03f) * .3f + Bump(inside, -rim, .02f) * .5f);
        }

        // The wall shows only at the top of a water cell with no water above it. At y = 5.12, down
        // is .12 / .24 = .5, halfway down the wall.
        var down = (y - row) / face;
        if (down < 1 && !Is(Kind.Water, column, row - 1))
            return planked ? Piles(x) : Courses(x, down);
        var colour = shallow.Mix(deep, Smooth(-.1f, .8f, inside + slow * .3f));
        // The shadow of the bank on the water, and a light line along it.
        return colour.Mix(Palette.Mountain, (1 - Smooth(0, .16f, inside)) * .3f).Mix(Palette.Panel, Bump(inside, .03f, .012f) * .4f);
    }

    /// <summary>
    /// Two piles to a cell: at x = 3 the value is .5 and the pile has its full colour, at x = 3.25
    /// it is 0 and the gap is dark.
    /// </summary>
    private SKColor Piles(float x) => new SKColor(0x2E, 0x2C, 0x2A).Mix(soil.First, Smooth(.3f, .4f, MathF.Abs(x * 2 % 1 - .5f)) * .7f);

    /// <summary>Two rows of stones. The lower one is wet and darker.</summary>
    private SKColor Courses(float x, float down) => soil.Paving.Mix(Palette.Wash,
        .3f + down * .29f + MathF.Max(Joint(down * 2, .07f), Joint(x * 1.5f + MathF.Floor(down * 2) * .5f, .025f)) * .35f);

    /// <summary>In cells, the distance to the edge of an area of this kind. It is below 0 outside of it.</summary>
    private float Inside(float x, float y, Kind kind)
    {
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        var within = Is(kind, column, row);
        // Only the cells next to this one are searched, so the distance stops at 1.
        var nearest = 1f;
        for (var j = row - 1; j <= row + 1; j++)
            for (var i = column - 1; i <= column + 1; i++)
                if (Is(kind, i, j) != within)
                {
                    // The distance to a cell is 0 along an axis on which the point lies within it.
                    // From x = 3.3 to cell 2, dx is 3.3 - 2 - 1 = .3.
                    float dx = MathF.Max(0, MathF.Max(i - x, x - i - 1)), dy = MathF.Max(0, MathF.Max(j - y, y - j - 1));
                    nearest = MathF.Min(nearest, MathF.Sqrt(dx * dx + dy * dy));
                }
        return within ? nearest : -nearest;
    }

    /// <summary>
    /// Places beyond the ring take the kind of the nearest ring cell, so the index stays within the
    /// array.
    /// </summary>
    private bool Is(Kind kind, int column, int row) =>
        cells[(Math.Clamp(row, -1, view.Down) + 1) * (view.Across + 2) + Math.Clamp(column, -1, view.Across) + 1] == kind;

    private SKColor Slabs(float x, float y, float slow)
    {
        var row = MathF.Floor(y * 3);
        // Each row moves on by .37 of a stone, so upright joints don't line up from one row to the
        // next.
        var shift = row * .37f;
        var stone = MathF.Floor(x * 2 + shift);
        var tone = noise.At(stone * 3.3f + .5f, row * 5.7f + .5f);
        var joint = MathF.Max(Joint(y * 3 + noise.At(x * 2, y) * .05f, .035f), Joint(x * 2 + shift + noise.At(x, y * 3) * .04f, .024f));
        return soil.Paving.Mix(tone > 0 ? Palette.Panel : Palette.Pale, MathF.Abs(tone) * .3f).Mix(Palette.Wash, joint * Math.Clamp(.34f + slow * .3f, .08f, .5f));
    }

    private SKColor Water(SKColor land, float share, float slow)
    {
        // A straight shore lies where the share is .5. The damp land comes first, then the water
        // from .475 on, and the lines along the edge last, so that they lie over both.
        var colour = land.Mix(shore, Smooth(.2f, .46f, share) * .75f);
        colour = colour.Mix(shallow.Mix(deep, Smooth(.52f, 1.02f, share + slow * .25f)), Smooth(.475f, .505f, share));
        colour = colour.Mix(Palette.Panel, Bump(share, .56f, .03f) * .5f);
        return colour.Mix(Palette.Mountain, Bump(share, .487f, .016f) * (.5f + slow * .5f));
    }

    /// <summary>The shadow between the clouds.</summary>
    private static SKColor Cloud(SKColor land, float share, float slow, float bent)
    {
        var mist = new SKColor(0xE6, 0xE6, 0xDF).Mix(new(0xB6, 0xC4, 0xC6), Smooth(.1f, .9f, .5f + bent * .7f + slow * .6f));
        return land.Mix(mist, Smooth(.5f, .58f, share));
    }

    /// <summary>How much of each kind of ground lies around a place, within about one and a half cells.</summary>
    private void Blend(float x, float y, Span<float> share)
    {
        // Keeps column and row within the map, so that the nine cells read below reach no further
        // than the ring.
        x = Math.Clamp(x, 0, view.Across - .001f);
        y = Math.Clamp(y, 0, view.Down - .001f);
        int column = (int)x, row = (int)y;
        float dx = x - column - .5f, dy = y - row - .5f;
        // The three weights add up to 1. In the middle of a cell they are .125, .75 and .125, and
        // on its border 0, .5 and .5. So a lone cell has a share of .5625 at its centre.
        Span<float> across = [.5f * (.5f - dx) * (.5f - dx), .75f - dx * dx, .5f * (.5f + dx) * (.5f + dx)];
        Span<float> down = [.5f * (.5f - dy) * (.5f - dy), .75f - dy * dy, .5f * (.5f + dy) * (.5f + dy)];
        for (var j = 0; j < 3; j++)
            for (var i = 0; i < 3; i++)
                share[(int)cells[(row + j) * (view.Across + 2) + column + i]] += across[i] * down[j];
    }

    /// <summary>
    /// Rises from 0 to 1 with a gentle start and end. The two limits must differ, or it divides by
    /// zero.
    /// </summary>
    private static float Smooth(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>
    /// 1 at the middle, falling evenly to 0 at a distance of wide on either side.
    /// </summary>
    private static float Bump(float value, float middle, float wide) =>
        MathF.Max(0, 1 - MathF.Abs(value - middle) / wide);

    /// <summary>
    /// 1 at each whole number and 0 from wide onwards: Joint(2.99, .02) is .5. Floor makes it work
    /// below zero too.
    /// </summary>
    private static float Joint(float value, float wide)
    {
        var part = value - MathF.Floor(value);
        return MathF.Max(0, 1 - MathF.Min(part, 1 - part) / wide);
    }

    /// <summary>
    /// Clamped before the cast, because a byte would wrap round. The result is opaque.
    /// </summary>
    private static SKColor Lighten(SKColor colour, float by) => new(
        (byte)Math.Clamp(colour.Red + by, 0, 255), (byte)Math.Clamp(colour.Green + by, 0, 255), (byte)Math.Clamp(colour.Blue + by, 0, 255));
}
