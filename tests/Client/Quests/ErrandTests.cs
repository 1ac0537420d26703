namespace Mofeng.Tests.Client.Quests;

/// <summary>
/// Plays all side tasks as soon as they are offered, and the tasks of all eight schools. It takes two minutes, so it runs only when ERRANDS
/// is set. Set it when you have written tasks.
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
        // A choice in the story closes some tasks and opens others, so each task needs to be done only once in the two games.
        string[] faults = [.. early, .. late, .. left.Intersect(alsoLeft).Select(static task => $"Nobody could do {task}.")];
        Assert.True(faults.Length == 0, string.Join('\n', faults));
    }

    /// <returns>Where the player got stuck, and which tasks he has not done.</returns>
    private static async Task<(List<string> Faults, List<string> Left)> Play(string answer)
    {
        await using var game = await PlayedGame.Start();
        return (Newcomer.HelpEverybody(game, answer, isTaught: answer == Endings.Carved), [.. game.TasksLeft]);
    }
}
