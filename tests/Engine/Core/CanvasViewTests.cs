/*
 * Checks how a canvas of 1920 by 1080 is placed in windows of other shapes, and that points
 * convert rightly in both directions. The canvas has its origin in the middle with y upwards; the
 * window counts from the top left with y downwards.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Tests.Engine.Core;

public sealed class CanvasViewTests
{
    /// <summary>
    /// A window of 1280 by 1024 allows a scale of 2/3, hence 1280 by 720, and (1024 - 720) / 2
    /// leaves 152 dark rows above.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 0, 0, 1920, 1080)]
    [InlineData(960, 540, 0, 0, 960, 540)]
    [InlineData(2560, 1080, 320, 0, 1920, 1080)]
    [InlineData(1280, 1024, 0, 152, 1280, 720)]
    public void The_canvas_lies_in_the_middle_and_the_rest_stays_dark(int width, int height, int x, int y, int shownWidth, int shownHeight)
    {
        var view = CanvasView.For((width, height));
        Assert.Equal(new PixelRect(x, y, shownWidth, shownHeight), view.Area);

        // A click counts at the place where the player sees it.
        Assert.Equal(new Vector2(-960, 540), view.ToCanvas(new Vector2(x, y)));
        Assert.Equal(new Vector2(x + shownWidth, y), Vector2.Transform(new Vector2(960, 540), view.ToWindow));
    }

    /// <summary>
    /// To fill 723 rows the scale must be 723 / 1080, which makes the picture about 1285.3 wide.
    /// Centred, it overhangs 1280 by some 2.7 on either side, within the 3 allowed.
    /// </summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1280, 723)]
    [InlineData(2458, 1382)]
    public void No_dark_line_of_a_few_pixels_is_left(int width, int height)
    {
        var view = CanvasView.For((width, height));
        Assert.Equal(new PixelRect(0, 0, width, height), view.Area);

        var corner = Vector2.Transform(new Vector2(960, 540), view.ToWindow);
        Assert.InRange(corner.X - width, -0.01f, 3); // so much of the picture is cut off, and no more
        Assert.InRange(-corner.Y, -0.01f, 3);
    }
}
