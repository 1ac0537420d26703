using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// One TCP connection from its beginning to its end. An envelope follows its length, two bytes with the high one first.
/// Replies are read on a thread of their own and wait in <see cref="Arrived"/>.
/// </summary>
internal sealed class ServerConnection
{
    /// <summary>Bytes of a request: its length is told by two of them.</summary>
    public const int Longest = ushort.MaxValue;

    private const int Head = 2;

    /// <summary>Milliseconds after which a server that takes nothing more counts as gone.</summary>
    private const int SendPatience = 3000;

    private readonly Socket _socket;
    private int _isClosed;

    private ServerConnection(Socket socket) => _socket = socket;

    public ConcurrentQueue<GS2C> Arrived { get; } = new();

    public bool IsOpen => _isClosed == 0;

    /// <summary>Connects beside the game. Null when the server cannot be reached in time.</summary>
    public static async Task<ServerConnection?> Open(IPEndPoint address, TimeSpan patience)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, SendTimeout = SendPatience };
        try
        {
            using var end = new CancellationTokenSource(patience);
            await socket.ConnectAsync(address, end.Token).ConfigureAwait(false);
            Log.Info("Main Network Connected");
            return new ServerConnection(socket);
        }
        catch (OperationCanceledException)
        {
            Log.Info("Main Network Connect Time Out");
        }
        catch (SocketException failure)
        {
            Log.Info("Network Initialize Exception:" + failure.Message);
        }

        socket.Dispose();
        return null;
    }

    /// <summary>The frame of a request, or null when it is longer than a frame can say.</summary>
    public static byte[]? Frame(IMessage request)
    {
        var length = request.CalculateSize();
        if (length > Longest)
            return null;
        var frame = new byte[Head + length];
        BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)length);
        request.WriteTo(frame.AsSpan(Head));
        return frame;
    }

    /// <summary>The first of several frames; empty when it is not whole.</summary>
    public static ReadOnlySpan<byte> FirstFrame(ReadOnlySpan<byte> frames) =>
        frames.Length > Head && Head + BinaryPrimitives.ReadUInt16BigEndian(frames) is var end && end <= frames.Length ? frames[..end] : [];

    public void StartReading() => new Thread(Read) { IsBackground = true, Name = "Server link" }.Start();

    /// <summary>Ends the connection when it fails: half a frame may be out, and whatever followed it would be misread.</summary>
    public void Write(byte[] frame)
    {
        try
        {
            for (var sent = 0; sent < frame.Length;)
                sent += _socket.Send(frame.AsSpan(sent));
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            Log.Error($"The link broke while it was written to: {failure.Message}");
            Close();
        }
    }

    public void Close()
    {
        if (Interlocked.Exchange(ref _isClosed, 1) != 0)
            return;
        try
        {
            _socket.Shutdown(SocketShutdown.Both);
        }
        catch (SocketException)
        {
            // The other side was faster.
        }

        _socket.Dispose();
    }

    private void Read()
    {
        var buffer = new byte[ushort.MaxValue];
        try
        {
            using var stream = new NetworkStream(_socket);
            while (true)
            {
                stream.ReadExactly(buffer, 0, Head);
                int length = BinaryPrimitives.ReadUInt16BigEndian(buffer);
                stream.ReadExactly(buffer, 0, length);
                Arrived.Enqueue(Wire.Read<GS2C>(buffer.AsSpan(0, length)));
            }
        }
        catch (InvalidProtocolBufferException)
        {
            Log.Error("The server sent something that is no message; the link is closed");
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException or SocketException)
        {
            // The end of every connection.
        }

        Close();
    }
}
