namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// Everything that people ask for beside the story, as soon as they ask, and the lines of all eight schools. It takes two
/// minutes, so it is played only when somebody sets ERRANDS: whoever writes tasks.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class ErrandTests
{
    [Fact]
    public async Task Whoever_asks_can_be_helped_at_once()
    {
        if (Environment.GetEnvironmentVariable("ERRANDS") is null)
            return;
        var (early, left) = await Play(Endings.Carved);
        var (late, alsoLeft) = await Play(Endings.Spared);
        // What one choice has closed the other has opened.
        string[] faults = [.. early, .. late, .. left.Intersect(alsoLeft).Select(static task => $"Nobody could do {task}.")];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <returns>Where he got stuck, and what he has not done.</returns>
    private static async Task<(List<string> Faults, List<string> Left)> Play(string answer)
    {
        await using var game = await PlayedGame.Start();
        return (Newcomer.HelpEverybody(game, answer, isTaught: answer == Endings.Carved), [.. game.TasksLeft]);
    }
}
