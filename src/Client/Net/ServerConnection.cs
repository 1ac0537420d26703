using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// One TCP connection from its beginning to its end. Each message is preceded by its length, in two bytes with the high one first. Replies
/// are read on a thread of their own and wait in <see cref="Arrived"/>.
/// </summary>
internal sealed class ServerConnection
{
    /// <summary>The longest request in bytes: two bytes tell its length.</summary>
    public const int Longest = ushort.MaxValue;

    private const int Head = 2;

    /// <summary>Milliseconds. If the server accepts no data for so long, the connection counts as lost.</summary>
    private const int SendPatience = 3000;

    private readonly Socket _socket;
    private int _isClosed;

    private ServerConnection(Socket socket) => _socket = socket;

    public ConcurrentQueue<GS2C> Arrived { get; } = new();

    public bool IsOpen => _isClosed == 0;

    /// <summary>Connects while the game goes on. Null when the server cannot be reached in time.</summary>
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

    /// <summary>The bytes of a request with its length in front; null when the request is too long for that.</summary>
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

    /// <summary>The first of several requests that were written one after the other; empty when it is not complete.</summary>
    public static ReadOnlySpan<byte> FirstFrame(ReadOnlySpan<byte> frames) =>
        frames.Length > Head && Head + BinaryPrimitives.ReadUInt16BigEndian(frames) is var end && end <= frames.Length ? frames[..end] : [];

    public void StartReading() => new Thread(Read) { IsBackground = true, Name = "Server link" }.Start();

    /// <summary>Closes the connection when writing fails: the server may have got half a request, and would misread all that follows.</summary>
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
            // The server has closed it already.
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
            // every connection ends with one of these exceptions
        }

        Close();
    }
}
