/*
 * Answers HTTP requests from a dictionary in memory, on a loopback port picked when the object is
 * made. Opening it publishes the server list, whose links lead back to this same host, and starts
 * a loop that takes one request after another. Content is looked up anew for each request, so a
 * test can add or replace it while the loop runs.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Mofeng.Tests.Client;

/// <summary>Stands in for the configuration server, from which the game also downloads files.</summary>
internal sealed class Service : IDisposable
{
    private HttpListener? _listener;

    public Service() => Host = $"127.0.0.1:{FreePort()}";

    public string Host { get; }

    /// <summary>The files that it gives out, by their paths.</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = [];

    /// <summary>Paths that the game has asked for.</summary>
    public ConcurrentQueue<string> Asked { get; } = [];

    public void Open()
    {
        Files["/serverlist/"] = Encoding.UTF8.GetBytes(
            $$"""{"serverlist":[{"id":1,"name":"本机"}],"announcement":"http://{{Host}}/announcement","active_mathine":"{{Host}}","download":"http://{{Host}}/package"}""");
        _listener = new HttpListener { Prefixes = { $"http://{Host}/" } };
        _listener.Start();
        _ = Serve(_listener);
    }

    public void Dispose() => _listener?.Close();

    private async Task Serve(HttpListener listener)
    {
        // Closing the listener makes the pending GetContextAsync throw, and the filter takes that
        // as the normal end of the loop.
        try
        {
            while (true)
            {
                var context = await listener.GetContextAsync();
                var path = context.Request.Url!.AbsolutePath;
                // Noted before the lookup, so paths answered with 404 are kept too.
                Asked.Enqueue(path);
                if (Files.TryGetValue(path, out var content))
                    context.Response.Close(content, willBlock: false);
                else
                {
                    context.Response.StatusCode = 404;
                    context.Response.Close();
                }
            }
        }
        catch (Exception) when (!listener.IsListening)
        {
        }
    }

    private static int FreePort()
    {
        // Port 0 lets the system pick a free port, which is released on return so that the
        // listener can bind it.
        using var socket = new TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        return ((IPEndPoint)socket.LocalEndpoint).Port;
    }
}
