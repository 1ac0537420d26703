using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Quests;

/// <summary>A player who presses anything at all must always be able to go on.</summary>
[Collection(GameCollection.Name)]
public sealed class FidgetTests
{
    /// <summary>
    /// Each seed is another player. Two are enough for every day, one of them with all functions of the game open. WILD=1-60 plays sixty,
    /// in two minutes.
    /// </summary>
    public static TheoryData<int> Heroes => Seeds.Of("WILD", "1-2");

    [Theory]
    [MemberData(nameof(Heroes))]
    public async Task Whoever_presses_without_reading_can_walk_afterwards(int seed)
    {
        await using var game = await PlayedGame.Start();
        var player = new Fidget(game, seed);
        player.CalmDown();
        if (seed % 2 == 0)
        {
            foreach (var function in StGame.GetInstance().GetUnlockdata())
                function.IsUnlock = true;
            StGame.GetInstance().SetFunctionUnlock?.Invoke();
        }

        for (var time = 0; time < 6; time++)
        {
            player.Tap(150);
            player.CalmDown();
            player.AssertSound();
            game.AssertServerAgrees();
        }
    }
}
