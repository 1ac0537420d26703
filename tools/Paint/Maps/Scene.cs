using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A light at night, and how far it reaches, in pixels.</summary>
/// <param name="Flat">
/// How high its circle of light is compared with its width: 1 for a light in the air, less when it lies on the ground.
/// </param>
/// <param name="Foot">
/// For light from a door, where the house touches the ground: buildings further down the map stand between it and the viewer, and stay
/// dark. A lamp in the open lights everything.
/// </param>
public readonly record struct Lamp(SKPoint Spot, float Reach, float Flat = 1, float Foot = float.PositiveInfinity);

/// <summary>Everything that stands on a map. It is painted from the back to the front.</summary>
/// <param name="still">Whether to paint moving things as well, each at one moment of its movement.</param>
public sealed class Scene(MapView view, Dice dice, bool still = true) : IDisposable
{
    /// <summary>The depth that marks smoke and flames, which throw no shadow.</summary>
    private const float Airy = -1;

    private readonly List<(float Foot, float Deep, Action<SKCanvas> Paint)> pieces = [];
    private readonly List<Action<SKCanvas>> flat = [];
    private readonly List<Lamp> lamps = [];
    private readonly List<(string, SKPoint)> stirring = [];
    private readonly List<(float Foot, SKPicture Shape)> buildings = [];

    public MapView View => view;
    public Dice Dice => dice;
    public IReadOnlyList<Lamp> Lamps => lamps;

    /// <summary>The things that the game moves, with the places where they stand.</summary>
    public IReadOnlyList<(string Kind, SKPoint Foot)> Moving => stirring;

    /// <param name="foot">
    /// Where the thing touches the ground, in pixels from the top. What stands lower in the picture covers what stands above.
    /// </param>
    /// <param name="deep">How far the thing reaches back from there. Its shadow is as deep.</param>
    public void Stand(float foot, Action<SKCanvas> paint, float deep = 0) => pieces.Add((foot, deep, paint));

    /// <summary>Adds mist or smoke. It is painted among the standing things, but has no shadow.</summary>
    public void Hang(float foot, Action<SKCanvas> paint) => pieces.Add((foot, Airy, paint));

    /// <summary>Adds something flat, such as a puddle or planks. It is painted before everything that stands.</summary>
    public void Lie(Action<SKCanvas> paint) => flat.Add(paint);

    public void Glow(float x, float y, float reach, float flat = 1) => lamps.Add(new(new(x, y), reach, flat));

    /// <summary>Adds light that falls out of a house.</summary>
    /// <param name="foot">Where the house touches the ground.</param>
    public void GlowFromDoor(float x, float y, float reach, float foot) => lamps.Add(new(new(x, y), reach, Foot: foot));

    /// <summary>The buildings between a lamp and the viewer. Known only after the scene was painted.</summary>
    public IReadOnlyList<SKPicture> InFrontOf(Lamp lamp) => [.. buildings.Where(building => building.Foot > lamp.Foot).Select(building => building.Shape)];

    /// <summary>Adds a thing that always moves.</summary>
    public void Stir(string kind, float x, float y)
    {
        stirring.Add((kind, new(x, y)));
        if (still)
            Hang(kind == "smoke" ? y + view.Height : y, canvas => Stirring.Hold(canvas, kind, x, y));
    }

    /// <param name="sun">Null at night.</param>
    public void Paint(SKCanvas canvas, Sunshine? sun = null)
    {
        foreach (var paint in flat)
            paint(canvas);
        // Each thing is drawn once and then used again: for its shadow, for itself, and against the light of doors. A second drawing would
        // get other random numbers and look different.
        var drawn = pieces.OrderBy(piece => piece.Foot).Select(piece => (piece.Foot, piece.Deep, Shape: Draw(piece.Paint))).ToList();
        sun?.Light(canvas);
        sun?.Shadows(canvas, drawn.Where(piece => piece.Deep != Airy));
        foreach (var (foot, deep, shape) in drawn)
        {
            canvas.DrawPicture(shape);
            if (deep > 0)
                buildings.Add((foot, shape));
            else
                shape.Dispose();
        }
        sun?.Shade(canvas);
    }

    public void Dispose()
    {
        foreach (var (_, shape) in buildings)
            shape.Dispose();
        buildings.Clear();
    }

    private SKPicture Draw(Action<SKCanvas> paint)
    {
        using var recorder = new SKPictureRecorder();
        paint(recorder.BeginRecording(new(-MapView.Cell * 3, -MapView.Cell * 3, view.Width + MapView.Cell * 3, view.Height + MapView.Cell * 3)));
        return recorder.EndRecording();
    }
}
