using System.Globalization;
using Mofeng.Duels;
using Mofeng.Duels.Reports;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// Plays the duels of the story with heroes who have really got there: each has played a whole story on the server, with his own random
/// finds. None of them has joined a school, so for each school they get what it gives the simulated hero.
/// </summary>
internal static class PlayedDuels
{
    public const int Stories = 12;

    private const int Times = 100;

    /// <param name="Measured">The share of duels that the simulated heroes of ./duel win.</param>
    /// <param name="Stories">The same for each played story, as the average of all schools.</param>
    /// <param name="Schools">The same for no school and for each school, as the average of all stories.</param>
    public sealed record Line(int Chapter, string Foe, double Measured, IReadOnlyList<double> Stories, IReadOnlyList<double> Schools)
    {
        public override string ToString() => string.Create(CultureInfo.InvariantCulture,
            $"| {Chapter} | {Foe} | {Measured * 100:0} | {Stories.Average() * 100:0} | {Stories.Min() * 100:0}–{Stories.Max() * 100:0} | {Schools.Min() * 100:0}–{Schools.Max() * 100:0} |");
    }

    public static void Write(IEnumerable<Line> duels, TextWriter output)
    {
        output.WriteLine("| chapter | opponent | measured | played | by story | by school |");
        output.WriteLine("|--:|---|--:|--:|--:|--:|");
        foreach (var duel in duels)
            output.WriteLine(duel);
    }

    /// <param name="luck">Seed for the first story. The others get the next numbers.</param>
    public static async Task<IReadOnlyList<Line>> Measure(int luck)
    {
        var stories = await Task.WhenAll(Enumerable.Range(luck, Stories).Select(dice => Task.Run(() => Play(dice))));
        var tables = new GameTables();
        tables.ReadFolder(GameContent.Tables);
        var fights = new FightTables(tables);
        return [.. StoryTable.ReadAll(tables).Index().Where(duel => duel.Item[0].MustWin).AsParallel().AsOrdered().WithDegreeOfParallelism(Simulator.Cores).Select(duel =>
        {
            var players = duel.Item;
            var simulator = new Simulator(fights, tables);
            var foe = Contestant.Of(players[0].Foe);
            // One row for each story, with a number for each school.
            var won = stories.Select(story => players.Select(player => As(player, players[0], story[duel.Index]).Play(simulator, foe, Times).WinRate).ToList()).ToList();
            return new Line(players[0].Chapter, players[0].Foe.GetData(DataNPC.DataHeader.NAME), players.Average(player => player.Play(simulator, foe, Times * Stories).WinRate),
                [.. won.Select(story => story.Average())], [.. players.Select((_, school) => won.Average(story => story[school]))]);
        })];
    }

    /// <summary>Plays a story, and returns the hero as he was at each duel.</summary>
    private static async Task<List<(float[] Attributes, Dictionary<int, int> Arts)>> Play(int luck)
    {
        await using var server = await RunningServer.Start(luck: luck);
        using var hero = await Hero.Enter(server);
        var duels = new List<(float[], Dictionary<int, int>)>();
        var tables = server.World.Tables;
        await foreach (var (task, _) in new OrdinaryPlayer(server, hero).Travel())
            duels.AddRange(StoryTable.Foes(task, tables).Select(_ => (hero.User.Attributes.Select(one => one.Value).ToArray(), hero.Arts.ToDictionary(art => art.Key, art => art.Value.Level))));
        return duels;
    }

    private static StoryTable.Line As(StoryTable.Line player, StoryTable.Line stranger, (float[] Attributes, Dictionary<int, int> Arts) played) => player with
    {
        Hero = player.Hero with { Attributes = [.. played.Attributes.Select((value, i) => value + player.Hero.Attributes[i] - stranger.Hero.Attributes[i])] },
        Arts = player == stranger ? played.Arts : player.Arts,
    };
}
