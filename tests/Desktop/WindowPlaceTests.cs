/*
 * Checks how the window's place is stored in a folder, fitted to the connected screens and chosen
 * for the first start. Each test case gets its own instance and so its own temporary folder, which
 * Dispose removes. The fitting tests touch no real screen: they pass rectangles in and compare the
 * place that comes back.
 */
using Microsoft.Xna.Framework;
using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public sealed class WindowPlaceTests : IDisposable
{
    /// <summary>
    /// Laptop ends at x 1366 and y 768, and Beside begins at that same x, so the two touch without
    /// overlapping.
    /// </summary>
    private static readonly Rectangle Laptop = new(0, 30, 1366, 738), Beside = new(1366, 0, 2560, 1400);

    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-window-").FullName;

    [Fact]
    public void It_is_kept_until_the_next_evening_and_a_spoilt_file_does_no_harm()
    {
        Assert.Null(WindowPlace.Read(_folder));
        var place = new WindowPlace(-8, 40, 1200, 700, IsMaximised: true, IsFullScreen: false);
        place.Write(_folder);
        Assert.Equal(place, WindowPlace.Read(_folder));

        var file = Assert.Single(Directory.GetFiles(_folder));
        // Nothing, a JSON null, a value of the wrong kind and a number too large for an int must
        // each read as null, not throw.
        foreach (var spoilt in new[] { "", "null", "[]", "{\"X\":1e99}" })
        {
            File.WriteAllText(file, spoilt);
            Assert.Null(WindowPlace.Read(_folder));
        }
    }

    /// <summary>
    /// A place outside is pushed back just as far as needed: 768 - 600 gives y 168 in the third
    /// case, and 1366 - 1200 gives x 166 in the fourth.
    /// </summary>
    [Theory]
    [InlineData(100, 80, 1200, 600, 100, 80)]
    [InlineData(1500, 200, 2000, 1100, 1500, 200)] // on the second screen
    [InlineData(-300, 500, 1000, 600, 0, 168)] // partly outside of all screens
    [InlineData(5000, 200, 1200, 700, 166, 68)] // on a screen that is not connected any more
    public void It_opens_where_it_can_be_seen(int x, int y, int width, int height, int openX, int openY)
    {
        var place = new WindowPlace(x, y, width, height, IsMaximised: false, IsFullScreen: true);
        // The size and both flags must come through unchanged; X and Y alone may move.
        Assert.Equal(place with { X = openX, Y = openY }, place.FitTo([Laptop, Beside]));
    }

    [Theory]
    [InlineData(100, 80, 1500, 700)] // the window is larger than the screen that is connected now
    [InlineData(100, 80, 160, 90)]
    [InlineData(0, 0, 0, 0)]
    public void A_size_of_no_use_falls_back_to_the_first_one(int x, int y, int width, int height) =>
        Assert.Null(new WindowPlace(x, y, width, height, IsMaximised: false, IsFullScreen: false).FitTo([Laptop]));

    [Theory]
    [InlineData(0, 0, 1280, 680)]
    [InlineData(0, 27, 1366, 741)]
    [InlineData(60, 0, 1860, 1080)]
    [InlineData(0, 0, 3840, 2080)]
    public void The_first_window_is_large_and_stays_clear_of_the_bars_with_its_title(int x, int y, int width, int height)
    {
        const int Title = 37;
        var screen = new Rectangle(x, y, width, height);
        var first = WindowPlace.FirstOn(screen);
        var window = new Rectangle(first.X, first.Y, first.Width, first.Height);
        // Inflate adds the 37 pixels above and also below, so the window must leave room for a
        // title at either edge.
        window.Inflate(0, Title);
        Assert.True(screen.Contains(window), $"{window}");
        Assert.InRange(first.Width, screen.Width * 0.6, screen.Width);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
