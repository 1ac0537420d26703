using Mofeng.Duels.Reports;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The duels of the first chapters decide whether a player likes to fight in this game. So he must not win them by always playing the same
/// two cards in turn.
/// </summary>
public class QuestionTests
{
    private const int Duels = 24;

    /// <summary>If this fails, ./duel --questions --only ID shows details about one opponent.</summary>
    [Fact]
    public void From_the_second_chapter_on_whoever_looks_ahead_beats_people_who_stand_up_to_two_cards_in_turn()
    {
        // So large a difference may be chance, since only few duels are played.
        const double chance = 0.12;

        var duels = QuestionTable.Measure(FinishedTables.Game, Duels, static line => line.Chapter is 2 or 3 or 4, heroes: 1).Select(QuestionTable.Average).ToList();

        Assert.Equal(11, duels.Count);
        Assert.All(duels, duel => Assert.True(duel.Ahead > QuestionTable.LeastAhead - chance, $"{duel}"));
        Assert.True(duels.Average(static duel => duel.Ahead) > QuestionTable.UsualAhead, string.Join('\n', duels));
        Assert.InRange(duels.Average(static duel => duel.Pair), 0.55, 0.65);
    }
}
