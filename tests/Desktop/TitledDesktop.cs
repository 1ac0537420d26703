/*
 * Acts as a very small X11 window manager for one game window. The constructor asks the server to
 * send it the requests of other programs' windows; Take puts the first window that wants to be
 * shown into a frame and answers its later requests, and Arrange applies the outcome to frame,
 * window and properties. Events are handled only inside WaitForWindow, so a test has to call it
 * after starting the game and after each change it expects. Place, _isFilled and _window hold the
 * state between the events, and _arranged tells when it was last applied.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// Puts a title above the game's window, as most desktops do, and lets it fill the screen when it asks for that. On a bare virtual display a window
/// stands exactly where it was told, which hides what goes wrong with a frame. The desktop works only while somebody waits for it.
/// </summary>
internal sealed unsafe partial class TitledDesktop : IDisposable
{
    private const string Library = "libX11.so.6";

    /// <summary>
    /// WholePlace is 1 + 2 + 4 + 8, the bits by which XConfigureWindow is told that x, y, width and
    /// height are all given.
    /// </summary>
    private const int Title = 30, WholePlace = 15;

    private readonly nint _link;
    private readonly Point _size;
    private readonly nuint _screen, _frame, _state, _fullScreen, _borders;
    /// <summary>
    /// Stays 0 until the first window asks to be shown. ProgramName and PressF11 need it, so
    /// WaitForWindow has to come before them.
    /// </summary>
    private nuint _window;
    private bool _isFilled;
    private long _arranged;

    public TitledDesktop(string display, int width, int height)
    {
        // This is X11's SubstructureRedirect: when a program wants to show, move or resize a child
        // of the chosen window, the server does not do it but sends the request here. Without an
        // answer nothing happens to that window.
        const int Requests = 1 << 20;
        (_link, _size) = (Open(display), new Point(width, height));
        // The handler counts for the whole process, not just for this link.
        _ = TakeErrors(&Ignore);
        _screen = MainScreen(_link);
        // Its size does not matter yet: it stays hidden, and Arrange gives it its real place
        // before it is shown.
        _frame = Create(_link, _screen, 0, 0, 1, 1, 0, 0, 0);
        _ = Listen(_link, _screen, Requests);
        // Redirection covers only direct children. Once the game's window is inside the frame, its
        // requests arrive through the frame and no longer through the screen.
        _ = Listen(_link, _frame, Requests);
        (_state, _fullScreen, _borders) = (Find(_link, "_NET_WM_STATE", 0), Find(_link, "_NET_WM_STATE_FULLSCREEN", 0), Find(_link, "_NET_FRAME_EXTENTS", 0));
    }

    /// <summary>Where the window stands with its title, and returns to from full screen. Its size is without the title.</summary>
    public Rectangle Place { get; private set; }

    /// <summary>What the desktop calls the program in its bars.</summary>
    public string ProgramName
    {
        get
        {
            // XGetClassHint fills in two pointers, first the name of the instance and then that of
            // the class, which is returned here.
            var names = stackalloc nint[2];
            _ = ReadNames(_link, _window, names);
            return Marshal.PtrToStringUTF8(names[1])!;
        }
    }

    /// <summary>Waits until the window stands free or fills the screen, and nobody has moved it for a second.</summary>
    public void WaitForWindow(bool filled)
    {
        var begun = Stopwatch.GetTimestamp();
        // Each Arrange starts the second of quiet anew, so a window that answers one move with
        // another keeps this waiting, for at most 60 seconds.
        while (_window == 0 || _isFilled != filled || Stopwatch.GetElapsedTime(_arranged).TotalSeconds < 1)
        {
            Assert.True(Stopwatch.GetElapsedTime(begun).TotalSeconds < 60, $"{Place}, {_isFilled}");
            // When its queue is empty, XPending also sends off what is still buffered, such as the
            // keys of PressF11 and the changes made by Arrange.
            while (CountEvents(_link) > 0)
            {
                _ = Next(_link, out var happened);
                Take(happened);
            }

            Thread.Sleep(1);
        }
    }

    public void PressF11()
    {
        const int Pressed = 2, Released = 3, F11 = 0xFFC8;
        // The mask is the event's type less one: 1 for key presses, 2 for releases. The events go
        // straight to the window, so it needs no keyboard focus.
        foreach (var type in (int[])[Pressed, Released])
            _ = Send(_link, _window, 0, type - 1, new Event { Type = type, Receiver = _window, Key = CodeOf(_link, F11) });
    }

    /// <summary>
    /// The server destroys the frame with the link that made it, and the game's window inside it
    /// too, so the game should be done by then.
    /// </summary>
    public void Dispose() => _ = Close(_link);

    private void Take(in Event happened)
    {
        const int MapRequest = 20, ConfigureRequest = 23, Message = 33;
        switch (happened.Type)
        {
            // Only the first window is framed. It is measured before it moves into the frame,
            // while its position still refers to the screen, and arranged before it is shown, so
            // that it appears at its final size.
            case MapRequest when _window == 0:
                _window = happened.Window;
                _ = Measure(_link, _window, out _, out var x, out var y, out var width, out var height, out _, out _);
                Place = new Rectangle(x, y, width, height);
                _ = PutInto(_link, _window, _frame, 0, Title);
                Arrange();
                _ = Show(_link, _window);
                _ = Show(_link, _frame);
                break;
            // Other windows get just what they asked for, since the redirected request would
            // otherwise have no effect.
            case ConfigureRequest when happened.Window != _window:
                _ = Configure(_link, happened.Window, happened.Asked, happened.Change);
                break;
            // While the screen is filled such requests are dropped, so Place keeps the position
            // and size to return to.
            case ConfigureRequest when !_isFilled:
                var (asked, change) = (happened.Asked, happened.Change);
                // Fields whose bit is not set hold nothing that was asked for. A mask of 12 (4 +
                // 8) changes the size and keeps the position.
                Place = new Rectangle(
                    (asked & 1) != 0 ? change.X : Place.X,
                    (asked & 2) != 0 ? change.Y : Place.Y,
                    (asked & 4) != 0 ? change.Width : Place.Width,
                    (asked & 8) != 0 ? change.Height : Place.Height);
                Arrange();
                break;
            // In a message the field Window holds the message's type, not a window. Action 0 ends
            // full screen; other values begin it.
            case Message when happened.Window == _state && happened.State == _fullScreen:
                _isFilled = happened.Action != 0;
                Arrange();
                break;
        }
    }

    private void Arrange()
    {
        const int Names = 4, Numbers = 6, Configured = 22, Structure = 1 << 17;
        var title = _isFilled ? 0 : Title;
        var place = _isFilled ? new Rectangle(Point.Zero, _size) : Place;
        // The title adds to the frame's height alone. A Place of 100, 100, 1280 × 720 gives a
        // frame of 1280 × 750, with the window at 0, 30 inside it and at 100, 130 on the screen.
        _ = Configure(_link, _frame, WholePlace, new Change { X = place.X, Y = place.Y, Width = place.Width, Height = place.Height + title });
        _ = Configure(_link, _window, WholePlace, new Change { Y = title, Width = place.Width, Height = place.Height });
        // Replaces the whole list of states. A count of 0 leaves it empty, though the array still
        // has an entry.
        _ = Note(_link, _window, _state, Names, 32, 0, [_fullScreen], _isFilled ? 1 : 0);
        // The order is left, right, top, bottom, so the title is the third number; it is 0 when
        // the screen is filled.
        _ = Note(_link, _window, _borders, Numbers, 32, 0, [0, 0, (nuint)title, 0], 4);
        // By itself the window hears only of its place within the frame.
        var onScreen = new Change { X = place.X, Y = place.Y + title, Width = place.Width, Height = place.Height };
        _ = Send(_link, _window, 0, Structure, new Event { Type = Configured, Receiver = _window, Window = _window, Change = onScreen });
        _arranged = Stopwatch.GetTimestamp();
    }

    /// <summary>A window may be gone before its request is answered. The library would end the whole program.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint link, nint error) => 0;

    [LibraryImport(Library, EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string name);

    [LibraryImport(Library, EntryPoint = "XCloseDisplay")]
    private static partial int Close(nint link);

    [LibraryImport(Library, EntryPoint = "XSetErrorHandler")]
    private static partial nint TakeErrors(delegate* unmanaged[Cdecl]<nint, nint, int> taker);

    [LibraryImport(Library, EntryPoint = "XDefaultRootWindow")]
    private static partial nuint MainScreen(nint link);

    [LibraryImport(Library, EntryPoint = "XSelectInput")]
    private static partial int Listen(nint link, nuint window, nint events);

    [LibraryImport(Library, EntryPoint = "XCreateSimpleWindow")]
    private static partial nuint Create(nint link, nuint parent, int x, int y, int width, int height, int border, nuint borderColour, nuint colour);

    [LibraryImport(Library, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint Find(nint link, string name, int onlyKnown);

    [LibraryImport(Library, EntryPoint = "XPending")]
    private static partial int CountEvents(nint link);

    [LibraryImport(Library, EntryPoint = "XNextEvent")]
    private static partial int Next(nint link, out Event happened);

    [LibraryImport(Library, EntryPoint = "XSendEvent")]
    private static partial int Send(nint link, nuint window, int further, nint events, in Event happened);

    [LibraryImport(Library, EntryPoint = "XKeysymToKeycode")]
    private static partial byte CodeOf(nint link, nuint key);

    [LibraryImport(Library, EntryPoint = "XGetGeometry")]
    private static partial int Measure(nint link, nuint window, out nuint screen, out int x, out int y, out int width, out int height, out int border, out int depth);

    [LibraryImport(Library, EntryPoint = "XReparentWindow")]
    private static partial int PutInto(nint link, nuint window, nuint parent, int x, int y);

    [LibraryImport(Library, EntryPoint = "XMapWindow")]
    private static partial int Show(nint link, nuint window);

    [LibraryImport(Library, EntryPoint = "XConfigureWindow")]
    private static partial int Configure(nint link, nuint window, uint asked, in Change change);

    /// <summary>
    /// With 32 bits Xlib expects an array of C longs, which take eight bytes on 64-bit Linux, hence
    /// nuint and not uint.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "XChangeProperty")]
    private static partial int Note(nint link, nuint window, nuint name, nuint kind, int bits, int mode, nuint[] values, int count);

    [LibraryImport(Library, EntryPoint = "XGetClassHint")]
    private static partial int ReadNames(nint link, nuint window, nint* names);

    /// <summary>What is needed here of the library's events, which share their memory.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        /// <summary>
        /// The offsets are those of 64-bit Xlib. Which fields are valid depends on Type, and
        /// XNextEvent writes the full 192 bytes of its union, so the struct must not be smaller.
        /// </summary>
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public nuint Receiver;
        [FieldOffset(40)] public nuint Window;
        [FieldOffset(48)] public Change Change;
        [FieldOffset(56)] public nint Action;
        [FieldOffset(64)] public nuint State;
        [FieldOffset(84)] public uint Key;
        [FieldOffset(88)] public uint Asked;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Change
    {
        /// <summary>
        /// The order is that of XWindowChanges. The fields of a configure request follow the same
        /// layout from offset 48, so Take can pass them on as they are.
        /// </summary>
        public int X, Y, Width, Height, Border;
        public nuint Neighbour;
        public int Order;
    }
}
