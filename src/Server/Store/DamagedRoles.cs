using System.Buffers.Binary;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// The database's own check does not look into what is stored: a spoilt byte in a hero would go unnoticed, or lock him out for
/// ever. Each record has a digest, and a role with a record that no longer fits its own comes back whole from the spare copy.
/// </summary>
internal static class DamagedRoles
{
    public static long Digest(ReadOnlySpan<byte> data) => BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(data));

    /// <param name="connection">Any database of this form.</param>
    public static HashSet<long> In(SqliteConnection connection)
    {
        var damaged = new HashSet<long>();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT role, data, digest FROM record WHERE digest IS NOT NULL";
        using var rows = command.ExecuteReader();
        while (rows.Read())
            if (Digest(rows.GetFieldValue<byte[]>(1)) != rows.GetInt64(2))
                damaged.Add(rows.GetInt64(0));
        return damaged;
    }

    /// <summary>To be called before anybody plays.</summary>
    public static void Mend(Database database, DatabaseFile file, ILogger log)
    {
        using var connection = file.Open();
        var damaged = In(connection);
        if (damaged.Count == 0 || file.OpenSpare() is not { } spare)
            return;
        using (spare)
            damaged.ExceptWith(In(spare));
        database.Execute("ATTACH DATABASE $1 AS spare", file.Spare);
        database.Transact(() =>
        {
            foreach (var role in damaged)
            {
                log.LogError("Role {Role} was damaged and comes from the spare copy", role);
                if (database.Read("SELECT 1 FROM spare.record WHERE role = $1 LIMIT 1", _ => true, role).Count == 0)
                    continue;
                database.Execute("DELETE FROM main.record WHERE role = $1", role);
                database.Execute("INSERT INTO main.record SELECT * FROM spare.record WHERE role = $1", role);
            }
        });
        database.Execute("DETACH DATABASE spare");
    }
}
