using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

/// <summary>A duel is won by whoever looks at his opponent. No rule that one could follow with closed eyes does as well.</summary>
public class LazyTests
{
    /// <summary>So many more of a hundred duels wins who guards at a sign than who always does.</summary>
    private const double Worth = 0.2;

    /// <summary>Of so few duels chance takes or gives so many.</summary>
    private const double Chance = 0.12;

    /// <summary>When this fails, ./duel --lazy tells more.</summary>
    [Fact]
    public void Who_guards_at_a_sign_beats_who_always_guards_and_nobody_wins_more_than_who_looks_ahead()
    {
        var duels = LazyTable.Measure(FinishedTables.Game);
        var all = LazyTable.Average(duels);

        Assert.Equal(25, duels.Count);
        Assert.True(all.Looks > all.AlwaysGuards + Worth, $"{all}");
        Assert.True(all.Ahead > all.Laziest, $"{all}");
        Assert.All(duels, duel => Assert.True(duel.Ahead > duel.Laziest - Chance, $"{duel}"));
        BalanceDocument.Tells(output => LazyTable.Write(duels, output), named: 2);
    }
}
