using System.Diagnostics;

namespace Mofeng.Tests.Client.Quests;

/// <summary>The story played once to each of its endings, however many tests want to know of it.</summary>
public sealed class Endings
{
    public const string Carved = "刻", Spared = "不刻";

    /// <summary>Before the last chapter nothing has been decided.</summary>
    private const string LastChapter = "第九章";

    /// <summary>Where he helps whoever asks. <see cref="ErrandTests"/> sends him everywhere.</summary>
    private static readonly string[] Errands = ["芦湾村"];

    private readonly Dictionary<string, Task<Ending>> _played = [];

    /// <summary>The village comes last: the story ends before its houses, and one has to go there from somewhere else.</summary>
    public static string[] Places { get; } = ["青石镇", "回龙堤", "芦湾村"];

    public Task<Ending> Of(string answer)
    {
        if (!_played.TryGetValue(answer, out var ending))
            _played.Add(answer, ending = Play(answer));
        return ending;
    }

    /// <summary>He listens to the guide, and carves the name; she sends the guide away, and spares it.</summary>
    private static async Task<Ending> Play(string answer)
    {
        await using var game = await PlayedGame.Start();
        var newcomer = new Newcomer(game, answer, isTaught: answer == Carved);
        var time = Stopwatch.StartNew();
        newcomer.PlayTo(LastChapter);
        var before = newcomer.GoRound(Places);
        newcomer.PlayTo();
        var after = newcomer.GoRound(Places);
        var faults = answer == Carved ? newcomer.Help(Errands) : [];
        return new Ending(before, after, faults, newcomer.Clearances, $"{newcomer.Tasks.Count} tasks in {time.Elapsed.TotalSeconds:0.0} s, {game.Time / 60:0} minutes of play, {newcomer.Defeats} defeats");
    }

    /// <summary>
    /// What people said before the last chapter and after it, where he got stuck when he wished to help them, and how often he had to
    /// sell something before the story went on.
    /// </summary>
    public sealed record Ending(
        Dictionary<string, HashSet<string>> Before, Dictionary<string, HashSet<string>> After, IReadOnlyList<string> Faults, int Clearances, string Summary)
    {
        public IEnumerable<string> News(string place) => After[place].Except(Before[place]);
    }
}
