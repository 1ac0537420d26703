using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

internal static class Schema
{
    /// <summary>
    /// To be raised with every change below: an older database is then copied into a new one, column by column. The number stands in the
    /// file twice, since one wrong bit would make the file look like that of a newer game.
    /// </summary>
    public const int Version = 3;

    public static readonly string[] Tables = ["account", "role", "record", "counter", "orders"];

    // The row in "role" serves to find a hero; all that he has lies in a few records, and a request writes only those that it changed.
    // Indexes stand last, as in files that SQLite copies, so that the first page is the same in all files.
    private const string Statements =
        """
        CREATE TABLE account (
            id INTEGER PRIMARY KEY,
            name TEXT NOT NULL UNIQUE,
            password TEXT,
            channel INTEGER NOT NULL,
            device TEXT NOT NULL,
            login TEXT UNIQUE,
            secret BLOB,
            digest INTEGER);
        CREATE TABLE role (
            id INTEGER PRIMARY KEY,
            account INTEGER NOT NULL,
            server INTEGER NOT NULL,
            name TEXT NOT NULL,
            created INTEGER NOT NULL,
            seen INTEGER NOT NULL,
            device TEXT NOT NULL,
            digest INTEGER,
            UNIQUE (server, name));
        CREATE TABLE record (
            role INTEGER NOT NULL,
            kind TEXT NOT NULL,
            data BLOB NOT NULL,
            digest INTEGER,
            PRIMARY KEY (role, kind));
        CREATE TABLE counter (
            name TEXT PRIMARY KEY,
            last INTEGER NOT NULL,
            digest INTEGER);
        CREATE TABLE orders (
            id TEXT PRIMARY KEY,
            token TEXT NOT NULL UNIQUE,
            role INTEGER NOT NULL,
            product INTEGER NOT NULL,
            opened INTEGER NOT NULL,
            state INTEGER NOT NULL,
            digest INTEGER);
        CREATE INDEX role_of_account ON role (account, server);
        """;

    private static readonly Lazy<(List<string> Description, Dictionary<string, List<string>> Columns)> AsMade = new(static () =>
    {
        using var fresh = new SqliteConnection("Data Source=:memory:");
        fresh.Open();
        Create(fresh);
        return (Describe(fresh), Tables.ToDictionary(table => table, table => Texts(fresh, $"SELECT name FROM pragma_table_info('{table}')")));
    });

    public static void Create(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = $"{Statements} PRAGMA user_version = {Version}; PRAGMA application_id = {Version}";
        command.ExecuteNonQuery();
    }

    public static IReadOnlyList<string> Columns(string table) => AsMade.Value.Columns[table];

    /// <summary>Whether the description of the tables is undamaged.</summary>
    public static bool IsUntouched(SqliteConnection connection) => Describe(connection).SequenceEqual(AsMade.Value.Description);

    public static bool IsCurrent(SqliteConnection connection) => VersionOf(connection) == Version;

    public static int VersionOf(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA user_version";
        return (int)(long)command.ExecuteScalar()!;
    }

    private static List<string> Describe(SqliteConnection connection) => Texts(connection, "SELECT type || name || tbl_name || ifnull(sql, '') FROM sqlite_master");

    private static List<string> Texts(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        using var reader = command.ExecuteReader();
        var texts = new List<string>();
        while (reader.Read())
            texts.Add(reader.GetString(0));
        return texts;
    }
}
