using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Slots;
using Msg.Fight;

namespace Mofeng.Server.Play.Fights;

/// <summary>What a won fight brings.</summary>
internal static class FightReports
{
    private const int MostArts = 5;

    /// <summary>No fight has more turns.</summary>
    private const int MostUses = 200;

    /// <summary>A won contest is told first and this report right after it.</summary>
    private const int ContestSeconds = 60;

    public static FightOverRet Win(Player player, FightOver request)
    {
        var reply = new FightOverRet();
        foreach (var use in request.SkillUse.Take(MostArts).DistinctBy(use => use.Id).Where(use => use.Count is > 0 and <= MostUses))
            if (player.Art(use.Id) is { } art && Train(player, art, use.Count) is { } changed)
                reply.SkillInfo.Add(changed);

        // After a contest the report still names whoever was fought before it.
        var wasContest = player.Play.WonContest != 0 && player.Now - player.Play.WonContest <= ContestSeconds;
        player.Play.WonContest = 0;
        if (!wasContest && !TowerClimb.TryClear(player, request.NpcId))
            Deeds.WonDuel(player);
        return reply;
    }

    private static SkillInfo? Train(Player player, BpSkill art, int uses)
    {
        var before = (art.Level, art.Exp);
        var gains = player.Train(art, uses * player.Tables.data_parameter.GetInt(DataParameter.DataHeader.skillexp_per_use));
        return before == (art.Level, art.Exp) ? null : new() { Id = art.Serial, Level = art.Level, Exp = art.Exp, Attr = { gains } };
    }
}
