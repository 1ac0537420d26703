using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;

namespace Mofeng.Server.Roles;

/// <summary>Makes things from the entries of rewards.</summary>
public static class Parcel
{
    /// <summary>Draws what a reward contains, and makes the things. The hero does not get them yet.</summary>
    public static RewardBundle Roll(Player player, DataItemBag bag) =>
        Of(player, RewardBag.Roll(bag, player.User.Attributes.Of(BpAttributeName.Luc), player.Tables, player.Random));

    public static RewardBundle Of(Player player, BpItemBag bag) => new()
    {
        Coin = bag.Coin,
        Gold = bag.Gold,
        Lilianzhi = bag.Lilian,
        Shengwang = bag.Shengwang,
        Gongxian = bag.Gongxian,
        Yongqi = bag.Yongqi,
        Jingji = bag.Jingji,
        Item = { bag.Item.SelectMany(item => Make(player, item.Id, item.NumBag)) },
    };

    /// <summary>Makes one stack of an item, or single pieces of equipment, each with a number of its own.</summary>
    /// <param name="player">The player who will get it.</param>
    /// <param name="id">A known item or piece.</param>
    /// <param name="count">How many, at least 1.</param>
    /// <param name="random">Whether pieces get random attributes.</param>
    public static IEnumerable<RewardItem> Make(Player player, int id, int count, bool random = true)
    {
        if (!Catalogue.IsEquipment(id, player.Tables))
            return [new() { Id = id, NumBag = count, Isnew = true }];

        var row = player.Tables.data_equipment[$"{id}"];
        return Enumerable.Range(0, count).Select(_ => new RewardItem
        {
            Id = id,
            NumBag = 1,
            Onlyid = Counters.NextPiece(player.World.Database),
            Isnew = true,
            Randomatt = { random ? Affixes.Roll(row, player.Tables, player.Random) : [] },
        }).ToList();
    }
}
