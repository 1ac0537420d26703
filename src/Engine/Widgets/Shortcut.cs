using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// A key that does the same as a press on this element: Escape closes a window, Enter presses its main button. Of several elements with the
/// same key only the frontmost that is not covered hears it.
/// </summary>
public sealed class Shortcut : Component
{
    [Setting]
    public Key Key { get; set; } = Key.Escape;

    /// <summary>While true, the key does nothing, neither here nor for elements behind this one.</summary>
    public bool IsOff { get; set; }

    /// <summary>In place of the button's click, for an element that is no button.</summary>
    public Action? Action { get; set; }

    /// <summary>A button without a handler leaves the key to others.</summary>
    private bool IsUseful => Action is not null || Element.GetOrNull<Button>() is { HasHandler: true };

    /// <returns>True if a visible element has this key, even if it does nothing at the moment.</returns>
    internal static bool Press(Stage stage, Key key)
    {
        if (stage.Haste.IsReading)
            return true; // the key was meant for what the player saw before
        if (Frontmost(stage.Canvas, key) is not { } shortcut)
            return false;
        if (!shortcut.IsOff)
            stage.Haste.ClickByKey(shortcut.Element, shortcut.Action ?? (() => shortcut.Element.GetOrNull<Button>()?.Click()));
        return true;
    }

    private static Shortcut? Frontmost(Element element, Key key)
    {
        if (!element.Active)
            return null;
        for (var i = element.Children.Count - 1; i >= 0; i--)
            if (Frontmost(element.Children[i], key) is { } found)
                return found;
        foreach (var component in element.Components)
            if (component is Shortcut shortcut && shortcut.Key == key && shortcut.IsUseful && element.Stage.Pointer.Reaches(element))
                return shortcut;
        return null;
    }
}
