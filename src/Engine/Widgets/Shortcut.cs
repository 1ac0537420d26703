using Mofeng.Engine.Core;
using Mofeng.Engine.Input;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// A key that does what a press on this element does: Escape for what closes a window, Enter for its main button.
/// The frontmost one counts, and never one that is covered, so a window needs to know nothing of those behind it.
/// </summary>
public sealed class Shortcut : Component
{
    [Setting]
    public Key Key { get; set; } = Key.Escape;

    /// <summary>The key does nothing here for now, and nothing behind this element either.</summary>
    public bool IsOff { get; set; }

    /// <summary>In place of the button's click, for an element that is no button.</summary>
    public Action? Action { get; set; }

    /// <summary>A button without a handler leaves the key to others.</summary>
    private bool IsUseful => Action is not null || Element.GetOrNull<Button>() is { HasHandler: true };

    /// <returns>Whether there was one, even if its button is off at the moment.</returns>
    internal static bool Press(Stage stage, Key key)
    {
        if (Frontmost(stage.Canvas, key) is not { } shortcut)
            return false;
        if (shortcut.IsOff)
            return true;
        if (shortcut.Action is { } action)
            action();
        else
            shortcut.Element.GetOrNull<Button>()?.Click();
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
