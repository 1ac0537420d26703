using System.Net;
using System.Net.Sockets;
using Mofeng.Client;
using Mofeng.Client.Resources;

namespace Mofeng.Tests.Client.Net;

/// <summary>
/// Another user of this machine may listen at the ports before the game's own server does. He must not get the player's password.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class OwnServerTests
{
    private static readonly TimeSpan Moment = TimeSpan.FromMilliseconds(200);

    /// <summary>On a slow machine, a new server may take longer than the game's ten attempts to connect.</summary>
    [Fact]
    public void The_game_waits_until_another_server_is_up()
    {
        const int Slow = 40;
        using var server = new OtherEnd();
        ServerPorts? ports = new(int.Parse(server.Port), 0);
        using var game = new WaitingGame(ownServer: () => ports);
        server.Join(game);
        game.Game.bp_user.Name = "阿青";
        game.Game.StartWatch();

        ports = null;
        server.Hang();
        game.Until(() => game.Game.IsLinkOut);
        for (var frame = 0; frame < Slow * 30; frame++)
            game.Tick();
        Assert.Null(game.Question);

        ports = new(int.Parse(server.Port), 0);
        game.Until(() => game.Link.IsConnected);
    }

    [Fact]
    public void Nobody_is_spoken_to_until_the_server_has_said_where_it_listens()
    {
        using var service = new Service();
        using var games = new TcpListener(IPAddress.Loopback, 0);
        service.Open();
        games.Start();
        var port = ((IPEndPoint)games.LocalEndpoint).Port;
        ServerPorts? ports = null;
        using var game = new WaitingGame(service.Host, ownServer: () => ports);
        game.Link.SetAddress("127.0.0.1", $"{port}");

        bool? answered = null;
        game.Game.StartRoutine(StResource.GetInstance().CoReadConfig(usable => answered = usable));
        Thread.Sleep(Moment);
        game.Tick();
        Assert.Null(answered); // the game waits for its server, and does not complain about the network
        Assert.False(game.Link.Connect());
        Assert.Empty(service.Asked);
        Assert.False(games.Pending());

        ports = new ServerPorts(port, int.Parse(service.Host.Split(':')[1]));
        game.Link.SetAddress("127.0.0.1", "1"); // the port of the server before this one
        game.Until(() => answered is not null);
        Assert.True(answered!.Value && game.Link.Connect());
    }

    [Fact]
    public async Task News_come_from_the_server_that_runs_now()
    {
        using var first = new Service();
        using var second = new Service();
        first.Open();
        second.Open();
        second.Files["/announcement"] = "换了一家"u8.ToArray();
        var running = first;
        using var game = new WaitingGame(first.Host, ownServer: () => new ServerPorts(0, int.Parse(running.Host.Split(':')[1])));
        var isRead = false;
        game.Game.StartRoutine(StResource.GetInstance().CoReadConfig(usable => isRead = usable));
        game.Until(() => isRead);

        first.Dispose();
        running = second;
        Assert.Equal("换了一家", await StResource.GetInstance().ReadAnnouncement());
    }
}
