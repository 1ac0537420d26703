using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Pvpserver;
using Msg.Shop;
using static Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Server.Play.Fights;

/// <summary>Ranked fights against rivals and other heroes of the same server. The game fights them and tells how they ended.</summary>
internal static class Contests
{
    private const int Nearest = 5;

    public static GetScoreFightRankListRet List(Player player, GetScoreFightRankList request) => new()
    {
        RoleInfo = Ranking.Standing(player),
        RankList = { Ranking.Top(player) },
        RewardTime = "每日0点",
    };

    /// <summary>Spends a challenge and names the opponent. The first fight of a role is a lesson and never refused.</summary>
    public static GetScoreEnemyInfoRet Challenge(Player player, GetScoreEnemyInfo request)
    {
        var contest = Ranking.Of(player);
        var isFirst = contest.Fights == 0;
        if (!isFirst && Ranking.ChallengesLeft(player) < 1)
            throw Refusal.DayLimit;

        var rivals = Ranking.Field(player)
            .Select(rival => new Candidate(Rivals.Id(rival.Row), rival.Score, () => Rivals.Describe(rival.Row, rival.Score, player.Tables)));
        var near = isFirst
            ? rivals.Take(1).ToList()
            : [.. OtherHeroes.Fair(player).Concat(rivals).OrderBy(other => Math.Abs(other.Score - contest.Score)).Take(Nearest)];
        if (near.Count > 1)
            near.RemoveAll(other => other.Id == contest.LastOpponent);
        if (near.Count == 0)
            throw Refusal.Invalid;

        var chosen = near[player.Random.Next(near.Count)];
        player.Today.Contests++;
        player.Play.Fight = new() { Rival = chosen.Id };
        return new() { RoleInfo = chosen.Describe() };
    }

    /// <summary>The game has a request for a fight against a line of a ranking, but no ranking offers such a fight.</summary>
    public static GetEnemyInfoRet ChallengeLine(Player player, GetEnemyInfo request) => throw Refusal.Invalid;

    public static ScoreFightRankRet Finish(Player player, ScoreFightRank report)
    {
        var (contest, fight) = (Ranking.Of(player), OpenFight.Of(player));
        if (fight is { Rival: 0 } or { IsWon: true })
            throw Refusal.Invalid;

        var group = Ranking.Group(player, contest.Score);
        var goods = report.IsWin
            ? new RewardBundle { Coin = group.GetInt(DataRivalGroup.DataHeader.win_coin), Jingji = group.GetInt(DataRivalGroup.DataHeader.win_jingji) }
            : new RewardBundle { Coin = group.GetInt(DataRivalGroup.DataHeader.lose_coin), Jingji = group.GetInt(DataRivalGroup.DataHeader.lose_jingji) };
        contest.Score = Math.Max(0, contest.Score + (report.IsWin
            ? player.Tables.data_parameter.GetInt(biwu_win) : -player.Tables.data_parameter.GetInt(biwu_lose)));
        contest.Fights++;
        contest.LastOpponent = fight.Rival;
        if (report.IsWin && fight.Rival == Rivals.Id(Ranking.Field(player)[^1].Row))
            contest.FirstDay = player.World.Clock.Day;
        contest.PrizeDay = player.World.Clock.Day;
        fight.IsWon = report.IsWin; // the game then also reports the arts that were used, and that needs the open fight
        if (!report.IsWin)
            player.Play.Fight = null;
        return new() { Reward = player.Receive(goods), FightCapcityList = new() { RoleInfo = Ranking.Standing(player) } };
    }

    public static ScoreFightRankRet FinishAgain(Player player, ScoreFightRank report) =>
        new() { Reward = new(), FightCapcityList = new() { RoleInfo = Ranking.Standing(player) } };

    public static GoldRestoreScoreRet BuyChallenge(Player player, GoldRestoreScore request)
    {
        if (request.RestoreType != RestoreType.BuyPvp || request.Count != 1)
            throw Refusal.Invalid;

        var price = GoldPrices.Next(player.Tables.data_BuyBiwu, DataBuyBiwu.DataHeader.price, player.Today.ContestsBought) ?? throw Refusal.DayLimit;
        player.PayGold(price);
        player.Today.ContestsBought++;
        return new() { ReduceGold = (int)price, RestoreType = request.RestoreType, ChangeCount = 1, TodayBuyCount = player.Today.ContestsBought };
    }

    /// <summary>Sends the hero the prize for the last day on which he fought contests, once that day is over.</summary>
    public static void SendPrize(Player player)
    {
        if (player.Play.Contest is not { PrizeDay: > 0 } contest || contest.PrizeDay >= player.World.Clock.Day)
            return;

        contest.PrizeDay = 0;
        if (player.Tables.data_itembag.TryGetValue(Ranking.Group(player, contest.Score).GetData(DataRivalGroup.DataHeader.mail), out var bag))
            Mails.Send(player, Mails.Contest, Parcel.Roll(player, bag));
    }
}
