/*
 * Lets random contestants fight and compares, after each step, the health last told to the watcher
 * with the health that the fighter really has. One Told listens to all duels: the loop reads its
 * health values for the check, and its set of arts shows at the end whether enough arts were
 * tried. Arts and key presses come from one random source with a fixed seed, so an added draw
 * changes everything drawn after it.
 */
using Mofeng.Duels.Files;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

/// <summary>
/// The health bar shows the health that the duel tells with each number. In the end that must be the true one, whatever has changed it.
/// </summary>
public class ToldHealthTests
{
    /// <summary>
    /// A duel that nobody has won after 4500 steps is simply left, without failing the test.
    /// </summary>
    private const int Duels = 1000, Steps = 50 * 90;

    [Fact]
    public void Whatever_changes_the_health_tells_what_it_leaves()
    {
        var fights = new FightTables(FinishedTables.Game);
        int[] arts = [.. FinishedTables.Game.data_skill.Values.Select(static art => art.GetInt(DataSkill.DataHeader.SERIAL))];
        var (random, told) = (new Random(1), new Told());
        for (var i = 0; i < Duels; i++)
        {
            var duel = new Duel(fights, Anybody(), Anybody(), static _ => 5, new WrittenDice([], (ulong)i), told);
            for (var step = 0; step < Steps && !duel.IsOver; step++)
            {
                duel.Step();
                duel.EndArt();
                duel.Press(random.Next(5));
                // A side of which nothing has been told yet must still have its full health.
                // Values below zero count as zero, so -12 told and 0 left agree.
                foreach (var side in (Fighter[])[duel.Hero, duel.Foe])
                    Assert.True(told.Left.GetValueOrDefault(side, side.FullHealth) is var left && Math.Max(0, left) == Math.Max(0, side.Health),
                        $"Duel {i}, after {told.Last}: {left} told, {side.Health} left");
            }
        }

        // Some arts cost a strength that no other art in the same random hand gives.
        Assert.InRange(told.Arts.Count, arts.Length * 9 / 10, arts.Length);

        // GetItems may draw the same art twice, so a hand can hold fewer than five different ones.
        Contestant Anybody()
        {
            var attributes = new float[60];
            (attributes[21], attributes[23], attributes[24], attributes[30]) = (3000, 100, 30, 60);
            (attributes[26], attributes[27], attributes[28]) = (10, 10, 10);
            return new(attributes, random.GetItems(arts, 5));
        }
    }

    private sealed class Told : IDuelWatcher
    {
        /// <summary>
        /// Holds only the latest value for each fighter, since a newer one replaces it.
        /// </summary>
        public Dictionary<Fighter, float> Left { get; } = [];

        public HashSet<int> Arts { get; } = [];

        public string Last { get; private set; } = "";

        /// <summary>
        /// The change itself is ignored; only what is left afterwards is checked.
        /// </summary>
        void IDuelWatcher.Shows(Fighter side, Texiaotype what, float value, float left) => Left[side] = left;

        void IDuelWatcher.ArtUsed(Fighter side, Art art) => Arts.Add(art.Id);

        void IDuelWatcher.RowBegins(Fighter side, string row, int depth) => Last = row;
    }
}
