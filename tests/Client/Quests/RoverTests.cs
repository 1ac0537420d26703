using System.Diagnostics;
using Xunit.Abstractions;

namespace Mofeng.Tests.Client.Quests;

/// <summary>Whatever a hero answers, and in whatever order he visits people, he can finish the story.</summary>
[Collection(GameCollection.Name)]
public sealed class RoverTests(ITestOutputHelper output)
{
    /// <summary>Each seed is another hero. One is enough for every day. ROVERS=1-50 plays fifty, in half an hour.</summary>
    public static TheoryData<int> Heroes => Seeds.Of("ROVERS", "1");

    [Theory]
    [MemberData(nameof(Heroes))]
    public async Task A_hero_without_a_plan_finishes_the_story(int seed)
    {
        await using var world = await WorldGame.Begin(isFirstHour: true);
        var rover = new Rover(world, seed);
        var time = Stopwatch.StartNew();
        try
        {
            rover.FinishStory();
        }
        finally
        {
            output.WriteLine($"{rover.Diary}, {rover.Visits} visits, {time.Elapsed.TotalSeconds:0.0} s");
        }
    }
}
