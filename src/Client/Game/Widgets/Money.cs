/*
 * Maps a kind of money to its name, picture and balance by stateless switches; a new kind needs an
 * arm in Name and Of, while Icon falls back to the member's name in lower case.
 */
namespace Mofeng.Client.Game;

/// <summary>What one can pay with. The first numbers are those of the shops' tables.</summary>
public enum Money
{
    /// <summary>
    /// Numbering starts at 1, so the default value 0 is no money; Price passes it for costs that
    /// are things.
    /// </summary>
    Coin = 1,
    Gold,
    Gongxian,
    Yongqi,
    Jingji,
    Lilian,
    Shengwang,
}

public static class Moneys
{
    public static string Name(this Money money) => money switch
    {
        Money.Coin => "铜币",
        Money.Gold => "元宝",
        Money.Gongxian => "贡献",
        Money.Yongqi => "勇气",
        Money.Jingji => "竞技点",
        Money.Lilian => "历练值",
        Money.Shengwang => "声望",
        _ => "",
    };

    /// <summary>The interface picture.</summary>
    public static string Icon(this Money money) => money switch
    {
        Money.Coin => "coin",
        Money.Gold => "ingot",
        _ => money.ToString().ToLowerInvariant(),
    };

    /// <summary>
    /// Reads the role at each call; a value without an arm, such as 0, gives 0 and does not throw.
    /// </summary>
    public static int Of(this BpUser role, Money money) => money switch
    {
        Money.Coin => role.Coin,
        Money.Gold => role.Gold,
        Money.Gongxian => role.Gongxian,
        Money.Yongqi => role.Yongqi,
        Money.Jingji => role.Jingji,
        Money.Lilian => role.Lilianzhi,
        Money.Shengwang => role.Shengwang,
        _ => 0,
    };
}
