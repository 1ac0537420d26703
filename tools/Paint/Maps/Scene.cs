using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>A light at night, and how far it reaches.</summary>
/// <param name="Flat">1 for a light in the air; less where it lies on the ground.</param>
/// <param name="Foot">Where the door stands that it comes from: buildings in front of the door turn their backs to it. Lamps in the open light everything.</param>
public readonly record struct Lamp(SKPoint Spot, float Reach, float Flat = 1, float Foot = float.PositiveInfinity);

/// <summary>Everything that stands on a map, to be painted from the back to the front.</summary>
/// <param name="still">Nobody will move what moves: it is painted as it is at one moment.</param>
public sealed class Scene(MapView view, Dice dice, bool still = true) : IDisposable
{
    /// <summary>As deep as smoke and flames are, which throw no shadow.</summary>
    private const float Airy = -1;

    private readonly List<(float Foot, float Deep, Action<SKCanvas> Paint)> pieces = [];
    private readonly List<Action<SKCanvas>> flat = [];
    private readonly List<Lamp> lamps = [];
    private readonly List<(string, SKPoint)> stirring = [];
    private readonly List<(float Foot, SKPicture Shape)> buildings = [];

    public MapView View => view;
    public Dice Dice => dice;
    public IReadOnlyList<Lamp> Lamps => lamps;

    /// <summary>What the game has to move, with its foot on the ground.</summary>
    public IReadOnlyList<(string Kind, SKPoint Foot)> Moving => stirring;

    /// <param name="foot">Where it touches the ground: what stands lower in the picture hides what stands above.</param>
    /// <param name="deep">How far a house reaches back behind its front: its shadow is as deep.</param>
    public void Stand(float foot, Action<SKCanvas> paint, float deep = 0) => pieces.Add((foot, deep, paint));

    /// <summary>Mist and smoke: among what stands, but without a shadow.</summary>
    public void Hang(float foot, Action<SKCanvas> paint) => pieces.Add((foot, Airy, paint));

    /// <summary>Shadows, puddles, planks: painted before anything stands.</summary>
    public void Lie(Action<SKCanvas> paint) => flat.Add(paint);

    public void Glow(float x, float y, float reach, float flat = 1) => lamps.Add(new(new(x, y), reach, flat));

    /// <summary>Light that falls out of a house.</summary>
    /// <param name="foot">Where the house touches the ground.</param>
    public void GlowFromDoor(float x, float y, float reach, float foot) => lamps.Add(new(new(x, y), reach, Foot: foot));

    /// <summary>The buildings between a lamp and the one who looks, once the scene is painted.</summary>
    public IReadOnlyList<SKPicture> InFrontOf(Lamp lamp) => [.. buildings.Where(building => building.Foot > lamp.Foot).Select(building => building.Shape)];

    /// <summary>Something that never holds still.</summary>
    public void Stir(string kind, float x, float y)
    {
        stirring.Add((kind, new(x, y)));
        if (still)
            Hang(kind == "smoke" ? y + view.Height : y, canvas => Stirring.Hold(canvas, kind, x, y));
    }

    /// <param name="sun">None at night.</param>
    public void Paint(SKCanvas canvas, Sunshine? sun = null)
    {
        foreach (var paint in flat)
            paint(canvas);
        // Drawn once and shown again, as a shadow, as itself and against the light of doors: the dice would not fall again as they did.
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
