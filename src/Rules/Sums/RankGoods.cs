namespace Mofeng.Rules.Sums;

public static class RankGoods
{
    /// <summary>Some goods are sold only to fighters who stand high enough. Place 0 is that of a hero who has never fought for one.</summary>
    public static bool IsOpen(DiamondGoods goods, int place) => goods.Buyneed == 0 || (place != 0 && place <= goods.Buyneed);
}
