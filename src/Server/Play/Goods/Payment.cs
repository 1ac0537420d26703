using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Goods;

/// <summary>Takes prices from the hero's money and bag.</summary>
internal static class Payment
{
    /// <summary>
    /// Takes money and things: all of them, or none if one is missing. Returns what was taken, so that it could be given back.
    /// </summary>
    public static RewardBundle Pay(this Player player, RewardBundle asked)
    {
        var role = player.User;
        role.Coin = Left(role.Coin, asked.Coin, Refusal.NoCoin);
        role.Gold = Left(role.Gold, asked.Gold, Refusal.NoGold);
        role.Lilianzhi = Left(role.Lilianzhi, asked.Lilianzhi, Refusal.NoExperience);
        role.Shengwang = Left(role.Shengwang, asked.Shengwang, Refusal.NoPrestige);
        role.Gongxian = Left(role.Gongxian, asked.Gongxian, Refusal.NoMerit);

        var paid = asked.Clone();
        paid.Item.Clear();
        paid.Item.AddRange(asked.Item.Select(player.Take));
        return paid;
    }

    /// <summary>Takes the price with this id in itembag.csv.</summary>
    public static RewardBundle PayBag(this Player player, string bag) => player.Pay(Asked(PriceBag.Of(bag, player.Tables)));

    public static RewardBundle Asked(BpItemBag price) => new()
    {
        Coin = price.Coin,
        Gold = price.Gold,
        Lilianzhi = price.Lilian,
        Shengwang = price.Shengwang,
        Gongxian = price.Gongxian,
        Item = { price.Item.Select(item => new RewardItem { Id = item.Id, NumBag = item.NumBag }) },
    };

    /// <summary>Takes an amount of one kind of money, and returns what is left of it.</summary>
    public static int Pay(this Player player, Money money, long price)
    {
        var role = player.User;
        return money switch
        {
            Money.Coin => role.Coin = Left(role.Coin, price, Refusal.NoCoin),
            Money.Gold => role.Gold = Left(role.Gold, price, Refusal.NoGold),
            Money.Gongxian => role.Gongxian = Left(role.Gongxian, price, Refusal.NoMerit),
            Money.Yongqi => role.Yongqi = Left(role.Yongqi, price, Refusal.NoCourage),
            Money.Jingji => role.Jingji = Left(role.Jingji, price, Refusal.NoContestPoints),
            _ => throw Refusal.Invalid,
        };
    }

    public static void PayGold(this Player player, long price) => player.Pay(Money.Gold, price);

    private static int Left(int held, long price, Refusal refusal) =>
        price < 0 ? throw Refusal.Invalid : held < price ? throw refusal : (int)(held - price);
}
