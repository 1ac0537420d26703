/*
 * Shows the ranking by points and carries the hero from there into a contest. ShowScores draws the
 * list and ShowStanding the line below it, which the Fighters tab shares. A challenge runs from
 * ClearXuruo through the questions to ClearXuruoYes, which asks the server; the answer reaches
 * Fight, which starts the battle.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Pvpserver;

namespace Mofeng.Client.Contests;

/// <summary>The ranking by points. Below it stand the hero's own place and the buttons for more fights.</summary>
public sealed partial class Rank
{
    [Part("Right/score/ScrollView")] private readonly Rows _ranking = null!;
    [Part("Right/score/time")] private readonly Text labTime = null!;
    [Part("Bottom/Item_fight")] private readonly RankLine _own = null!;
    [Part("Bottom/Text_1")] private readonly Text _left = null!;
    [Part("Bottom/Image_add")] private readonly Button _buy = null!;
    [Part("Bottom/Image_clear")] private readonly Button _challenge = null!;
    [Part("Bottom/shop")] private readonly Button _shop = null!;
    [Part("Busy")] private readonly Element _busy = null!;

    /// <summary>
    /// False until the first list has come; till then ShowStanding leaves the number of challenges
    /// blank instead of showing a count.
    /// </summary>
    private bool _isListed;

    private void ShowScores(GetScoreFightRankListRet list)
    {
        // Must be set before ShowStanding, or the first list would be drawn without the count.
        _isListed = true;
        labTime.Value = "奖励发放时间:" + list.RewardTime;
        _ranking.Show(list.RankList, (RankLine line, RoleInfo role) => line.Show(role));
        ShowStanding();
        Game.Contests.TellNews();
        BeginLesson();
    }

    private void ShowStanding()
    {
        if (_tabs.Chosen == Fighters)
        {
            ShowOwnFights();
            return;
        }

        var (own, user) = (Game.Contests.Standing, Game.GetUser());
        _own.Show(new RoleInfo
        {
            Rank = own.Rank,
            HeadId = $"{user.HeadIcon}",
            Name = user.Name,
            MenPai = user.Menpai,
            GroupName = own.GroupName,
            Score = own.Score,
        });
        _left.Value = _isListed ? $"挑战次数:{own.RestCount}" : "";
    }

    /// <summary>
    /// Two questions may come before the request: Challenge.Begin asks only if the loadout is not
    /// ready, then the player confirms spending a challenge. The lesson calls ClearXuruoYes
    /// directly and skips both, along with the test of the count.
    /// </summary>
    private void ClearXuruo()
    {
        if (Game.Contests.Standing.RestCount < 1)
            Game.Tips.Show("今天的次数用完了，点加号再买。");
        else
            Challenge.Begin(this, () => Game.Ask("是否消耗一次挑战次数进行挑战", "确认", "取消", ClearXuruoYes));
    }

    /// <summary>Asks the server for an opponent. Until the answer comes the page cannot be left, since the fight begins at once.</summary>
    public void ClearXuruoYes()
    {
        _busy.Active = true;
        Link.Ask(this, new C2GS { GetScoreFightEnemyInfo = new() { Attributes = { Game.GetUser().Attributes } } }, by: _challenge, missed: () => _busy.Active = false);
    }

    private void Fight(GetScoreEnemyInfoRet opponent)
    {
        // Lifted whatever the result, so that a refusal gives the page back; a request without an
        // answer lifts it through missed.
        _busy.Active = false;
        if (opponent is { Result: ResultType.Success, RoleInfo: { } rival })
            Fight(rival, rival.BaseInfo, rival.Skill);
    }

    /// <summary>
    /// Both rankings end here, by points and by chosen opponent. The daily task counts the contest
    /// only if BeginContest reports that it has begun.
    /// </summary>
    private void Fight(RoleInfo rival, BpUser record, IEnumerable<BpSkill> arts)
    {
        if (Game.BeginContest(rival, record, arts))
            Game.AddDailyDoTimes(Msg.Act.DailyCompeleteDataInfo.Types.dailyItemType.Pvp);
    }

    /// <summary>
    /// The price follows from how many were bought today, and each ranking keeps its own count: the
    /// tab chosen when the price is worked out decides which one is read.
    /// </summary>
    private void BuyRankCount() => Game.AskToPay(
        () => GoldPrices.Next(Tables.data_BuyBiwu, DataBuyBiwu.DataHeader.price, (_tabs.Chosen == Fighters ? _fighter : Game.Contests.Standing).TodayBuyCount),
        price => $"是否花费{price}元宝购买一次挑战次数？",
        "当天购买已达上限！",
        () => Link.Ask(this, new C2GS { GoldRestoreScore = new() { RestoreType = Msg.Shop.RestoreType.BuyPvp, Count = 1 } }, by: _buy));
}
