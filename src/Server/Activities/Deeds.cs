using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Msg.Aim;

namespace Mofeng.Server.Activities;

/// <summary>Counts what the player does for the activities. When a count is high enough for a step, its reward can be claimed.</summary>
internal static class Deeds
{
    /// <summary>The player is here today. Called whenever a role is entered, and at midnight; each day counts once.</summary>
    public static void Arrived(Player player)
    {
        foreach (var row in ActivityList.Running(player, ActivityConditionType.SevenDaySign))
        {
            var progress = ActivityList.ProgressIn(player, row);
            if (progress.LastDay == player.World.Clock.Day)
                continue;

            progress.LastDay = player.World.Clock.Day;
            progress.Count++;
            Reach(player, row, step => step.NeedItemCount <= progress.Count);
        }
    }

    public static void WonDuel(Player player)
    {
        foreach (var row in ActivityList.Running(player, ActivityConditionType.FightEnemy))
        {
            var progress = ActivityList.ProgressIn(player, row);
            progress.Count++;
            Reach(player, row, step => step.NeedItemCount <= progress.Count);

            // Also sends the steps that are not reached yet: the page shows how many duels are won.
            Tell(player, row, ActivityList.Steps(player, row).Where(step => step.DetailStatus != DetailStatus.HasGetted));
        }
    }

    /// <summary>The hero has come to a place for the first time. The game names the place by its first map.</summary>
    public static void Visited(Player player, params IReadOnlyCollection<int> maps)
    {
        if (ActivityList.Running(player, ActivityConditionType.MapActive).FirstOrDefault() is { } row)
            Tell(player, row, Reach(player, row, step => maps.Contains(step.NeedItemId)));
    }

    private static List<ActivityDetail> Reach(Player player, DataActivity row, Func<ActivityDetail, bool> isMet)
    {
        var reached = ActivityList.Steps(player, row).Where(step => step.DetailStatus == DetailStatus.NotCompelete && isMet(step)).ToList();
        ActivityList.ProgressIn(player, row).Reached.AddRange(reached.Select(step => step.Id));
        reached.ForEach(step => step.DetailStatus = DetailStatus.Completed);
        return reached;
    }

    private static void Tell(Player player, DataActivity row, IEnumerable<ActivityDetail> steps)
    {
        var changed = steps.ToList();
        if (changed.Count > 0)
            player.Push(new SyncActivity { Activity = { new ActivityRecord { ActivityId = row.GetInt(DataActivity.DataHeader.id), ActivityDetail = { changed } } } });
    }
}
