using System.Text.RegularExpressions;
using Mofeng.Duels;
using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The game says how duels are won: on a sheet in each of them, and on the page after a defeat (AdviceTests.Defeats.cs). Here somebody
/// does as he is told, against everybody whom the story asks to beat, and must not lose by it.
/// </summary>
public partial class AdviceTests
{
    private const int Guard = 10302, Scatter = 10210, Breath = 10301;

    /// <summary>Cards of the players below.</summary>
    private const int Heavy = 1, SecondAnswer = 3, Answer = 4;

    /// <summary>What chance takes or gives, and how often somebody wins who listens: opponents are made as strong as that takes.</summary>
    private const double Chance = 0.05, Won = 0.6;

    /// <summary>Duels against each opponent, shared by all who may come to him.</summary>
    private const int Rough = 80, Times = 240;

    /// <summary>A few points of health are often one blow more or less. So everybody comes weaker and stronger, too.</summary>
    private static readonly double[] Strengths = [0.9, 0.95, 1, 1.05, 1.1];

    /// <summary>Everybody whom the story asks to beat, with all who may come to him.</summary>
    private static readonly Lazy<List<IReadOnlyList<StoryTable.Line>>> Duels =
        new(() => [.. StoryTable.ReadAll(FinishedTables.Game).Where(players => players[0].MustWin)]);

    private readonly GameTables _tables = FinishedTables.Game;
    private readonly FightTables _fights = new(FinishedTables.Game);

    [Fact]
    public void Who_saves_for_a_heavy_blow_does_meanwhile_what_the_help_says()
    {
        var advised = PlaysWhileSaving();
        int? otherwise = advised is null ? 0 : null;

        var duels = Each(players => players.Take(1), player => [Hand.FreeBlow, HeaviestOf(player, 0)],
            _ => new Saver(Heavy, advised), _ => new Saver(Heavy, otherwise));

        Assert.Equal(28, duels.Count);
        Assert.All(duels, IsWorthIt);
    }

    private static void IsWorthIt((string Foe, double Advised, double Otherwise) duel) =>
        Assert.True(duel.Advised > duel.Otherwise - Chance, $"Against {duel.Foe} the advice wins {duel.Advised:0.00}, without it {duel.Otherwise:0.00}");

    /// <summary>The help names an art for these turns, or the button that lets them pass.</summary>
    /// <returns>The card, or null.</returns>
    private int? PlaysWhileSaving()
    {
        var line = HelpOnSaving().Match(File.ReadAllText(Path.Combine(TableSourcesTests.Content, "ui", "Battle", "Battle.xml"))).Value;
        var free = line.Contains(_tables.data_skill[$"{Hand.FreeBlow}"].GetData(DataSkill.DataHeader.NAME));
        Assert.True(free != line.Contains("蓄力"), $"What to do while one saves? “{line}”");
        return free ? 0 : null;
    }

    [GeneratedRegex("攒[^;]*?体力[^;&]*")]
    private static partial Regex HelpOnSaving();

    /// <summary>A shield that lies there already needs no second one.</summary>
    private static bool IsBare(Duel duel, int art) => art != Guard || duel.Hero.Shield == 0;

    /// <param name="answer">He keeps this one for when it is asked for.</param>
    private int HeaviestOf(StoryTable.Line player, int answer) =>
        player.Arts.Keys.Where(id => id != answer).Select(id => _fights.Art(id)!).Where(art => art is { Type: 1, CostPool: 1 }).MaxBy(art => (art.CostAmount, art.Id))!.Id;

    /// <summary>Members have three arts of their school, others one heavy blow, and all of them the answer. Beside one that is dear lies a shield.</summary>
    private int[] Cards(StoryTable.Line player, int answer) =>
        player.School == 0 ? [Hand.FreeBlow, HeaviestOf(player, answer), 0, answer == Scatter ? Guard : 0, answer] : [Hand.FreeBlow, .. player.Hero.Arts.Take(3), answer];

    private static IHand Usual(StoryTable.Line player) => player.School == 0 ? new Saver(Heavy, 0) : Plans.Of(player.School, Answer);

    /// <summary>How often each opponent of the story is beaten with the advice and without it.</summary>
    /// <param name="who">Of those who may come to him.</param>
    private List<(string Foe, double Advised, double Otherwise)> Each(Func<IEnumerable<StoryTable.Line>, IEnumerable<StoryTable.Line>> who,
        Func<StoryTable.Line, int[]> cards, Func<StoryTable.Line, IHand> advised, Func<StoryTable.Line, IHand> otherwise) =>
        [.. Duels.Value.Select(players => who(players).ToList()).Where(players => players.Count > 0)
            .AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(players =>
            {
                var results = players.Select(player => Compare(player, cards(player), advised, otherwise, players.Count)).ToList();
                return (players[0].Foe.GetData(DataNPC.DataHeader.NAME), results.Average(result => result.Advised), results.Average(result => result.Otherwise));
            })];

    private (double Advised, double Otherwise) Compare(StoryTable.Line player, int[] cards, Func<StoryTable.Line, IHand> advised, Func<StoryTable.Line, IHand> otherwise, int players)
    {
        var (simulator, hero) = (new Simulator(_fights, _tables), player.Hero with { Arts = cards });
        var (weak, strong) = (0.3, 3.0);
        while (strong / weak > 1.02)
        {
            var middle = Math.Sqrt(weak * strong);
            if (Wins(advised, middle, Rough) > Won)
                weak = middle;
            else
                strong = middle;
        }

        return (Strengths.Average(strength => Wins(advised, weak * strength, Times)), Strengths.Average(strength => Wins(otherwise, weak * strength, Times)));

        double Wins(Func<StoryTable.Line, IHand> hand, double strength, int times) =>
            simulator.Play(hero, player.Arts, Simulator.Times(Contestant.Of(player.Foe), strength), times / players, 2, hand(player)).WinRate;
    }
}
