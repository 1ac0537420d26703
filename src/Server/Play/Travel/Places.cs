/*
 * Handles two requests about places on the map: a visit, which is passed on to Deeds, and the
 * opening of a region's prestige. A prestige record is added to the player's record only after the
 * unlock table and the hero's tasks allow it.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Activities;
using Mofeng.Server.Slots;
using Msg.Act;
using Msg.Popularity;

namespace Mofeng.Server.Play.Travel;

internal static class Places
{
    public static UpdateActivityRet Visit(Player player, UpdateActivity request)
    {
        Deeds.Visited(player, request.Id);
        return new();
    }

    /// <summary>
    /// With a certain task the prestige of a region opens. The game sends this request before it reports the task, so the task is not
    /// checked.
    /// </summary>
    public static UnsealPolularityRet OpenPrestige(Player player, UnsealPolularity request)
    {
        var prestige = player.Record.Prestige;
        // A repeated request gets the same answer as the first, so a region never gets a second
        // record here.
        if (prestige.Any(region => region.MapId == request.Id))
            return new() { Id = request.Id };
        if (!player.Tables.data_SWUnlock.TryGetValue($"{request.Id}", out var row))
            throw Refusal.Invalid;

        var task = ListCell.Single(row.GetData(DataShengWangUnlock.DataHeader.need), ':').Int(1);
        // The task counts if it is in any of these three lists; otherwise the request is refused
        // before anything changes.
        if (!player.Play.TakenTask.Concat(player.Play.PaidTask).Concat(player.User.Task).Contains(task))
            throw Refusal.Condition;

        // The first row of the region in table order supplies the values for level 1. Without one,
        // they become 0 and an empty text.
        var level = player.Tables.data_SWLevel.Values.FirstOrDefault(level => level.GetInt(DataShengWangLevel.DataHeader.mapid) == request.Id);
        prestige.Add(new PopularityInfo
        {
            MapId = request.Id,
            Level = 1,
            NextExp = level?.GetInt(DataShengWangLevel.DataHeader.exp) ?? 0,
            Relation = level?.GetData(DataShengWangLevel.DataHeader.name) ?? "",
            Unseal = true,
        });
        return new() { Id = request.Id };
    }
}
