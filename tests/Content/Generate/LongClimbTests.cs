using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// After the story, tower and contests must have opponents for three months whom the hero can beat only with time. If this fails because
/// heroes or arts have changed, ./duel --tower --fit tells how strong these opponents have to be.
/// </summary>
public class LongClimbTests
{
    private const double Chance = 0.05;

    [Fact]
    public void Floors_of_the_tower_are_small_steps() => Assert.All(Climbed(LadderTable.Tower), places =>
        Assert.All(places.Zip(places.Skip(1)).Index(), step => Assert.True(Math.Abs(step.Item.First - step.Item.Second) < LadderTable.LargestStep + Chance,
            $"{step.Index + 1}: {step.Item}")));

    [Theory]
    [InlineData("名望")]
    [InlineData("比武")]
    public void Between_those_whom_one_always_beats_and_the_others_there_is_no_wall(string name) =>
        Assert.All(Climbed(new[] { LadderTable.Masters, LadderTable.Swordsmen }.Single(ladder => ladder.Name == name)), places =>
        {
            Assert.All(places.Zip(places.Skip(1)).Index(), step => Assert.True(step.Item.Second < step.Item.First + Chance, $"{step.Index + 2} is easier than the one before: {step.Item}"));
            Assert.True(places.Count(won => won is > Chance and < 1 - Chance / 2) >= LadderTable.Sometimes, string.Join(' ', places));
        });

    /// <summary>
    /// For several moments after the story, the share of duels that the hero wins at each place. He must get further each time, but not
    /// reach the end.
    /// </summary>
    private static IReadOnlyList<IReadOnlyList<double>> Climbed(LadderTable.Ladder ladder)
    {
        var moments = LadderTable.Measure(FinishedTables.Game, FinishedTables.Server, ladder);
        BalanceDocument.Tells(output => LadderTable.Write(ladder, moments, output));
        Assert.All(moments, places => Assert.InRange(places[^1], 0, 0.5));
        Assert.All(moments.Zip(moments.Skip(1)), pair => Assert.True(pair.First.Sum() + 2 < pair.Second.Sum()));
        return moments;
    }
}
