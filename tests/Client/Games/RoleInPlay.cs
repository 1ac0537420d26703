using System.Globalization;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Rules.Sums;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client;

/// <summary>A game in which a role is being played, on a real server, without pages.</summary>
internal sealed class RoleInPlay : IAsyncDisposable
{
    private readonly RoleGame _game = new();
    private readonly RunningServer _server;

    private RoleInPlay(RunningServer server) => _server = server;

    public StGame Game => _game.Game;

    /// <param name="prepare">Changes the stored role before the game loads it.</param>
    public static async Task<RoleInPlay> Enter(Action<Player> prepare)
    {
        var server = await RunningServer.Start();
        using var creator = await server.Play();
        server.Change(creator, prepare);
        var role = new RoleInPlay(server);
        role.LogIn(creator.Session.Account);
        return role;
    }

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _game.Until(reached, awaited);

    public void WaitForTip(string text) => _game.Until(() => _game.ShowsTip(text));

    /// <summary>Waits until the server has answered all requests.</summary>
    public void Settle() => _game.Settle();

    public void CutLine() => _game.CutLine();

    /// <summary>Lets the game send a request, and returns the server's answer in this field.</summary>
    public GS2C Ask(Action request, int replySlot)
    {
        var reply = new Ear(replySlot);
        StNetworkController.GetInstance().AddObserverReceive(reply);
        request();
        _game.Until(() => reply.Heard.Count > 0);
        StNetworkController.GetInstance().RemoveObserverReceive(reply);
        return reply.Heard[0];
    }

    /// <summary>Changes the stored role. The game then loads it, as after a lost link.</summary>
    public void Become(Action<Player> change)
    {
        Open(change);
        Game.tempClientData = Bundle();
        Game.ReloginDAta();
    }

    /// <summary>Lets the server's own code answer a request, but without the network: a second is enough for thousands.</summary>
    public GS2C Answer(C2GS request)
    {
        var slot = SlotTable.All.Single(slot => slot.In(request) is not null);
        var asked = slot.In(request)!;
        try
        {
            IMessage? reply = null;
            Open(player => reply = slot.Answer(player, asked));
            return Envelope.Of(reply!).Clone();
        }
        catch (Refusal refusal)
        {
            return slot.Refuse(asked, refusal.Message)!;
        }
    }

    /// <summary>Game and server must hold the same, or the hero's attributes and money would change with the next login.</summary>
    public void Agrees()
    {
        var stored = Bundle();
        var (theirs, ours) = (stored.User.BpUser, Game.bp_user);
        Assert.Equal(Purse(theirs), Purse(ours));
        Assert.Equal(theirs.Attributes.Select(one => one.Value), ours.Attributes.Select(one => one.Value));
        Assert.Equal(stored.Skill.BpSkill.Select(Art).Order(), Game.listSkill.Values.Where(art => art.Level > 0).Select(Art).Order());
        Assert.Equal(theirs.Jingmai, ours.Jingmai);
        Assert.Equal(PracticeSeat.All(theirs).Select(Seat), PracticeSeat.All(ours).Select(Seat));
        Assert.Equal(theirs.Item.Select(Entry), ours.Item.Select(Entry));
        Assert.Equal(stored.Bag.BpBagData.Select(Place).Order(), Game.listBagData.Values.Select(Place).Order());
        Assert.All(Game.listBagData.Values.Concat(ours.Item).Where(entry => entry.Type == BpItemType.Equipment),
            piece => Assert.Equal(Piece.Score(piece, _server.World.Tables), piece.EquipScore));
    }

    public async ValueTask DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    private static string Purse(BpUser user) =>
        $"{user.Coin} 铜 {user.Gold} 元 {user.Lilianzhi} 历 {user.Shengwang} 声 {user.Gongxian} 贡 {user.Yongqi} 勇 {user.Jingji} 竞 {user.Bagcount} 格";

    private static string Art(BpSkill art) => $"{art.Serial}: {art.Level} {art.Exp} {art.Tupo}";

    private static string Seat(PracticeSeat seat) => $"{seat.IsOpen} {seat.Held.Art} {seat.Held.Hours} {seat.Held.FoodPercent}";

    private static string Place(BpBagData entry) => $"{entry.GridIndex}: {Entry(entry)}";

    private static string Entry(BpBagData entry) => string.Create(CultureInfo.InvariantCulture,
        $"{entry.Id}#{(entry.Onlyid == entry.Id ? 0 : entry.Onlyid)} ×{entry.NumBag} +{entry.StrengthenCount} {string.Join(",", entry.Randomatt)} {entry.StrengthenAttr}");

    private void LogIn(string account)
    {
        _game.LogIn(_server.World.GamePort, account);
        _game.Enter((int)Game.Loginroleinfo[0].Uid);
        Game.tempClientData = _game.Ask(new C2GS { AskForAllData = new() }).ClientData;
        Assert.True(Game.SetUserData(true));

        // The connection that has made the role may still be closing.
        _game.Until(() => _server.World.Connections.All.Count() == 1);
    }

    private ClientData Bundle()
    {
        ClientData? bundle = null;
        Open(player => bundle = Bundles.Returned(player).Clone());
        return bundle!;
    }

    private void Open(Action<Player> use) => _server.Change(Game.bp_user.Id, use);
}
