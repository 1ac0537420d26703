using System.Globalization;
using Mofeng.Rules.Tables;

namespace Mofeng.Server.Accounts;

/// <summary>The servers from which the player chooses at the login. Each has roles of its own.</summary>
internal static class ServerList
{
    public static IEnumerable<(int Id, string Name)> Open(GameWorld world) => world.Tables.data_Serverlist.Values
        .Where(row => row.GetInt(DataServerlist.DataHeader.open) == 1)
        .Select(row => (row.GetInt(DataServerlist.DataHeader.SERIAL), row.GetData(DataServerlist.DataHeader.NAME)));

    /// <summary>The number of the server that a request names; null when there is no such server, or it is closed.</summary>
    public static int? Read(GameWorld world, string id) =>
        int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && Open(world).Any(server => server.Id == number)
            ? number
            : null;
}
