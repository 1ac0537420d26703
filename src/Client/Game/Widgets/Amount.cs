using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Lets the player choose how many: one less, one more, all, or a number that he types.</summary>
public sealed class Amount : Component
{
    [Part("minus")] private readonly Button _minus = null!;
    [Part("plus")] private readonly Button _plus = null!;
    [Part("all")] private readonly Button _all = null!;
    [Part("number")] private readonly InputField _number = null!;

    private int _value = 1, _most = 1;

    /// <summary>Hears every change of the value, by hand or by code.</summary>
    public event Action<int>? Changed;

    /// <summary>From 1 to <see cref="Most"/>; 0 only when there is nothing to choose.</summary>
    public int Value
    {
        get => _value;
        set
        {
            Choose(value);
            _number.Value = $"{_value}";
        }
    }

    /// <summary>As many as make sense now.</summary>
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

    /// <summary>An empty field may stand while the player writes: the number that he means is still to come.</summary>
    private void Read(string text)
    {
        if (text == $"{_value}")
            return; // written by this very piece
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
