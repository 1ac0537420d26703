namespace Mofeng.Server.Store;

internal static class Schema
{
    // A role is a row to be found by and a few records. A request writes only those records that it changed.
    private static readonly string[] Tables =
    [
        """
        CREATE TABLE IF NOT EXISTS account (
            id INTEGER PRIMARY KEY,
            name TEXT NOT NULL UNIQUE,
            password TEXT,
            channel INTEGER NOT NULL,
            device TEXT NOT NULL,
            login TEXT UNIQUE,
            secret BLOB)
        """,
        """
        CREATE TABLE IF NOT EXISTS role (
            id INTEGER PRIMARY KEY,
            account INTEGER NOT NULL,
            server INTEGER NOT NULL,
            name TEXT NOT NULL,
            created INTEGER NOT NULL,
            seen INTEGER NOT NULL,
            device TEXT NOT NULL,
            UNIQUE (server, name))
        """,
        "CREATE INDEX IF NOT EXISTS role_of_account ON role (account, server)",
        "CREATE TABLE IF NOT EXISTS record (role INTEGER NOT NULL, kind TEXT NOT NULL, data BLOB NOT NULL, digest INTEGER, PRIMARY KEY (role, kind))",
        "CREATE TABLE IF NOT EXISTS counter (name TEXT PRIMARY KEY, last INTEGER NOT NULL) WITHOUT ROWID",
        """
        CREATE TABLE IF NOT EXISTS orders (
            id TEXT PRIMARY KEY,
            token TEXT NOT NULL UNIQUE,
            role INTEGER NOT NULL,
            product INTEGER NOT NULL,
            opened INTEGER NOT NULL,
            state INTEGER NOT NULL)
        """,
    ];

    /// <summary>What a database lacks that was made by an earlier version. Its own number tells how many of these it has had.</summary>
    private static readonly string[] Changes =
    [
        "ALTER TABLE record ADD COLUMN digest INTEGER",
    ];

    public static void Prepare(Database database) => database.Transact(() =>
    {
        var isNew = database.Read("SELECT 1 FROM sqlite_master WHERE name = 'record'", _ => true).Count == 0;
        foreach (var table in Tables)
            database.Execute(table);
        var version = isNew ? Changes.Length : database.Read("PRAGMA user_version", row => row.GetInt32(0))[0];
        foreach (var change in Changes.Skip(version))
            database.Execute(change);
        database.Execute($"PRAGMA user_version = {Changes.Length}");
    });
}
