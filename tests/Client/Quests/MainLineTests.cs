using System.Diagnostics;
using Xunit.Abstractions;

namespace Mofeng.Tests.Client.Quests;

/// <summary>The main line, played as a player does: from the first film to the last line.</summary>
[Collection(GameCollection.Name)]
public sealed class MainLineTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData("刻", true)]
    [InlineData("不刻", false)]
    public async Task The_story_leads_a_newcomer_to_its_end(string answer, bool isTaught)
    {
        await using var game = await PlayedGame.Start();
        var newcomer = new Newcomer(game, answer, isTaught);
        var time = Stopwatch.StartNew();
        try
        {
            newcomer.PlayToTheEnd();
        }
        finally
        {
            output.WriteLine($"{newcomer.Tasks.Count} tasks in {time.Elapsed.TotalSeconds:0.0} s, {game.Time / 60:0} minutes of play");
        }
    }
}
