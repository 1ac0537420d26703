using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Battle;

/// <summary>Moves the stage's camera with this element: the picture goes and grows as the element does.</summary>
public sealed class BattleCamera : Component
{
    /// <summary>Puts the view back into the middle: the last fight may have moved it.</summary>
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
