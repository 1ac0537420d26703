using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Slots;
using Msg.Fight;

namespace Mofeng.Server.Play.Fights;

/// <summary>Gives what the hero gets for a won fight.</summary>
internal static class FightReports
{
    private const int MostArts = 5;

    public static FightOverRet Win(Player player, FightOver request)
    {
        var fight = OpenFight.Of(player);
        player.Play.Fight = null;

        var reply = new FightOverRet();
        foreach (var use in request.SkillUse.Take(MostArts).DistinctBy(use => use.Id).Where(use => use.Count > 0))
            if (player.Art(use.Id) is { } art && Train(player, art, Math.Min(use.Count, fight.Turns)) is { } changed)
                reply.SkillInfo.Add(changed);

        // After a won contest, which has a report of its own, this request still names the opponent of an earlier fight.
        if (fight is not { Rival: not 0, IsWon: true })
            TowerClimb.TryClear(player, request.NpcId);
        Deeds.WonDuel(player);
        return reply;
    }

    public static FightOverRet WinAgain(Player player, FightOver request) => new();

    private static SkillInfo? Train(Player player, BpSkill art, int uses)
    {
        var before = (art.Level, art.Exp);
        var gains = player.Train(art, uses * player.Tables.data_parameter.GetInt(DataParameter.DataHeader.skillexp_per_use));
        return before == (art.Level, art.Exp) ? null : new() { Id = art.Serial, Level = art.Level, Exp = art.Exp, Attr = { gains } };
    }
}
