using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Battle;

/// <summary>Lets the stage look at a fight through its element: where that goes and grows, the picture does.</summary>
public sealed class BattleCamera : Component
{
    /// <summary>Stands still in the middle, whatever the last fight has done to it.</summary>
    public void Init()
    {
        Element.Get<Animator>().Rest();
        Element.Position = Vector2.Zero;
        Look();
    }

    protected override void LateFrame() => Look();

    protected override void Disabled()
    {
        Element.Get<Animator>().Rest();
        Stage.Camera.Zoom = 1;
    }

    private void Look()
    {
        Stage.Camera.Position = Element.Position + Element.Shift;
        Stage.Camera.Zoom = Element.Scale.X;
    }
}
