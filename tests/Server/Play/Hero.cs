using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// A role as the game keeps it. After it is loaded it learns only from the server's answers, and works out most gains by itself. It must
/// always hold the same as the server, or the hero's attributes and money would change with the next login.
/// </summary>
internal sealed partial class Hero : IDisposable
{
    /// <summary>The player reads this after an error inside the server. No request may cause one.</summary>
    private const string Failure = "服务器繁忙，请稍后再试！";

    private readonly RunningServer _server;
    private readonly GameTables _tables;
    private GameClient _game;

    private Hero(RunningServer server, GameClient game) => (_server, _tables, _game) = (server, server.World.Tables, game);

    public BpUser User { get; private set; } = new();
    public Dictionary<long, BpBagData> Bag { get; private set; } = [];
    public Dictionary<int, (int Level, int Exp)> Arts { get; private set; } = [];

    /// <summary>How many letters the server has told the player of.</summary>
    public int Mails { get; private set; }

    public static async Task<Hero> Enter(RunningServer server, string name = "阿青")
    {
        var hero = new Hero(server, await server.Play(name));
        await hero.Load();
        return hero;
    }

    /// <summary>Changes the stored role, and loads it anew.</summary>
    public async Task Become(Action<Player> change)
    {
        _server.Change(_game, change);
        await Load();
    }

    /// <summary>Puts things into the hero's bag.</summary>
    public Task Has(params (int Id, int Count)[] things) => Become(player =>
    {
        foreach (var (id, count) in things)
            foreach (var item in Parcel.Make(player, id, count))
                player.Put(item);
    });

    /// <summary>Lets time pass while the hero is in the game, also over midnight.</summary>
    public async Task Wait(TimeSpan time)
    {
        _server.Pass(time);
        Assert.All(await _game.Drain(), Apply);
        await Load();
    }

    /// <summary>Reports a fight with so many turns.</summary>
    public async Task Fights(int turns = 1)
    {
        for (; turns > 0; turns--)
            await Does(new() { SyncAttr = new() });
    }

    /// <summary>Breaks the link, and logs in again on a new one.</summary>
    public async Task Return()
    {
        var lost = _game;
        _game = await _server.Connect();
        await _game.Return(lost);
        lost.Dispose();
        await Load();
    }

    public GameClient Game => _game;

    public int Held(int id) => Bag.Values.Where(entry => entry.Id == id).Sum(entry => entry.NumBag);

    public BpBagData Piece(int id) => Bag.Values.First(entry => entry.Id == id && entry.Onlyid != 0);

    public float this[BpAttributeName attribute] => User.Attributes.Of(attribute);

    /// <summary>Loads the role as the server has stored it.</summary>
    public async Task Load()
    {
        var bundle = await Stored();
        (User, Bag, Arts) = (bundle.User.BpUser, BagOf(bundle), ArtsOf(bundle));
    }

    /// <summary>Sends a request, changes the role by the answer, and checks that the server has the same.</summary>
    public async Task<GS2C> Does(C2GS request, int? answer = null)
    {
        var reply = await _game.Ask(request, answer);
        if (ReasonOf(reply) is (ResultType.Failed, var reason))
            Assert.Fail($"{GameClient.NameOf(request)}: {reason}");
        Apply(reply);
        foreach (var push in await _game.Drain())
            Apply(push);
        await Agrees();
        return reply;
    }

    /// <summary>
    /// Sends a request that the server may refuse, and checks that both sides are the same afterwards. Returns whether it was done.
    /// </summary>
    public async Task<bool> Tries(C2GS request, int? answer = null)
    {
        var reply = await _game.Ask(request, answer);
        var (result, reason) = ReasonOf(reply);
        Assert.NotEqual(Failure, reason);
        if (result == ResultType.Success)
            Apply(reply);
        foreach (var push in await _game.Drain())
            Apply(push);
        await Agrees();
        return result == ResultType.Success;
    }

    /// <summary>Sends a request that the server has to refuse without changing anything. Returns the reason that the player reads.</summary>
    public async Task<string> IsRefused(C2GS request, int? answer = null)
    {
        var (result, reason) = ReasonOf(await _game.Ask(request, answer));
        Assert.Equal(ResultType.Failed, result);
        Assert.NotEqual(Failure, reason);
        Assert.Empty(await _game.Drain());
        await Agrees();
        return reason;
    }

    public async Task Agrees()
    {
        var bundle = await Stored();
        var stored = bundle.User.BpUser;
        Assert.Equal(Purse(stored), Purse(User));
        Assert.Equal(stored.Attributes.Select(one => one.Value), User.Attributes.Select(one => one.Value));
        Assert.Equal(stored.Item.Select(Entry), User.Item.Select(Entry));
        Assert.Equal(BagOf(bundle).Values.Select(Entry).Order(), Bag.Values.Select(Entry).Order());
        Assert.Equal(ArtsOf(bundle).OrderBy(art => art.Key), Arts.OrderBy(art => art.Key));
        Assert.Equal(stored.Jingmai, User.Jingmai);
        Assert.Equal((stored.Bagcount, stored.Expandid, stored.Vitality), (User.Bagcount, User.Expandid, User.Vitality));

        static string Purse(BpUser user) =>
            $"{user.Coin} 铜 {user.Gold} 元 {user.Lilianzhi} 历 {user.Shengwang} 声 {user.Gongxian} 贡 {user.Yongqi} 勇 {user.Jingji} 竞";

        static string Entry(BpBagData entry) =>
            $"{entry.GridIndex}: {entry.Id}/{entry.Onlyid} ×{entry.NumBag} +{entry.StrengthenCount} {string.Join(",", entry.Randomatt)} {entry.StrengthenAttr}";
    }

    public void Dispose() => _game.Dispose();

    private async Task<ClientData> Stored() => (await _game.Ask(new() { AskForAllData = new() }, GS2C.ClientDataFieldNumber)).ClientData;

    private static Dictionary<long, BpBagData> BagOf(ClientData bundle) =>
        bundle.Bag.BpBagData.ToDictionary(entry => entry.Onlyid != 0 ? entry.Onlyid : entry.Id);

    private static Dictionary<int, (int, int)> ArtsOf(ClientData bundle) =>
        bundle.Skill.BpSkill.ToDictionary(art => art.Serial, art => (art.Level, art.Exp));

    private static (ResultType Result, string Reason) ReasonOf(GS2C reply)
    {
        var payload = (Google.Protobuf.IMessage)GS2C.Descriptor.FindFieldByNumber(reply.Field).Accessor.GetValue(reply);
        return (Read<ResultType>("result"), Read<string>("reason") ?? "");

        T? Read<T>(string name) => payload.Descriptor.FindFieldByName(name)?.Accessor.GetValue(payload) is T value ? value : default;
    }
}
