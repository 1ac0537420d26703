using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Tasks;

/// <summary>Things that the hero gets when he takes a task.</summary>
internal static class StartItems
{
    /// <summary>Notes what a task gives when it is taken. Taking the same task again does not double it.</summary>
    public static void Promise(Player player, int task, DataQuest quest)
    {
        Forget(player, task);
        player.Play.StartItem.AddRange(Of(quest).Select(entry => new StartItem { Task = task, Item = entry.Int(0), Count = entry.Int(1) }));
    }

    public static void Forget(Player player, int task)
    {
        foreach (var promised in player.Play.StartItem.Where(promised => promised.Task == task).ToList())
            player.Play.StartItem.Remove(promised);
    }

    /// <summary>Whether the hero may have this thing, which the game says a task has given him. If so, it counts as given from now on.</summary>
    public static bool Claim(Player player, int item, int count)
    {
        if (player.Play.StartItem.FirstOrDefault(promised => promised.Item == item && promised.Count == count) is { } promised)
            return player.Play.StartItem.Remove(promised);

        // The game does not report when bounties and daily tasks are taken, and the report of a story task can be lost. So each thing that
        // any task gives is also granted once a day without a report.
        if (player.Today.StartItem.Contains(item)
            || !player.Tables.data_task.Values.Any(quest => Of(quest).Any(entry => entry.Int(0) == item && entry.Int(1) == count)))
            return false;
        player.Today.StartItem.Add(item);
        return true;
    }

    private static IEnumerable<Entry> Of(DataQuest quest) =>
        ListCell.Entries(quest.GetData(DataQuest.DataHeader.GETITEM), ':').Where(entry => entry.Count == 2);
}
