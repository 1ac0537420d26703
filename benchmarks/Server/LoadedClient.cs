/*
 * Holds one blocking connection to a server on this machine, with messages framed as a two-byte
 * length and a protobuf body. The constructor logs in and reads away the first pushes; after that
 * each Ask pairs one request with the next message that arrives. Nothing but this order ties a
 * reply to its request, so a client serves one thread at a time.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;

namespace Mofeng.Benchmarks.Server;

/// <summary>Sends a request and waits for its reply, again and again.</summary>
internal sealed class LoadedClient : IDisposable
{
    private readonly Socket _socket = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    /// <summary>
    /// Fits the longest body that two bytes of length can announce. Each Receive overwrites it, so
    /// a span from Ask holds only until the next one.
    /// </summary>
    private readonly byte[] _reply = new byte[ushort.MaxValue];

    public LoadedClient(int port, Player player)
    {
        _socket.Connect(IPAddress.Loopback, port);
        Ask(Frame(new()
        {
            Login = new() { Reconnect = new() { GateUid = player.Login, Secret = player.Secret, ServerId = "1", Uid = player.Role.Id } },
        }));
        // Three more messages follow the login's reply. Left unread, they would be taken for the
        // answers to later requests.
        for (var pushes = 3; pushes > 0; pushes--)
            Receive();
    }

    public static byte[] Frame(C2GS request)
    {
        var frame = new byte[2 + request.CalculateSize()];
        // The length counts the body alone: a message of 300 bytes makes a frame of 302 that
        // starts with 01 2C.
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)(frame.Length - 2));
        request.WriteTo(frame.AsSpan(2));
        return frame;
    }

    public ReadOnlySpan<byte> Ask(byte[] frame)
    {
        _socket.Send(frame);
        return Receive();
    }

    public void Dispose() => _socket.Dispose();

    private ReadOnlySpan<byte> Receive()
    {
        Fill(2);
        // Must be read before the next Fill, which writes the body over these two bytes.
        var length = BinaryPrimitives.ReadUInt16BigEndian(_reply);
        Fill(length);
        return _reply.AsSpan(0, length);
    }

    private void Fill(int length)
    {
        for (var read = 0; read < length;)
        {
            var more = _socket.Receive(_reply.AsSpan(read, length - read));
            read += more > 0 ? more : throw new IOException("The server has closed the connection");
        }
    }
}
