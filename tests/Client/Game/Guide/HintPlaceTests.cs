using System.Numerics;
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

public sealed class HintPlaceTests
{
    private static readonly Vector2 Words = new(520, 130), Screen = new(1920, 1080);

    [Theory]
    [InlineData(0, 0, 200, 100, 0, -300)] // the spot is far enough from the words
    [InlineData(0, -300, 200, 100, 0, -300)] // the spot is where the words would stand
    [InlineData(-900, 500, 100, 80, -880, 500)] // the spot is in a corner
    [InlineData(860, -500, 140, 140, 860, -500)]
    [InlineData(530, -48, 780, 860, 400, 0)] // the spot is half the screen
    [InlineData(-40, -450, 96, 130, 0, -300)] // the spot is the menu bar with the names of its buttons
    public void Words_leave_the_spot_and_its_finger_free_and_stay_on_the_screen(float x, float y, float width, float height, float wishedX, float wishedY)
    {
        Vector2 spot = new(x, y), size = new(width, height), wished = new(wishedX, wishedY);
        var place = HintPlace.Of(wished, Words, (spot, size), Screen);

        var apart = Vector2.Abs(place - spot) - (size + Words) / 2;
        Assert.True(MathF.Max(apart.X, apart.Y) >= 0, $"{place} lies on the spot");
        Assert.True(MathF.Abs(place.X) + Words.X / 2 <= Screen.X / 2 && MathF.Abs(place.Y) + Words.Y / 2 <= Screen.Y / 2, $"{place} is cut off");
        var side = HintPlace.IsFingerAbove((spot, size), Screen) ? 1 : -1;
        var fingertip = spot + new Vector2(size.X / 2 + 40, side * (size.Y / 2 + 40));
        Assert.True(MathF.Abs(fingertip.Y) + 40 <= Screen.Y / 2, "the finger is cut off");
        var beside = Vector2.Abs(place - fingertip) - Words / 2;
        Assert.True(MathF.Max(beside.X, beside.Y) >= 0, $"{place} hides the finger");
    }

    [Fact]
    public void Words_that_disturb_nothing_stand_where_the_step_wants_them() =>
        Assert.Equal(new Vector2(402, 127), HintPlace.Of(new Vector2(402, 127), Words, (new Vector2(-300, -100), new Vector2(140)), Screen));
}
