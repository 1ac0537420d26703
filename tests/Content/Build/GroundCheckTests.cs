using Mofeng.Content.Build;
using Mofeng.Paint.Landscape;

namespace Mofeng.Tests.Content.Build;

public sealed class GroundCheckTests
{
    [Theory]
    [InlineData("sun 55 37 7", true)]
    [InlineData("sun 28 34 8", false)] // covered by the hero's head
    [InlineData("sun 76 36 9", false)] // covered by the opponent's head
    [InlineData("moon 50 22 9", false)] // covered by the portraits between the two
    [InlineData("moon", false)] // without a place, the painting tool chooses one itself
    public void A_light_hangs_free_between_the_fighters(string light, bool isFree) =>
        Assert.Equal(isFree, !GroundCheck.Run(Scene.Parse("bf-1", ["mood day", light, "ground 65", "foreground", "rock 4 101 9"])).Any());
}
