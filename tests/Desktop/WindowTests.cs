/*
 * Starts the real game on a virtual display and checks from outside what its window shows, where
 * it stands and how it ends. Each test opens a display, attaches an observer to it, starts the
 * game and waits for the first picture before it acts. ScreenView reads pixels, TitledDesktop
 * plays the desktop that frames the window, and the stored WindowPlace shows what the game saved.
 * These tests return at once on systems other than Linux, where they count as passed.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Mofeng.Desktop;
using Mofeng.Drive;
using Mofeng.Engine.Archives;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

public sealed class WindowTests : IDisposable
{
    private const uint Red = 0xFF0000;

    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-screen-").FullName;

    /// <summary>
    /// The system gives the window's buffer its new size late. Where nothing moves, no later picture makes good what the first has left black.
    /// </summary>
    [Fact]
    public void A_page_that_stands_still_fills_the_window_from_the_start_and_after_each_change_of_its_size()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // Disposal runs in reverse order, so the view closes its connection before the display it
        // depends on goes away.
        using var display = VirtualDisplay.Start("1280x720");
        using var screen = new ScreenView(display.Name);
        using var game = WindowedGame.Start(display, Path.Combine(_folder, "data"), "--page", "Backdrop", "--size", "1280x720", "--content", ContentWithLargeBackdrop());
        try
        {
            Assert.True(SpinWait.SpinUntil(() => screen.ColourAt(0, 0) == Red, TimeSpan.FromSeconds(60)));
            // The far corner is read once and without waiting. A picture that reached it only
            // later would fail here, though ExpectWhole would accept it.
            Assert.Equal(Red, screen.ColourAt(1279, 719)); // in the very first picture
            ExpectWhole(1280, 720);
            // One size is smaller and one larger than the size before it, so both shrinking and
            // growing are covered.
            foreach (var (width, height) in new[] { (640, 360), (1120, 630) })
            {
                screen.ResizeWindow(width, height);
                ExpectWhole(width, height);
            }
        }
        finally
        {
            game.Kill(entireProcessTree: true);
            // Kill returns before the process is gone. Dispose deletes the folder with its data
            // next, so the end must be awaited.
            game.WaitForExit();
        }

        void ExpectWhole(int width, int height)
        {
            uint[] Corners() => [screen.ColourAt(0, 0), screen.ColourAt(width - 1, 0), screen.ColourAt(0, height - 1), screen.ColourAt(width - 1, height - 1)];
            // The result of the wait is not needed: the assertion reads the corners again and,
            // when it fails, shows the four colours.
            SpinWait.SpinUntil(() => Corners().All(static corner => corner == Red), TimeSpan.FromSeconds(30));
            Assert.Equal([Red, Red, Red, Red], Corners());
        }
    }

    /// <summary>The window library does not count the title that the desktop has put above the window.</summary>
    [Fact]
    public void A_window_stands_where_it_stood_after_full_screen_and_at_the_next_start()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = VirtualDisplay.Start("1280x720");
        using var desktop = new TitledDesktop(display.Name, 1280, 720);
        using var game = WindowedGame.Start(display, _folder, "--page", "Backdrop", "--content", Path.Combine(GameContent.Repository, "build", "content"));
        try
        {
            desktop.WaitForWindow(filled: false);
            Assert.Equal("Mofeng", desktop.ProgramName); // and not "dotnet"
            // Taken before the first switch, this is the yardstick for the loop as well as for the
            // saved file.
            var stood = desktop.Place;
            // The place is compared after every round, so a shift by the title's height is found
            // whether it comes at once or only on a later switch.
            for (var i = 0; i < 4; i++)
            {
                desktop.PressF11();
                desktop.WaitForWindow(filled: true);
                desktop.PressF11();
                desktop.WaitForWindow(filled: false);
                Assert.Equal(stood, desktop.Place);
            }

            // Process.Kill would end the game by force and leave it no time to save. The shell's
            // kill sends a signal that the game can answer.
            using var asking = Process.Start("sh", ["-c", $"kill -TERM {game.Id}"]);
            Assert.True(game.WaitForExit(TimeSpan.FromSeconds(60)));
            Assert.Equal(new WindowPlace(stood.X, stood.Y, stood.Width, stood.Height, IsMaximised: false, IsFullScreen: false), WindowPlace.Read(_folder));
        }
        finally
        {
            // After a passed test the game has already ended and this does nothing. After a failed
            // one it keeps the process from outliving the test.
            game.Kill(entireProcessTree: true);
        }
    }

    /// <summary>
    /// The system shuts down, somebody presses Ctrl+C, or he closes the terminal from which he has started the game. It then hears of it twice.
    /// </summary>
    [Theory]
    [InlineData("TERM")]
    [InlineData("INT")]
    [InlineData("HUP")]
    public void A_game_that_is_asked_to_end_saves_first(string signal)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = VirtualDisplay.Start("1280x720");
        using var screen = new ScreenView(display.Name);
        using var game = WindowedGame.Start(display, _folder, "--page", "Backdrop", "--content", Path.Combine(GameContent.Repository, "build", "content"));
        try
        {
            // A pixel in the middle that is no longer black shows that the game is up and drawing
            // before the signal goes out.
            Assert.True(SpinWait.SpinUntil(() => screen.ColourAt(640, 360) != 0, TimeSpan.FromSeconds(60)));
            // The second signal comes about 10 ms after the first, while the game may still be
            // saving. It must neither break off the saving nor change the exit code. If the game
            // is already gone, the second kill fails without harm, as nobody checks the shell's
            // result.
            using var asking = Process.Start("sh", ["-c", $"kill -{signal} {game.Id}; sleep 0.01; kill -{signal} {game.Id}"]);
            Assert.True(game.WaitForExit(TimeSpan.FromSeconds(60)));
            Assert.Equal(0, game.ExitCode);
            Assert.NotNull(WindowPlace.Read(_folder));
        }
        finally
        {
            game.Kill(entireProcessTree: true);
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The game's own content, but no machine unpacks the one picture of this page within the first frames.</summary>
    private string ContentWithLargeBackdrop()
    {
        // At four bytes a pixel this makes 128 MiB to unpack.
        const int Width = 8192, Height = 4096;
        const string Landscapes = "landscape.mossbin";
        var content = Directory.CreateDirectory(Path.Combine(_folder, "content")).FullName;
        // The landscape archive must not be linked: File.Create below would follow the link and
        // overwrite the file in the repository. Deleting the folder later removes the links and
        // not their targets.
        foreach (var part in new DirectoryInfo(Path.Combine(GameContent.Repository, "build", "content")).EnumerateFileSystemInfos().Where(static part => part.Name != Landscapes))
            File.CreateSymbolicLink(Path.Combine(content, part.Name), part.FullName);

        var pixels = new uint[Width * Height];
        // On a little-endian machine the bytes lie in memory as FF 00 00 FF, which is opaque red
        // in RGBA order and appears on the screen as Red.
        Array.Fill(pixels, 0xFF0000FF);
        var archive = new ArchiveWriter();
        archive.AddSprite("loading", archive.AddPage(Width, Height, MemoryMarshal.AsBytes(pixels.AsSpan())), 0, 0, Width, Height);
        using var file = File.Create(Path.Combine(content, Landscapes));
        archive.Write(file);
        return content;
    }
}
