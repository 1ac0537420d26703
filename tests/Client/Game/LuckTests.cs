using Mofeng.Client;

namespace Mofeng.Tests.Client.Game;

public class LuckTests
{
    /// <summary>Tests ask for the same luck each time. A player who met the same luck at each start would soon know it by heart.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(null, false)]
    public void Dice_fall_alike_only_for_whoever_asks_for_it(int? luck, bool isKnown)
    {
        var settings = new GameSettings { PackageFolder = "", DataFolder = "", Luck = luck };
        Assert.Equal(isKnown, settings.Dice().NextInt64() == settings.Dice().NextInt64());
    }
}
