using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>Numbers that are given out once and never again.</summary>
public static class Counters
{
    /// <summary>Unique ids share the bag's keys with item ids, so they begin far above any of those.</summary>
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
    /// After damage nobody knows how far the counters had come. Nobody makes a thing every second, so the seconds since a fixed
    /// day are ahead of them all.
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
