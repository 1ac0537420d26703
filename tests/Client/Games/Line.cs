/*
 * Relays TCP connections on the loopback address, so that a test can disturb the link while game
 * and server keep running. Accept pairs each connection from the game with a new one to the
 * server, and two Carry loops then copy bytes, one for each direction. Both ends are kept in a
 * bag, from which Cut closes them.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Mofeng.Tests.Client;

/// <summary>Stands between the game and a server and passes everything on. It can hold back the server's answers, and it can be cut.</summary>
internal sealed class Line : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port; Port tells which, once the listener has started.
    /// </summary>
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentBag<TcpClient> _ends = [];
    private readonly int _server;

    public Line(int server)
    {
        _server = server;
        _listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    public bool LosesReplies { get; set; }

    /// <summary>
    /// The listener stays open, so the game can connect again through the same port.
    /// </summary>
    public void Cut()
    {
        while (_ends.TryTake(out var end))
            end.Close();
    }

    public void Dispose()
    {
        _listener.Dispose();
        Cut();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                var game = await _listener.AcceptTcpClientAsync();
                var server = new TcpClient();
                await server.ConnectAsync(IPAddress.Loopback, _server);
                _ends.Add(game);
                _ends.Add(server);
                _ = Carry(game, server, isReply: false);
                _ = Carry(server, game, isReply: true);
            }
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // The test has ended.
        }
    }

    private async Task Carry(TcpClient from, TcpClient to, bool isReply)
    {
        try
        {
            var buffer = new byte[4096];
            // A read of 0 bytes means that the sender has closed. Replies are still read while
            // LosesReplies is set, but dropped for good, though the server has received the
            // request.
            for (int count; (count = await from.GetStream().ReadAsync(buffer)) > 0;)
                if (!isReply || !LosesReplies)
                    await to.GetStream().WriteAsync(buffer.AsMemory(0, count));
        }
        catch (Exception failure) when (failure is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // The link was cut.
        }

        // Closing both ends also stops the loop of the other direction.
        from.Close();
        to.Close();
    }
}
