using Mofeng.Client;

namespace Mofeng.Tests.Client.Game;

public class LuckTests
{
    /// <summary>
    /// Tests set the same seed for random numbers each time. Players must not get the same seed at each start, or they would soon know what
    /// comes.
    /// </summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(null, false)]
    public void Dice_fall_alike_only_for_whoever_asks_for_it(int? luck, bool isKnown)
    {
        var settings = new GameSettings { PackageFolder = "", DataFolder = "", Luck = luck };
        Assert.Equal(isKnown, settings.Dice().NextInt64() == settings.Dice().NextInt64());
    }
}
