using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>Names, icons and explanations for each kind of money.</summary>
public static class Moneys
{
    /// <summary>The ids that coins and gold have in lists of things.</summary>
    public const int CoinItem = 30000, GoldItem = 30001;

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

    /// <summary>What this money is good for, and how the hero earns it.</summary>
    public static (string Use, string Source) About(this Money money) => money switch
    {
        Money.Gongxian => ("学各派武学、跟门派的人换东西，都要用它。", "给门派办事，给师父请安"),
        Money.Yongqi => ("在勇气商城里换东西。", "引魂塔"),
        Money.Jingji => ("在竞技商铺里换东西。", "排行比武"),
        Money.Lilian => ("见得多了，有些武学才学得进去。", "替人办事、揭悬赏"),
        Money.Shengwang => ("一地的人有多认得你。认得了，才肯拿出好货。", "在青石镇的乡约亭、临江府的粥棚、回龙堤的修堤棚捐助，声望商铺也在那里"),
        _ => ("", ""),
    };

    /// <summary>The name of its picture.</summary>
    public static string Icon(this Money money) => money switch
    {
        Money.Coin => "coin",
        Money.Gold => "ingot",
        _ => money.ToString().ToLowerInvariant(),
    };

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
