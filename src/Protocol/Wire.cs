using Google.Protobuf;

namespace Mofeng.Protocol;

/// <summary>
/// Turns records into bytes and back. The generated parsers would keep fields that they do not know, and write them out again. Here such
/// fields are dropped, so that an old file never carries data of a newer version.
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
