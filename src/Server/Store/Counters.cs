using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>Numbers that are given out once and never again.</summary>
public static class Counters
{
    /// <summary>
    /// The number of a piece of equipment and the id of an item are keys in the same bag. So pieces are numbered from far above all ids of items.
    /// </summary>
    private const long FirstPiece = 1_000_000_000;

    private static readonly long RolesSince = new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    public static long NextPiece(Database database) => Next(database, "piece", FirstPiece);
    public static long NextMail(Database database) => Next(database, "mail", 1);

    /// <summary>
    /// Players' machines name their files by the id of a role. It must stay unused even when the database was deleted,
    /// so it never falls behind the seconds that have passed since a fixed day.
    /// </summary>
    public static int NextRole(Database database, long now) => (int)Next(database, "role", Math.Max(1, now - RolesSince));

    /// <summary>
    /// After damage the last numbers are unknown. Pieces and letters are made less often than one a second, so the seconds since a fixed
    /// day are certainly higher than any number in use.
    /// </summary>
    public static void Leap(SqliteConnection connection)
    {
        var passed = DateTimeOffset.UtcNow.ToUnixTimeSeconds() - RolesSince;
        using var command = connection.CreateCommand();
        command.CommandText =
            """
            INSERT INTO counter (name, last) VALUES ('piece', $piece), ('mail', $mail)
            ON CONFLICT (name) DO UPDATE SET last = max(last, excluded.last)
            """;
        command.Parameters.AddWithValue("$piece", FirstPiece + passed);
        command.Parameters.AddWithValue("$mail", passed);
        command.ExecuteNonQuery();
    }

    private static long Next(Database database, string name, long least) => database.Read(
        """
        INSERT INTO counter (name, last) VALUES ($1, $2)
        ON CONFLICT (name) DO UPDATE SET last = max(last + 1, excluded.last) RETURNING last
        """,
        row => row.GetInt64(0), name, least)[0];
}
