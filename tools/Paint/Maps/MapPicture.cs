using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>The whole picture of one map.</summary>
public static class MapPicture
{
    /// <param name="scale">1 is the size the game shows; small ones are painted small, not shrunk, and quickly done.</param>
    public static SKBitmap Paint(MapSource map, float scale = 1)
    {
        var view = new MapView(map);
        return Sheet.Paint((int)MathF.Round(view.Width * scale), (int)MathF.Round(view.Height * scale), canvas =>
        {
            canvas.Scale(scale);
            Paint(canvas, view, scale < .5f ? 8 : 2);
        });
    }

    private static void Paint(SKCanvas canvas, MapView view, int grain)
    {
        var map = view.Map;
        var soil = Soil.Named(map.Ground);
        var light = Light.Named(map.Light);
        // The seed leaves out the light: one place at different hours stays the same place.
        var dice = Dice.For(map.Seed);
        new Ground(view, soil, dice.Split()).Paint(canvas, grain);
        Details.Paint(canvas, view, soil, dice.Split());
        var scene = new Scene(view, dice.Split());
        new Planting(scene, soil, light).Run();
        foreach (var thing in map.Things)
            if (Things.IsKnown(thing))
                Things.Place(scene, thing);
        scene.Paint(canvas);
        light.Paint(canvas, dice.Split(), view.Width, view.Height, scene.Lamps);
    }
}
