using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// One talent of a new hero: a slider with two buttons. While the player holds a button down, the value goes on changing.
/// </summary>
public sealed class TalentRow : Component
{
    public const int Least = 5, Most = 15;

    /// <summary>
    /// In seconds: how long a button must be held down until the value goes on changing, and the time from one point to the next then.
    /// </summary>
    private const double Pause = 0.4, Pace = 0.1;

    [Part("Slider")] private readonly Slider _slider = null!;
    [Part("Slider/Handle Slide Area/Handle/num")] private readonly Text _number = null!;
    [Part("caption")] private readonly Button _caption = null!;
    [Part("btn_add")] private readonly Button _add = null!;
    [Part("btn_sub")] private readonly Button _sub = null!;

    private double _nextPoint;

    /// <summary>The button that is held down has changed the value more than once. Its release then changes nothing more.</summary>
    private bool _goesOn;

    /// <summary>Raised for each change of the value, by the player or by code.</summary>
    public event Action? Changed;

    /// <summary>Raised when the player wants to know what this talent is good for.</summary>
    public event Action? Asked;

    public int Value
    {
        get => (int)_slider.Value;
        set => _slider.Value = value;
    }

    public bool MayGrow
    {
        set => _add.Interactable = value && Value < Most;
    }

    public void ShowValue()
    {
        if (Value < Least)
            Value = Least;
        _number.Value = Value.ToString(CultureInfo.InvariantCulture);
        _sub.Interactable = Value > Least;
        MayGrow = true;
    }

    protected override void Wake()
    {
        _slider.Changed += _ => Changed?.Invoke();
        _caption.SetClick(() => Asked?.Invoke());
        _add.SetClick(() => Value += _goesOn ? 0 : 1);
        _sub.SetClick(() => Value -= _goesOn ? 0 : 1);
    }

    protected override void EachFrame()
    {
        if (!Stage.Pointer.IsDown)
            _goesOn = false;
        else if (Stage.Pointer.JustPressed)
            _nextPoint = Stage.Clock.RealTime + Pause;
        else if (Stage.Clock.RealTime >= _nextPoint)
            GoOn((IsHeld(_add) ? 1 : 0) - (IsHeld(_sub) ? 1 : 0));
    }

    private void GoOn(int step)
    {
        if (step == 0)
            return;
        _goesOn = true;
        _nextPoint = Stage.Clock.RealTime + Pace;
        Value += step;
    }

    private bool IsHeld(Button button) =>
        button.Interactable && Stage.Pointer.LastPressed?.IsBelow(button.Element) == true && button.Element.Contains(Stage.Pointer.Position);
}
