namespace Mofeng.Rules.Sums;

/// <summary>What one can pay with. The first three have the numbers by which goods name their currency.</summary>
public enum Money
{
    Coin = 1,
    Gold,
    Gongxian,
    Yongqi,
    Jingji,
    Lilian,
    Shengwang,
}
