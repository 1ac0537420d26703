/*
 * Paints the selection and the caret as bars while the surrounding InputField has the focus, at
 * places which that field measures from the text element's pivot.
 */
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Widgets;

/// <summary>Draws the caret and the selection of a field, in front of its text.</summary>
internal sealed class FieldMarks : Graphic
{
    private const float CaretWidth = 2;
    private const float SelectionStrength = 0.25f;

    protected internal override void Paint(Painter painter)
    {
        if (Element.GetInParents<InputField>() is not { HasFocus: true } field || Element.GetOrNull<Text>() is not { } text)
            return;
        // Bars are 1.2 times the text size tall: 24 units for size 20.
        float half = text.Size * 0.6f, middle = Element.LocalMin.Y + (Element.ActualSize.Y / 2);
        var (start, end) = field.Selection;
        // Both ends equal the caret while a word is being composed, so no selection shows then.
        if (start != end)
            Bar(painter, field.PlaceOf(start), field.PlaceOf(end), middle, half, text.Colour.WithAlpha(SelectionStrength));
        var caret = field.PlaceOf(field.Caret);
        Bar(painter, caret, caret + CaretWidth, middle, half, text.Colour);
        field.PlaceInputWindow();
    }

    /// <summary>
    /// Corners run clockwise from the upper left, with Y growing upward.
    /// </summary>
    private static void Bar(Painter painter, float left, float right, float middle, float half, Rgba colour) =>
        painter.Shape(new(left, middle + half), new(right, middle + half), new(right, middle - half), new(left, middle - half), colour);
}
