using Google.Protobuf;

namespace Mofeng.Protocol;

/// <summary>
/// The only way records become bytes and bytes become records.
/// The generated parsers keep fields they do not know and write them out again;
/// here such fields are gone once read, so an old file never carries a newer version's leftovers.
/// </summary>
public static class Wire
{
    /// <exception cref="InvalidProtocolBufferException">The bytes are cut short, malformed or nested too deeply.</exception>
    public static T Read<T>(ReadOnlySpan<byte> bytes) where T : class, IMessage<T>, new() =>
        Reader<T>.Parser.ParseFrom(bytes);

    public static byte[] Write(IMessage message) => message.ToByteArray();

    private static class Reader<T> where T : class, IMessage<T>, new()
    {
        public static readonly MessageParser<T> Parser =
            new MessageParser<T>(() => new T()).WithDiscardUnknownFields(true);
    }
}
