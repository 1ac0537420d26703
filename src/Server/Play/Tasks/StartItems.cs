using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play.Tasks;

/// <summary>What tasks hand to those who take them.</summary>
internal static class StartItems
{
    /// <summary>A task was taken. Taking it a second time does not double what it hands out.</summary>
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

    /// <summary>Whether the game may have this thing now, which a task hands out.</summary>
    public static bool Claim(Player player, int item, int count)
    {
        if (player.Play.StartItem.FirstOrDefault(promised => promised.Item == item && promised.Count == count) is { } promised)
            return player.Play.StartItem.Remove(promised);

        // The game does not report bounties and daily tasks, and a lost report of the story must not end it here.
        if (player.Today.StartItem.Contains(item)
            || !player.Tables.data_task.Values.Any(quest => Of(quest).Any(entry => entry.Int(0) == item && entry.Int(1) == count)))
            return false;
        player.Today.StartItem.Add(item);
        return true;
    }

    private static IEnumerable<Entry> Of(DataQuest quest) =>
        ListCell.Entries(quest.GetData(DataQuest.DataHeader.GETITEM), ':').Where(entry => entry.Count == 2);
}
