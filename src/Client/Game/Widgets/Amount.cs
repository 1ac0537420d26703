using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The player chooses a number here: one less, one more, all, or a number that he types.</summary>
public sealed class Amount : Component
{
    [Part("minus")] private readonly Button _minus = null!;
    [Part("plus")] private readonly Button _plus = null!;
    [Part("all")] private readonly Button _all = null!;
    [Part("number")] private readonly InputField _number = null!;

    private int _value = 1, _most = 1;

    /// <summary>Raised at every change of the value, by the player or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>From 1 to <see cref="Most"/>; 0 only when that is 0.</summary>
    public int Value
    {
        get => _value;
        set
        {
            Choose(value);
            _number.Value = $"{_value}";
        }
    }

    /// <summary>The highest number that the player can choose.</summary>
    public int Most
    {
        get => _most;
        set
        {
            _most = Math.Max(0, value);
            Value = _value;
        }
    }

    protected override void Wake()
    {
        _minus.Clicked += () => Value--;
        _plus.Clicked += () => Value++;
        _all.Clicked += () => Value = Most;
        _number.Changed += Read;
        Value = _value;
    }

    protected override void EachFrame()
    {
        if (_number.Value.Length == 0 && !_number.HasFocus)
            Value = _value;
    }

    /// <summary>The field may be empty while the player types: then the value is 1 until he has written a number.</summary>
    private void Read(string text)
    {
        if (text == $"{_value}")
            return; // this class has written the text itself
        var digits = string.Concat(text.Where(char.IsAsciiDigit)).TrimStart('0');
        if (digits.Length == 0)
            Choose(1);
        else
            Choose(int.TryParse(digits, out var number) ? number : Most);
        _number.Value = digits.Length == 0 ? "" : $"{_value}";
    }

    private void Choose(int value)
    {
        value = Math.Min(Math.Max(1, value), Most);
        _minus.Interactable = value > 1;
        _plus.Interactable = _all.Interactable = value < Most;
        if (value == _value)
            return;
        _value = value;
        Changed?.Invoke(value);
    }
}
