namespace Mofeng.Rules.Sums;

/// <summary>Adds to the money of a role, and takes from it. Contest points are not changed here: contests and their shop do that.</summary>
public static class Purse
{
    public static void Earn(BpUser role, RewardBundle goods) => Book(role, goods, 1);

    public static void Pay(BpUser role, RewardBundle price) => Book(role, price, -1);

    private static void Book(BpUser role, RewardBundle amounts, int sign)
    {
        role.Coin = Figures.Balance(role.Coin, sign * (long)amounts.Coin);
        role.Gold = Figures.Balance(role.Gold, sign * (long)amounts.Gold);
        role.Lilianzhi = Figures.Balance(role.Lilianzhi, sign * (long)amounts.Lilianzhi);
        role.Shengwang = Figures.Balance(role.Shengwang, sign * (long)amounts.Shengwang);
        role.Gongxian = Figures.Balance(role.Gongxian, sign * (long)amounts.Gongxian);
        role.Yongqi = Figures.Balance(role.Yongqi, sign * (long)amounts.Yongqi);
    }
}
