using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>One gift of a new hero. Between a plain one and a rare one, both buttons beside the slider work.</summary>
public sealed class TalentRow : Component
{
    public const int Least = 5, Most = 15;

    [Part("Slider")] private readonly Slider _slider = null!;
    [Part("Slider/Handle Slide Area/Handle/num")] private readonly Text _number = null!;
    [Part("caption")] private readonly Button _caption = null!;
    [Part("btn_add")] private readonly Button _add = null!;
    [Part("btn_sub")] private readonly Button _sub = null!;

    /// <summary>Hears every change of the value, by hand or by code.</summary>
    public event Action? Changed;

    /// <summary>The player wants to know what the gift is good for.</summary>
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
        _add.SetClick(() => Value++);
        _sub.SetClick(() => Value--);
    }
}
