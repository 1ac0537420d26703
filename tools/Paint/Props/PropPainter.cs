/*
 * Turns a table of ids and painters into two lists of pictures, one for the map and one in round
 * frames. Paint sets up a small scene for one thing, lets the painter draw into it through a Spot,
 * and renders it to a bitmap. Portrait calls the same Paint and fits the result into a disc. The
 * dice are made from the id in both cases, so the map picture and the portrait come from the same
 * start.
 */
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using SkiaSharp;

namespace Mofeng.Paint.Props;

/// <summary>
/// Things that appear and disappear with the story, or that the hero can use. For each there is a picture "thing_ID" for the map, painted
/// like the rest of it, and "img_npc_ID", the same in a round frame.
/// </summary>
public static class PropPainter
{
    /// <summary>In pixels: how far the picture goes on below the place where the thing stands.</summary>
    public const int Below = 30;

    /// <summary>
    /// The foot of a thing is at x 140 and y 240 on this sheet, so a painter has 240 pixels above
    /// it and 140 to each side before its drawing is cut off.
    /// </summary>
    private const int Width = 280, Height = 270, PortraitSize = 256;

    /// <summary>
    /// Each id should be listed once, because it names both pictures and also feeds the dice;
    /// things that share a painter can therefore still differ in their random details. Painters
    /// that need more than a Spot are wrapped in a lambda. This field must stay above All: static
    /// fields are set in the order of the text, and All would otherwise find null here and the
    /// class would fail to load.
    /// </summary>
    private static readonly (int Id, Action<Spot> Paint)[] Table =
    [
        (25001, Signs.HangingBell), (25008, Signs.Board), (25045, Rites.Bell),
        (25002, Plants.Reeds), (25197, Plants.Thicket), (25003, Plants.Yarrow), (25006, Plants.Mugwort), (25007, Plants.Orchid), (25039, Plants.Climber),
        (25040, Plants.Dendrobium), (25038, Plants.Lotus), (25099, Plants.Lotus),
        (25009, Heaps.Ore), (25010, Heaps.Coal), (25035, Heaps.Blocks), (25036, Heaps.Iron), (25037, Heaps.Timber), (25046, Heaps.Inkstone),
        (25004, Workplaces.FishingSeat), (25005, Workplaces.Furnace), (25032, Workplaces.Pavilion), (25033, Workplaces.Kitchen), (25034, Workplaces.Shed),
        (25041, Keepsakes.LampStone), (25042, Keepsakes.Mooring), (25204, Keepsakes.MooringInUse), (25043, Keepsakes.Coffin), (25044, Keepsakes.Cairn),
        (25047, Household.WritingDesk), (25048, Leavings.LampPost), (25049, Mementos.Washtub), (25050, Mementos.Box), (25053, Mementos.Lamp), (25060, Mementos.Lamp),
        (25026, Mementos.CrookedLamp), (25027, spot => Mementos.Lamps(spot, 9)), (25028, spot => Mementos.Lamps(spot, 11)),
        (25029, spot => Mementos.Lamps(spot, 13)), (25030, spot => Mementos.Lamps(spot, 13)),
        (25054, Mementos.Brushes), (25055, Mementos.DarkLamp), (25056, Rites.Tablets), (25057, Rites.Tablets), (25058, Mementos.Page), (25059, Mementos.Shoes),
        (25061, Household.Ledger), (25062, Household.Ledger), (25063, Household.Ledger), (25064, Household.Tea), (25065, Household.Wreck), (25066, spot => Household.Table(spot, new(-12, -61), new(16, -60), new(-19, -47), new(12, -46))),
        (25067, Traces.Stools), (25068, Traces.Packet), (25069, Traces.Bolt), (25070, Traces.Rock), (25071, Traces.Weight), (25072, Heaps.Blocks),
        (25073, Traces.Rope), (25074, Traces.Threshold), (25075, Traces.Poster), (25076, Traces.Gauge), (25077, Mementos.DarkLamp), (25078, Traces.Boots),
        (25079, Mementos.StoneWithName), (25230, Mementos.StoneWithShoes), (25080, Household.Ledger), (25081, Mementos.Page), (25082, Afloat.Net), (25083, Traces.Footprints),
        (25084, Mementos.BoxOfNotes), (25085, Traces.Chair), (25086, Traces.LooseStone), (25087, Traces.Cat), (25088, Traces.BeardedPoster), (25089, Traces.Pipe), (25090, Traces.EightOnTable), (25091, Leavings.CarriedLadder), (25092, Traces.Pot), (25093, Traces.Slab),
        (25094, spot => Household.Door(spot, "一")), (25095, spot => Household.Door(spot, "四")), (25096, spot => Household.Door(spot, "七")), (25097, spot => Household.Chessboard(spot, 14)),
        (25124, spot => Household.Chessboard(spot, 9)), (25125, spot => Household.Chessboard(spot, 4)), (25126, spot => Household.Chessboard(spot, 1)), (25123, Leavings.Cell), (25127, Leavings.Dinner), (25128, Leavings.OneStool),
        (25137, Household.LastDoor), (25138, Leavings.Strewn), (25139, Leavings.PropUp),
        (25111, Traces.InkSlab), (25112, Traces.InkSlab), (25113, Traces.InkSlab), (25114, Traces.SevenSheets), (25115, Traces.LastSheet), (25116, Traces.EightSheets),
        (25098, Leavings.Bowls), (25100, spot => Leavings.Vase(spot, 2)), (25193, spot => Leavings.Vase(spot, 1)), (25101, Leavings.SquareHeap), (25102, Leavings.CupOnSheet), (25103, Leavings.Chests),
        (25104, Leavings.Altar), (25105, Mementos.Lamp), (25106, Leavings.SignedTable), (25108, Leavings.Hook), (25110, Leavings.Meal),
        (25160, Leavings.ColdAltar), (25161, Leavings.WarmStone), (25162, Leavings.Dinner), (25132, Traces.LongTable), (25133, Traces.SevenOnTable),
        (25117, Leavings.ShutBox), (25118, Traces.InkSlab), (25119, Leavings.InkPrint), (25121, Signs.Right), (25122, Mementos.Shoes), (25120, spot => Household.Table(spot, new(-14, -54), new(14, -52))),
        (25140, Leavings.IronOnAnvil), (25147, Leavings.HookOnAnvil), (25196, Leavings.WeightOnAnvil), (25203, Leavings.BladeOnAnvil), (25141, Leavings.Kite), (25202, Leavings.KiteAloft), (25142, Leavings.Crates), (25143, Heaps.KeptOre), (25144, Household.Ledger),
        (25146, Traces.WayOut), (25200, Leavings.WetStroke), (25201, Stable.Horse), (25210, Household.Desk),
        (25211, spot => Leavings.DrawnDrum(spot, sun: false)), (25212, spot => Leavings.DrawnDrum(spot, sun: true)),
        (25180, Traces.ShutStone), (25181, Mementos.BoxWithWick), (25182, Leavings.CupAlone), (25183, Household.DoorToWall), (25184, Household.DoorToHand),
        (25185, Household.DoorToPicture), (25186, Mementos.SillLamp), (25187, Mementos.DarkSillLamp), (25188, Leavings.InkPrintOutside), (25189, Workplaces.SeatWithoutRod),
        (25011, Signs.Left), (25012, Signs.Left), (25013, Signs.Left), (25014, Signs.Right), (25015, Signs.Right), (25016, Signs.Left),
        (25017, Signs.Right), (25018, Signs.Left), (25019, Signs.Left), (25020, Signs.Right), (25021, Workplaces.SunkenDoor), (25022, Signs.Ferry),
        (25023, Signs.Left), (25024, Signs.Right), (25025, Signs.Left), (25109, Signs.Right),
    ];

    /// <summary>
    /// Built once, with the map pictures first and then the portraits in the same order. The
    /// entries hold functions, so the bitmaps are made when a function is called, not by building
    /// the list; each call paints the thing again.
    /// </summary>
    public static IReadOnlyList<Picture> All { get; } =
    [
        .. Table.Select(thing => new Picture($"thing_{thing.Id}", "", () => Sheet.WithoutTop(Paint(thing.Id, thing.Paint)))),
        .. Table.Select(thing => new Picture($"img_npc_{thing.Id}", "", () => Portrait(thing.Id, thing.Paint))),
    ];

    /// <summary>
    /// Paints the thing again instead of taking the map picture, and disposes of that bitmap once
    /// it has been copied onto the disc.
    /// </summary>
    private static SKBitmap Portrait(int id, Action<Spot> paint) => Sheet.Paint(PortraitSize, PortraitSize, canvas =>
    {
        // A radius of 123 leaves 5 pixels around the disc, enough for the outer half of the rim,
        // which is 3 wide.
        const float middle = PortraitSize / 2f, reach = middle - 5;
        using var disc = new SKPath();
        disc.AddCircle(middle, middle, reach);
        Wash.Fill(canvas, disc, Palette.Panel.Mix(Palette.Pale, .3f), 0, .5f);
        using var thing = Sheet.WithoutTop(Paint(id, paint));
        canvas.Save();
        // The clip cuts off whatever sticks out of the disc. It is undone by Restore before the
        // rim is drawn, or the rim would lose its outer half.
        canvas.ClipPath(disc, SKClipOperation.Intersect, true);
        // Low things grow by at most 1.5, and from a height of about 133 the limit is 200 pixels:
        // a height of 100 gives 1.5, one of 250 gives .8. Width plays no part, so a wide thing can
        // lose its sides to the clip.
        var size = MathF.Min(1.5f, 200f / thing.Height);
        // With the origin moved to the middle before scaling, the offsets below count in pixels of
        // the thing's own picture.
        canvas.Translate(middle, middle);
        canvas.Scale(size);
        using var picture = SKImage.FromBitmap(thing);
        // The lowest Below rows lie under the foot, so the picture is moved down by half of that
        // to centre the part above it. At a height of 200 the top comes to -85 and the foot to 85.
        canvas.DrawImage(picture, -thing.Width / 2f, -thing.Height / 2f + Below / 2f, new SKSamplingOptions(SKCubicResampler.Mitchell));
        canvas.Restore();
        using var rim = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = Palette.Ink.Fade(.7f) };
        canvas.DrawCircle(middle, middle, reach, rim);
    });

    /// <summary>
    /// Renders one thing on its own sheet, using the same Scene and Spot that painters expect on a
    /// map.
    /// </summary>
    private static SKBitmap Paint(int id, Action<Spot> paint) => Sheet.Paint(Width, Height, canvas =>
    {
        // The text holds only the id, so changing an id also changes the look of a thing that uses
        // dice.
        var dice = Dice.For($"thing{id}");
        // A Scene needs a map, so a tiny one is parsed just for this; the thing's place comes from
        // the Spot, not from that map.
        var scene = new Scene(new MapView(MapSource.Parse("thing", "5 .")), dice);
        // This point becomes 0, 0 for the painter. The thing gets dice split off from those of the
        // scene.
        paint(new(scene, dice.Split(), Width / 2f, Height - Below, 1, 1, Palette.Cinnabar));
        // Must come after the painter, which passes its drawing to the scene by way of the Spot
        // and never sees this canvas directly.
        scene.Paint(canvas);
    });
}
