using Mofeng.Rules.Texts;

namespace Mofeng.Server.Slots;

/// <summary>Ends a request that cannot be granted. All its changes are undone, and the player reads the message.</summary>
public sealed class Refusal(string reason) : Exception(reason)
{
    public static Refusal NoRoom => new("背包空间不足，请先去整理背包！");
    public static Refusal NoItem => new("物品数量不足！");
    public static Refusal NoCoin => new("铜币不足！");
    public static Refusal NoGold => new("元宝不足！");
    public static Refusal NoExperience => new("历练不足！多办差事，告示板也有。");
    public static Refusal NoPrestige => new("声望不足！去“捐助”里添些东西。");
    public static Refusal NoMerit => new("贡献不足！给门派多办几件事。");
    public static Refusal NoCourage => new("勇气不足！再往引魂塔上走几层。");
    public static Refusal NoContestPoints => new("竞技点不足！去“排行”里多比几场。");
    public static Refusal DayLimit => new("今日次数已用完！明天再来。");
    public static Refusal SoldOut => new("已售完！");
    public static Refusal Taken => new("已经领取过了！");
    public static Refusal ToBeKept => new("这件往后有人问，卖不得拆不得！");
    public static Refusal Condition => new("还没到那一步！");

    /// <summary>The request names something that does not exist or does not fit: a fault of the game, not of the player.</summary>
    public static Refusal Invalid => new(BadRequest);

    internal const string BadRequest = "请求无效！";
    internal const string LogIn = "请先登录！";
    internal const string Busy = ServerWords.Busy;
}
