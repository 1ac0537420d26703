namespace Mofeng.Server;

/// <summary>
/// Notices when the disk has damaged the database while somebody plays. Only a new server can mend it, so this one has to end: the game
/// starts the next one by itself. A fight is awaited, since a contest or a floor of the tower does not outlive its link.
/// </summary>
internal static class DamageWatch
{
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(1);

    /// <summary>Between two turns of a fight there are never more than some twenty seconds, unless the player has left the window.</summary>
    private static readonly TimeSpan LongestTurn = TimeSpan.FromSeconds(30);

    /// <summary>What the hero gains meanwhile may be lost, so not every fight is awaited to its end.</summary>
    private static readonly TimeSpan LongestFight = TimeSpan.FromMinutes(2);

    /// <returns>Ends when the server should end.</returns>
    public static async Task Wait(GameWorld world, CancellationToken end)
    {
        while (!world.Database.IsDamaged)
            await Task.Delay(Step, end);

        for (var waited = TimeSpan.Zero; waited < LongestFight && IsFighting(); waited += Step)
            await Task.Delay(Step, end);

        bool IsFighting() => world.Connections.All.Any(static game => game.Fought > DateTimeOffset.UtcNow - LongestTurn);
    }
}
