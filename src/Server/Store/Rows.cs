using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>The sound rows of a table.</summary>
/// <param name="All">Each row with its columns by name. The same row may be there twice.</param>
/// <param name="AreComplete">Nothing in the table was damaged.</param>
internal sealed record Rows(List<Dictionary<string, object>> All, bool AreComplete)
{
    /// <summary>
    /// A damaged page in the middle ends the reading. Then the table is read once more from its end, to reach the rows behind that page.
    /// </summary>
    public static Rows In(SqliteConnection connection, string table)
    {
        var rows = new List<Dictionary<string, object>>();
        var areComplete = Read("");
        if (!areComplete)
            Read("ORDER BY rowid DESC");
        return new(rows, areComplete);

        bool Read(string order)
        {
            try
            {
                using var command = connection.CreateCommand();
                command.CommandText = $"SELECT * FROM {table} NOT INDEXED {order}";
                var areSound = Add(command, Schema.VersionOf(connection));
                command.CommandText = $"PRAGMA integrity_check({table})"; // a row that was lost is still known to an index
                return areSound && command.ExecuteScalar() is "ok";
            }
            catch (Exception e) when (e is SqliteException or InvalidCastException)
            {
                return false;
            }
        }

        bool Add(SqliteCommand command, int version)
        {
            using var reader = command.ExecuteReader();
            var (areSound, row) = (true, new object[reader.FieldCount]);

            // Column names can be damaged too, but in a database of today's version each column has a known place.
            var names = version == Schema.Version ? Schema.Columns(table) : [.. Enumerable.Range(0, row.Length).Select(reader.GetName)];
            while (reader.Read())
            {
                reader.GetValues(row);
                if (Seal.Fits(row) || (version < Seal.Since && Seal.FitsOld(table, row)))
                    rows.Add(names.Zip(row).Where(column => Schema.Columns(table).Contains(column.First)).ToDictionary());
                else
                    areSound = false;
            }
            return areSound;
        }
    }
}
