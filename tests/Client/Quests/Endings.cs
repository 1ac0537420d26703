using System.Diagnostics;

namespace Mofeng.Tests.Client.Quests;

/// <summary>Plays the story to each of its two endings. Several tests look at the results, but each ending is played only once.</summary>
public sealed class Endings
{
    public const string Carved = "刻", Spared = "不刻";

    /// <summary>The player decides about the ending in this chapter. Before it, both stories are alike.</summary>
    private const string LastChapter = "第九章";

    /// <summary>Places where the player helps everyone who asks. <see cref="ErrandTests"/> lets him do it everywhere.</summary>
    private static readonly string[] Errands = ["芦湾村"];

    private readonly Dictionary<string, Task<Ending>> _played = [];

    /// <summary>
    /// The places at which the player talks to everybody. The story ends in the village, so he goes there last: then he arrives from
    /// elsewhere, as at the other places.
    /// </summary>
    public static string[] Places { get; } = ["青石镇", "回龙堤", "芦湾村"];

    public Task<Ending> Of(string answer)
    {
        if (!_played.TryGetValue(answer, out var ending))
            _played.Add(answer, ending = Play(answer));
        return ending;
    }

    /// <summary>
    /// For one ending the hero is a man who follows the guide and carves the name, for the other a woman who closes the guide and does not
    /// carve it.
    /// </summary>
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
    /// What people said before the last chapter and after it, where the player got stuck when he wanted to help them, and how often he had
    /// to sell things because the bag was too full for the story.
    /// </summary>
    public sealed record Ending(
        Dictionary<string, HashSet<string>> Before, Dictionary<string, HashSet<string>> After, IReadOnlyList<string> Faults, int Clearances, string Summary)
    {
        public IEnumerable<string> News(string place) => After[place].Except(Before[place]);
    }
}
