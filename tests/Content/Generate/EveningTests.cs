using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The guide advises how to get stronger. A hero who follows it must win more duels. If this fails, the advice in Needstrong.csv does not
/// keep its promise.
/// </summary>
public class EveningTests
{
    private const double Felt = 0.02;

    /// <summary>
    /// Ways that help the same evening, in the early and in the late chapters. A friend is left out: the guide says that this takes longer.
    /// </summary>
    private static readonly Market.Way[] AtOnce = [Market.Way.Practice, Market.Way.Meridian, Market.Way.Strengthening], Later = [.. AtOnce, Market.Way.Rerolling, Market.Way.Breakthrough];

    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void What_the_guide_advises_is_felt_for_a_third_of_the_purse(int chapter)
    {
        var evening = EveningTable.Measure(FinishedTables.Game, FinishedTables.Server, chapter, chapter == 3 ? AtOnce : Later).ToList();
        Assert.All(evening, line => Assert.True(line.Won >= Felt, $"{line.Way} wins {line.Won * 100:0.0} duels more of 100 by {string.Join('、', line.Shopping.Bought)}"));
    }
}
