using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Spins like a coin on its edge.</summary>
public sealed class Rotate : Component
{
    private const float DegreesPerSecond = 100;

    /// <summary>About the upright axis, in degrees.</summary>
    public float angle;

    protected override void EachFrame()
    {
        angle = (angle + (DegreesPerSecond * Stage.Clock.Delta)) % 360;
        Element.Scale = new Vector2(MathF.Cos(angle * MathF.PI / 180), Element.Scale.Y);
    }
}
