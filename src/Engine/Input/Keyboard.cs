using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Engine.Input;

public enum Key
{
    Unknown, Enter, Escape, Backspace, Delete, Tab, Space, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    A, C, D, S, V, W, X, Z, F11,
}

[Flags]
public enum Modifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
}

/// <summary>Receives keys and finished text while it has the focus.</summary>
public interface IKeyTarget
{
    /// <returns>False if the component does not use this key. The key then goes to the page.</returns>
    bool KeyPressed(Key key, Modifiers modifiers);

    void Typed(string text);

    /// <summary>The letters of a word that is not finished; none as soon as it is, or is given up.</summary>
    void Composing(string letters);

    void FocusGained();

    void FocusLost();
}

/// <summary>The keys that the player holds, and the one component that gets what he writes.</summary>
public sealed class Keyboard(Stage stage)
{
    private readonly Queue<Event> _events = new();
    private readonly List<Key> _held = [];
    private string _halfCharacter = "";

    /// <summary>Raised for a key that no <see cref="Shortcut"/> has used, and only while nothing has the focus.</summary>
    public event Action<Key>? Pressed;

    public IKeyTarget? Focus { get; private set; }

    /// <summary>The held keys, in the order in which the player has pressed them.</summary>
    public IReadOnlyList<Key> Held => _held;

    public bool IsHeld(Key key) => _held.Contains(key);

    public void SetFocus(IKeyTarget? target)
    {
        if (ReferenceEquals(Focus, target))
            return;
        var previous = Focus;
        Focus = target;
        previous?.FocusLost();
        target?.FocusGained();
        if (target is null)
            stage.Host.PlaceTextInput(null);
    }

    /// <summary>Called by the host, also for repeats while the key is held.</summary>
    public void Press(Key key, Modifiers modifiers = Modifiers.None)
    {
        var isRepeat = IsHeld(key);
        if (!isRepeat)
            _held.Add(key);
        _events.Enqueue(new Event(key, modifiers, isRepeat, null));
    }

    /// <summary>Called by the host when an input method leaves it to the game to show the letters of an unfinished word.</summary>
    public void Compose(string letters) => _events.Enqueue(new Event(Key.Unknown, Modifiers.None, false, letters, IsUnfinished: true));

    public void Release(Key key) => _held.Remove(key);

    internal void ReleaseAll() => _held.Clear();

    /// <summary>Called by the host with finished text. A rare Chinese character may come in two halves, with one call for each.</summary>
    public void Type(string text)
    {
        text = _halfCharacter + text;
        var endsInHalf = text.Length > 0 && char.IsHighSurrogate(text[^1]);
        _halfCharacter = endsInHalf ? text[^1..] : "";
        if (endsInHalf)
            text = text[..^1];
        if (text.Length > 0)
            _events.Enqueue(new Event(Key.Unknown, Modifiers.None, false, text));
    }

    internal void Deliver()
    {
        while (_events.TryDequeue(out var next))
        {
            try
            {
                LeaveCoveredField();
                if (next.IsUnfinished)
                    Focus?.Composing(next.Text!);
                else if (next.Text is not null)
                    Focus?.Typed(next.Text);
                else if (Focus?.KeyPressed(next.Key, next.Modifiers) != true)
                    GiveToPage(next);
            }
            catch (Exception failure)
            {
                stage.Failed($"Key {next.Key}", failure);
            }
        }
    }

    /// <summary>
    /// Takes the focus from a field that a new window covers: what the player writes from now on is not meant for that field.
    /// </summary>
    private void LeaveCoveredField()
    {
        if (Focus is Component field && !stage.Pointer.Reaches(field.Element))
            SetFocus(null);
    }

    private void GiveToPage(Event next)
    {
        // If the player still holds Escape or Enter after it has answered one question, it must not answer the next one, too.
        if (next is { IsRepeat: true, Key: Key.Escape or Key.Enter })
            return;
        if (Shortcut.Press(stage, next.Key))
            return;
        if (next.Key == Key.Tab)
            InputField.FocusFirst(stage);
        else if (next.Key == Key.Escape && Focus is not null)
            SetFocus(null);
        else if (Focus is null)
            Pressed?.Invoke(next.Key);
    }

    private readonly record struct Event(Key Key, Modifiers Modifiers, bool IsRepeat, string? Text, bool IsUnfinished = false);
}
