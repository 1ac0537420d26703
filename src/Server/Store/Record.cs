using Google.Protobuf;

namespace Mofeng.Server.Store;

/// <summary>A stored record, read when it is first asked for and written back when it has changed.</summary>
internal sealed class Record<T>(Database database, int role, string kind) : IRecord where T : class, IMessage<T>, new()
{
    private byte[]? _stored;
    private T? _value;

    /// <summary>If a new value is set before the old one was asked for, the old one is never read from the database.</summary>
    public T Value { get => _value ??= Load(); set => _value = value; }

    public void Save()
    {
        if (_value is null)
            return;

        var bytes = Wire.Write(_value);
        if (_stored is not null && bytes.AsSpan().SequenceEqual(_stored))
            return;

        database.Execute(
            """
            INSERT INTO record (role, kind, data, digest) VALUES ($1, $2, $3, $4)
            ON CONFLICT (role, kind) DO UPDATE SET data = excluded.data, digest = excluded.digest
            """,
            role, kind, bytes, Seal.Of(role, kind, bytes));
        _stored = bytes;
    }

    /// <exception cref="InvalidDataException">The disk has damaged the record. Read and written again it would count as sound.</exception>
    private T Load()
    {
        var rows = database.Read(
            "SELECT data, digest FROM record WHERE role = $1 AND kind = $2", row => (Data: row.GetFieldValue<byte[]>(0), Digest: row.GetInt64(1)), role, kind);
        if (rows is [var record] && record.Digest != Seal.Of(role, kind, record.Data))
            throw new InvalidDataException($"the record {kind} of role {role}");
        _stored = rows.Count > 0 ? rows[0].Data : [];
        return Wire.Read<T>(_stored);
    }
}

internal interface IRecord
{
    void Save();
}
