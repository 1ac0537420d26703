using System.Collections.Concurrent;
using Microsoft.AspNetCore.Connections;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Link;

/// <summary>All running games.</summary>
public sealed class Connections(GameWorld world)
{
    private readonly Desk _desk = new(world);
    private readonly ConcurrentDictionary<Connection, byte> _all = [];

    /// <summary>For each role whose last connection has ended: when that connection last received something.</summary>
    private readonly ConcurrentDictionary<int, DateTimeOffset> _left = [];

    internal IEnumerable<Connection> All => _all.Keys;

    internal IEnumerable<Connection> Of(long account) => _all.Keys.Where(connection => connection.Session?.Account == account);

    internal DateTimeOffset? LastHeard(int role) =>
        _all.Keys.Where(connection => connection.Role == role).Select(connection => (DateTimeOffset?)connection.Heard).Max()
        ?? (_left.TryGetValue(role, out var heard) ? heard : null);

    internal async Task Serve(ConnectionContext socket)
    {
        var connection = new Connection(_desk, world.Log, socket);
        _all.TryAdd(connection, default);
        try
        {
            await connection.Run();
        }
        finally
        {
            if (connection.Role is { } role)
                _left[role] = connection.Heard;
            _all.TryRemove(connection, out _);
        }
    }

    /// <summary>Tells every game that the server stops. Each connection ends when that has been written.</summary>
    /// <param name="isForGood">No other server follows. Else the games are told nothing: they look for the next one as after any lost link.</param>
    internal void Stop(bool isForGood)
    {
        foreach (var connection in All)
        {
            if (isForGood)
                connection.Send(new GS2C { Field = GS2C.BroadcastServerShutdownFieldNumber, BroadcastServerShutdown = true });
            connection.Close();
        }
    }
}
