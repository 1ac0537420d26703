using Mofeng.Content.Generate;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>How well the arts of each school do in duels. A change of a few numbers can spoil that, and the table does not show it.</summary>
public class SchoolDuelTests
{
    private readonly GameTables _tables = new();

    public SchoolDuelTests() =>
        _tables.Read(TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text).GetValueOrDefault);

    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void Each_school_rewards_its_own_plan_and_none_is_the_strongest_by_far(int arts)
    {
        var schools = SchoolTable.Measure(_tables, arts);

        Assert.Equal(8, schools.Count);
        Assert.All(schools, school => Assert.True(school.OwnPlan > school.UsualTaps + 0.2, $"{school} is played without a thought"));
        Assert.All(schools, school => Assert.InRange(school.Strength, 0.95, 1.05));
        Assert.InRange(schools.Max(school => school.StrengthAlone) / schools.Min(school => school.StrengthAlone), 1, 1.1);
        BalanceDocument.Tells(output => SchoolTable.Write(arts, schools, output));
    }

    [Fact]
    public void Who_fights_by_himself_is_not_punished_for_carrying_more_arts()
    {
        // So large a difference may be chance, with 3000 duels on each side.
        const double chance = 0.02;

        var duels = SeatTable.Measure(_tables);
        Assert.All(duels, duel => Assert.True(duel.Five > duel.Two - chance, $"{duel}"));
        BalanceDocument.Tells(output => SeatTable.Write(duels, output), named: 2);
    }
}
