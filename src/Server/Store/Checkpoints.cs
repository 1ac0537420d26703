using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// Requests only add to the database's log. What gathers there is moved into the file itself from here, so that no player
/// waits for the disk.
/// </summary>
internal sealed class Checkpoints : IDisposable
{
    /// <summary>The length of the log, in pages, at which a request does it after all.</summary>
    public const int LastResort = 10_000;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    private readonly SqliteConnection _connection;
    private readonly SqliteCommand _command;
    private readonly Timer _timer;

    public Checkpoints(SqliteConnection connection)
    {
        _connection = connection;
        _command = connection.CreateCommand();
        _command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
        _timer = new(_ => Run(), null, Pause, Timeout.InfiniteTimeSpan);
    }

    public void Dispose()
    {
        lock (_connection)
        {
            _timer.Dispose();
            _command.Dispose();
            _connection.Dispose();
        }
    }

    private void Run()
    {
        lock (_connection)
        {
            if (_connection.State != System.Data.ConnectionState.Open)
                return;

            try
            {
                _command.ExecuteNonQuery();
            }
            catch (SqliteException)
            {
                // Nothing is lost while the log is whole; the next time may go better.
            }
            _timer.Change(Pause, Timeout.InfiniteTimeSpan);
        }
    }
}
