using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// The database's file and a spare copy of it. All roles lie in that one file: should the disk damage it, the spare takes its
/// place, and a new one only when there is none. What was damaged stays beside it. A file that is missing or empty counts as
/// damaged when there is a spare, and the spare is never renewed from something worse.
/// </summary>
internal sealed class DatabaseFile(string path, ILogger log)
{
    private const int Corrupt = 11, NoDatabase = 26;

    private readonly string _damaged = path + ".damaged";

    public string Spare { get; } = path + ".spare";

    public SqliteConnection Open() => Open(path, SqliteOpenMode.ReadWriteCreate);

    /// <summary>The spare copy to look into, if there is one that can be read.</summary>
    public SqliteConnection? OpenSpare()
    {
        if (!File.Exists(Spare))
            return null;
        var spare = Open(Spare, SqliteOpenMode.ReadOnly);
        try
        {
            if (HasAccounts(spare))
                return spare;
        }
        catch (SqliteException)
        {
            // Of no more use than none.
        }

        spare.Dispose();
        return null;
    }

    /// <summary>To be called once, before anything else has the file open.</summary>
    public SqliteConnection OpenSound()
    {
        if (TryOpen() is { } sound)
            return sound;

        PutAside();
        if (!File.Exists(Spare))
            return Open();

        File.Copy(Spare, path);
        if (TryOpen() is { } spare)
            return spare;

        File.Delete(path); // the copy; the spare itself stays, as the damaged file does
        return Open();
    }

    /// <summary>Copies the present state. A copy that fails leaves the one before it.</summary>
    public void RenewSpare(SqliteConnection connection)
    {
        var part = Spare + ".part";
        try
        {
            if (IsWorseThanSpare(connection))
                return;
            File.Delete(part);
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $1";
            command.Parameters.AddWithValue("$1", part);
            command.ExecuteNonQuery();
            File.Move(part, Spare, overwrite: true);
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
            if (check.ExecuteScalar() is "ok" && !IsWorseThanSpare(connection))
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

    private static SqliteConnection Open(string file, SqliteOpenMode mode)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Accounts are never deleted, so a world without any is new, empty or lost.</summary>
    private static bool HasAccounts(SqliteConnection connection)
    {
        using var look = connection.CreateCommand();
        look.CommandText = "SELECT 1 FROM sqlite_master WHERE name = 'account'";
        if (look.ExecuteScalar() is null)
            return false;
        look.CommandText = "SELECT 1 FROM account LIMIT 1";
        return look.ExecuteScalar() is not null;
    }

    private bool IsWorseThanSpare(SqliteConnection connection)
    {
        if (HasAccounts(connection))
            return false;
        using var spare = OpenSpare();
        return spare is not null;
    }

    private void PutAside()
    {
        log.LogError("The database is damaged and was put aside as {File}", _damaged);
        foreach (var part in (string[])["", "-wal", "-shm"]) // a log must never be played into another file
            if (File.Exists(path + part))
                File.Move(path + part, _damaged + part, overwrite: true);
    }
}
