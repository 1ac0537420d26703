using System.Collections;
using System.Numerics;
using Mofeng.Client.Config;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// The overlay of the new-player guide: dark everywhere but over one spot, with a finger beside it.
/// Pressing the spot runs the step's action and hides the overlay.
/// </summary>
public sealed class Guide : Component
{
    private const float MapTile = 140;
    private const float SettlingTime = 0.3f;

    [Part("target")] private readonly Element target = null!;
    [Part("target")] private readonly Button _press = null!;
    [Part("target/Image")] private readonly Image image_finger = null!;
    [Part("target/kuang")] private readonly Element Image_ChooseKuang = null!;

    private readonly Sprite?[] sprites = new Sprite?[2];
    private HoleMask _mask = null!;
    private Routine? _finger;
    private float diameter, current, yVelocity;

    /// <summary>Highlights a tile of the map, given by its place there.</summary>
    public void SetPosition(Vector2 mapPoint, Action mydele) =>
        Show(Stage.Camera.ToCanvas(mapPoint), new Vector2(MapTile), mydele);

    /// <summary>Highlights a rectangle of a page.</summary>
    public void SetPosition(Vector2 pos, Action? mydele, float weigth, float heigth) => Show(pos, new Vector2(weigth, heigth), mydele);

    public void HideFinger()
    {
        _finger?.Stop();
        Image_ChooseKuang.KillTweens();
        Image_ChooseKuang.Active = false;
    }

    protected override void Wake()
    {
        _mask = Element.Get<HoleMask>();
        var pages = StResource.GetInstance().Pages;
        sprites[0] = pages.Picture("finger1");
        sprites[1] = pages.Picture("finger2");
        Stage.Keyboard.Pressed += LeaveOnEscape;
    }

    protected override void Destroyed() => Stage.Keyboard.Pressed -= LeaveOnEscape;

    protected override void EachFrame()
    {
        float next = Easing.Follow(current, diameter, ref yVelocity, SettlingTime, Stage.Clock.Delta);
        if (MathF.Abs(next - current) < 0.01f) return;
        _mask.Radius = current = next;
    }

    private void Show(Vector2 canvas, Vector2 size, Action? action)
    {
        Element.Active = true;
        target.WorldPosition = canvas;
        diameter = target.ActualSize.Length() / 2;
        target.Size = size;
        Image_ChooseKuang.Size = size;
        _mask.Centre = target.Position;
        _mask.HalfSize = size / 2;
        current = Math.Max(current, FurthestCorner(canvas));
        _mask.Radius = current;
        _press.SetClick(() =>
        {
            // Hidden first: the action may show the next step at once.
            Element.Active = false;
            action?.Invoke();
        });
        _finger?.Stop();
        _finger = StartRoutine(PointFinger());
    }

    private IEnumerator PointFinger()
    {
        Image_ChooseKuang.Active = true;
        Image_ChooseKuang.Scale = Vector2.One;
        Image_ChooseKuang.ScaleTo(1.06f, 0.6f).ThereAndBack().Repeat();
        while (true)
        {
            for (int frame = 0; frame < sprites.Length; frame++)
            {
                image_finger.Picture = sprites[frame];
                image_finger.Element.Scale = new Vector2(frame == 0 ? 1 : 1.1f);
                yield return Wait.Seconds(1);
            }
        }
    }

    // A highlight that cannot be pressed for whatever reason must not lock the screen.
    private void LeaveOnEscape(Engine.Input.Key key)
    {
        if (key == Engine.Input.Key.Escape) Element.Active = false;
    }

    private static float FurthestCorner(Vector2 centre)
    {
        var half = Stage.CanvasSize / 2;
        return new Vector2(half.X + MathF.Abs(centre.X), half.Y + MathF.Abs(centre.Y)).Length();
    }
}
