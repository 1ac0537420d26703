/*
 * Translates the framework's keyboard into the engine's terms. Single keys are matched by name,
 * while Shift and Control are read from the keyboard's state at the moment of asking.
 */
using Mofeng.Engine.Input;
using XnaKey = Microsoft.Xna.Framework.Input.Keys;

namespace Mofeng.Desktop.Devices;

internal static class KeyNames
{
    public static Modifiers HeldModifiers
    {
        get
        {
            var keys = Microsoft.Xna.Framework.Input.Keyboard.GetState();
            var held = Modifiers.None;
            if (keys.IsKeyDown(XnaKey.LeftShift) || keys.IsKeyDown(XnaKey.RightShift))
                held |= Modifiers.Shift;
            if (keys.IsKeyDown(XnaKey.LeftControl) || keys.IsKeyDown(XnaKey.RightControl))
                held |= Modifiers.Control;
            return held;
        }
    }

    /// <summary>
    /// A name that Key lacks gives Key.Unknown, so renaming a member of Key breaks its match
    /// without an error.
    /// </summary>
    public static Key Of(XnaKey key) => key switch
    {
        XnaKey.Back => Key.Backspace,
        // All other keys have the same name in the framework and in the engine.
        _ => Enum.TryParse<Key>(key.ToString(), out var same) ? same : Key.Unknown,
    };
}
