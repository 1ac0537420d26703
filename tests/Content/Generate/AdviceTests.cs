using System.Text.RegularExpressions;
using Mofeng.Duels;
using Mofeng.Duels.Players;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The game tells the player how to win duels: on a sheet during the duel, and on the page after a defeat (AdviceTests.Defeats.cs). Here
/// simulated heroes follow that advice against each opponent whom the story asks to beat, and must not win less by it.
/// </summary>
public partial class AdviceTests
{
    private const int Guard = 10302, Scatter = 10210, Breath = 10301;

    /// <summary>Places of cards in the hero's hand, from 0.</summary>
    private const int Heavy = 1, SecondAnswer = 3, Answer = 4;

    /// <summary>
    /// Differences up to the first number may be chance. Opponents are made so strong that a hero who follows the advice wins the second
    /// share of his duels.
    /// </summary>
    private const double Chance = 0.05, Won = 0.6;

    /// <summary>Numbers of duels: to find how strong the opponent has to be, and to compare. All heroes who may meet him share them.</summary>
    private const int Rough = 80, Times = 240;

    /// <summary>A little more health can mean one more blow. So each opponent also fights somewhat weaker and somewhat stronger.</summary>
    private static readonly double[] Strengths = [0.9, 0.95, 1, 1.05, 1.1];

    /// <summary>All duels that the story asks to win, each with all kinds of heroes who may come to it.</summary>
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
            _ => Saves(advised), _ => Saves(otherwise));

        Assert.Equal(28, duels.Count);
        Assert.All(duels, IsWorthIt);

        // Nobody strikes, however cheaply, while a sign says that it would be struck back.
        static IHand Saves(int? meanwhile) => new Answering(new Saver(Heavy, meanwhile), null, static duel => duel.Stance?.Row == "197");
    }

    private static void IsWorthIt((string Foe, double Advised, double Otherwise) duel) =>
        Assert.True(duel.Advised > duel.Otherwise - Chance, $"Against {duel.Foe} the advice wins {duel.Advised:0.00}, without it {duel.Otherwise:0.00}");

    /// <summary>
    /// What the help advises for turns in which the hero saves stamina: an art that costs nothing, or the button that ends the turn.
    /// </summary>
    /// <returns>The place of the card; null for the button.</returns>
    private int? PlaysWhileSaving()
    {
        var line = HelpOnSaving().Match(File.ReadAllText(Path.Combine(TableSourcesTests.Content, "ui", "Battle", "Battle.xml"))).Value;
        var free = line.Contains(_tables.data_skill[$"{Hand.FreeBlow}"].GetData(DataSkill.DataHeader.NAME));
        Assert.True(free != line.Contains("蓄力"), $"What to do while one saves? “{line}”");
        return free ? 0 : null;
    }

    [GeneratedRegex("攒[^;]*?体力[^;&]*")]
    private static partial Regex HelpOnSaving();

    /// <summary>There is no use in a second shield while the first one holds.</summary>
    private static bool IsBare(Duel duel, int art) => art != Guard || duel.Hero.Shield == 0;

    /// <param name="answer">The art that answers the opponent's sign. It does not count, since he keeps it for that.</param>
    private int HeaviestOf(StoryTable.Line player, int answer) =>
        player.Arts.Keys.Where(id => id != answer).Select(id => _fights.Art(id)!).Where(art => art is { Type: 1, CostPool: 1 }).MaxBy(art => (art.CostAmount, art.Id))!.Id;

    /// <summary>
    /// The hero's cards. With a school he has three of its arts, without one a single heavy blow; both also have the art that answers a
    /// sign. If that one is expensive, he has a shield as well.
    /// </summary>
    private int[] Cards(StoryTable.Line player, int answer) =>
        player.School == 0 ? [Hand.FreeBlow, HeaviestOf(player, answer), 0, answer == Scatter ? Guard : 0, answer] : [Hand.FreeBlow, .. player.Hero.Arts.Take(3), answer];

    private static IHand Usual(StoryTable.Line player) => player.School == 0 ? new Saver(Heavy, 0) : Plans.Of(player.School, Answer);

    /// <summary>For each opponent the share of duels that are won with the advice and without it.</summary>
    /// <param name="who">Chooses the heroes that are simulated, out of those who may meet this opponent.</param>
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
