/*
 * Follows the story once, task by task in the order of the table, with an imagined bag, and
 * reports the first task after which the bag needs more cells than MAXBAG. Check puts in the loot
 * of the fights and then hands each story task to Take. Take sends the goals of the task to Reach,
 * which goes back to Take when a goal is to finish other tasks. They all change the same bag, so
 * the order of the tasks decides the result.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// A talk that pays something begins only if there is room in the bag. A player who follows the story and keeps everything that it gives
/// him must have that room to the end.
/// </summary>
internal static class RoomRules
{
    private const int Main = 1, Hold = 2, FinishOther = 8;
    private const string Fights = "1";

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var room = tables.data_defaultuser.GetInt(DataDefaultUser.DataHeader.MAXBAG);
        // The key is the id of a thing and must be a number, since it is parsed for BagRoom.Cells
        // below; the value is how many of it he holds.
        var bag = new Dictionary<string, int>();
        foreach (var thing in Loot(tables, tables.data_mapEvemt.Values.Where(static stand => stand.GetData(Event.STOPGO) == Fights)))
            Add(thing, 1);
        foreach (var quest in tables.data_task.Values.Where(static quest => quest.GetInt(Quest.TYPE) == Main))
        {
            Take(quest);
            if (BagRoom.Cells(bag.Select(static thing => (int.Parse(thing.Key), thing.Value)), tables) is var cells && cells > room)
            {
                content.Report.Stop(quest, Quest.REWARD, $"Whoever follows the story and sells nothing fills {cells} cells with this, and his bag has {room} (MAXBAG in cfg_user.csv): the story would stand still.");
                return;
            }
        }

        void Take(DataQuest quest)
        {
            foreach (var gift in ListCell.Entries(quest.GetData(Quest.GETITEM), ':'))
                Add(gift[0], gift.Int(1));
            foreach (var goal in ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(tables.data_target.GetValueOrDefault).OfType<DataTARGET>())
                Reach(goal);
            // A cost removes a thing only when it takes all of it. With 3 in the bag a cost of 3
            // clears the entry, while with 5 the full 5 stay and keep their cells.
            foreach (var cost in ListCell.Entries(quest.GetData(Quest.COST), ':'))
                if (bag.GetValueOrDefault(cost[0]) <= cost.Int(1))
                    bag.Remove(cost[0]);
            foreach (var reward in tables.ItemsOf(quest.GetData(Quest.REWARD)))
                Add(reward[0], reward.Int(1));
        }

        void Reach(DataTARGET goal)
        {
            var wanted = ListCell.Ids(goal.GetData(Goal.TARGETID), '|');
            // Each listed task counts in full, with its own gifts, goals, costs and rewards.
            if (goal.GetInt(Goal.TYPE) == FinishOther)
                foreach (var way in wanted.Select(tables.data_task.GetValueOrDefault).OfType<DataQuest>())
                    Take(way);
            else if (goal.GetInt(Goal.TYPE) == Hold)
                Add(wanted[0], goal.GetInt(Goal.COUNT));
            else
                foreach (var thing in Loot(tables, wanted.Select(tables.data_mapEvemt.GetValueOrDefault).OfType<DataMapEvent>()))
                    Add(thing, 1);
        }

        void Add(string thing, int count) => bag[thing] = bag.GetValueOrDefault(thing) + count;
    }

    /// <summary>Everything that these people or things can drop.</summary>
    private static IEnumerable<string> Loot(GameTables tables, IEnumerable<DataMapEvent> stands) =>
        Sources.Inside(tables, [.. stands.Select(static stand => stand.GetData(Event.DROP))]);
}
