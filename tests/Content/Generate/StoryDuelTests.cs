using Mofeng.Duels;
using Mofeng.Duels.Heroes;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The duels of the story for an ordinary player, who belongs to a school or to none and practises a little. He must neither always win nor
/// always lose.
/// </summary>
public class StoryDuelTests
{
    private const double Chance = 0.03;
    private const int Times = 600;

    /// <summary>If this fails because the story has changed, ./duel --story --fit tells which values Npc.csv needs.</summary>
    [Fact]
    public void The_duels_that_have_to_be_won_grow_harder_and_the_hardest_of_a_chapter_is_its_last()
    {
        var tables = FinishedTables.Game;
        var rested = StoryTable.ReadRested(tables);

        var duels = StoryTable.ReadAll(tables).Select((players, i) => (players, Rested: rested[i])).Where(duel => duel.players[0].MustWin).AsParallel().AsOrdered()
            .WithDegreeOfParallelism(4).Select(duel => StoryTable.Play(duel.players, duel.Rested, tables, duel.players.Count == 1 ? StoryTable.Times : Times))
            .Select(duel => (duel.Line.Chapter, Foe: duel.Line.Foe.GetData(DataNPC.DataHeader.NAME), duel.Won, duel.Rested, Duel: duel)).ToList();

        Assert.Equal(28, duels.Count);
        Assert.All(duels, duel => Assert.All(duel.Won, won => Assert.True(won is > StoryTable.Hardest - Chance and < StoryTable.Easiest + Chance,
            $"{duel.Foe}: {string.Join(' ', duel.Won)}")));
        Assert.All(duels, duel => Assert.True(duel.Duel.ByFinds.Least > StoryTable.Unluckiest, $"{duel.Foe} is beaten by the lucky only"));
        // Not compared where the number of heroes changes: one who has just joined a school begins with new arts.
        Assert.All(duels.Zip(duels.Skip(1)).Where(pair => pair.First.Won.Count == pair.Second.Won.Count), pair => Assert.True(pair.Second.Won.Average() < pair.First.Won.Average() + Chance, $"{pair.Second.Foe} is no rise"));
        Assert.All(duels.GroupBy(duel => duel.Chapter), chapter => Assert.True(chapter.Last().Won.Average() < chapter.Min(duel => duel.Won.Average()) + Chance / 3, $"{chapter.Last().Foe} is not the hardest"));
        // A hero who wins nearly always can gain only a little.
        Assert.All(duels.Where(duel => duel.Won.Count > 1), duel => Assert.True(duel.Rested > duel.Won[0] + Math.Min(Chance, (1 - duel.Won[0]) / 3), $"An evening does not help against {duel.Foe}"));
        BalanceDocument.Tells(output => StoryTable.Write(duels.Select(duel => duel.Duel), output), named: 3);
    }

    /// <summary>
    /// A little more agility can mean one more turn. No opponent may stand so near to such a step that a pair of shoes decides the duel.
    /// </summary>
    [Fact]
    public void A_few_points_of_agility_decide_no_duel()
    {
        var tables = FinishedTables.Game;
        var fights = new FightTables(tables);
        var duels = StoryTable.ReadAll(tables).Where(static players => players[0].MustWin).AsParallel().WithDegreeOfParallelism(Simulator.Cores)
            .Select(players => (Foe: players[0].Foe.GetData(DataNPC.DataHeader.NAME), Won: StoryTable.ByAgility(players, Contestant.Of(players[0].Foe), fights, tables))).ToList();

        Assert.All(duels, static duel => Assert.True(duel.Won.Slower - duel.Won.Quicker < StoryTable.Step + Chance, $"{duel}"));
    }

    /// <summary>The hero has any attributes that a player can give him, and has not learned the art that 丁老九 teaches.</summary>
    [Theory]
    [InlineData(10, 10, 10, 10)]
    [InlineData(5, 5, 15, 15)]
    [InlineData(5, 15, 5, 15)]
    [InlineData(14, 5, 14, 7)]
    public void The_first_who_has_to_be_beaten_falls_to_whoever_knows_only_what_the_lessons_teach(params int[] gifts)
    {
        int[] taught = [10201, 10202];
        var tables = FinishedTables.Game;
        var hero = Wanderer.At("10009", tables, gifts)!;
        var duels = new Simulator(new(tables), tables).Play(new(hero.Attributes, taught), hero.Arts, Contestant.Of(tables.data_npc["20001"]), Times);
        Assert.True(duels.WinRate > 0.75, $"{duels.WinRate}");
    }

    /// <summary>The player reads the same words whether he has won, has lost, or had learned the art before.</summary>
    [Fact]
    public void What_is_said_after_a_fight_that_may_be_lost_holds_for_the_loser_as_well()
    {
        var tables = FinishedTables.Game;
        var tasks = Wanderer.Travel(tables).Select(static stop => stop.Task).ToList();
        var fights = tasks.Zip(tasks.Skip(1)).Where(pair => Wanderer.Duels(pair.First, tables).Any(static duel => !duel.MustWin)).ToList();
        Assert.Equal(6, fights.Count);
        Assert.All(fights, pair => Assert.DoesNotMatch("成了|你赢|打赢|赢了我|认输|打趴|服了|是我输", Lines(pair.First, DataQuest.DataHeader.COMPLETE) + Lines(pair.Second, DataQuest.DataHeader.START)));
        // The hero may have learned from 彪子 before this task.
        Assert.DoesNotMatch("教你|学完", Lines(tables.data_task["10003"], DataQuest.DataHeader.START));

        string Lines(DataQuest task, DataQuest.DataHeader moment) =>
            string.Concat(task.GetData(moment).Split(';').Select(line => tables.data_talk_0[line].GetData(DataTalk.DataHeader.TEXT_MAN)));
    }

    /// <summary>The simulated hero learns an art only when the story speaks of it, though he may meet the teacher earlier.</summary>
    [Theory]
    [InlineData("10008", "10009", 10206)] // 丁老九
    [InlineData("10015", "10016", 10203)] // 桑小虎
    [InlineData("10016", "10017", 10302)] // 辛凡英
    public void An_art_is_learnt_when_its_teacher_offers_it(string before, string after, int art)
    {
        var tables = FinishedTables.Game;
        Assert.Equal((false, true), (Wanderer.At(before, tables)!.Arts.ContainsKey(art), Wanderer.At(after, tables)!.Arts.ContainsKey(art)));
    }
}
