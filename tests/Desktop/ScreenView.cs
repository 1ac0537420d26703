using System.Runtime.InteropServices;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// What a player sees on a virtual display. The game itself can only save the picture that it has drawn, and does not know whether all of it has
/// arrived on the screen.
/// </summary>
internal sealed unsafe partial class ScreenView(string display) : IDisposable
{
    private const string Library = "libX11.so.6";

    private readonly nint _link = Open(display) is not 0 and var link ? link : throw new IOException($"There is no display {display}");

    /// <summary>The colour of a point on the screen, as 0xRRGGBB.</summary>
    public uint ColourAt(int x, int y)
    {
        const int WholePixels = 2;
        var picture = GetPicture(_link, Screen, x, y, 1, 1, nuint.MaxValue, WholePixels);
        var colour = (uint)GetPixel(picture, 0, 0);
        _ = Release(picture);
        return colour & 0xFFFFFF;
    }

    /// <summary>Gives the only window another size, as a player does who draws at its edge.</summary>
    public void ResizeWindow(int width, int height)
    {
        _ = FindWindows(_link, Screen, out _, out _, out var windows, out var count);
        Assert.Equal(1u, count);
        _ = Resize(_link, *windows, (uint)width, (uint)height);
        _ = Free(windows);
        _ = Flush(_link);
    }

    public void Dispose() => _ = Close(_link);

    private nuint Screen => MainScreen(_link);

    [LibraryImport(Library, EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string name);

    [LibraryImport(Library, EntryPoint = "XCloseDisplay")]
    private static partial int Close(nint link);

    [LibraryImport(Library, EntryPoint = "XDefaultRootWindow")]
    private static partial nuint MainScreen(nint link);

    [LibraryImport(Library, EntryPoint = "XQueryTree")]
    private static partial int FindWindows(nint link, nuint window, out nuint screen, out nuint parent, out nuint* windows, out uint count);

    [LibraryImport(Library, EntryPoint = "XResizeWindow")]
    private static partial int Resize(nint link, nuint window, uint width, uint height);

    [LibraryImport(Library, EntryPoint = "XGetImage")]
    private static partial nint GetPicture(nint link, nuint window, int x, int y, uint width, uint height, nuint planes, int form);

    [LibraryImport(Library, EntryPoint = "XGetPixel")]
    private static partial nuint GetPixel(nint picture, int x, int y);

    [LibraryImport(Library, EntryPoint = "XDestroyImage")]
    private static partial int Release(nint picture);

    [LibraryImport(Library, EntryPoint = "XFree")]
    private static partial int Free(void* memory);

    [LibraryImport(Library, EntryPoint = "XFlush")]
    private static partial int Flush(nint link);
}
