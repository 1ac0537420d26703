using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// To win a duel, the player has to watch his opponent. No fixed rule that he could follow without looking may win as often.
/// </summary>
public class LazyTests
{
    /// <summary>
    /// Of all duels, so large a share more is won by a hero who raises his shield at a sign than by one who always raises it.
    /// </summary>
    private const double Worth = 0.2;

    /// <summary>So large a difference may be chance, since only few duels are played against each opponent.</summary>
    private const double Chance = 0.12;

    /// <summary>If this fails, ./duel --lazy shows details.</summary>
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
