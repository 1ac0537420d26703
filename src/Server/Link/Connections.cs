using System.Collections.Concurrent;
using Microsoft.AspNetCore.Connections;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Link;

/// <summary>All running games.</summary>
public sealed class Connections(GameWorld world)
{
    private readonly Desk _desk = new(world);
    private readonly ConcurrentDictionary<Connection, Task> _all = [];

    /// <summary>When a role's last connection last said something, for those that have ended.</summary>
    private readonly ConcurrentDictionary<int, DateTimeOffset> _left = [];

    internal IEnumerable<Connection> All => _all.Keys;

    internal IEnumerable<Connection> Of(long account) => _all.Keys.Where(connection => connection.Session?.Account == account);

    internal DateTimeOffset? LastHeard(int role) =>
        _all.Keys.Where(connection => connection.Role == role).Select(connection => (DateTimeOffset?)connection.Heard).Max()
        ?? (_left.TryGetValue(role, out var heard) ? heard : null);

    internal async Task Serve(ConnectionContext socket)
    {
        var connection = new Connection(_desk, world.Log, socket);
        var finished = new TaskCompletionSource();
        _all.TryAdd(connection, finished.Task);
        try
        {
            await connection.Run();
        }
        finally
        {
            if (connection.Role is { } role)
                _left[role] = connection.Heard;
            _all.TryRemove(connection, out _);
            finished.SetResult();
        }
    }

    /// <summary>Tells every game that the server stops, and waits until each has been told.</summary>
    internal async Task Stop()
    {
        foreach (var connection in All)
        {
            connection.Send(new GS2C { Field = GS2C.BroadcastServerShutdownFieldNumber, BroadcastServerShutdown = true });
            connection.Close();
        }
        await Task.WhenAny(Task.WhenAll(_all.Values), Task.Delay(TimeSpan.FromSeconds(2)));
    }
}
