/*
 * Turns a scene into a bitmap by looking up the kind of each stroke in one table and calling the
 * painter found there. Strokes are painted in the order of the scene, each over the ones before,
 * so a scene has to list what is far away first. The painters share one View, which holds the
 * scene, the bitmap and the canvas. The inner Paint can also be called alone, to put one stroke on
 * another picture.
 */
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Landscape;

/// <summary>Paints a landscape line by line, from the back to the front.</summary>
public static class LandscapePainter
{
    /// <summary>
    /// The key is the word that a stroke carries as its Kind, matched with upper and lower case
    /// kept apart. The four ridges share one painter and differ only in a number that runs from 0
    /// for the far one to 1 for the front. A new kind needs just an entry here to be known and
    /// painted.
    /// </summary>
    private static readonly Dictionary<string, Action<View, Stroke>> Brushes = new()
    {
        ["sun"] = Sky.Sun,
        ["moon"] = Sky.Sun,
        ["clouds"] = Sky.Clouds,
        ["mist"] = Sky.Haze,
        ["birds"] = Sky.Birds,
        ["far"] = (view, stroke) => Ridge.Paint(view, stroke, 0),
        ["hills"] = (view, stroke) => Ridge.Paint(view, stroke, .4f),
        ["near"] = (view, stroke) => Ridge.Paint(view, stroke, .72f),
        ["front"] = (view, stroke) => Ridge.Paint(view, stroke, 1),
        ["water"] = Water.Paint,
        ["ground"] = Soil.Ground,
        ["paving"] = Floors.Paving,
        ["planks"] = Floors.Planks,
        ["bare"] = Floors.Bare,
        ["needles"] = Floors.Needles,
        ["rock"] = Soil.Rock,
        ["pine"] = Trees.Pine,
        ["willow"] = Trees.Willow,
        ["bamboo"] = Grasses.Bamboo,
        ["reeds"] = Grasses.Reeds,
        ["tree"] = Trees.Tree,
        ["pavilion"] = Houses.Pavilion,
        ["pagoda"] = Houses.Pagoda,
        ["hut"] = Houses.Hut,
        ["village"] = Houses.Village,
        ["bridge"] = Works.Bridge,
        ["town"] = Works.Town,
        ["dyke"] = Works.Dyke,
        ["boat"] = Boats.Boat,
        ["emptyboat"] = Boats.EmptyBoat,
        ["man"] = Boats.Man,
        ["child"] = Boats.Child,
        ["blossom"] = Boughs.Blossom,
        ["twig"] = Boughs.Twig,
        ["bough"] = Boughs.Bough,
        ["waterfall"] = Places.Waterfall,
        ["banner"] = Places.Banner,
        ["gate"] = Places.Gate,
        ["wall"] = Places.Wall,
        ["steps"] = Places.Steps,
        ["stakes"] = Places.Stakes,
        ["lighthouse"] = Places.Lighthouse,
        ["lamp"] = Lights.Lamp,
        ["lanterns"] = Lights.Lanterns,
        ["smoke"] = Lights.Smoke,
        ["knoll"] = Patches.Knoll,
        ["ripples"] = Patches.Ripples,
        ["tiger"] = Beasts.Tiger,
        ["ramparts"] = Strongholds.Ramparts,
        ["smithy"] = Yards.Smithy,
        ["stage"] = Strongholds.Stage,
        ["ruin"] = Yards.Ruin,
        ["granary"] = Yards.Granary,
        ["ropebridge"] = Strongholds.RopeBridge,
        ["pot"] = Yards.Pot,
        ["bowl"] = Keepsakes.Bowl,
        ["hook"] = Keepsakes.Hook,
        ["box"] = Chests.Box,
        ["pen"] = Keepsakes.Pen,
        ["stele"] = Memorials.Stele,
        ["shoes"] = Keepsakes.Shoes,
        ["rod"] = Fishing.Rod,
        ["washtub"] = Things.Washtub,
        ["table"] = Letters.Table,
        ["sheets"] = Letters.Sheets,
        ["sword"] = Things.Sword,
        ["haystack"] = Straw.Haystack,
        ["sleeper"] = Straw.Sleeper,
        ["sleepingwoman"] = Straw.SleepingWoman,
    };

    public static IEnumerable<string> Kinds => Brushes.Keys;

    /// <summary>
    /// Ask this before painting: the lookup in Paint throws a KeyNotFoundException for a kind that
    /// is not in the table.
    /// </summary>
    public static bool Knows(string kind) => Brushes.ContainsKey(kind);

    /// <summary>
    /// The caller owns the bitmap that comes back and has to dispose it; only the canvas is
    /// disposed here.
    /// </summary>
    public static SKBitmap Paint(Scene scene)
    {
        var sheet = scene.Clear ? Sheet.Paint(scene.Width, scene.Height, _ => { }) : Sky.Ground(scene);
        using var canvas = new SKCanvas(sheet);
        // The view gets both the bitmap and the canvas on it, so painters may set pixels directly
        // or draw, and both land in the same picture.
        var view = new View(scene, sheet, canvas);
        foreach (var stroke in scene.Strokes)
            Paint(view, stroke);
        // This comes after the strokes and so lies over them. A clear scene skips it, as it
        // skipped the sky at the start.
        if (!scene.Clear)
            Sky.Fall(view, new Dice(scene.Seed));
        return sheet;
    }

    /// <summary>Paints one line of a landscape onto a picture that is not a landscape itself.</summary>
    internal static void Paint(View view, Stroke stroke) => Brushes[stroke.Kind](view, stroke);
}
