using System.Globalization;
using Mofeng.Rules.Tables;

namespace Mofeng.Server.Accounts;

/// <summary>The worlds that a player chooses from at the login. Roles of one do not meet those of another.</summary>
internal static class ServerList
{
    public static IEnumerable<(int Id, string Name)> Open(GameWorld world) => world.Tables.data_Serverlist.Values
        .Where(row => row.GetInt(DataServerlist.DataHeader.open) == 1)
        .Select(row => (row.GetInt(DataServerlist.DataHeader.SERIAL), row.GetData(DataServerlist.DataHeader.NAME)));

    /// <summary>The server that a request names, when it is open.</summary>
    public static int? Read(GameWorld world, string id) =>
        int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && Open(world).Any(server => server.Id == number)
            ? number
            : null;
}
