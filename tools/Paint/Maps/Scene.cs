using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Maps;

/// <summary>Everything that stands on a map, to be painted from the back to the front.</summary>
/// <param name="still">Nobody will move what moves: it is painted as it is at one moment.</param>
public sealed class Scene(MapView view, Dice dice, bool still = true)
{
    private readonly List<(float Foot, Action<SKCanvas> Paint)> pieces = [];
    private readonly List<Action<SKCanvas>> flat = [];
    private readonly List<(SKPoint, float)> lamps = [];
    private readonly List<(string, SKPoint)> stirring = [];

    public MapView View => view;
    public Dice Dice => dice;
    public IReadOnlyList<(SKPoint Spot, float Reach)> Lamps => lamps;

    /// <summary>What the game has to move, with its foot on the ground.</summary>
    public IReadOnlyList<(string Kind, SKPoint Foot)> Moving => stirring;

    /// <param name="foot">Where it touches the ground: what stands lower in the picture hides what stands above.</param>
    public void Stand(float foot, Action<SKCanvas> paint) => pieces.Add((foot, paint));

    /// <summary>Shadows, puddles, planks: painted before anything stands.</summary>
    public void Lie(Action<SKCanvas> paint) => flat.Add(paint);

    public void Glow(float x, float y, float reach) => lamps.Add((new(x, y), reach));

    /// <summary>Something that never holds still.</summary>
    public void Stir(string kind, float x, float y)
    {
        stirring.Add((kind, new(x, y)));
        if (still)
            Stand(kind == "smoke" ? y + view.Height : y, canvas => Stirring.Hold(canvas, kind, x, y));
    }

    public void Paint(SKCanvas canvas)
    {
        foreach (var paint in flat)
            paint(canvas);
        foreach (var (_, paint) in pieces.OrderBy(piece => piece.Foot))
            paint(canvas);
    }
}
