using System.Collections;
using System.Numerics;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Game;

/// <summary>
/// The overlay of the new-player guide. It darkens the screen except for one spot, and a finger beside it points there. When the player
/// presses the spot, the overlay disappears and the action of this step runs.
/// </summary>
public sealed partial class Guide : GamePart
{
    /// <summary>
    /// In canvas units: the size of the bright spot for a person on the map, and how far its middle lies above the middle of his cell.
    /// </summary>
    private static readonly Vector2 MapFigure = new(180, 236), AboveCell = new(0, 44);

    private const float SettlingTime = 0.3f;

    [Part("target")] private readonly Element target = null!;
    [Part("target")] private readonly Button _press = null!;
    [Part("target/Image")] private readonly Image image_finger = null!;
    [Part("target/above")] private readonly Image _fromAbove = null!;
    [Part("target/kuang")] private readonly Element Image_ChooseKuang = null!;

    private readonly Sprite?[] sprites = new Sprite?[2];
    private HoleMask _mask = null!;
    private Func<Vector2?> _place = null!;
    private Routine? _finger;
    private bool _isWayOut;
    private float diameter, current, yVelocity;

    public delegate void Delegate_setPosiyion(Cell element);

    /// <summary>The middle and the size of what is highlighted.</summary>
    public (Vector2 Middle, Vector2 Size) Spot => (target.Position, target.Size);

    /// <summary>Highlights a cell of the map.</summary>
    public void SetPosition(Cell element, Delegate_setPosiyion mydele) => Show(() => PlaceOf(element) + AboveCell, MapFigure, () => mydele(element));

    public bool CanSee(Cell element) => IsOnScreen(PlaceOf(element));

    /// <summary>Highlights a part of a page and follows it when it moves. If it is in a list, the list scrolls to it first.</summary>
    /// <param name="wider">How much larger the highlight is than the part.</param>
    /// <param name="isWayOut">A press on the spot closes the open page. Escape then counts as that press.</param>
    public void SetPosition(Element spot, Action? mydele, float wider = 1, bool isWayOut = false)
    {
        spot.GetInParents<ScrollList>()?.ScrollTo(spot);
        Show(() => spot is { IsDestroyed: false, ActiveInTree: true } ? PlaceOf(spot).Middle : null, PlaceOf(spot).Size * wider, mydele);
        _isWayOut = isWayOut;
    }

    protected override void Wake()
    {
        _mask = Element.Get<HoleMask>();
        var pages = Assets.Pages;
        sprites[0] = pages.Picture("finger1");
        sprites[1] = pages.Picture("finger2");
        Element.Get<Shortcut>().Action = () =>
        {
            if (_isWayOut)
                _press.Click();
            else
                Leave();
        };
    }

    protected override void EachFrame()
    {
        if (_place() is not { } place || !IsOnScreen(place))
        {
            Log.Info("The guide points at something that cannot be seen");
            Leave();
            return;
        }

        PointAt(place);
        var next = Easing.Follow(current, diameter, ref yVelocity, SettlingTime, Stage.Clock.Delta);
        if (MathF.Abs(next - current) < 0.01f)
            return;
        _mask.Radius = current = next;
    }

    private void Show(Func<Vector2?> place, Vector2 size, Action? action)
    {
        _place = place;
        _isWayOut = false;
        Element.Active = true;
        diameter = target.ActualSize.Length() / 2;
        target.Size = size;
        Image_ChooseKuang.Size = size;
        _mask.HalfSize = size / 2;
        if (place() is { } start)
            PointAt(start);
        _mask.Radius = current = Math.Max(current, FurthestCorner(target.WorldPosition));
        _press.SetClick(() =>
        {
            Stage.Haste.CountOnce(); // the next step may highlight the same spot with other words, which the player has to read first
            // Hidden before the action runs, since the action may show the next step at once.
            Element.Active = false;
            action?.Invoke();
        });
        _finger?.Stop();
        _finger = StartRoutine(PointFinger());
    }

    private void PointAt(Vector2 place)
    {
        target.WorldPosition = place;
        _mask.Centre = target.Position;
        _fromAbove.Element.Active = HintPlace.IsFingerAbove(Spot, Stage.CanvasSize);
        image_finger.Element.Active = !_fromAbove.Element.Active;
    }

    /// <summary>
    /// Ends the step without its action, when the player presses Escape or the spot cannot be seen. Otherwise the overlay could lock the screen.
    /// </summary>
    private void Leave()
    {
        Element.Active = false;
        Game.HideYindaoText();
    }

    private IEnumerator PointFinger()
    {
        Image_ChooseKuang.Active = true;
        Image_ChooseKuang.Scale = Vector2.One;
        Image_ChooseKuang.ScaleTo(1.06f, 0.6f).ThereAndBack().Repeat();
        while (true)
        {
            for (var frame = 0; frame < sprites.Length; frame++)
            {
                var size = frame == 0 ? 1 : 1.1f;
                image_finger.Picture = _fromAbove.Picture = sprites[frame];
                image_finger.Element.Scale = new Vector2(size);
                _fromAbove.Element.Scale = new Vector2(size, -size);
                yield return Wait.Seconds(1);
            }
        }
    }

    private Vector2 PlaceOf(Cell cell) => Stage.Camera.ToCanvas(MyAStar.Centre(cell.x, cell.y));

    /// <summary>
    /// The middle and the size of a part of a page. If a button has its name below it, the name belongs to the spot: players press it, too.
    /// </summary>
    private static (Vector2 Middle, Vector2 Size) PlaceOf(Element spot)
    {
        var (low, high) = Edges(spot);
        var size = spot.ActualSize;
        if (spot.GetOrNull<Button>() is not null && spot.TryFind("Text") is { ActiveInTree: true } name && Edges(name).Low.Y is var bottom && bottom < low.Y)
        {
            size.Y += low.Y - bottom;
            low.Y = bottom;
        }

        return ((low + high) / 2, size);
    }

    private static (Vector2 Low, Vector2 High) Edges(Element part)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        part.WorldCorners(corners);
        return (corners[0], corners[2]);
    }

    private static bool IsOnScreen(Vector2 place) =>
        MathF.Abs(place.X) < Stage.CanvasSize.X / 2 && MathF.Abs(place.Y) < Stage.CanvasSize.Y / 2;

    private static float FurthestCorner(Vector2 centre)
    {
        var half = Stage.CanvasSize / 2;
        return new Vector2(half.X + MathF.Abs(centre.X), half.Y + MathF.Abs(centre.Y)).Length();
    }
}
