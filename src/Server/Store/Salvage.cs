using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>Fills a new database with all sound rows of damaged ones.</summary>
/// <param name="target">A database with empty tables.</param>
/// <param name="isWhole">Nothing is damaged, so each row must find its place. Else a row may be there twice, or be half a row.</param>
internal sealed class Salvage(SqliteConnection target, bool isWhole)
{
    private const string Records = "record";

    /// <param name="sources">The player's file first, then perhaps an older copy of it.</param>
    /// <returns>Whether all heroes were saved. A hero whose account or main record is damaged in every copy is lost.</returns>
    /// <exception cref="SqliteException">The tables of today ask for something that the older ones do not have.</exception>
    public bool Fill(IReadOnlyList<SqliteConnection> sources)
    {
        using var transaction = target.BeginTransaction();
        foreach (var table in Schema.Tables.Where(table => table != Records))
            foreach (var source in sources)
            {
                var found = Rows.In(source, table);
                found.All.ForEach(row => Insert(table, row));
                if (found.AreComplete)
                    break; // rows that only the older copy has were deleted since it was made
            }

        var records = sources.Select(source => Rows.In(source, Records)).ToList();
        FillRecords(records);

        // A hero whose row is lost is still known by his records. Only the newest copy that has any is asked: older ones also hold heroes
        // whom the player has deleted since.
        var newest = records.Find(static found => found.All.Count > 0)?.All ?? [];
        var heroes = Roles("role").Concat(newest.Select(RoleOf)).ToHashSet();
        Execute("DELETE FROM record WHERE role NOT IN (SELECT id FROM role)");
        Execute("DELETE FROM role WHERE id NOT IN (SELECT role FROM record WHERE kind = 'user')");
        Counters.Leap(target);
        Seal.SealAll(target);
        transaction.Commit();
        return heroes.SetEquals(Roles("role JOIN account ON account.id = role.account"));
    }

    /// <summary>
    /// The records of a role fit together: money in one of them was paid for goods that have left another. So if a role has lost one of its
    /// records, all of them are taken from the older copy. Only a record that is missing there, too, is taken from the newer one.
    /// </summary>
    private void FillRecords(List<Rows> sources)
    {
        var byRole = sources.Select(rows => rows.All.ToLookup(RoleOf)).ToList();
        foreach (var role in byRole.SelectMany(rows => rows.Select(one => one.Key)).ToHashSet())
        {
            var copies = byRole.Select(rows => rows[role]).ToList();
            var isComplete = copies.Skip(1).All(older => older.Select(KindOf).All(kind => copies[0].Any(row => KindOf(row) == kind)));
            foreach (var row in isComplete ? copies[0] : copies.AsEnumerable().Reverse().SelectMany(copy => copy))
                Insert(Records, row);
        }

        static string KindOf(Dictionary<string, object> row) => (string)row["kind"];
    }

    private static long RoleOf(Dictionary<string, object> record) => (long)record["role"];

    private List<long> Roles(string table)
    {
        using var command = target.CreateCommand();
        command.CommandText = $"SELECT role.id FROM {table}";
        using var reader = command.ExecuteReader();
        var roles = new List<long>();
        while (reader.Read())
            roles.Add(reader.GetInt64(0));
        return roles;
    }

    private void Insert(string table, Dictionary<string, object> row)
    {
        // "OR IGNORE" would also leave out a row that lacks what the tables of today demand, and so every row of an older file.
        var unlessThere = isWhole ? "" : "ON CONFLICT DO NOTHING";
        using var command = target.CreateCommand();
        command.CommandText = $"INSERT INTO {table} ({string.Join(", ", row.Keys)}) VALUES ({string.Join(", ", row.Keys.Select(name => $"${name}"))}) {unlessThere}";
        foreach (var (name, value) in row)
            command.Parameters.AddWithValue($"${name}", value);
        command.ExecuteNonQuery();
    }

    private void Execute(string sql)
    {
        using var command = target.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
