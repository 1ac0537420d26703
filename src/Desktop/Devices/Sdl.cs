using System.Reflection;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Mofeng.Engine.Host;

namespace Mofeng.Desktop.Devices;

/// <summary>
/// The few calls of SDL, the window library, that the framework does not offer. They must go to the copy that the framework has loaded,
/// since a second one would not know the window.
/// </summary>
internal static unsafe class Sdl
{
    private const uint FullScreen = 0x1, Shown = 0x4, Minimised = 0x40, Maximised = 0x80;

    private static readonly nint Library = Load();

    private static readonly delegate* unmanaged[Cdecl]<void> StartTextInputCall = (delegate* unmanaged[Cdecl]<void>)Find("SDL_StartTextInput");
    private static readonly delegate* unmanaged[Cdecl]<void> StopTextInputCall = (delegate* unmanaged[Cdecl]<void>)Find("SDL_StopTextInput");
    private static readonly delegate* unmanaged[Cdecl]<Rect*, void> SetTextInputRectCall =
        (delegate* unmanaged[Cdecl]<Rect*, void>)Find("SDL_SetTextInputRect");
    private static readonly delegate* unmanaged[Cdecl]<byte*> GetClipboardCall = (delegate* unmanaged[Cdecl]<byte*>)Find("SDL_GetClipboardText");
    private static readonly delegate* unmanaged[Cdecl]<byte*, int> SetClipboardCall = (delegate* unmanaged[Cdecl]<byte*, int>)Find("SDL_SetClipboardText");
    private static readonly delegate* unmanaged[Cdecl]<void*, void> FreeCall = (delegate* unmanaged[Cdecl]<void*, void>)Find("SDL_free");
    private static readonly delegate* unmanaged[Cdecl]<byte*, byte*, int> SetHintCall = (delegate* unmanaged[Cdecl]<byte*, byte*, int>)Find("SDL_SetHint");
    private static readonly delegate* unmanaged[Cdecl]<byte*, byte*, int, int> SetVariableCall =
        (delegate* unmanaged[Cdecl]<byte*, byte*, int, int>)Find("SDL_setenv");
    private static readonly delegate* unmanaged[Cdecl]<nint, void*, void> AddEventWatchCall = (delegate* unmanaged[Cdecl]<nint, void*, void>)Find("SDL_AddEventWatch");

    private static readonly delegate* unmanaged[Cdecl]<MouseWheel*, int> PushEventCall = (delegate* unmanaged[Cdecl]<MouseWheel*, int>)Find("SDL_PushEvent");

    private static readonly delegate* unmanaged[Cdecl]<uint, byte*, byte*, void*, int> ShowMessageCall =
        (delegate* unmanaged[Cdecl]<uint, byte*, byte*, void*, int>)Find("SDL_ShowSimpleMessageBox");
    private static readonly delegate* unmanaged[Cdecl]<int> CountScreensCall = (delegate* unmanaged[Cdecl]<int>)Find("SDL_GetNumVideoDisplays");
    private static readonly delegate* unmanaged[Cdecl]<int, Rect*, int> GetRoomCall = (delegate* unmanaged[Cdecl]<int, Rect*, int>)Find("SDL_GetDisplayUsableBounds");
    private static readonly delegate* unmanaged[Cdecl]<nint, int*, int*, int*, int*, int> GetFrameCall =
        (delegate* unmanaged[Cdecl]<nint, int*, int*, int*, int*, int>)Find("SDL_GetWindowBordersSize");
    private static readonly delegate* unmanaged[Cdecl]<nint, uint> GetStateCall = (delegate* unmanaged[Cdecl]<nint, uint>)Find("SDL_GetWindowFlags");
    private static readonly delegate* unmanaged[Cdecl]<nint, void> MaximiseCall = (delegate* unmanaged[Cdecl]<nint, void>)Find("SDL_MaximizeWindow");
    private static readonly delegate* unmanaged[Cdecl]<byte*> GetScreenCall = (delegate* unmanaged[Cdecl]<byte*>)Find("SDL_GetCurrentVideoDriver");
    private static readonly delegate* unmanaged[Cdecl]<byte*, nint> GetDrawingCall = (delegate* unmanaged[Cdecl]<byte*, nint>)Find("SDL_GL_GetProcAddress");

    public static string Clipboard
    {
        get
        {
            var text = GetClipboardCall();
            var answer = Marshal.PtrToStringUTF8((nint)text) ?? "";
            FreeCall(text);
            return answer;
        }
        set => WithText(value, static text => SetClipboardCall(text));
    }

    /// <summary>Where the system's input window with the proposed characters opens.</summary>
    public static void PlaceTextInput(PixelRect caret)
    {
        var rect = new Rect { X = caret.X, Y = caret.Y, Width = caret.Width, Height = caret.Height };
        SetTextInputRectCall(&rect);
    }

    /// <summary>Whether there is a screen. Without one SDL draws into memory and reports no error.</summary>
    public static bool HasScreen => Marshal.PtrToStringUTF8((nint)GetScreenCall()) is not (null or "offscreen" or "dummy");

    /// <summary>Where windows have room, the main screen first. The system's own bars are left out.</summary>
    public static IReadOnlyList<Rectangle> Screens
    {
        get
        {
            var screens = new List<Rectangle>();
            for (var i = 0; i < CountScreensCall(); i++)
            {
                Rect room;
                if (GetRoomCall(i, &room) == 0)
                    screens.Add(new Rectangle(room.X, room.Y, room.Width, room.Height));
            }

            return screens;
        }
    }

    /// <summary>Whether the window has a size and place that the player has given it, and is neither put away nor fills the screen.</summary>
    public static bool StandsFree(nint window) => (GetStateCall(window) & (FullScreen | Minimised | Maximised)) == 0;

    /// <summary>
    /// By how much a window stands further right and down than it was told before it was shown. Linux puts its frame there, and Windows
    /// what lies within.
    /// </summary>
    public static Point ShiftOf(nint window)
    {
        int top, left, bottom, right;
        return OperatingSystem.IsLinux() && GetFrameCall(window, &top, &left, &bottom, &right) == 0 ? new Point(left, top) : Point.Zero;
    }

    public static bool IsShown(nint window) => (GetStateCall(window) & Shown) != 0;

    public static bool IsMaximised(nint window) => (GetStateCall(window) & Maximised) != 0;

    public static void Maximise(nint window) => MaximiseCall(window);

    /// <summary>Returns when the player has closed the message.</summary>
    public static void ShowMessage(string title, string text)
    {
        const uint Error = 0x10;
        WithText(title, titleText => WithText(text, message => ShowMessageCall(Error, titleText, message, null)));
    }

    public static void StartTextInput() => StartTextInputCall();

    public static void StopTextInput() => StopTextInputCall();

    /// <summary>Settings that only take effect before the window is opened.</summary>
    public static void PrepareWindow()
    {
        // Without this, Windows scales the finished picture on screens with small pixels, and fine lines blur.
        SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        // On Linux the input method shows the letters of an unfinished word itself. Windows does not know this setting: there the field does.
        SetHint("SDL_IME_INTERNAL_EDITING", "1");
        SetHint("SDL_IME_SHOW_UI", "1");
        // By this name Linux calls the game in its bars. Otherwise it takes that of the program, which may be "dotnet".
        SetVariable("SDL_VIDEO_X11_WMCLASS", "Mofeng");
        SetVariable("SDL_VIDEO_WAYLAND_WMCLASS", "Mofeng");
    }

    /// <summary>Waits until the graphics card has finished drawing.</summary>
    public static void FinishDrawing() => WithText("glFinish", static name => ((delegate* unmanaged[Cdecl]<void>)GetDrawingCall(name))());

    /// <summary>The watcher sees each event when it arrives, before the framework does.</summary>
    public static void Watch(delegate* unmanaged[Cdecl]<void*, byte*, int> watcher) => AddEventWatchCall((nint)watcher, null);

    /// <summary>As if the player had turned the wheel; negative is towards him.</summary>
    public static void TurnWheel(int notches)
    {
        var turned = new MouseWheel { Type = 0x403, Up = notches };
        PushEventCall(&turned);
    }

    private static nint Load()
    {
        try
        {
            return (nint)typeof(Game).Assembly.GetType("Sdl", throwOnError: true)!
                .GetField("NativeLibrary", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!.GetValue(null)!;
        }
        catch (Exception fault) when (fault is TargetInvocationException or TypeInitializationException)
        {
            // The framework does not say which kind of fault it is: this is the only one that it has here.
            throw new DllNotFoundException($"'{(OperatingSystem.IsWindows() ? "SDL2.dll" : "libSDL2-2.0.so.0")}' is missing", fault);
        }
    }

    private static nint Find(string name) => NativeLibrary.GetExport(Library, name);

    private static void SetHint(string name, string value) =>
        WithText(name, nameText => WithText(value, valueText => SetHintCall(nameText, valueText)));

    /// <summary>What the player has set himself stays. Native libraries do not see the variables that .NET sets.</summary>
    private static void SetVariable(string name, string value) =>
        WithText(name, nameText => WithText(value, valueText => SetVariableCall(nameText, valueText, 0)));

    private static void WithText(string text, TextCall call)
    {
        var copy = Marshal.StringToCoTaskMemUTF8(text);
        call((byte*)copy);
        Marshal.FreeCoTaskMem(copy);
    }

    private delegate void TextCall(byte* text);

    /// <summary>As large as SDL's largest event, since SDL copies so many bytes.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 56)]
    private struct MouseWheel
    {
        public uint Type, Time, Window, Mouse;
        public int Right, Up;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Rect
    {
        public int X, Y, Width, Height;
    }
}
