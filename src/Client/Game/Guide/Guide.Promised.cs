using System.Numerics;
using Mofeng.Engine.Motion;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Game;

// The game itself uses none of these members. They are kept for pages that are written outside this repository.
public sealed partial class Guide
{
    /// <summary>Highlights a rectangle of a page.</summary>
    public void SetPosition(Vector2 pos, Action? mydele, float weigth, float heigth) => Show(() => pos, new Vector2(weigth, heigth), mydele);

    public void SetPosition(Vector2 pos, Action? mydele) => Show(() => pos, target.Size, mydele);

    /// <summary>Canvas and world have the same units, so only the depth is left out.</summary>
    public static Vector2 WordToCanvasPos(Element canvas, Vector3 point) => new(point.X, point.Y);

    public void HideFinger()
    {
        _finger?.Stop();
        Image_ChooseKuang.KillTweens();
        Image_ChooseKuang.Active = false;
    }
}
