using System.Collections.Concurrent;
using Mofeng.Duels.Files;
using Mofeng.Duels.Players;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Reports;

/// <summary>
/// Whether the player has to watch his opponent: compares players who always do the same with one who guards when a sign warns him, and
/// with one who looks ahead. All play the hero without a school against the story's opponents as they are.
/// </summary>
public static class LazyTable
{
    private const int Rough = 72, Times = 720, Duels = 30, Shield = 25;

    /// <summary>The chapter in which a shield can be learnt.</summary>
    private const int FirstChapter = 2;

    /// <summary>An art that the player uses only in certain turns.</summary>
    /// <param name="Keeps">The stamina that he does not spend on other arts.</param>
    private sealed record Habit(int Art, Func<Hand, bool> IsAsked, int Keeps = 0)
    {
        private const int Guard = 10302, Breath = 10301;

        public static readonly Habit Always = new(Guard, static hand => hand.Mine(Shield) == 0);
        public static readonly Habit AtSigns = new(Guard, static hand => hand.Mine(Shield) == 0 && hand.IsWarned);
        public static readonly Habit AtSignsWithAPointLeft = AtSigns with { Keeps = 1 };
        public static readonly Habit WhenHurt = new(Breath, static hand => hand.Health < 0.5f);
    }

    /// <summary>A player: his cards, how he plays them, and how often he has won.</summary>
    private sealed record Player(int[] Cards, Func<Hand> Plan, double Won);

    /// <summary>The shares of duels (0 to 1) that each way to play wins against this opponent.</summary>
    /// <param name="OneArt">Always plays the best art.</param>
    /// <param name="InTurn">Plays the two best arts in turn.</param>
    /// <param name="Row">Plays all arts of the loadout from left to right, as auto-fight does.</param>
    /// <param name="AlwaysGuards">Raises a shield whenever he has none, and otherwise plays the two best other arts in turn.</param>
    /// <param name="AlwaysHeals">
    /// Plays the art that heals whenever he has lost half of his health, and otherwise the two best other arts in turn.
    /// </param>
    /// <param name="Looks">Raises a shield only when a sign over the opponent warns him.</param>
    /// <param name="Ahead">Looks ahead in each turn, and plays the art that leads to the best result.</param>
    public sealed record Line(int Chapter, string Foe, double OneArt, double InTurn, double Row, double AlwaysGuards, double AlwaysHeals, double Looks, double Ahead)
    {
        /// <summary>The best result of the players who do not watch the opponent.</summary>
        public double Laziest => new[] { OneArt, InTurn, Row, AlwaysGuards, AlwaysHeals }.Max();
    }

    public static void Write(GameTables tables, TextWriter output) => Write(Measure(tables), output);

    public static void Write(IReadOnlyList<Line> lines, TextWriter output)
    {
        output.WriteLine("| chapter | opponent | one art | two in turn | from left to right | always a guard | heals at half | a guard at a sign | looks ahead |");
        output.WriteLine("|--:|---|--:|--:|--:|--:|--:|--:|--:|");
        foreach (var line in lines.Append(Average(lines)))
            output.WriteLine(FormattableString.Invariant(
                $"| {(line.Chapter == 0 ? "" : line.Chapter)} | {line.Foe} | {line.OneArt * 100:0} | {line.InTurn * 100:0} | {line.Row * 100:0} | {line.AlwaysGuards * 100:0} | {line.AlwaysHeals * 100:0} | {line.Looks * 100:0} | {line.Ahead * 100:0} |"));
    }

    public static Line Average(IReadOnlyList<Line> lines) => new(0, "all", lines.Average(static line => line.OneArt), lines.Average(static line => line.InTurn),
        lines.Average(static line => line.Row), lines.Average(static line => line.AlwaysGuards), lines.Average(static line => line.AlwaysHeals), lines.Average(static line => line.Looks), lines.Average(static line => line.Ahead));

    public static IReadOnlyList<Line> Measure(GameTables tables)
    {
        var fights = new FightTables(tables);
        var duels = StoryTable.ReadAll(tables).Select(static players => players[0]).Where(static line => line.MustWin && line.Chapter >= FirstChapter).ToList();
        return [.. Partitioner.Create(duels, true).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(duel => Play(duel, fights, tables))];
    }

    private static Line Play(StoryTable.Line hero, FightTables fights, GameTables tables)
    {
        var (simulator, foe) = (new Simulator(fights, tables), Contestant.Of(hero.Foe));
        int[] known = [.. hero.Hero.Arts.Append(Hand.FreeBlow).Concat(AheadTable.Answers.Where(hero.Arts.ContainsKey)).Distinct()];
        var oneArt = known.Select(art => Try([art], null)).MaxBy(static player => player.Won)!;
        var (inTurn, always, hurt, looks) = (Best(null), Best(Habit.Always), Best(Habit.WhenHurt), Best(Habit.AtSigns));
        var row = Meet(new([.. hero.Hero.Arts], () => Hand.Row(hero.Hero.Arts.Count), 0), Times, 2);

        // The player who looks ahead starts from the best of the other ways to play, or guards at signs and keeps a last point of stamina, as
        // one opponent tells him to.
        var habit = new[] { looks, oneArt, inTurn, always, hurt, row, Best(Habit.AtSignsWithAPointLeft) }.MaxBy(static player => player.Won)!;
        var cards = hero.Hero with { Arts = [.. habit.Cards.Concat(known.Except(habit.Cards)).Take(5)] };
        var thinker = new Thinker((dice, against, watcher) => new Duel(fights, cards, against, art => hero.Arts.GetValueOrDefault(art), dice, watcher), foe, habit.Plan);
        var dice = new WrittenDice([], 1);
        return new(hero.Chapter, hero.Foe.GetData(DataNPC.DataHeader.NAME), oneArt.Won, inTurn.Won, row.Won, always.Won, hurt.Won, looks.Won,
            (double)Enumerable.Range(0, Duels).Count(_ => thinker.Wins(dice)) / Duels);

        // The best of so many pairs has also had luck, so it is measured again with other dice.
        Player Best(Habit? habit) => Try((from one in known from other in known where one != other && one != habit?.Art && other != habit?.Art select (int[])[one, other])
            .MaxBy(pair => Meet(With(pair, habit), Rough, 1).Won)!, habit);

        Player Try(int[] arts, Habit? habit) => Meet(With(arts, habit), Times, 2);

        // The free blow is played in turns in which he cannot pay for another card.
        Player With(int[] arts, Habit? habit)
        {
            var answer = habit is not null && hero.Arts.ContainsKey(habit.Art) ? arts.Length + 1 : 0;
            return new(answer == 0 ? [Hand.FreeBlow, .. arts] : [Hand.FreeBlow, .. arts, habit!.Art],
                () => new(hand => answer != 0 && habit!.IsAsked(hand) && hand.Can(answer) ? answer
                    : hand.TryKeeping(habit?.Keeps ?? 0, hand.Last == Hand.First ? arts.Length : Hand.First)), 0);
        }

        Player Meet(Player player, int times, ulong seed) =>
            player with { Won = simulator.Play(hero.Hero with { Arts = player.Cards }, hero.Arts, foe, times, seed, player.Plan()).WinRate };
    }
}
