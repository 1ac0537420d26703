using Microsoft.Data.Sqlite;

namespace Mofeng.Server.Store;

/// <summary>
/// Requests only add to the database's log. This class moves the log into the file itself between them, so that no player waits for the
/// disk. It also makes the spare copy of the file.
/// </summary>
internal sealed class Checkpoints : IDisposable
{
    /// <summary>
    /// In pages. If the log ever grows so long, SQLite itself copies it into the file during the next request, and the player has to wait.
    /// </summary>
    public const int LastResort = 10_000;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    private readonly DatabaseFile _file;
    private readonly SqliteConnection _connection;
    private readonly SqliteCommand _command;
    private readonly Timer _timer;
    private readonly int _spareEvery;
    private int _runs;

    /// <param name="spareAge">After this time the spare copy is made anew. The first one is made at the start.</param>
    public Checkpoints(DatabaseFile file, TimeSpan spareAge)
    {
        (_file, _spareEvery) = (file, Math.Max(1, (int)(spareAge / Pause)));
        _connection = file.Open();
        _command = _connection.CreateCommand();
        _command.CommandText = "PRAGMA wal_checkpoint(PASSIVE)";
        _timer = new(_ => Run(), null, Pause, Timeout.InfiniteTimeSpan);
    }

    public void Dispose()
    {
        lock (_connection)
        {
            _timer.Dispose();
            _file.RenewSpare(_connection);
            _command.Dispose();
            _connection.Dispose();
        }
    }

    /// <summary>Makes the spare copy anew with the next run.</summary>
    public void RenewSpareSoon() => Interlocked.Exchange(ref _runs, 0);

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
                // As long as the log is whole, nothing is lost. The next run tries again.
            }

            if ((Interlocked.Increment(ref _runs) - 1) % _spareEvery == 0)
                _file.RenewSpare(_connection);
            _timer.Change(Pause, Timeout.InfiniteTimeSpan);
        }
    }
}
