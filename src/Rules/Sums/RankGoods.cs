namespace Mofeng.Rules.Sums;

public static class RankGoods
{
    /// <summary>Some goods are sold only to a hero with a high place in the contests. Place 0 means that he has never fought there.</summary>
    public static bool IsOpen(DiamondGoods goods, int place) => goods.Buyneed == 0 || (place != 0 && place <= goods.Buyneed);
}
