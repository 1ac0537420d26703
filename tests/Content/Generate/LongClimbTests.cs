using Mofeng.Duels;

namespace Mofeng.Tests.Content.Generate;

/// <summary>Whoever has finished the story has somebody above him whom he can reach, for a quarter of a year.</summary>
public class LongClimbTests
{
    private const double Chance = 0.05;

    /// <summary>When this fails because heroes or arts have changed, ./duel --tower --fit tells how strong those have to be who wait there.</summary>
    [Theory]
    [InlineData("引魂塔")]
    [InlineData("名望")]
    public void Neighbours_are_neighbours_in_strength(string name)
    {
        var ladder = new[] { LadderTable.Tower, LadderTable.Masters }.Single(ladder => ladder.Name == name);
        var moments = LadderTable.Measure(FinishedTables.Game, ladder);

        Assert.All(moments, places =>
        {
            Assert.All(places.Zip(places.Skip(1)).Index(), step => Assert.True(Math.Abs(step.Item.First - step.Item.Second) < LadderTable.LargestStep + Chance,
                $"{step.Index + 1}: {step.Item}"));
            Assert.InRange(places[^1], 0, 0.5);
        });
        Assert.All(moments.Zip(moments.Skip(1)), pair => Assert.True(pair.First.Sum() + 2 < pair.Second.Sum()));
    }
}
