/*
 * Turns reason codes into fixed words through two switches, one for gains and one for losses.
 * Income sends the word for a gain as AcqMode, next to the number of the same reason in Field.
 */
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>The reasons for which things come and go, in the words that the server notes.</summary>
internal static class Reasons
{
    /// <summary>
    /// Both switches fall back to this, so a reason without its own arm raises no error.
    /// </summary>
    private const string Unknown = "未知类型";

    /// <summary>
    /// Income picks its messages by the number that comes back in Field, not by this word.
    /// </summary>
    public static string Word(this AddItemType reason) => reason switch
    {
        AddItemType.bag => "前端代码获得",
        AddItemType.Taskover => "任务完成",
        AddItemType.getitem => "任务接取",
        AddItemType.zhizuo => "制作",
        AddItemType.sell => "NPC商店",
        AddItemType.drop => "采集",
        AddItemType.qingan => "请安",
        AddItemType.battle => "战斗",
        _ => Unknown,
    };

    /// <summary>
    /// Some words also stand for gains, such as 制作 and NPC商店, so a word alone does not tell the
    /// direction.
    /// </summary>
    public static string Word(this RemoveItemType reason) => reason switch
    {
        RemoveItemType.use => "使用",
        RemoveItemType.task => "任务",
        RemoveItemType.zengsong => "赠送",
        RemoveItemType.enrol => "武学学习",
        RemoveItemType.skill => "武学",
        RemoveItemType.zhizuo => "制作",
        RemoveItemType.expend => "背包扩展",
        RemoveItemType.npc => "副本",
        RemoveItemType.jingmai => "经脉",
        RemoveItemType.liangongjiefeng => "练功解封",
        RemoveItemType.other => "其他消耗",
        RemoveItemType.buy => "NPC商店",
        RemoveItemType.diuqi => "背包丢弃",
        _ => Unknown,
    };
}
