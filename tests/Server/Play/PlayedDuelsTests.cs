using Mofeng.Drive;
using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// Plays twelve whole stories on the server. <c>tools/stories</c> does it with other dice, and prints the table that this test writes into
/// <c>build/stories.md</c>.
/// </summary>
public class PlayedDuelsTests
{
    private const double Near = 0.06, Chance = 0.05;

    [Fact]
    public async Task Who_plays_wins_as_often_as_the_hero_who_is_measured_and_bad_luck_loses_no_story()
    {
        var duels = await PlayedDuels.Measure(TestLuck.Dice);

        var table = new StringWriter { NewLine = "\n" };
        PlayedDuels.Write(duels, table);
        File.WriteAllText(Path.Combine(GameContent.Repository, "build", "stories.md"), table.ToString());
        Assert.True(duels.Average(duel => Math.Abs(duel.Stories.Average() - duel.Measured)) < Near, $"The opponents were fitted for somebody else.\n{table}");
        Assert.All(duels, duel => Assert.True(duel.Stories.Min() > StoryTable.Unluckiest - Chance, $"Only the lucky win:\n{duel}"));
        Assert.All(duels, duel => Assert.True(duel.Schools.Min() > StoryTable.Hardest - Chance, $"One school is too weak:\n{duel}"));
    }
}
