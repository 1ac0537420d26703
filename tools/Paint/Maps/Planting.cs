/*
 * Walks over the cells of a map and turns each sign into painting work and effects that it hands
 * to the scene. Run goes from the top row down and from left to right, and Set chooses by sign:
 * houses go through Lot and Build, plants and rocks through Grow, terrace edges through Overlook.
 * Lot records the cells a house takes in built, and Run skips those. Random choices come from one
 * shared dice, so the order of the walk is part of the result. Grow takes its pictures from
 * stamps, which Paint fills through the static cache Known.
 */
using System.Collections.Concurrent;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Puts trees, mountains, houses and walls where the drawing of a map has their signs.</summary>
public sealed class Planting(Scene scene, Soil soil, Light light)
{
    /// <summary>
    /// Kinds is the number of different stamps for one sign, and of peaks. Beyond is how many cells
    /// the walk goes past each side of the picture, so columns and rows start at -2.
    /// </summary>
    private const int Cell = MapView.Cell, Kinds = 6, Beyond = 2;

    /// <summary>In pixels. A tree below a path or a house may reach so far up: it may touch them, but never hide them.</summary>
    private const float Overhang = Cell * 1.12f;

    /// <summary>Trees and rocks that are painted already. The other hours of a place and its small map use the same ones.</summary>
    private static readonly ConcurrentDictionary<string, Stamp> Known = [];

    private readonly MapView view = scene.View;
    /// <summary>
    /// A draw added or left out here shifts the later ones and so changes the rest of the planting.
    /// Work that should not disturb the others takes its own dice, from Split or from a seed made
    /// of the cell.
    /// </summary>
    private readonly Dice dice = scene.Dice.Split();
    private readonly Distance paths = new(scene.View);
    private readonly Dictionary<char, Stamp[]> stamps = [];
    /// <summary>
    /// Cells that belong to a house already. Lot must add them before Run reaches them, or one
    /// house would be built again from its own inner cells.
    /// </summary>
    private readonly HashSet<(int Column, int Row)> built = [];

    public void Run()
    {
        // Begins outside the picture, so that woods and houses do not end at its edge.
        for (var row = -Beyond; row < view.Down + Beyond; row++)
            for (var column = -Beyond; column < view.Across + Beyond; column++)
                if (!built.Contains((column, row)))
                    Set(column, row);
    }

    private void Set(int column, int row)
    {
        var sign = view.At(column, row);
        var middle = new SKPoint((column + .5f) * Cell, (row + .5f) * Cell);
        switch (sign)
        {
            case Terrain.Hall or Terrain.TiledHouse or Terrain.BrownHouse or Terrain.Cottage or Terrain.SunkenRoof or Terrain.Ruin or Terrain.Stall:
                Build(sign, Lot(sign, column, row));
                break;
            case Terrain.Wall or Terrain.Fence:
                var above = view.At(column, row - 1) == sign;
                // A wall counts as upright when the same sign is above or below it. It then passes
                // a house at its side without joining it, while a wall with neither neighbour runs
                // into the house.
                var upright = above || view.At(column, row + 1) == sign;
                bool left = Joins(column - 1, row, sign, upright), right = Joins(column + 1, row, sign, upright);
                // Joins accepts only the same sign or a house, so a joined neighbour with another
                // sign must be a house.
                var houses = (left && view.At(column - 1, row) != sign, right && view.At(column + 1, row) != sign);
                var own = dice.Split();
                scene.Stand(middle.Y + 14, canvas =>
                {
                    if (sign == Terrain.Wall)
                        Barriers.Wall(canvas, own, middle, left, right, above, houses);
                    else
                        Barriers.Fence(canvas, own, middle, left, right, above);
                });
                break;
            case Terrain.Stakes:
                var cut = dice.Split();
                // Only stakes in a column of their own are drawn along it. A single cell, a row
                // and a corner all fall to the other drawing.
                var alongside = view.At(column - 1, row) != sign && view.At(column + 1, row) != sign && (view.At(column, row - 1) == sign || view.At(column, row + 1) == sign);
                scene.Stand(middle.Y + 30, canvas =>
                {
                    if (alongside)
                        Barriers.StakesAlong(canvas, cut, middle);
                    else
                        Barriers.Stakes(canvas, cut, middle);
                });
                break;
            case Terrain.Planks when view.Map.Ground != "planks":
                // Over an abyss the rock of the terrace is handed over before the planks that
                // start on it.
                if (view.IsAbyss(column, row))
                    Overlook(column, row);
                scene.Lie(canvas => Jetty(canvas, column, row));
                break;
            case Terrain.Goods:
                Things.Place(scene, dice.Chance(.5f) ? "sacks" : "jars", new(middle.X, middle.Y - 20));
                Things.Place(scene, dice.Chance(.5f) ? "sacks" : "logs", new(middle.X, middle.Y + 38));
                break;
            case Terrain.Cloud:
                Overlook(column, row);
                break;
            case Terrain.Cliff:
                Grow(sign, column, row, 1, 30, .8f, 1.02f);
                if (view.At(column, row + 1) == sign)
                    Haze(column, row, 1);
                break;
            case Terrain.Rock:
                // Large rocks stand only at the edge of a mountain, and higher ones behind them.
                Grow(light.IsBuried || paths.Of(column, row) < 2 ? sign : Terrain.Cliff, column, row, 1, 22, .86f, 1.02f);
                break;
            // The test holds when column and row differ by a multiple of three, which gives one
            // cell in three, in diagonals. Place and test come from the cell alone and use no
            // dice. Column 4, row 1 gives 33, so it has a wave, moved by 201 % 70 - 35 = 26 across
            // and 177 % 60 - 30 = 27 down.
            case Terrain.Water when (column * 7 + row * 5) % 3 == 0:
                scene.Stir("wave", middle.X + (column * 37 + row * 53) % 70 - 35, middle.Y + (column * 29 + row * 61) % 60 - 30);
                break;
            case Terrain.Reeds:
                Grow(sign, column, row, 2, 34, .7f, .92f);
                break;
            case Terrain.Bush:
                Grow(' ', column, row, 4, 34, .8f, 1.15f);
                break;
            case Terrain.Tree or Terrain.Pine or Terrain.Bamboo or Terrain.Blossom or Terrain.Ginkgo or Terrain.Dead:
                // Two trees share a cell unless the one above it is open, where a single tree
                // stands. Bushes follow as undergrowth, though not under dead trees.
                Grow(sign, column, row, view.IsOpen(column, row - 1) ? 1 : 2, 26, .82f, 1.06f);
                if (sign != Terrain.Dead)
                    Grow(' ', column, row, 2, 46, .7f, 1.05f);
                if (IsFar(column, row))
                    Haze(column, row, .5f);
                break;
        }
    }

    /// <summary>The edge of a terrace above the clouds.</summary>
    private void Overlook(int column, int row)
    {
        var lip = soil.Second.Mix(soil.Blade, .45f);
        // For side -1 the cell to the right must be ground, so the clouds lie to the left of the
        // terrace. A plank cell gets no side rock, as its sign is not a cloud.
        foreach (var side in new[] { -1, 1 })
            if (!view.IsAbyss(column - side, row) && view.At(column, row) == Terrain.Cloud)
            {
                // The seed is made from cell and side, so both edges of one cell differ and the
                // shared dice does not move.
                var own = new Dice((uint)(column * 7919 + row * 104729 + side));
                scene.Lie(canvas => Precipice.Side(canvas, own, column, row, side, Granite, lip));
            }
        // With abyss above as well there is no ground for the front to hang from.
        if (view.IsAbyss(column, row - 1))
            return;
        var (face, deep) = (dice.Split(), view.IsAbyss(column, row + 1) ? 1f : .7f);
        scene.Lie(canvas =>
        {
            canvas.Save();
            // Pillars can be wider than their place in the cell allows, so the clip holds them to
            // this column, from the top of the picture to its bottom.
            if (view.At(column, row) == Terrain.Planks) // the planks of a bridge begin here and must not be covered
                canvas.ClipRect(SKRect.Create(column * Cell, 0, Cell, view.Height));
            Precipice.Front(canvas, face, column, row, deep, Granite, lip);
            canvas.Restore();
        });
    }

    /// <summary>Whether a wall ends at the house in this cell. It does not if it only runs past it.</summary>
    private bool Joins(int column, int row, char sign, bool upright)
    {
        var beside = view.At(column, row);
        // The and binds before the or: the same sign joins in both cases, a house only when the
        // wall is not upright. Cottages and stalls are not joined.
        return beside == sign || !upright && beside is Terrain.Hall or Terrain.TiledHouse or Terrain.BrownHouse;
    }

    /// <summary>
    /// The largest rectangle of this sign that begins here. It is at most five cells wide, so that a long row of signs becomes several
    /// houses.
    /// </summary>
    private SKRect Lot(char sign, int column, int row)
    {
        bool Free(int x, int y) => x < view.Across + Beyond && y < view.Down + Beyond && view.At(x, y) == sign && !built.Contains((x, y));
        // Five is the limit for ordinary houses and stalls. Halls and ruins may take twelve cells,
        // sunken roofs only three.
        var widest = sign is Terrain.Hall or Terrain.Ruin ? 12 : sign == Terrain.SunkenRoof ? 3 : 5;
        var run = 1;
        while (Free(column + run, row))
            run++;
        // Both divisions round up, which shares a long row out evenly. A run of 7 with a limit of
        // 5 gives 2 houses, so this one is 4 wide; the next call finds 3 free cells and takes them
        // all, where plain cutting would leave 5 and 2.
        var houses = (run + widest - 1) / widest;
        var wide = (run + houses - 1) / houses;
        var high = 1;
        // A further row is taken only if it is free over the whole width, up to three rows.
        while (high < 3 && Enumerable.Range(column, wide).All(x => Free(x, row + high)))
            high++;
        for (var y = row; y < row + high; y++)
            for (var x = column; x < column + wide; x++)
                built.Add((x, y));
        return new(column * Cell, row * Cell, (column + wide) * Cell, (row + high) * Cell);
    }

    private void Build(char sign, SKRect lot)
    {
        // The dice is split before any branch, so a house of any sign takes one split from the
        // shared dice. The ground shadow is left out for sunken roofs, and smoke depends on
        // whether column plus row of the lot's first cell is even.
        var own = dice.Split();
        if (sign != Terrain.SunkenRoof)
            scene.Lie(canvas => Pen.Shadow(canvas, lot.MidX + 16, lot.Bottom - 26, lot.Width * .54f, 52, .5f));
        if (sign == Terrain.Stall)
            scene.Stand(lot.Bottom, canvas => Market.Stall(canvas, own, lot), 44);
        else
            scene.Stand(lot.Bottom, canvas => Houses.Paint(canvas, own, sign, lot, light.HasWindows), sign is Terrain.SunkenRoof or Terrain.Ruin ? 0 : lot.Height * .6f);
        // Every second cottage has smoke over its chimney.
        if (sign == Terrain.Cottage && (int)(lot.Left / Cell + lot.Top / Cell) % 2 == 0)
            scene.Stir("smoke", lot.Left + lot.Width * .66f, lot.Top + 6);
        if (sign is not (Terrain.SunkenRoof or Terrain.Ruin) && light.HasWindows)
            scene.GlowFromDoor(lot.MidX, lot.Bottom - 24, MathF.Min(230, lot.Width * .6f), lot.Bottom);
    }

    /// <summary>Far from all paths. There trees are larger, and mist hangs between them.</summary>
    private bool IsFar(int column, int row) => paths.Of(column, row) > 2;

    /// <summary>Mist between one row of mountains and the next, thicker far from all paths.</summary>
    private void Haze(int column, int row, float share)
    {
        var own = new Dice((uint)(column * 7919 + row * 104729));
        // Distance 0 starts at .42 and distance 2 at .72; from distance 4 on the limit of .92
        // holds. Chance, share and the lack of daylight can only thin it further.
        var strength = Math.Clamp(.42f + paths.Of(column, row) * .15f, 0, .92f) * own.Between(.45f, 1) * share * (light.Daylight > 0 ? 1 : .6f);
        for (var i = 0; i < 2; i++)
        {
            // These are declared inside the loop so that each callback keeps the numbers of its
            // own cloud.
            float x = (column + own.Next()) * Cell, y = (row + own.Between(.5f, .86f)) * Cell, wide = own.Between(120, 250), high = own.Between(38, 74);
            scene.Hang((row + .92f) * Cell, canvas => Wash.Cloud(canvas, x, y, wide, high, Palette.Panel.Mix(light.Wash, .35f).Fade(strength)));
        }
    }

    private void Grow(char sign, int column, int row, int count, float spread, float small, float large)
    {
        // The first use of a sign paints all its kinds at once, which takes that many rolls from
        // the dice. Later cells only pick among them.
        if (!stamps.TryGetValue(sign, out var choice))
            stamps[sign] = choice = Enumerable.Range(0, Kinds).Select(_ => Paint(sign)).ToArray();
        var open = view.IsOpen(column, row - 1) || view.At(column, row - 1) is Terrain.Hall or Terrain.TiledHouse or Terrain.BrownHouse or Terrain.Cottage;
        var isFar = IsFar(column, row) && sign is not (' ' or Terrain.Reeds or Terrain.Rock);
        for (var i = 0; i < count; i++)
        {
            var stamp = dice.Pick(choice);
            var size = dice.Between(small, large);
            // Next to open ground or a house the scale is cut so that height times scale stays
            // within Overhang.
            if (open)
                size = MathF.Min(size, Overhang / stamp.Height);
            // The things are spread evenly first and then shaken: two start a quarter of a cell
            // left and right of the middle, four at .375 and .125 on both sides.
            var x = (column + .5f + (i - (count - 1) * .5f) / count) * Cell + dice.Between(-spread, spread) * .8f;
            var y = (row + .86f) * Cell + dice.Between(-spread, spread * .3f);
            var isMirrored = dice.Chance(.5f);
            // The skip comes after the draws above, so a thing left out still uses its numbers.
            // Far away, cliffs remain only where column plus row is even, and other signs keep
            // their first thing.
            if (isFar && (sign == Terrain.Cliff ? (column + row) % 2 != 0 : i > 0))
                continue;
            if (isFar)
            {
                // The height allowed grows with the distance: at distance 3 it is two cells plus
                // Overhang.
                var room = (paths.Of(column, row) - 1) * Cell + Overhang;
                // Adding a multiple of Kinds does not change the remainder, but keeps the index
                // from being negative outside the picture, where the sum can be -16.
                stamp = sign == Terrain.Cliff ? Peaks[(column * 5 + row * 3 + Kinds * Beyond * Cell) % Kinds] : stamp;
                // A tree at distance 3 grows by 1.35, and from distance 5 on by 1.55, unless the
                // room is less.
                size = MathF.Min(sign == Terrain.Cliff ? size * .92f : size * (1.05f + .1f * MathF.Min(5, paths.Of(column, row))), room / stamp.Height);
            }
            if (sign is not (' ' or Terrain.Reeds or Terrain.Bush))
                scene.Lie(canvas => Pen.Shadow(canvas, x, y, 62, 22, .4f));
            // Mirroring reaches Set only through the sign of this number.
            var turned = isMirrored ? size : -size;
            scene.Stand(y, canvas => stamp.Set(canvas, x, y, turned));
        }
    }

    private SKColor Granite => view.Map.Ground == "snow" ? new(0xC9, 0xCE, 0xD0) : new(0xA6, 0x9F, 0x8E);

    /// <summary>Mountains in the background. They have random numbers of their own.</summary>
    private Stamp[] Peaks => field ??= [.. Enumerable.Range(0, Kinds).Select(kind => $"peak {view.Map.Seed} {kind}")
        .Select(name => Known.GetOrAdd($"{name} {view.Map.Ground}", _ => Stone.Peak(Dice.For(name), Granite.Mix(Palette.Panel, .16f))))];

    private Stamp Paint(char sign)
    {
        var roll = dice.Roll();
        // Granite depends on the ground, so the ground is part of the key; anything else that
        // comes to shape a stamp has to be added there too. When two threads miss at once both may
        // paint, but one result is kept for both.
        return Known.GetOrAdd($"{sign} {roll} {view.Map.Ground}", _ => Paint(sign, new(roll)));
    }

    private Stamp Paint(char sign, Dice own) => sign switch
    {
        ' ' => Flora.Bush(own, soil.Second.Mix(Palette.Panel, .15f), soil.Blade.Mix(Palette.Mountain, .4f)),
        Terrain.Cliff => Stone.Crag(own, Granite),
        Terrain.Rock => Stone.Boulder(own, Granite),
        _ => Flora.Paint(sign, own),
    };

    private void Jetty(SKCanvas canvas, int column, int row)
    {
        float left = column * Cell, top = row * Cell;
        // The planks reach 10 over the cell's edge towards other planks or open ground, which
        // closes the joint, and stop 8 short of it elsewhere.
        var from = view.At(column - 1, row) == Terrain.Planks || view.IsOpen(column - 1, row) ? -10f : 8f;
        var to = view.At(column + 1, row) == Terrain.Planks || view.IsOpen(column + 1, row) ? Cell + 10f : Cell - 8f;
        Pen.Rect(canvas, new(left + from, top + 10, left + to, top + Cell + 8), new SKColor(0x25, 0x30, 0x32).Fade(view.IsAbyss(column, row) ? .16f : .4f), 0);
        // Eight planks of height 14 start 15 apart, so a gap of 1 shows the dark shape below. They
        // run from 4 above the cell's top to 115 below it.
        for (var i = 0; i < 8; i++)
        {
            var y = top - 4 + i * 15;
            Pen.Rect(canvas, new(left + from + dice.Between(-3, 3), y, left + to + dice.Between(-3, 3), y + 14), Pen.Wood.Mix(Palette.Paper, dice.Between(.1f, .42f)), 2);
        }
        foreach (var x in new[] { left + from + 6, left + to - 6 })
            Pen.Line(canvas, new(x, top), new(x, top + Cell), 4, Pen.DarkWood.Fade(.7f));
    }
}
