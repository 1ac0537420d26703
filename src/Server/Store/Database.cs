using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// The database with all that the server keeps. Requests use it one after the other, and the changes of a request are written either
/// completely or not at all.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly DatabaseFile _file;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private readonly Checkpoints _checkpoints;

    public Database(string path, ILogger log, TimeSpan spareAge)
    {
        _file = new DatabaseFile(path, log);
        _connection = _file.OpenSound();

        // What was written is kept when the program ends suddenly. A power cut can lose the last moments, but it does not damage the file.
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA synchronous = NORMAL");
        Seal.Attend(_connection);

        Execute($"PRAGMA wal_autocheckpoint = {Checkpoints.LastResort}");
        _checkpoints = new(_file, spareAge);
    }

    /// <summary>What the player has to know about damage to the saved game; null when all is well.</summary>
    public string? Notice => _file.Notice;

    /// <inheritdoc cref="DatabaseFile.ForgetNotice"/>
    public void ForgetNotice() => _file.ForgetNotice();

    /// <inheritdoc cref="DatabaseFile.IsDamaged"/>
    public bool IsDamaged => _file.IsDamaged;

    /// <inheritdoc cref="Checkpoints.RenewSpareSoon"/>
    public void RenewSpareSoon() => _checkpoints.RenewSpareSoon();

    /// <summary>Held while anything is read or written, and while replies are lined up so that they leave in the same order.</summary>
    public Lock Gate { get; } = new();

    /// <summary>Does all of the work, or takes it back if a part of it fails.</summary>
    public T Transact<T>(Func<T> work)
    {
        lock (Gate)
        {
            Execute("BEGIN");
            try
            {
                var result = work();
                Execute("COMMIT");
                return result;
            }
            catch (Exception fault)
            {
                const int Corrupt = 11;
                if (fault is InvalidDataException or SqliteException { SqliteErrorCode: Corrupt })
                    _file.TellDamage(fault.Message);
                RollBack();
                throw;
            }
        }
    }

    public void Transact(Action work) => Transact(() =>
    {
        work();
        return 0;
    });

    /// <returns>How many rows were written.</returns>
    public int Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(row(reader));
        return rows;
    }

    /// <summary>The only row that fits, or null. Outside a transaction it first waits until other work on the database is done.</summary>
    public T? Find<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> values)
    {
        lock (Gate)
            return Read(sql, row, values).FirstOrDefault();
    }

    public void Dispose()
    {
        _checkpoints.Dispose();
        lock (Gate)
        {
            foreach (var command in _commands.Values)
                command.Dispose();
            _commands.Clear();
            _connection.Dispose();
        }
    }

    // Statements are kept: their texts are fixed, and all that differs goes in as values named $1, $2 and so on.
    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 1; i <= values.Length; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            _commands.Add(sql, command);
        }

        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    private void RollBack()
    {
        try
        {
            Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // A full disk ends the transaction by itself; then there is nothing left to take back.
        }
    }
}
