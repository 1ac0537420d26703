using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>Marks the tapped cell: golden while the hero walks there, red for a moment when he cannot go there.</summary>
public sealed class GoalMark : Component
{
    private static readonly Rgba Found = new(239, 229, 24), Refused = new(255, 7, 20, 128);

    [Part("Ring")] private readonly Image _ring = null!;

    public void ShowFound(Vector2 place) => Show(place, Found).ThereAndBack().Repeat();

    public void ShowRefused(Vector2 place) => Show(place, Refused).ThereAndBack().Then(Hide);

    public void Hide()
    {
        Element.KillTweens();
        _ring.Element.KillTweens();
        Element.Active = false;
    }

    private Tween Show(Vector2 place, Rgba colour)
    {
        Hide();
        Element.Position = place;
        Element.Active = true;
        _ring.Colour = colour with { A = 0 };
        return _ring.ColourTo(colour, 0.5f).Ease(Ease.InOut);
    }
}
