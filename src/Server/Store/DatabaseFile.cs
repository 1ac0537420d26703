using System.Buffers.Binary;
using System.Numerics;
using Microsoft.Data.Sqlite;
using Mofeng.Rules.Files;

namespace Mofeng.Server.Store;

/// <summary>
/// The database's file and a spare copy of it. All roles lie in that one file: should the disk damage it, a new one is made of
/// what is sound in either, and what was damaged stays beside it. A file that is missing or empty counts as damaged when there is
/// a spare, and the spare is never renewed from something worse.
/// </summary>
internal sealed class DatabaseFile(string path, ILogger log)
{
    /// <summary>What SQLite keeps beside a database that is in use. A crash leaves it there.</summary>
    public static readonly string[] Parts = ["-wal", "-shm"];

    private readonly string _spare = path + ".spare", _new = path + ".new";

    private bool _hasComplained;

    /// <summary>What the player should know of the saved game; nothing when all is well.</summary>
    public string? Notice { get; private set; }

    public SqliteConnection Open() => Open(path, SqliteOpenMode.ReadWriteCreate);

    /// <summary>To be called once, before anything else has the file open.</summary>
    /// <exception cref="IOException">A newer game has written the file, or it can only be read. It is left alone.</exception>
    public SqliteConnection OpenSound()
    {
        if (!File.Exists(path) && File.Exists(_new))
            HeldFile.Move(_new, path); // the last start was cut off between the two renamings
        if (IsNewer(path) || (!File.Exists(path) && IsNewer(_spare)))
            throw new IOException("存档是新版本的墨锋写下的，这个旧版本读不了。请用新版本打开，存档没有动过");
        if (IsNewer(_spare))
            PutAside(_spare);
        DemandWriting();

        var isThere = File.Exists(path) && new FileInfo(path).Length > 0;
        var connection = Open();
        var isSound = Holds(() => TakesWrites(connection) && IsSound(connection));
        if (IsWorseThanSpare(connection) || (isThere && !isSound))
        {
            var areAllSaved = Mend(connection, isThere, isSound);
            connection = Open();
            Notice = !HasAccounts(connection) ? "存档和备份都坏了，没能救回角色。坏掉的文件留着，没有删。"
                : !areAllSaved ? "存档和备份都坏了，有角色没能救回。坏掉的文件留着，没有删。"
                : isThere ? "存档坏了一处，已经修好，最近几分钟的事也许要重做。坏掉的文件留着，没有删。"
                : "存档不见了，已经从备份取回，最近几分钟的事也许要重做。";
        }
        else if (!isSound || !Schema.IsCurrent(connection))
        {
            // Nothing was there, or an older game has written it. That one is not damaged, only copied.
            using (connection)
                MakeNew([connection]);
            TakeNew();
            connection = Open();
        }
        return connection;
    }

    /// <summary>SQLite opens a write-protected file without a word, and every deed in the game would fail.</summary>
    private void DemandWriting()
    {
        foreach (var file in Parts.Prepend("").Select(part => path + part).Where(File.Exists))
            try
            {
                HeldFile.Create(file, new FileStreamOptions { Mode = FileMode.Open, Access = FileAccess.ReadWrite, Share = FileShare.ReadWrite | FileShare.Delete }).Dispose();
            }
            catch (UnauthorizedAccessException)
            {
                throw new IOException($"存档“{file}”是只读的，写不进去。去掉只读以后再来，存档没有动过");
            }
    }

    /// <summary>Copies the present state. A copy that fails leaves the one before it.</summary>
    public void RenewSpare(SqliteConnection connection)
    {
        var part = _spare + ".part";
        try
        {
            if (!IsSound(connection))
                throw new IOException("it is damaged itself");
            if (IsWorseThanSpare(connection))
                return;

            HeldFile.Delete(part);
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $1";
            command.Parameters.AddWithValue("$1", part);
            command.ExecuteNonQuery();
            HeldFile.Move(part, _spare);
            _hasComplained = false;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            if (!_hasComplained)
                log.LogWarning("The database has no fresh spare copy: {Reason}", e.Message);
            _hasComplained = true;
        }
    }

    /// <summary>Puts what is sound here and in the spare into the place of this file.</summary>
    /// <inheritdoc cref="Salvage.Fill"/>
    private bool Mend(SqliteConnection connection, bool isThere, bool isSound)
    {
        bool isSpareSound, areAllSaved;
        using (connection)
        {
            List<SqliteConnection> sources = isSound ? [] : [connection]; // a sound file comes here only when it has lost its accounts
            using var spare = File.Exists(_spare) ? Open(_spare, SqliteOpenMode.ReadOnly) : null;
            if (spare is not null)
                sources.Add(spare);
            areAllSaved = MakeNew(sources);
            isSpareSound = spare is null || Holds(() => IsSound(spare));
        }

        if (isThere)
            PutAside(path);
        if (!isSpareSound)
            PutAside(_spare); // else the next spare would overwrite it
        TakeNew();
        return areAllSaved;
    }

    private void TakeNew()
    {
        foreach (var part in Parts) // they belong to the old file and would spoil the new one
            HeldFile.Delete(path + part);
        HeldFile.Move(_new, path);
    }

    /// <inheritdoc cref="Salvage.Fill"/>
    private bool MakeNew(IReadOnlyList<SqliteConnection> sources)
    {
        HeldFile.Delete(_new);
        using (var made = Open(_new, SqliteOpenMode.ReadWriteCreate))
            Schema.Create(made);

        var readable = sources.Select(source =>
            Holds(() => Schema.VersionOf(source) < Schema.Version || Schema.IsUntouched(source)) ? source : OpenByNewHead(source.DataSource)).ToList();
        try
        {
            using var made = Open(_new, SqliteOpenMode.ReadWriteCreate);
            return Salvage.Fill(made, readable);
        }
        finally
        {
            foreach (var copy in readable.Except(sources))
            {
                copy.Dispose();
                HeldFile.Delete(copy.DataSource);
            }
        }
    }

    /// <summary>
    /// The first page of a file describes its tables; when it is damaged, SQLite reads nothing. All files of one version have the same
    /// first page but for the number of pages, so a copy of the file gets that of a new, empty one, with the number put right.
    /// </summary>
    private SqliteConnection OpenByNewHead(string file)
    {
        const int PageSize = 4096, Pages = 28;
        var copy = file + ".copy";
        var bytes = ReadOpen(file);
        if (bytes.Length < PageSize)
            bytes = new byte[PageSize];
        File.ReadAllBytes(_new).AsSpan(0, PageSize).CopyTo(bytes);
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(Pages), bytes.Length / PageSize);
        File.WriteAllBytes(copy, bytes);
        return Open(copy, SqliteOpenMode.ReadOnly);
    }

    /// <summary>Windows lets a file that is open for writing be read only by a reader who allows the writing.</summary>
    private static byte[] ReadOpen(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Looks into everything, also into what an index says of its table: a lie there hides a hero as well as any other.</summary>
    private static bool IsSound(SqliteConnection connection) =>
        Ask(connection, "PRAGMA integrity_check(1)") is "ok"
        && (!Schema.IsCurrent(connection) || Schema.IsUntouched(connection))
        && Schema.Tables.All(table => Rows.In(connection, table).AreComplete);

    /// <summary>One wrong bit in its head makes a file one that can only be read.</summary>
    private static bool TakesWrites(SqliteConnection connection) => Ask(connection, "PRAGMA journal_mode = WAL") is "wal";

    /// <summary>Looks at the file's head itself: opened as a database, it would not stay as it is.</summary>
    private static bool IsNewer(string file)
    {
        const int Version = 60, SameAgain = 68;
        if (!File.Exists(file))
            return false;
        using var stream = File.OpenRead(file);
        var head = new byte[SameAgain + sizeof(int)];
        if (stream.ReadAtLeast(head, head.Length, throwOnEndOfStream: false) < head.Length)
            return false;

        var strange = head.Zip("SQLite format 3\0"u8.ToArray()).Count(static letter => letter.First != letter.Second);
        if (strange > 1)
            return false; // rubbish has no version; a single wrong letter says nothing against the rest

        var (version, again) = (BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(Version)), BinaryPrimitives.ReadInt32BigEndian(head.AsSpan(SameAgain)));
        var isWrongBit = version != again && BitOperations.IsPow2(version ^ Schema.Version);
        return version > Schema.Version && !isWrongBit;
    }

    /// <summary>Accounts are never deleted, so a world without any is new, empty or lost.</summary>
    private static bool HasAccounts(SqliteConnection connection) => Holds(() => Ask(connection, "SELECT 1 FROM account LIMIT 1") is not null);

    private bool IsWorseThanSpare(SqliteConnection connection)
    {
        if (HasAccounts(connection) || !File.Exists(_spare))
            return false;
        using var spare = Open(_spare, SqliteOpenMode.ReadOnly);
        return HasAccounts(spare);
    }

    /// <summary>Nothing can be said of a damaged file; a full disk or a file in use is another matter.</summary>
    private static bool Holds(Func<bool> question)
    {
        const int Denied = 3, Busy = 5, Locked = 6, NoMemory = 7, Disk = 10, Full = 13, CannotOpen = 14;
        const int Unreadable = 266, TooShort = 522;
        try
        {
            return question();
        }
        catch (SqliteException e) when (
            e.SqliteErrorCode is not (Denied or Busy or Locked or NoMemory or Disk or Full or CannotOpen)
            || e.SqliteExtendedErrorCode is Unreadable or TooShort)
        {
            return false;
        }
    }

    private static object? Ask(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    private static SqliteConnection Open(string file, SqliteOpenMode mode)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false }.ToString());
        if (mode == SqliteOpenMode.ReadOnly)
        {
            connection.Open();
            return connection;
        }

        try
        {
            using var reserved = new Reserved(file);
            connection.Open();
            Holds(() => Ask(connection, "PRAGMA schema_version") is not null); // SQLite opens the -wal and -shm files with the first query, which must come while they are reserved
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Whatever was put aside before stays: it may be worth more.</summary>
    private void PutAside(string file)
    {
        var aside = file + ".damaged";
        for (var number = 2; File.Exists(aside); number++)
            aside = $"{file}.damaged-{number}";
        log.LogError("A database that cannot be used was put aside as {File}", aside);
        foreach (var part in (string[])["", .. Parts])
            if (File.Exists(file + part))
                HeldFile.Move(file + part, aside + part);
    }
}
