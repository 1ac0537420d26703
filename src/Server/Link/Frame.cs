using System.Buffers;
using System.Buffers.Binary;
using Google.Protobuf;

namespace Mofeng.Server.Link;

/// <summary>On the wire an envelope follows its length, two bytes with the high one first.</summary>
internal static class Frame
{
    private const int Head = 2;

    /// <exception cref="InvalidOperationException">An envelope is too long to be sent.</exception>
    public static byte[] Of(IReadOnlyCollection<GS2C> envelopes)
    {
        var frames = new byte[envelopes.Sum(envelope => Head + envelope.CalculateSize())];
        var rest = frames.AsSpan();
        foreach (var envelope in envelopes)
        {
            var size = envelope.CalculateSize();
            if (size > ushort.MaxValue)
                throw new InvalidOperationException($"The message of slot {envelope.Field} has {size} bytes");

            BinaryPrimitives.WriteUInt16BigEndian(rest, (ushort)size);
            envelope.WriteTo(rest.Slice(Head, size));
            rest = rest[(Head + size)..];
        }
        return frames;
    }

    /// <summary>Takes the next whole frame from what has arrived.</summary>
    /// <param name="arrived">What is taken is cut off.</param>
    /// <param name="longest">Bytes that an envelope may have.</param>
    /// <exception cref="InvalidProtocolBufferException">It holds no envelope.</exception>
    /// <exception cref="InvalidDataException">The message is too long. The rest of it is not read.</exception>
    public static C2GS? Take(ref ReadOnlySequence<byte> arrived, int longest = ushort.MaxValue)
    {
        var reader = new SequenceReader<byte>(arrived);
        if (!reader.TryReadBigEndian(out short length))
            return null;
        if ((ushort)length > longest)
            throw new InvalidDataException($"A message of {(ushort)length} bytes");
        if (!reader.TryReadExact((ushort)length, out var body))
            return null;

        arrived = arrived.Slice(reader.Position);
        return body.IsSingleSegment ? Wire.Read<C2GS>(body.FirstSpan) : Wire.Read<C2GS>(body.ToArray());
    }
}
