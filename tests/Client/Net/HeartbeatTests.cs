using System.Diagnostics;
using Mofeng.Engine.Host;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Net;

[Collection(GameCollection.Name)]
public sealed class HeartbeatTests : IDisposable
{
    private readonly WaitingGame _game = new();
    private readonly OtherEnd _server = new();

    public HeartbeatTests()
    {
        _server.Join(_game);
        _game.Game.bp_user.Name = "阿青";
        _game.Game.StartWatch();
        Assert.NotNull(_server.Receive()?.Time);
    }

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_server_that_answers_is_left_in_peace()
    {
        for (var second = 0; second < 20; second++)
        {
            for (var frame = 0; frame < 30; frame++)
                _game.Tick();
            if (second % 3 != 2)
                continue;
            Assert.NotNull(_server.Receive()?.Ping);
            _server.Send(new GS2C { Field = 1, Pong = new() });
            _game.Until(() => _game.Game.hearttime == 1);
        }

        Assert.Null(_game.Game.InsRelogin);
    }

    [Fact]
    public void After_ten_tries_the_player_goes_back_to_the_login_and_stays_there()
    {
        _server.Dispose();
        _game.Stage.Clock.Scale = 0; // as in a fight in which time stands still
        _game.Until(() => _game.Game.InsRelogin?.Find<Text>("Text").Value == "与服务器断开连接，重连中(9)...");
        _game.Until(() => _game.Question == "与服务器断开连接，请重新连接游戏！");
        Assert.Equal("与服务器断开连接，重连中(0)...", _game.Game.InsRelogin!.Find<Text>("Text").Value);
        _game.AnswerYes();
        _game.Until(() => _game.ShowsTip("均衡负载错误！")); // the login page also looks for the server, and says that it finds none
        Assert.Equal(1, _game.Stage.Clock.Scale);

        // When the player connects anew from the login page, the game must not think that the old link has come back.
        using var next = new OtherEnd();
        next.Join(_game);
        for (var frame = 0; frame < 600; frame++)
            _game.Tick();
        Assert.True(_game.Link.IsConnected);
        Assert.True(_game.Game.InsRelogin is null or { IsDestroyed: true });
    }

    /// <summary>This server accepts every connection but never answers. The game must not take that for a link that works.</summary>
    [Fact]
    public void A_server_that_hangs_is_replaced_and_not_waited_for_without_end()
    {
        for (var patience = Stopwatch.StartNew(); _game.Question is null && patience.Elapsed < TimeSpan.FromMinutes(1);)
            _game.Tick(); // the game runs as fast as it can here, so real seconds are counted instead
        Assert.Equal(1, _game.ReplacedServers);
        Assert.Equal("与服务器断开连接，请重新连接游戏！", _game.Question);
        Assert.Equal("与服务器断开连接，重连中(0)...", _game.Game.InsRelogin!.Find<Text>("Text").Value);
    }

    [Fact]
    public void A_shutdown_asks_once_and_ends_the_watch()
    {
        _server.Send(new GS2C { Field = GS2C.BroadcastServerShutdownFieldNumber });
        _game.Until(() => _game.Question is not null);
        for (var frame = 0; frame < 600; frame++)
            _game.Tick();
        Assert.Null(_game.Game.InsRelogin);
        _game.AnswerYes();
        _game.Until(() => _game.Shows("FirstUIforGame"));
        Assert.Single(_game.Stage.Canvas.Children, child => child.Name == "FirstUIforGame");
    }

    [Fact]
    public void Who_was_asked_whether_to_quit_answers_only_the_later_question()
    {
        _game.Stage.Keyboard.Press(Key.Escape);
        _game.Until(() => _game.Question == "是否退出游戏？");
        _server.Send(new GS2C { Field = GS2C.BroadcastServerShutdownFieldNumber });
        _game.Until(() => _game.Question == "与服务器断开连接，请重新连接游戏！");
        _game.AnswerYes();
        _game.Until(() => _game.Shows("FirstUIforGame"));
        Assert.False(((SilentHost)_game.Stage.Host).HasQuit);
    }

    [Fact]
    public void The_clock_keeps_pace_and_there_is_one()
    {
        _server.Send(new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = 5000 }, new GS2C { Field = GS2C.ServerDateFieldNumber, ServerDate = 8000 });
        _game.Until(() => _game.Game.Gametime is >= 8000 and < 9000); // before that, the game shows the time of this machine
        var start = _game.Game.Gametime;
        _game.Stage.Clock.Scale = 0; // time stands still for a fight, but not for the clock of the day
        for (var frame = 0; frame < 30 * 500; frame++)
            _game.Tick();
        Assert.InRange(_game.Game.Gametime - start, 499, 501);
    }
}
