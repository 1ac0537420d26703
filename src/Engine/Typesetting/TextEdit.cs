namespace Mofeng.Engine.Typesetting;

/// <summary>One line of text with a caret and a selection. Places are counted in UTF-16 units and never split a character.</summary>
public sealed class TextEdit
{
    public string Text { get; private set; } = "";

    /// <summary>Longest text in UTF-16 units, which is what servers count; 0 sets no end.</summary>
    public int Limit { get; set; }

    public int Caret { get; private set; }

    /// <summary>The end of the selection that stays where it is while the caret moves.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        Text = "";
        Caret = Anchor = 0;
        Insert(text);
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    public void MoveTo(int index, bool select)
    {
        index = Math.Clamp(index, 0, Text.Length);
        if (IsInsideCharacter(index))
            index--;
        Caret = index;
        if (!select)
            Anchor = index;
    }

    /// <summary>One character to the side. Without selecting, a selection first collapses to that side.</summary>
    public void Step(int direction, bool select)
    {
        if (HasSelection && !select)
            MoveTo(direction < 0 ? SelectionStart : SelectionEnd, select: false);
        else
            MoveTo(direction < 0 ? Before(Caret) : After(Caret), select);
    }

    /// <summary>Puts text in place of the selection, as much of it as the limit allows.</summary>
    public void Insert(string text)
    {
        text = OneLine(text);
        var room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - (SelectionEnd - SelectionStart))) : int.MaxValue;
        if (text.Length > room)
            text = text[..(room > 0 && char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + text.Length;
    }

    /// <summary>Removes the selection, or else the character at one side of the caret.</summary>
    public void Delete(int direction)
    {
        if (!HasSelection)
            Caret = direction < 0 ? Before(Caret) : After(Caret);
        Insert("");
    }

    private int Before(int index) => index == 0 ? 0 : IsInsideCharacter(index - 1) ? index - 2 : index - 1;

    private int After(int index) => index >= Text.Length ? Text.Length : IsInsideCharacter(index + 1) ? index + 2 : index + 1;

    private bool IsInsideCharacter(int index) =>
        index > 0 && index < Text.Length && char.IsLowSurrogate(Text[index]) && char.IsHighSurrogate(Text[index - 1]);

    private static string OneLine(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('\0', '\u001F') && !text.Contains('\u007F'))
            return text;
        text = text.ReplaceLineEndings(" ").Trim();
        return string.Concat(text.Where(static character => !char.IsControl(character)));
    }
}
