using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Slots;
using Msg.Gather;

namespace Mofeng.Server.Play.Travel;

/// <summary>Herbs, ore and other things on the map. The hero first works, which costs vitality, and then fetches what he has found.</summary>
internal static class Gathering
{
    /// <summary>The kind of a thing that is only picked up, without work.</summary>
    private const string NoWork = "100";

    /// <summary>
    /// What needs no work can be picked up once a second. On a busy computer the requests of several seconds may come together, so the hero may
    /// be ahead by so many.
    /// </summary>
    private const int SecondsAhead = 3;

    public static GatherRet Work(Player player, Gather request)
    {
        if (Source(player, request.Id) is not var (_, kind, terms) || kind == NoWork || kind != $"{request.WorkSkillId}"
            || !player.Tables.data_workSkill.TryGetValue(kind, out var craft))
            throw Refusal.Invalid;
        if (LifeSkills.Level(player, request.WorkSkillId) < terms.Int(0))
            throw new Refusal($"{craft.GetData(DataWorkSkill.DataHeader.name)}等级不足！");

        Vigour.Spend(player, terms.Int(2));
        player.Play.Gathering = request.Id;
        return new()
        {
            WorkSkill = LifeSkills.Train(player, request.WorkSkillId, terms.Int(1)),
            Vitality = player.User.Vitality,
            NextGetVitalityTime = Vigour.SecondsToNext(player),
        };
    }

    /// <summary>Whether the hero may have this bag: it belongs to this place, and he has worked there.</summary>
    public static bool Fetch(Player player, int place, int bag)
    {
        if (Source(player, place) is not var (drop, kind, _) || drop != bag)
            throw Refusal.Invalid;

        if (kind != NoWork)
        {
            if (player.Play.Gathering != place)
                throw Refusal.Invalid;
            player.Play.Gathering = 0;
            return true;
        }

        var ahead = player.Play.LastGathering - player.Now;
        if (ahead == SecondsAhead)
            throw Refusal.Invalid;
        player.Play.LastGathering = player.Now + (ahead is >= 0 and < SecondsAhead ? ahead + 1 : 0);
        return true;
    }

    private static (int Drop, string Kind, Entry Terms)? Source(Player player, int place) =>
        player.Tables.data_mapEvemt.TryGetValue($"{place}", out var spot)
        && player.Tables.data_npc.TryGetValue(spot.GetData(DataMapEvent.DataHeader.NPCID), out var thing)
            ? (spot.GetInt(DataMapEvent.DataHeader.DROP), thing.GetData(DataNPC.DataHeader.caijitype), ListCell.Single(thing.GetData(DataNPC.DataHeader.caiji)))
            : null;
}
