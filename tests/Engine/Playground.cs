/*
 * Tests drive a real Stage over a silent host: they build elements, send pointer events and pass
 * time by hand. Nothing moves on until Tick or Play passes frames, though Press, Release and each
 * step of Drag pass one themselves.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine;

/// <summary>A stage that draws nothing, and short ways to put elements on it and to press them.</summary>
internal sealed class Playground
{
    /// <summary>
    /// Play divides by this and takes off 0.001 before rounding up, so a division that ends a hair
    /// above 12 still gives 12 frames, not 13.
    /// </summary>
    public const double Frame = 1 / 60.0;

    public Playground() => Stage = new Stage(Host);

    public SilentHost Host { get; } = new();

    public Stage Stage { get; }

    public Element Canvas => Stage.Canvas;

    public void Tick(int times = 1)
    {
        for (var i = 0; i < times; i++)
            Stage.Tick(Frame);
    }

    /// <summary>Lets so many seconds pass, in frames of the usual length.</summary>
    public void Play(double seconds) => Tick((int)Math.Ceiling((seconds / Frame) - 0.001));

    public static Element Box(string name, Element parent, float x = 0, float y = 0, float width = 100, float height = 100) =>
        new(name, parent) { Position = new Vector2(x, y), Size = new Vector2(width, height) };

    public static Element Panel(string name, Element parent, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        var box = Box(name, parent, x, y, width, height);
        // Gives the box a surface that is drawn and that the pointer can hit.
        box.Add<Plain>();
        return box;
    }

    public void Press(float x, float y)
    {
        Stage.Pointer.Press(new Vector2(x, y));
        Tick();
    }

    public void Release(float x, float y)
    {
        Stage.Pointer.Release(new Vector2(x, y));
        Tick();
    }

    public void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }

    /// <summary>
    /// Leaves the pointer pressed at the end; the caller must release it.
    /// </summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 5)
    {
        Press(from.X, from.Y);
        for (var i = 1; i <= steps; i++)
        {
            Stage.Pointer.Move(Vector2.Lerp(from, to, (float)i / steps));
            Tick();
        }
    }
}
