using System.Globalization;
using Mofeng.Tests.Server;
using Msg.Bag;
using Request = Msg.Login.Login;

namespace Mofeng.Tests.Client.Net;

/// <summary>A role in play on the real server, over a line that breaks.</summary>
[Collection(GameCollection.Name)]
public sealed class ReturnTests : IAsyncLifetime
{
    private const int Lesson = 5;

    private readonly WaitingGame _game = new();
    private RunningServer _server = null!;
    private Line _line = null!;
    private string _account = "";

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _line = new Line(_server.World.GamePort);
        using var creator = await _server.Play();
        _server.Change(creator, player => player.User.Coin = 100);
        _account = creator.Session.Account;
        LogIn();
    }

    public async Task DisposeAsync()
    {
        _game.Dispose();
        _line.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void What_was_being_paid_when_the_link_broke_is_paid_once()
    {
        var paid = new Ear(GS2C.ConsumeItemRetFieldNumber);
        _game.Link.AddObserverReceive(paid);
        _line.LosesReplies = true;
        Pay(30);
        _game.Until(() => Coins == 70);
        _line.Cut();
        _line.LosesReplies = false;
        _game.Until(() => !_game.Link.IsConnected);
        Pay(20);

        _game.Until(() => _game.Game.InsRelogin is { IsDestroyed: false });
        _game.Until(() => paid.Heard.Count == 2);
        Assert.All(paid.Heard, message => Assert.Equal((ResultType.Success, Lesson), (message.ConsumeItemRet.Result, message.ConsumeItemRet.Field)));
        Assert.Equal(50, Coins);
        _game.Until(() => _game.Game.InsRelogin is { IsDestroyed: true });
        Assert.Null(_game.Question);
    }

    [Fact]
    public async Task A_login_elsewhere_ends_the_game_here()
    {
        using var other = await _server.Connect();
        await other.LogIn(_account);
        _game.Until(() => _game.Question == "你的账号已在其他地方登录");
        _game.AnswerYes();
        _game.Until(() => _game.Shows("FirstUIforGame"));
        Assert.Equal("", _game.Game.bp_user.Name);
    }

    private int Coins => _server.Stored<BpUser>("user").Single().Coin;

    private void Pay(int coins) =>
        _game.Link.Send(new C2GS { ConsumeItem = new ConsumeItem { Field = Lesson, Item = { new RewardBundle { Coin = coins } } } });

    /// <summary>What the login screen and the role slots do, without them.</summary>
    private void LogIn()
    {
        var replies = new Ear(GS2C.LoginretFieldNumber, GS2C.LoginRoleRetFieldNumber, GS2C.ClientDataFieldNumber);
        _game.Link.AddObserverReceive(replies);
        _game.Link.SetAddress("127.0.0.1", _line.Port.ToString(CultureInfo.InvariantCulture));
        Assert.True(_game.Link.Connect());
        _game.Link.Send(new C2GS { Login = new Request { Login_ = new() { Account = _account, Password = "secret1", ServerId = "1" } } });
        _game.Until(() => replies.Heard.Count == 1);
        _game.Game.KeepLogin(replies.Heard[0].Loginret, "1", "本机");
        var role = _game.Game.Loginroleinfo[0].Clone();
        role.UniqueMathineCode = "pc";
        _game.Link.Send(new C2GS { LoginRoleInfo = role });
        _game.Until(() => replies.Heard.Count == 3);
        _game.Link.RemoveObserverReceive(replies);
        _game.Game.bp_user = replies.Heard[2].ClientData.User.BpUser;
        _game.Game.StartWatch();
    }
}
