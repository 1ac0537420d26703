using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>One thing of a map at its place, with all that is needed to paint it.</summary>
/// <param name="X">The place where the thing stands, in pixels.</param>
/// <param name="Wide">How many cells it covers from left to right.</param>
public readonly record struct Spot(Scene Scene, Dice Dice, float X, float Y, float Wide, float High, SKColor Colour, string Dye = "red")
{
    /// <summary>Adds the thing as one that stands, with a shadow so many pixels wide.</summary>
    public void Stand(float shadow, Action<SKCanvas> paint)
    {
        var (x, y) = (X, Y);
        Scene.Lie(canvas => Pen.Shadow(canvas, x, y, shadow, shadow * .34f));
        Scene.Stand(y, canvas =>
        {
            canvas.Save();
            canvas.Translate(x, y);
            paint(canvas);
            canvas.Restore();
        });
    }

    /// <summary>Adds the thing as one that lies flat on the ground or on the water.</summary>
    public void Lie(Action<SKCanvas> paint)
    {
        var (x, y) = (X, Y);
        Scene.Lie(canvas =>
        {
            canvas.Save();
            canvas.Translate(x, y);
            paint(canvas);
            canvas.Restore();
        });
    }

    /// <summary>Adds something that always moves, such as smoke, above this place or beside it.</summary>
    public void Stir(string kind, float aside = 0, float up = 0) => Scene.Stir(kind, X + aside, Y - up);

    public void Glow(float up, float reach) => Scene.Glow(X, Y - up, reach);
}

/// <summary>All things that a map's text can name.</summary>
public static class Things
{
    /// <summary>Only light on the ground. The hero can walk there.</summary>
    private const string Shine = "shine";

    private static readonly Dictionary<string, Action<Spot>> Painters = new()
    {
        [MapThing.Way] = _ => { },
        [MapThing.Passer] = _ => { },
        [Vault.Hole] = _ => { },
        [MapThing.Landing] = Yard.Landing,
        ["well"] = Yard.Well,
        ["jars"] = Yard.Jars,
        ["sacks"] = Yard.Sacks,
        ["silo"] = Yard.Silo,
        ["haystack"] = Yard.Haystack,
        ["herbs"] = Yard.Herbs,
        ["cart"] = Yard.Cart,
        ["logs"] = Yard.Logs,
        ["stumps"] = Yard.Stumps,
        ["table"] = Yard.Table,
        ["signpost"] = Yard.Signpost,
        ["smithy"] = Yard.Smithy,
        ["chimney"] = Yard.Chimney,
        ["racks"] = Yard.Racks,
        ["stall"] = Yard.NoodleStall,
        ["boat"] = Afloat.Boat,
        ["ferryman"] = Afloat.Ferryman,
        ["ship"] = Afloat.Ship,
        ["net"] = Afloat.Net,
        ["crane"] = Afloat.Crane,
        ["lamps"] = Afloat.Lamps,
        ["afloat"] = Afloat.River,
        [Shine] = spot => spot.Scene.Glow(spot.X, spot.Y, spot.Wide * MapView.Cell * .5f, spot.High / spot.Wide),
        ["embers"] = Rites.Embers,
        ["waterfall"] = Afloat.Waterfall,
        ["puddle"] = Afloat.Puddle,
        ["lantern"] = Rites.Lantern,
        ["fire"] = Rites.Fire,
        ["banner"] = Rites.Banner,
        ["flag"] = Rites.Flag,
        ["incense"] = Rites.Incense,
        ["bell"] = Rites.Bell,
        ["drum"] = Rites.Drum,
        ["statue"] = Rites.Lion,
        ["tablets"] = Rites.Tablets,
        ["hooks"] = Clues.Hooks,
        ["steps"] = Clues.Steps,
        ["stairs"] = Yard.Stairs,
        ["gate"] = Barriers.Gate,
        ["grave"] = Rites.Grave,
        ["cooking"] = Rites.Cooking,
        ["platform"] = Rites.Platform,
        ["altar"] = Rites.Altar,
        ["lighthouse"] = Rites.Lighthouse,
        ["rail"] = Barriers.Balustrade,
        ["cleft"] = Rites.Cleft,
        ["summit"] = Precipice.Summit,
        ["blossom"] = Flora.OldBlossom,
    };

    internal static readonly Dictionary<string, SKColor> Colours = new()
    {
        ["red"] = Palette.Cinnabar,
        ["jade"] = Palette.Jade,
        ["indigo"] = Palette.Indigo,
        ["gold"] = Palette.Gold,
        ["plum"] = Palette.Quality(4),
        ["ochre"] = Palette.Quality(5),
        ["ice"] = new(0xA9, 0xC3, 0xCE),
        ["paper"] = Palette.Panel,
        ["ink"] = Palette.Ink,
    };

    /// <summary>Things that do not block their cell: the hero can walk around or over them, or they lie on the water.</summary>
    private static readonly HashSet<string> Passable =
    [
        MapThing.Way, MapThing.Passer, MapThing.Landing, "boat", "ferryman", "ship", "lamps", "puddle", "lantern", "banner", "flag", "platform", "altar", "waterfall", "lighthouse", "hooks", "steps", "stairs", "signpost", "chimney", "grave", "gate", "rail", "summit", Vault.Hole,
    ];

    /// <summary>Whether the hero cannot walk on the thing's cell.</summary>
    public static bool Blocks(string kind) => kind != Shine && !Passable.Contains(kind);

    public static bool IsKnown(MapThing thing) =>
        Painters.ContainsKey(thing.Kind) && (thing.Colour.Length == 0 || Colours.ContainsKey(thing.Colour));

    public static void Place(Scene scene, MapThing thing)
    {
        var middle = scene.View.Middle(thing.X, thing.Y);
        Painters[thing.Kind](new(scene, scene.Dice.Split(), middle.X, middle.Y + 22, thing.Wide, thing.High, Colours.GetValueOrDefault(thing.Colour, Palette.Cinnabar), thing.Colour.Length > 0 ? thing.Colour : "red"));
    }

    public static void Place(Scene scene, string kind, SKPoint foot) =>
        Painters[kind](new(scene, scene.Dice.Split(), foot.X, foot.Y, 1, 1, Palette.Cinnabar));
}
