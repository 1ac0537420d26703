using System.Globalization;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Server.Store;
using Mofeng.Tests.Server;
using Msg.Bag;
using Request = Msg.Login.Login;

namespace Mofeng.Tests.Client.Net;

/// <summary>A role is played on the real server while the link breaks.</summary>
[Collection(GameCollection.Name)]
public sealed class ReturnTests : IAsyncLifetime
{
    private const int Lesson = 5, Battle = 8;

    private readonly WaitingGame _game = new();
    private RunningServer _server = null!;
    private Line _line = null!;
    private string _account = "";

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        // Goes to the next Monday, on which the first trial is open.
        _server.Clock.Move(TimeSpan.FromDays((8 - (int)_server.Clock.Date.DayOfWeek) % 7));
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

    /// <summary>
    /// The hero beats the same opponent three times: before the link breaks, while it is down, and once more. The reports look alike, but
    /// each fight has its loot.
    /// </summary>
    [Fact]
    public void What_happened_while_the_link_was_down_counts_though_it_looks_like_something_earlier()
    {
        var (loot, coins) = Loot();
        var answers = new Ear(GS2C.GetRewardInfoRetFieldNumber, GS2C.EnterInstanceZoneRetFieldNumber, GS2C.FinishInstanceZoneRetFieldNumber, GS2C.FightOverRetFieldNumber);
        _game.Link.AddObserverReceive(answers);
        Fight();
        _game.Until(() => Coins == 100 + coins);
        _line.Cut();
        _game.Until(() => !_game.Link.IsConnected);

        var trial = _server.World.Tables.data_trial.Values.First();
        var easiest = int.Parse(trial.GetData(DataTrial.DataHeader.MAP).Split(';')[0]);
        _game.Link.Send(new C2GS { EnterInstanceZone = new() { Id = 1, Difficulty = easiest } });
        Fight(new C2GS { FinishInstanceZone = new() { Id = 1, Difficulty = easiest } });
        Fight();
        _game.Until(() => answers.Heard.Count == 8);
        Assert.All(answers.Heard, static answer => Assert.DoesNotContain("ailed", answer.ToString()));
        Assert.Equal(100 + (3 * coins), Coins);

        void Fight(params C2GS[] more)
        {
            foreach (var report in (C2GS[])
                [new() { SyncAttr = new() }, .. more, new() { GetRewardInfo = new() { Field = Battle, ItemBagId = { loot } } }, new() { FightOver = new() { NpcId = 10152 } }])
                _game.Link.Send(report);
        }
    }

    /// <summary>
    /// The server has crashed because of a damaged save, and the next one has mended it. A player who is in the game has to read that, too.
    /// </summary>
    [Fact]
    public async Task What_became_of_a_spoilt_save_is_told_to_whoever_plays()
    {
        _line.Cut(); // the link breaks without a word of the server
        await _server.Restart(() => File.WriteAllText(Path.Combine(_server.Data, "mofeng.db"), "spoilt"));
        _game.Link.SetAddress("127.0.0.1", _server.World.GamePort.ToString(CultureInfo.InvariantCulture));
        _game.Until(() => _game.Question is not null);
        Assert.Contains("已经修好", _game.Question);
    }

    /// <summary>
    /// The server has mended its books from a copy that is some minutes old, and the story has gone on since. The next task may ask for the
    /// very thing that the last one gave.
    /// </summary>
    [Fact]
    public async Task What_the_mended_books_owe_to_the_story_comes_at_once()
    {
        const int Ape = 10020, Ledgers = 10058, Box = 35011, ThreeLedgers = 35009;
        _line.Cut();
        await _server.Restart(() => File.WriteAllText(Path.Combine(_server.Data, "mofeng.db"), "spoilt"));
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        _game.Game.LoadItemData();
        _game.Game.GetTask()[$"{Ape}"] = new BpTask { Id = Ape, Type = BpTaskType.Zhuxian, Status = BpTaskStatus.Done };
        _game.Game.GetTask()[$"{Ledgers}"] = new BpTask { Id = Ledgers, Type = BpTaskType.Zhuxian, Status = BpTaskStatus.Ing };
        _game.Link.SetAddress("127.0.0.1", _server.World.GamePort.ToString(CultureInfo.InvariantCulture));
        _game.Until(() => _server.Stored<RoleRecord>("record").Single().Mail.Any(static mail => mail.Reward.SelectMany(static goods => goods.Item).Any(static thing => thing.Id == Box)));
        _game.Until(() => _game.Game.Bag.Count(ThreeLedgers) == 1);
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

    /// <summary>The loot of an opponent who leaves coins, and how many.</summary>
    private (int Bag, int Coins) Loot()
    {
        var tables = _server.World.Tables;
        return (from person in tables.data_mapEvemt.Values
                where tables.data_npc.TryGetValue(person.GetData(DataMapEvent.DataHeader.NPCID), out var npc) && npc.GetData(DataNPC.DataHeader.ATTACk) != "0"
                where tables.data_itembag.ContainsKey(person.GetData(DataMapEvent.DataHeader.DROP))
                let bag = tables.data_itembag[person.GetData(DataMapEvent.DataHeader.DROP)]
                where bag.GetInt(DataItemBag.DataHeader.COIN) > 0
                select (bag.GetInt(DataItemBag.DataHeader.SERIAL), bag.GetInt(DataItemBag.DataHeader.COIN))).First();
    }

    private int Coins => _server.Stored<BpUser>("user").Single().Coin;

    private void Pay(int coins) =>
        _game.Link.Send(new C2GS { ConsumeItem = new ConsumeItem { Field = Lesson, Item = { new RewardBundle { Coin = coins } } } });

    /// <summary>Logs in and chooses the role, without the pages for it.</summary>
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
