using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Typesetting;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// One line that the player writes, Chinese through the system's own input window. The text stands in the child "Text", a hint for the
/// empty field in "Placeholder". Listeners are also called when code changes the text.
/// </summary>
public sealed class InputField : Control, IKeyTarget, IPointerDown, IPointerDrag
{
    private const char MaskCharacter = '●';

    private readonly TextEdit _edit = new();
    private bool _masked;

    /// <summary>What the player composes, before the input method makes a word of it. It stands at the caret and is no part of the value.</summary>
    private string _letters = "";

    [Part("Text")]
    private Text _text = null!;

    [Part("Placeholder", Optional = true)]
    private Element? _placeholder = null;

    public event Action<string>? Changed;

    /// <summary>The enter key was pressed.</summary>
    public event Action<string>? Submitted;

    /// <summary>Longest text in UTF-16 units, which is what servers count; 0 sets no end.</summary>
    [Setting]
    public int Limit { get => _edit.Limit; set => _edit.Limit = value; }

    [Setting]
    public string Value
    {
        get => _edit.Text;
        set => Change(edit => edit.Set(value ?? ""));
    }

    /// <summary>Shows dots, and keeps the text out of the clipboard.</summary>
    [Setting]
    public bool Masked
    {
        get => _masked;
        set
        {
            _masked = value;
            ShowText();
        }
    }

    public bool HasFocus => ReferenceEquals(Stage.Keyboard.Focus, this);

    internal (int Start, int End) Selection => IsComposing ? (Caret, Caret) : (_edit.SelectionStart, _edit.SelectionEnd);

    internal int Caret => IsComposing ? _edit.SelectionStart + _letters.Length : _edit.Caret;

    private bool IsComposing => _letters.Length > 0;

    bool IPointerDrag.TakesDrag => HasFocus;

    public void Focus()
    {
        if (Interactable && Element.ActiveInTree)
            Stage.Keyboard.SetFocus(this);
    }

    public void PointerDown(PointerEvent at)
    {
        if (!Interactable)
            return;
        Focus();
        MoveCaret(edit => edit.MoveTo(IndexAt(at.Point), select: false));
    }

    public void DragBegin(PointerEvent at)
    {
    }

    public void Drag(PointerEvent at) => MoveCaret(edit => edit.MoveTo(IndexAt(at.Point), select: true));

    public void DragEnd(PointerEvent at)
    {
    }

    public void Typed(string text) => Change(edit => edit.Insert(text));

    public void Composing(string letters)
    {
        _letters = letters;
        ShowText();
    }

    public bool KeyPressed(Key key, Modifiers modifiers)
    {
        var select = (modifiers & Modifiers.Shift) != 0;
        if ((modifiers & Modifiers.Control) != 0)
        {
            Command(key);
            return true;
        }

        switch (key)
        {
            case Key.Left: MoveCaret(edit => edit.Step(-1, select)); break;
            case Key.Right: MoveCaret(edit => edit.Step(1, select)); break;
            case Key.Home: MoveCaret(edit => edit.MoveTo(0, select)); break;
            case Key.End: MoveCaret(edit => edit.MoveTo(int.MaxValue, select)); break;
            case Key.Backspace: Change(edit => edit.Delete(-1)); break;
            case Key.Delete: Change(edit => edit.Delete(1)); break;
            case Key.Enter when Submitted is not null: Submitted(Value); break;
            case Key.Tab: FocusNeighbour(select ? -1 : 1); break;
            case Key.Enter or Key.Escape: return false; // the page handles these two keys
        }

        return true;
    }

    public void FocusGained()
    {
        _edit.MoveTo(int.MaxValue, select: false);
        ShowText();
    }

    public void FocusLost()
    {
        _letters = "";
        _edit.MoveTo(_edit.Caret, select: false);
        _text.Element.Shift = Vector2.Zero;
        ShowText();
    }

    protected override void Wake()
    {
        base.Wake();
        _text.Rich = _text.Wrap = false;
        if (_text.Element.GetOrNull<FieldMarks>() is null)
            _text.Element.Add<FieldMarks>();
        if (Element.GetOrNull<Clip>() is null)
            Element.Add<Clip>();
        ShowText();
    }

    protected override void Disabled()
    {
        if (HasFocus)
            Stage.Keyboard.SetFocus(null);
        base.Disabled();
    }

    /// <summary>Distance of a place in the text from the text element's pivot.</summary>
    internal float PlaceOf(int index)
    {
        var left = _text.Corner.X;
        var letters = _text.Letters;
        foreach (ref readonly var letter in letters)
            if (letter.Index >= index)
                return left + letter.X;
        return left + (letters.IsEmpty ? _text.Element.ActualSize.X * (int)_text.Align / 2 : letters[^1].X + letters[^1].Advance);
    }

    private int IndexAt(Vector2 point)
    {
        var x = _text.Element.ToLocal(point).X - _text.Corner.X;
        foreach (ref readonly var letter in _text.Letters)
            if (x < letter.X + (letter.Advance / 2))
                return letter.Index;
        return int.MaxValue;
    }

    private void Command(Key key)
    {
        switch (key)
        {
            case Key.A: MoveCaret(static edit => edit.SelectAll()); break;
            case Key.C or Key.X when _edit.HasSelection && !_masked:
                Stage.Host.Clipboard = _edit.Selected;
                if (key == Key.X)
                    Change(static edit => edit.Delete(-1));
                break;
            case Key.V: Typed(Stage.Host.Clipboard); break;
        }
    }

    private void Change(Action<TextEdit> action)
    {
        var before = _edit.Text;
        action(_edit);
        ShowText();
        if (_edit.Text != before)
            Changed?.Invoke(_edit.Text);
    }

    private void MoveCaret(Action<TextEdit> action)
    {
        if (IsComposing)
            return; // an unfinished word stays where it was begun
        action(_edit);
        ShowText();
    }

    private void ShowText()
    {
        if (!IsAwake)
            return;
        var text = IsComposing ? string.Concat(_edit.Text.AsSpan(0, _edit.SelectionStart), _letters, _edit.Text.AsSpan(_edit.SelectionEnd)) : _edit.Text;
        _text.Value = _masked ? new string(MaskCharacter, text.Length) : text;
        if (_placeholder is not null)
            _placeholder.Active = text.Length == 0;
        Redraw();
        if (HasFocus)
            ShowCaret();
    }

    /// <summary>Moves a text that is longer than its field, and the system's input window, to the caret.</summary>
    private void ShowCaret()
    {
        float left = _text.Element.LocalMin.X, right = left + _text.Element.ActualSize.X, caret = PlaceOf(Caret);
        var shift = Math.Clamp(_text.Element.Shift.X, left - caret, right - caret);
        if (caret <= right && PlaceOf(int.MaxValue) <= right)
            shift = 0;
        _text.Element.Shift = new Vector2(shift, 0);
        PlaceInputWindow();
    }

    /// <summary>To be called whenever the caret is drawn: it also moves with its page, and with the size of the window.</summary>
    internal void PlaceInputWindow()
    {
        float caret = PlaceOf(Caret), half = _text.Size / 2, middle = _text.Element.LocalMin.Y + (_text.Element.ActualSize.Y / 2);
        var toWindow = CanvasView.For(Stage.Host.WindowSize).ToWindow;
        var top = Vector2.Transform(_text.Element.ToWorld(new Vector2(caret, middle + half)), toWindow);
        var bottom = Vector2.Transform(_text.Element.ToWorld(new Vector2(caret, middle - half)), toWindow);
        Stage.Host.PlaceTextInput(new PixelRect((int)top.X, (int)top.Y, 2, Math.Max(1, (int)(bottom.Y - top.Y))));
    }

    /// <summary>Puts the caret into the first field that the player can reach.</summary>
    internal static void FocusFirst(Stage stage)
    {
        var fields = new List<InputField>();
        Collect(stage.Canvas, fields);
        fields.FirstOrDefault()?.Focus();
    }

    private void FocusNeighbour(int direction)
    {
        var fields = new List<InputField>();
        for (var page = Element.Parent; page is not null && fields.Count < 2; page = page.Parent)
        {
            fields.Clear();
            Collect(page, fields);
        }

        if (fields.Count > 0)
            fields[(fields.IndexOf(this) + direction + fields.Count) % fields.Count].Focus();
    }

    private static void Collect(Element element, List<InputField> fields)
    {
        if (!element.Active)
            return;
        if (element.GetOrNull<InputField>() is { Interactable: true } field && element.Stage.Pointer.Reaches(element))
            fields.Add(field);
        foreach (var child in element.Children)
            Collect(child, fields);
    }
}
