using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// The database's file and a spare copy of it. All roles lie in that one file: should the disk damage it, the spare takes its
/// place, and a new one only when there is none. What was damaged stays beside it.
/// </summary>
internal sealed class DatabaseFile(string path, ILogger log)
{
    private const int Corrupt = 11, NoDatabase = 26;

    private readonly string _spare = path + ".spare", _damaged = path + ".damaged";

    public SqliteConnection Open()
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>To be called once, before anything else has the file open.</summary>
    public SqliteConnection OpenSound()
    {
        if (TryOpen() is { } sound)
            return sound;

        PutAside();
        if (!File.Exists(_spare))
            return Open();

        File.Copy(_spare, path);
        if (TryOpen() is { } spare)
            return spare;

        PutAside();
        return Open();
    }

    /// <summary>Copies the present state. A copy that fails leaves the one before it.</summary>
    public void RenewSpare(SqliteConnection connection)
    {
        var part = _spare + ".part";
        try
        {
            File.Delete(part);
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $1";
            command.Parameters.AddWithValue("$1", part);
            command.ExecuteNonQuery();
            File.Move(part, _spare, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("The database has no fresh spare copy: {Reason}", e.Message);
        }
    }

    private SqliteConnection? TryOpen()
    {
        var connection = Open();
        try
        {
            using var check = connection.CreateCommand();
            check.CommandText = "PRAGMA quick_check(1)";
            if (check.ExecuteScalar() is "ok")
                return connection;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase)
        {
            // As damaged as one whose check finds something.
        }
        catch
        {
            connection.Dispose();
            throw;
        }

        connection.Dispose();
        return null;
    }

    private void PutAside()
    {
        log.LogError("The database is damaged and was put aside as {File}", _damaged);
        foreach (var part in (string[])["", "-wal", "-shm"]) // a log must never be played into another file
            if (File.Exists(path + part))
                File.Move(path + part, _damaged + part, overwrite: true);
    }
}
