using Mofeng.Server.Activities;
using Mofeng.Server.Link;
using Mofeng.Server.Play;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server;

/// <summary>
/// Tells the roles in play that a day has ended. Nothing depends on it for the others: every count of a day knows its day.
/// </summary>
internal sealed class Midnight(GameWorld world) : IAsyncDisposable
{
    private readonly PeriodicTimer _timer = new(TimeSpan.FromSeconds(0.25));
    private Task _watching = Task.CompletedTask;

    public void Start() => _watching = Watch();

    public async ValueTask DisposeAsync()
    {
        _timer.Dispose();
        await _watching;
    }

    private async Task Watch()
    {
        var day = world.Clock.Day;
        while (await _timer.WaitForNextTickAsync())
        {
            if (day == world.Clock.Day)
                continue;

            day = world.Clock.Day;
            foreach (var connection in world.Connections.All)
                Tell(connection);
        }
    }

    private void Tell(Connection connection)
    {
        lock (world.Database.Gate)
        {
            if (connection is not { Session: { } session, Role: { } role })
                return;

            try
            {
                var exchange = new Exchange(world, connection);
                var pushes = exchange.Transact(() =>
                {
                    var player = new Member(new Caller(exchange), session).Open(role);
                    Deeds.Arrived(player);
                    PlayEvents.DayBegan(player);

                    // The clock comes first: without it the game would begin the new day with yesterday's date.
                    player.Push(new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = world.Clock.Now });
                    player.Push(new GS2C { Field = GS2C.OnDayChangeFieldNumber, OnDayChange = true });
                    player.Push(Heartbeat.CountsOfToday(player));
                    player.Push(ActivityList.Whole(player));
                    return Frame.Of([.. exchange.AllPushes()]);
                });
                connection.Send(pushes);
            }
            catch (Exception e)
            {
                world.Log.LogError(e, "Role {Role} was not told of the new day", role);
            }
        }
    }
}
