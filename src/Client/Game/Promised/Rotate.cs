using System.Numerics;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

/// <summary>Turns an element round its upright axis, like a coin that spins on its edge.</summary>
public sealed class Rotate : Component
{
    private const float DegreesPerSecond = 100;

    /// <summary>The angle in degrees.</summary>
    public float angle;

    protected override void EachFrame()
    {
        angle = (angle + (DegreesPerSecond * Stage.Clock.Delta)) % 360;
        Element.Scale = new Vector2(MathF.Cos(angle * MathF.PI / 180), Element.Scale.Y);
    }
}
