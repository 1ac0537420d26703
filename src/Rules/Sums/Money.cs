namespace Mofeng.Rules.Sums;

/// <summary>The kinds of money. The first three have the numbers by which goods in the tables name their money.</summary>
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
