using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server.Play;

/// <summary>
/// A role as the game keeps it: after it is loaded, it learns only from replies, and works out most gains by itself. What
/// it believes has to be what the server has stored, or a player's strength and purse would change with the next login.
/// </summary>
internal sealed class Hero : IDisposable
{
    private readonly RunningServer _server;
    private readonly GameTables _tables;
    private GameClient _game;

    private Hero(RunningServer server, GameClient game) => (_server, _tables, _game) = (server, server.World.Tables, game);

    public BpUser User { get; private set; } = new();
    public Dictionary<long, BpBagData> Bag { get; private set; } = [];
    public Dictionary<int, (int Level, int Exp)> Arts { get; private set; } = [];

    /// <summary>Mails that the player has been told of.</summary>
    public int Mails { get; private set; }

    public static async Task<Hero> Enter(RunningServer server, string name = "阿青")
    {
        var hero = new Hero(server, await server.Play(name));
        await hero.Load();
        return hero;
    }

    /// <summary>Changes the stored role, to bring it to where a test begins.</summary>
    public async Task Become(Action<Player> change)
    {
        _server.Change(_game, change);
        await Load();
    }

    /// <summary>Puts things into the bag.</summary>
    public Task Has(params (int Id, int Count)[] things) => Become(player =>
    {
        foreach (var (id, count) in things)
            foreach (var item in Parcel.Make(player, id, count))
                player.Put(item);
    });

    /// <summary>Loses the link and comes back on a new one.</summary>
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

    /// <summary>Takes the server's record in place of its own.</summary>
    public async Task Load()
    {
        var bundle = await Stored();
        (User, Bag, Arts) = (bundle.User.BpUser, BagOf(bundle), ArtsOf(bundle));
    }

    /// <summary>Sends a request, applies its reply and all that follows it, and compares the result with the server's record.</summary>
    public async Task<GS2C> Does(C2GS request, int replySlot)
    {
        var reply = await _game.Ask(request, replySlot);
        if (ReasonOf(reply) is (ResultType.Failed, var reason))
            Assert.Fail($"Slot {replySlot}: {reason}");
        Apply(reply);
        foreach (var push in await _game.Drain())
            Apply(push);
        await Agrees();
        return reply;
    }

    /// <summary>Sends a request that has to be turned down and to change nothing. Returns what the player reads.</summary>
    public async Task<string> IsRefused(C2GS request, int replySlot)
    {
        var (result, reason) = ReasonOf(await _game.Ask(request, replySlot));
        Assert.Equal(ResultType.Failed, result);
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

    private async Task<ClientData> Stored() => (await _game.Ask(new() { AskForAllData = new() }, 1002)).ClientData;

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

    private void Apply(GS2C message)
    {
        switch (message.Field)
        {
            case 11: Earn(message.ClimbingTowerRet.Reward); break;
            case 17: Earn(message.GetRewardInfoRet.Reward); break;
            case 18: Put(message.GetEquipmentInfoRet.Item); break;
            case 19: Put(message.GetItemInfoRet.Item); break;
            case 20: Pay(message.ConsumeItemRet.Item); break;
            case 21: Wear(message.ChangeEquipmentRet); break;
            case 22:
                foreach (var own in message.DecomposeEquipmentRet.OnlyId)
                    Remove(own, 1);
                Earn(message.DecomposeEquipmentRet.Reward);
                break;
            case 23: Swallow(message.UseItemChangeAttrRet.ItemId, message.UseItemChangeAttrRet.Num); break;
            case 24: Open(message.JmtpChangeAttrRet); break;
            case 25:
                var lesson = message.LgChangeAttrRet;
                User.Attributes.Apply(lesson.Attr);
                if (lesson.IsLearn ? lesson.IsSuccess : lesson.IsGetLgReward)
                    Arts[lesson.Id] = (lesson.NowLevel, lesson.Exp);
                break;
            case 29: User.Attributes[15].Value = message.QueryZhenQiZhiRet.ZhenQiZhi; break;
            case 31:
                foreach (var art in message.FightOverRet.SkillInfo)
                {
                    Arts[art.Id] = (art.Level, art.Exp);
                    User.Attributes.Apply(art.Attr);
                }
                break;
            case 44:
                User.Gold = message.BuyZhenQiRet.Gold;
                User.Attributes[15].Value = message.BuyZhenQiRet.Zhenqi;
                break;
            case 55:
                foreach (var (id, cell) in message.ArrangeBagRet.Ids.Zip(message.ArrangeBagRet.GridIndex))
                    Bag[id].GridIndex = cell;
                break;
            case 66:
                foreach (var sold in message.SellItemRet.Item)
                    Remove(sold.Onlyid != 0 ? sold.Onlyid : sold.Id, sold.NumBag);
                User.Coin = message.SellItemRet.RestCoin;
                break;
            case 69: User.Vitality = message.GatherRet.Vitality; break;
            case 70: User.Vitality = message.VitalityRet.Vitality; break;
            case 75: Use(message.ConsumeAndGetItemRet); break;
            case 78: Pay([message.StartLgRet.ReduceItem]); break;
            case 80: Pay([message.UnlockSkillSeatRet.ReduceItem]); break;
            case 82: User.Gold = (int)message.FastLearnSkillRet.Gold; break;
            case 88: Complete(message.SkillCollectRet.Id); break;
            case 93:
                (User.Gold, User.Bagcount, User.Expandid) =
                    (message.AddBagVolumeRet.RestGold, message.AddBagVolumeRet.BagCount, message.AddBagVolumeRet.Expandid);
                break;
            case 1006: Mails += (int)message.NewReward; break;
        }
    }

    private void Earn(RewardBundle goods)
    {
        User.Coin += goods.Coin;
        User.Gold += goods.Gold;
        User.Lilianzhi += goods.Lilianzhi;
        User.Shengwang += goods.Shengwang;
        User.Gongxian += goods.Gongxian;
        User.Yongqi += goods.Yongqi;
        Put(goods.Item);
    }

    private void Put(IEnumerable<RewardItem> items)
    {
        foreach (var item in items)
        {
            if (item.Onlyid == 0 && Bag.TryGetValue(item.Id, out var stack))
                stack.NumBag += item.NumBag;
            else if (Bag.Count < User.Bagcount)
                Bag.Add(item.Onlyid != 0 ? item.Onlyid : item.Id, new()
                {
                    Id = item.Id, Onlyid = item.Onlyid, NumBag = item.NumBag, Randomatt = { item.Randomatt },
                    StrengthenCount = item.StrengthenCount, StrengthenAttr = { item.StrengthenAttr }, GridIndex = item.GridIndex,
                });
        }
    }

    private void Remove(long key, int count)
    {
        if (!Bag.TryGetValue(key, out var entry))
            return;
        if (count < entry.NumBag)
            entry.NumBag -= count;
        else
            Bag.Remove(key);
    }

    private void Pay(RepeatedField<RewardBundle> prices)
    {
        foreach (var price in prices)
        {
            User.Coin -= price.Coin;
            User.Gold -= price.Gold;
            User.Lilianzhi -= price.Lilianzhi;
            User.Shengwang -= price.Shengwang;
            User.Gongxian -= price.Gongxian;
            foreach (var item in price.Item)
                Remove(item.Onlyid != 0 ? item.Onlyid : item.Id, item.NumBag);
        }
    }

    private void Wear(Msg.Bag.ChangeEquipmentRet change)
    {
        // The new piece leaves the bag first, or a full one would lose the old piece.
        Bag.Remove(change.PutOnItem?.Onlyid ?? 0, out var piece);
        if (change.TakeOffItem is { } off)
        {
            var worn = User.Item.Single(one => one.Onlyid == off.Onlyid);
            User.Attributes.Apply(Changes(worn, -1));
            User.Item.Remove(worn);
            Put([off]);
        }
        if (piece is not null)
        {
            User.Item.Add(piece);
            User.Attributes.Apply(Changes(piece, 1));
        }

        List<AttrChange> Changes(BpBagData one, int sign) => Rules.Sums.Piece.Changes(one, sign, _tables);
    }

    private void Swallow(int id, int count)
    {
        var effect = ListCell.Single(_tables.data_item[$"{id}"].GetData(DataItem.DataHeader.EFFECT));
        User.Attributes.Apply(ItemGain.Of((BpAttributeName)effect.Int(0), effect.Float(1), count, User.Attributes, _tables));
        Remove(id, count);
    }

    private void Open(Msg.Attr.JMTPChangeAttrRet change)
    {
        if (change.IsTupo)
        {
            Pay([change.ReduceItem]);
            var meridian = User.Jingmai.First(one => one.Id == change.JingMai.Id);
            (meridian.Jingmaichong, meridian.Jingmaici) = (change.JingMai.Jingmaichong, 0);
            return;
        }

        var point = _tables.data_jingmai[$"{change.Id}"];
        User.Attributes[15].Value -= change.ReduceZhenqi;
        User.Jingmai.First(one => one.Id == point.GetData(DataJingmai.DataHeader.TYPE)).Jingmaici++;
        if (Meridian.AcupointGain(point, User.Attributes, _tables) is { } gain)
            User.Attributes.Apply([gain]);
    }

    private void Use(Msg.Bag.ConsumeAndGetItemRet use)
    {
        if (use.ItemEffectType < 50)
            User.Attributes.Apply(use.Attr);
        else if (use.ItemEffectType == 51)
            Earn(use.GetItem);
        else if (use.LearnSkill.IsSuccess)
        {
            Arts[use.LearnSkill.Id] = (use.LearnSkill.NowLevel, 0);
            User.Attributes.Apply(use.LearnSkill.Attr);
        }
        Remove(use.ConsumeItem.Id, use.ConsumeItem.NumBag);
    }

    // The game itself sees what a set gives with its next login; the notice only names the set.
    private void Complete(int set)
    {
        foreach (var gain in ListCell.Entries(_tables.data_skillcollect[$"{set}"].GetData(DataSkillCollect.DataHeader.attr)))
            User.Attributes.Apply(Growth.Gain((BpAttributeName)gain.Int(0), gain.Float(1), _tables));
    }
}
