using System.Globalization;
using System.Text;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Paints the whole picture of a map.</summary>
public static class MapPicture
{
    /// <summary>How many units of the game's map one pixel of the picture is.</summary>
    private const float Unit = .01f;

    /// <param name="scale">
    /// 1 is the size in the game. A smaller picture is painted small from the start, which is faster than to shrink it.
    /// </param>
    /// <param name="still">Whether to paint the things that the game itself moves as well.</param>
    public static SKBitmap Paint(MapSource map, float scale = 1, bool still = true)
    {
        var view = new MapView(map);
        return Sheet.Paint((int)MathF.Round(view.Width * scale), (int)MathF.Round(view.Height * scale), canvas =>
        {
            canvas.Scale(scale);
            Paint(canvas, view, scale < .5f ? 8 : 2, still);
        });
    }

    /// <summary>
    /// The file about what moves on a map: first the colour of the air and the weather; then for each moving thing its kind and the lower
    /// left corner of its picture; and for each lamp its place and how far it lights people. All numbers are in units of the game's map.
    /// </summary>
    public static string Moving(MapSource map)
    {
        var view = new MapView(map);
        var light = Light.Named(map.Light);
        var dice = Dice.For(map.Seed);
        dice.Split(); // the dice of the ground
        dice.Split(); // and those of the grass
        var text = new StringBuilder($"{light.Wash.Red:X2}{light.Wash.Green:X2}{light.Wash.Blue:X2} {light.Weather.ToString().ToLowerInvariant()}\n");
        using var scene = Place(view, dice.Split(), light, still: false);
        foreach (var (kind, foot) in scene.Moving)
            text.Append(CultureInfo.InvariantCulture, $"{kind} {PlaceOf(foot + Stirring.Corner(kind))}\n");
        if (light.Lamps > 0)
            foreach (var (spot, reach, _, _) in scene.Lamps)
                text.Append(CultureInfo.InvariantCulture, $"lamp {PlaceOf(spot)} {reach * light.Lamps * Unit:0.##}\n");
        // At another hour of the story nobody walks in the streets.
        foreach (var passer in map.Things.Where(thing => thing.Kind == MapThing.Passer && !map.IsHour))
            text.Append(CultureInfo.InvariantCulture, $"{passer.Kind} {passer.X} {passer.Y} {passer.Wide}\n");
        return text.ToString();

        string PlaceOf(SKPoint spot) => FormattableString.Invariant(
            $"{spot.X * Unit + (MapSource.MarginX - MapView.SideFrame) * 1.2f:0.##} {(view.Height - spot.Y) * Unit + (MapSource.MarginY - MapView.UpperFrame) * 1.2f:0.##}");
    }

    private static void Paint(SKCanvas canvas, MapView view, int grain, bool still)
    {
        var map = view.Map;
        var soil = Soil.Named(map.Ground);
        var light = Light.Named(map.Light);
        // The seed does not depend on the hour, so that a place has the same trees and stones at all hours.
        var dice = Dice.For(map.Seed);
        new Ground(view, soil, dice.Split()).Paint(canvas, grain);
        Details.Paint(canvas, view, soil, dice.Split());
        using var scene = Place(view, dice.Split(), light, still);
        var air = dice.Split();
        scene.Paint(canvas, light.Daylight > 0 ? new(view, dice.Split(), light.Daylight) : null);
        if (light.IsBuried)
            Vault.Close(canvas, view, dice.Split());
        light.Paint(canvas, air, scene, still);
        foreach (var hole in map.Things.Where(thing => thing.Kind == Vault.Hole))
            Vault.Shaft(canvas, view.Middle(hole.X, hole.Y));
    }

    private static Scene Place(MapView view, Dice dice, Light light, bool still)
    {
        var scene = new Scene(view, dice, still);
        new Planting(scene, Soil.Named(view.Map.Ground), light).Run();
        foreach (var thing in view.Map.Things)
            if (Things.IsKnown(thing))
                Things.Place(scene, thing);
        return scene;
    }
}
