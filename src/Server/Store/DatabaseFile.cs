using System.Buffers.Binary;
using System.Numerics;
using Microsoft.Data.Sqlite;
using Mofeng.Rules.Files;

namespace Mofeng.Server.Store;

/// <summary>
/// The database's file and a spare copy of it. If the disk damages the file, a new one is made from all that is sound in the two, and the
/// damaged one is kept beside it. A file that is missing or empty counts as damaged when there is a spare, and the spare is never replaced
/// by something worse.
/// </summary>
internal sealed class DatabaseFile(string path, ILogger log)
{
    /// <summary>The endings of files that SQLite keeps beside a database in use. After a crash they are still there.</summary>
    public static readonly string[] Parts = ["-wal", "-shm"];

    private readonly string _spare = path + ".spare", _new = path + ".new", _untold = path + ".notice";

    private bool _hasComplained;

    /// <summary>
    /// What the player has to know about damage to the saved game; null when all is well. It is kept in a file until somebody logs in, since
    /// he may leave before.
    /// </summary>
    public string? Notice { get; private set; }

    /// <summary>The disk has damaged the file since it was opened. The next start mends it.</summary>
    public bool IsDamaged { get; private set; }

    public void TellDamage(string what)
    {
        if (!IsDamaged)
            log.LogError("The database was damaged while it was in use: {What}", what);
        IsDamaged = true;
    }

    public SqliteConnection Open() => Open(path, SqliteOpenMode.ReadWriteCreate);

    /// <summary>To be called once, before anything else has the file open.</summary>
    /// <exception cref="IOException">
    /// The file was written by a newer version of the game, an older one holds what this version cannot take over, or it can only be read.
    /// It is not changed.
    /// </exception>
    public SqliteConnection OpenSound()
    {
        if (!File.Exists(path) && File.Exists(_new))
            HeldFile.Move(_new, path); // the last start ended between the two steps in which the files change their names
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
            Notice = !HasAccounts(connection) ? "存档和备份都坏了，没能救回角色。\n坏掉的文件留着，没有删。"
                : !areAllSaved ? "存档和备份都坏了，有角色没能救回。\n坏掉的文件留着，没有删。"
                : isThere ? "存档坏了一处，已经修好。\n最近几分钟的事也许要重做。\n坏掉的文件留着，没有删。"
                : "存档不见了，已经从备份取回。\n最近几分钟的事也许要重做。";
            AttendNotice(() => File.WriteAllText(_untold, Notice));
        }
        else if (!isSound || !Schema.IsCurrent(connection))
        {
            // The file is new, or an older version of the game has written it. It is not damaged, only copied into the form of today.
            using (connection)
                MakeNew([connection], isWhole: true);
            TakeNew();
            connection = Open();
        }

        if (Notice is null && File.Exists(_untold))
            AttendNotice(() => Notice = File.ReadAllText(_untold));
        return connection;
    }

    /// <summary>The player has been told of the damage.</summary>
    public void ForgetNotice()
    {
        Notice = null;
        AttendNotice(() => HeldFile.Delete(_untold));
    }

    /// <summary>The game itself can be played without this file.</summary>
    private void AttendNotice(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.LogWarning("The notice of damage is not kept as it should be: {Reason}", e.Message);
        }
    }

    /// <summary>SQLite opens a write-protected file without a complaint, and later nothing that the player does could be saved.</summary>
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

    /// <summary>Replaces the spare copy with the present state. If that fails, the old copy stays.</summary>
    public void RenewSpare(SqliteConnection connection)
    {
        var part = _spare + ".part";
        try
        {
            Ask(connection, "PRAGMA shrink_memory"); // pages that are still in memory say nothing about the disk
            if (!Holds(() => IsSound(connection)))
            {
                TellDamage("it has no fresh spare copy");
                return;
            }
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

    /// <summary>Makes a new file from the sound rows of this one and of the spare, and puts it in the place of this one.</summary>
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
            areAllSaved = MakeNew(sources, isWhole: false);
            isSpareSound = spare is null || Holds(() => IsSound(spare));
        }

        if (isThere)
            PutAside(path);
        if (!isSpareSound)
            PutAside(_spare); // otherwise the next spare copy would overwrite the damaged one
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
    private bool MakeNew(IReadOnlyList<SqliteConnection> sources, bool isWhole)
    {
        const int Constraint = 19;
        HeldFile.Delete(_new);
        using (var made = Open(_new, SqliteOpenMode.ReadWriteCreate))
            Schema.Create(made);

        var readable = sources.Select(source =>
            Holds(() => Schema.VersionOf(source) < Schema.Version || Schema.IsUntouched(source)) ? source : OpenByNewHead(source.DataSource)).ToList();
        try
        {
            using var made = Open(_new, SqliteOpenMode.ReadWriteCreate);
            return new Salvage(made, isWhole).Fill(readable);
        }
        catch (SqliteException e) when (e.SqliteErrorCode == Constraint)
        {
            HeldFile.Delete(_new);
            throw new IOException($"存档是旧版本的墨锋写下的，这个版本接不过来（{e.Message}）。请用原来的版本打开，存档没有动过");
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
    /// The first page of a file describes its tables; when it is damaged, SQLite can read nothing. That description is the same in all
    /// files of one version. So a copy of the file gets the first page of a new, empty one, with the right number of pages written into it.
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

    /// <summary>On Windows a file that SQLite has open for writing can be read only by a reader who allows others to write.</summary>
    private static byte[] ReadOpen(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Checks everything, also the indexes: with a damaged index a hero cannot be found, although his row is sound.</summary>
    private static bool IsSound(SqliteConnection connection) =>
        Ask(connection, "PRAGMA integrity_check(1)") is "ok"
        && (!Schema.IsCurrent(connection) || Schema.IsUntouched(connection))
        && Schema.Tables.All(table => Rows.In(connection, table).AreComplete);

    /// <summary>A single wrong bit in the file's head can make SQLite open the database for reading only.</summary>
    private static bool TakesWrites(SqliteConnection connection) => Ask(connection, "PRAGMA journal_mode = WAL") is "wal";

    /// <summary>Reads the first bytes of the file itself: opening it as a database would change it.</summary>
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
            return false; // a file that is no database has no version; one wrong letter may be damage, and the rest can still be read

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

    /// <summary>False when the file is damaged. Any other error, such as a full disk or a file in use, goes on to the caller.</summary>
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
            // SQLite opens the -wal and -shm files only with the first query, and that must happen while Reserved protects them.
            Holds(() => Ask(connection, "PRAGMA schema_version") is not null);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>Never overwrites a file that was put aside earlier: that one may hold more.</summary>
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
