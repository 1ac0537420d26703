/*
 * Adds accounts to the database and finds them by name, leaving it to the insert's conflict clause
 * to settle whether a name is taken.
 */
using Mofeng.Server.Store;

namespace Mofeng.Server.Accounts;

internal static class AccountList
{
    /// <returns>Whether the name was free.</returns>
    public static bool Add(Database database, string name, string? password, int channel, string device) => database.Transact(() =>
        database.Execute(
            "INSERT INTO account (name, password, channel, device) VALUES ($1, $2, $3, $4) ON CONFLICT DO NOTHING",
            name, password, channel, device) > 0);

    public static long FindOrAdd(Database database, string name, int channel)
    {
        // When the name exists, this changes nothing, and the query below finds the older row.
        Add(database, name, null, channel, "");
        return database.Find("SELECT id FROM account WHERE name = $1", row => row.GetInt64(0), name);
    }
}
