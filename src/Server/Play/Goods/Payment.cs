using Mofeng.Rules.Sums;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Goods;

/// <summary>Takes what something costs.</summary>
internal static class Payment
{
    /// <summary>Takes currencies and things out of the bag, all or nothing, and returns them as they could be given back.</summary>
    public static RewardBundle Pay(this Player player, RewardBundle asked)
    {
        var role = player.User;
        role.Coin = Left(role.Coin, asked.Coin, Refusal.NoCoin);
        role.Gold = Left(role.Gold, asked.Gold, Refusal.NoGold);
        role.Lilianzhi = Left(role.Lilianzhi, asked.Lilianzhi, Refusal.NoMoney);
        role.Shengwang = Left(role.Shengwang, asked.Shengwang, Refusal.NoMoney);
        role.Gongxian = Left(role.Gongxian, asked.Gongxian, Refusal.NoMoney);

        var paid = asked.Clone();
        paid.Item.Clear();
        paid.Item.AddRange(asked.Item.Select(player.Take));
        return paid;
    }

    /// <summary>Takes the price with this bag id.</summary>
    public static RewardBundle PayBag(this Player player, string bag) => player.Pay(Asked(Price.Of(bag, player.Tables)));

    public static RewardBundle Asked(BpItemBag price) => new()
    {
        Coin = price.Coin,
        Gold = price.Gold,
        Lilianzhi = price.Lilian,
        Shengwang = price.Shengwang,
        Gongxian = price.Gongxian,
        Item = { price.Item.Select(item => new RewardItem { Id = item.Id, NumBag = item.NumBag }) },
    };

    public static void PayGold(this Player player, long price) =>
        player.User.Gold = price is >= 0 and <= int.MaxValue ? Left(player.User.Gold, (int)price, Refusal.NoGold) : throw Refusal.NoGold;

    private static int Left(int held, int price, Refusal refusal) =>
        price < 0 ? throw Refusal.Invalid : held < price ? throw refusal : held - price;
}
