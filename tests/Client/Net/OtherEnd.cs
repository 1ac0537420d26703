using System.Buffers.Binary;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;

namespace Mofeng.Tests.Client.Net;

/// <summary>Stands in for the server. The test reads the game's requests here and sends the answers itself.</summary>
internal sealed class OtherEnd : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private Socket? _socket;

    public OtherEnd() => _listener.Start();

    public string Port => ((IPEndPoint)_listener.LocalEndpoint).Port.ToString(CultureInfo.InvariantCulture);

    /// <summary>A request has arrived, so <see cref="Receive"/> does not have to wait.</summary>
    public bool HasNews => _socket!.Available > 0;

    public static byte[] Frame(GS2C message)
    {
        byte[] body = message.ToByteArray(), frame = new byte[body.Length + 2];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)body.Length);
        body.CopyTo(frame, 2);
        return frame;
    }

    /// <summary>Connects a game to this server.</summary>
    public void Join(WaitingGame game)
    {
        game.Link.SetAddress("127.0.0.1", Port);
        Assert.True(game.Link.Connect());
        Accept();
    }

    public void Accept()
    {
        _socket = _listener.AcceptSocket();
        _socket.NoDelay = true;
        _socket.ReceiveTimeout = 60_000;
    }

    public void Send(params IEnumerable<GS2C> messages)
    {
        foreach (var message in messages)
            SendBytes(Frame(message));
    }

    public void SendBytes(ReadOnlySpan<byte> bytes) => _socket!.Send(bytes);

    /// <summary>Waits for the next request; null when the game has closed the link.</summary>
    public C2GS? Receive()
    {
        var head = Take(2);
        return head.Length < 2 ? null : C2GS.Parser.ParseFrom(Take(BinaryPrimitives.ReadUInt16BigEndian(head)));
    }

    public void Hang() => _socket?.Dispose();

    public void Dispose()
    {
        Hang();
        _listener.Dispose();
    }

    private byte[] Take(int length)
    {
        var bytes = new byte[length];
        var taken = 0;
        while (taken < length && _socket!.Receive(bytes, taken, length - taken, SocketFlags.None) is > 0 and var count)
            taken += count;
        return bytes[..taken];
    }
}
