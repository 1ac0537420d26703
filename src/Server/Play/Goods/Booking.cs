using Mofeng.Rules.Sums;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Goods;

/// <summary>Puts goods into a role's purse and bag.</summary>
internal static class Booking
{
    /// <summary>For goods that the player can fetch later: if there is no room for all of them, he gets none, and is told so.</summary>
    public static RewardBundle Receive(this Player player, RewardBundle goods)
    {
        if (!player.HasRoomFor(goods.Item))
            throw Refusal.NoRoom;

        Earn(player.User, goods);
        foreach (var item in goods.Item)
            player.Put(item);
        return goods;
    }

    /// <summary>
    /// For goods that are given only once: what finds no room in the bag is taken out of the bundle and follows by mail. Returns the text
    /// that tells the player so.
    /// </summary>
    public static string Deliver(this Player player, RewardBundle goods)
    {
        Earn(player.User, goods);
        var surplus = new RewardBundle();
        foreach (var item in goods.Item.ToList())
            if (player.HasRoomFor([item]))
                player.Put(item);
            else
            {
                goods.Item.Remove(item);
                surplus.Item.Add(item);
            }

        if (surplus.Item.Count == 0)
            return "";
        Mails.SendOn(player, surplus);
        return "背包已满，物品已送到奖励中心！";
    }

    /// <summary>
    /// Takes courage and contest points out of a reward, for replies from which the game books neither: the player would not see them until
    /// his next login.
    /// </summary>
    public static RewardBundle WithoutPoints(Player player, RewardBundle goods)
    {
        if (goods is { Yongqi: not 0 } or { Jingji: not 0 })
            player.World.Log.LogWarning("Courage {Courage} and contest points {Points} cannot be given this way", goods.Yongqi, goods.Jingji);
        goods.Yongqi = goods.Jingji = 0;
        return goods;
    }

    /// <summary>Adds several bundles up to one, in which equal items share an entry.</summary>
    public static RewardBundle Together(IEnumerable<RewardBundle> bundles)
    {
        var sum = new RewardBundle();
        foreach (var bundle in bundles)
        {
            sum.Coin = Figures.Balance(sum.Coin, bundle.Coin);
            sum.Gold = Figures.Balance(sum.Gold, bundle.Gold);
            sum.Lilianzhi = Figures.Balance(sum.Lilianzhi, bundle.Lilianzhi);
            sum.Shengwang = Figures.Balance(sum.Shengwang, bundle.Shengwang);
            sum.Gongxian = Figures.Balance(sum.Gongxian, bundle.Gongxian);
            sum.Yongqi = Figures.Balance(sum.Yongqi, bundle.Yongqi);
            sum.Jingji = Figures.Balance(sum.Jingji, bundle.Jingji);
            foreach (var item in bundle.Item)
                if (item.Onlyid == 0 && sum.Item.FirstOrDefault(same => same.Id == item.Id) is { } same)
                    same.NumBag = Figures.Balance(same.NumBag, item.NumBag);
                else
                    sum.Item.Add(item);
        }
        return sum;
    }

    private static void Earn(BpUser role, RewardBundle goods)
    {
        Purse.Earn(role, goods);
        role.Jingji = Figures.Balance(role.Jingji, goods.Jingji);
    }
}
