using Mofeng.Rules.Sums;
using Mofeng.Server.Activities;
using Mofeng.Server.Link;
using Mofeng.Server.Play;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server;

/// <summary>
/// Tells the roles in play that a new day has begun, or that the clock was set back. Roles that nobody plays need no message: each daily
/// count is stored with its day.
/// </summary>
internal sealed class Midnight(GameWorld world) : IAsyncDisposable
{
    /// <summary>In seconds. A clock that goes back by less has only been corrected, as happens all the time.</summary>
    private const int SetBack = 10;

    private readonly PeriodicTimer _timer = new(TimeSpan.FromSeconds(0.25));
    private Task _watching = Task.CompletedTask;

    /// <summary>The time that the clock showed when it was last looked at, in Unix seconds.</summary>
    private long _seen;

    public void Start()
    {
        _seen = world.Clock.Now;
        _watching = Watch();
    }

    public async ValueTask DisposeAsync()
    {
        _timer.Dispose();
        await _watching;
    }

    /// <summary>Looks at the clock. If there is news for the games, it has been sent when this returns.</summary>
    public void Look()
    {
        lock (world.Database.Gate)
        {
            var (before, now) = (_seen, world.Clock.Now);
            _seen = now;
            if (DayOf(now) == DayOf(before) && now >= before - SetBack)
                return;

            foreach (var connection in world.Connections.All)
                Tell(connection);
        }

        static int DayOf(long time) => GameClock.DayOf(GameDate.Of(time));
    }

    private async Task Watch()
    {
        while (await _timer.WaitForNextTickAsync())
            Look();
    }

    private void Tell(Connection connection)
    {
        if (connection is not { Session: { } session, Role: { } role })
            return;

        try
        {
            var exchange = new Exchange(world, connection);
            var pushes = exchange.Transact(() =>
            {
                var player = new Member(new Caller(exchange), session).Open(role);
                FutureDates.BringBack(player);
                Deeds.Arrived(player);
                PlayEvents.DayBegan(player);

                // The clock comes first: without it the game would begin the new day with yesterday's date.
                player.Push(new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = world.Clock.Now });
                player.Push(new GS2C { Field = GS2C.OnDayChangeFieldNumber, OnDayChange = true, ClientData = Bundles.Today(player) });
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
