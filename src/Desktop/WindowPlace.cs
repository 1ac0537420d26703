using System.Text.Json;
using Microsoft.Xna.Framework;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop;

/// <summary>The place and size of the window when the player closed the game. At the next start it opens there again.</summary>
internal sealed record WindowPlace(int X, int Y, int Width, int Height, bool IsMaximised, bool IsFullScreen)
{
    /// <summary>In pixels. In a smaller window the player could not read the texts.</summary>
    private const int LeastWidth = 320, LeastHeight = 180;

    /// <summary>
    /// At the first start the window takes a part of the screen. Above and below remains room for its title, which some systems put above this
    /// place and others within. With a fixed size it would be tiny on a screen with very many pixels.
    /// </summary>
    /// <param name="screen">Without the system's own bars.</param>
    public static WindowPlace FirstOn(Rectangle screen)
    {
        const int Width = 1600, Height = 900;
        var fits = Math.Min(Math.Max(1, screen.Width * 0.6f / Width), Math.Min(screen.Width * 0.94f / Width, screen.Height * 0.88f / Height));
        var (width, height) = ((int)(Width * fits), (int)(Height * fits));
        return new(screen.X + ((screen.Width - width) / 2), screen.Y + ((screen.Height - height) / 2), width, height, IsMaximised: false, IsFullScreen: false);
    }

    private static string FileIn(string folder) => Path.Combine(folder, "window.json");

    /// <returns>Null at the first start, or when the file cannot be read.</returns>
    public static WindowPlace? Read(string folder)
    {
        try
        {
            return File.Exists(FileIn(folder)) ? JsonSerializer.Deserialize<WindowPlace>(File.ReadAllText(FileIn(folder))) : null;
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Info($"The window opens as it did the first time: {fault.Message}");
            return null;
        }
    }

    public void Write(string folder)
    {
        try
        {
            SafeFile.Write(FileIn(folder), JsonSerializer.Serialize(this));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Info($"The place of the window is not kept: {fault.Message}");
        }
    }

    /// <summary>Moves the window onto one of the present screens: since the last time one may have been removed or have become smaller.</summary>
    /// <returns>Null when the window is too large for its screen, or too small to read.</returns>
    public WindowPlace? FitTo(IReadOnlyList<Rectangle> screens)
    {
        var middle = new Point(X + (Width / 2), Y + (Height / 2));
        var screen = screens.FirstOrDefault(screen => screen.Contains(middle), screens.FirstOrDefault());
        if (Width < LeastWidth || Height < LeastHeight || Width > screen.Width || Height > screen.Height)
            return null;
        return this with { X = Math.Clamp(X, screen.Left, screen.Right - Width), Y = Math.Clamp(Y, screen.Top, screen.Bottom - Height) };
    }
}
