using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// SQLite's own check does not look into the stored values: a damaged byte in a hero or in the name of an account would go unnoticed, or
/// lock a player out for ever. So each row ends with a digest of all its other columns.
/// </summary>
internal static class Seal
{
    public const string Column = "digest";

    /// <summary>The first version of the database in which every row is sealed.</summary>
    public const int Since = 3;

    /// <summary>Tables whose rows are sealed by triggers. Rows of "record" are large and written often; <see cref="Record{T}.Save"/> seals them.</summary>
    private static IEnumerable<string> SealedByThemselves => Schema.Tables.Where(table => table != "record");

    public static long Of(params ReadOnlySpan<object?> values)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Span<byte> head = stackalloc byte[1 + sizeof(int)];
        foreach (var value in values)
        {
            (head[0], var bytes) = Written(value);
            BinaryPrimitives.WriteInt32LittleEndian(head[1..], bytes.Length);
            hash.AppendData(head);
            hash.AppendData(bytes);
        }
        return BinaryPrimitives.ReadInt64LittleEndian(hash.GetHashAndReset());
    }

    /// <summary>Whether a row is as it was written.</summary>
    /// <param name="row">All columns, the digest last.</param>
    public static bool Fits(ReadOnlySpan<object> row) => row[^1] is long digest && digest == Of(row[..^1]!);

    /// <summary>Files before <see cref="Since"/> have a digest only in "record", and only of its data.</summary>
    public static bool FitsOld(string table, ReadOnlySpan<object> row) =>
        table != "record" || row is not [.., byte[] content, long digest] || digest == BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(content));

    /// <summary>After this call the connection seals each row that it writes into the small tables.</summary>
    public static void Attend(SqliteConnection connection)
    {
        LearnToSeal(connection);
        foreach (var table in SealedByThemselves)
            foreach (var (name, change) in ((string, string)[])[("new", "INSERT"), ("changed", $"UPDATE OF {Columns(table)}")])
                Execute(
                    connection,
                    $"""
                    CREATE TEMP TRIGGER {name}_{table} AFTER {change} ON main.{table}
                    BEGIN UPDATE {table} SET {Column} = seal({Columns(table)}) WHERE rowid = NEW.rowid; END
                    """);
    }

    /// <summary>Writes the digest of every row, as it is now.</summary>
    public static void SealAll(SqliteConnection connection)
    {
        LearnToSeal(connection);
        foreach (var table in Schema.Tables)
            Execute(connection, $"UPDATE {table} SET {Column} = seal({Columns(table)})");
    }

    private static void LearnToSeal(SqliteConnection connection) =>
        connection.CreateFunction("seal", static (object?[] values) => Of(values), isDeterministic: true);

    private static string Columns(string table) => string.Join(", ", Schema.Columns(table).Where(name => name != Column));

    private static void Execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>The digest also covers the type of a value: a text is not the same as a blob of the same bytes.</summary>
    private static (byte Kind, byte[] Bytes) Written(object? value)
    {
        switch (value)
        {
            case null or DBNull: return (0, []);
            case byte[] bytes: return (1, bytes);
            case string text: return (2, Encoding.UTF8.GetBytes(text));
            default:
                var number = new byte[sizeof(long)];
                BinaryPrimitives.WriteInt64LittleEndian(number, Convert.ToInt64(value));
                return (3, number);
        }
    }
}
