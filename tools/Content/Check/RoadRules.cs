using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>A player who follows the tracker and reads the talks must not miss anything important, and must be able to do what is asked.</summary>
internal static class RoadRules
{
    private const int Main = 1, Hold = 2, FinishOther = 8, InHand = 1;
    private const string Untouched = "1", Done = "2";

    /// <summary>With the first weapon comes a lesson that lets the hero put it on; after the other task a lesson lets him forge one.</summary>
    private const string TeachesToWear = "10005", TeachesToForge = "10063";

    private static readonly string[] PutOn = ["换上", "戴上", "穿上", "佩上"];

    public static void Check(GameContent content)
    {
        CheckChoices(content);
        foreach (var quest in content.Tables.data_task.Values.Where(IsMain))
            CheckWeapons(quest, content);
        foreach (var quest in content.Tables.data_task.Values)
            foreach (var goal in GoalsOf(quest, content.Tables).Where(static goal => goal.GetInt(Goal.TYPE) == Hold))
                CheckSupply(goal, IsMain(quest), content);
    }

    /// <summary>
    /// Two tasks that exclude each other may be a choice: the hero's answer. If the story remembers the answer later, a goal must lead the
    /// player to it.
    /// </summary>
    private static void CheckChoices(GameContent content)
    {
        var tables = content.Tables;
        var awaited = tables.data_task.Values.Where(IsMain).SelectMany(quest => GoalsOf(quest, tables))
            .Where(static goal => goal.GetInt(Goal.TYPE) == FinishOther).SelectMany(static goal => ListCell.Ids(goal.GetData(Goal.TARGETID), '|')).ToHashSet();
        var remembered = tables.data_mapEvemt.Values.SelectMany(static stand => new[] { stand.GetData(Event.COME), stand.GetData(Event.COME2) })
            .SelectMany(static condition => TasksIn(condition, Done)).ToHashSet();

        var story = tables.data_task.Values.SkipWhile(static quest => !IsMain(quest)).Reverse().SkipWhile(static quest => !IsMain(quest)).Reverse();
        foreach (var choice in story.Where(static quest => !IsMain(quest)))
            if (content.KeyOf(choice) is var id && remembered.Contains(id) && !awaited.Contains(id)
                && ShutBy(choice).Any(other => tables.data_task.TryGetValue(other, out var way) && ShutBy(way).Contains(id)))
                content.Report.Stop(choice, Quest.SERIAL, "is an answer that the story remembers, and none of its goals asks for it: whoever follows the tracker walks past.");

        static IEnumerable<string> ShutBy(DataQuest quest) => StoryHero.Conditions.SelectMany(column => TasksIn(quest.GetData(column), Untouched));
    }

    /// <summary>When the hero gets a weapon, a talk or a task must tell the player to put it on. In the bag it does not help in duels.</summary>
    private static void CheckWeapons(DataQuest quest, GameContent content)
    {
        var (id, tables) = (content.KeyOf(quest), content.Tables);
        var weapons = tables.ItemsOf(quest.GetData(Quest.REWARD)).Select(thing => tables.data_equipment.GetValueOrDefault(thing[0])).OfType<DataEquipment>()
            .Where(static piece => piece.GetInt(DataEquipment.DataHeader.POSITION) == InHand).Select(static piece => piece.GetData(DataEquipment.DataHeader.NAME)).ToList();
        if (id == TeachesToForge)
            weapons.Add("a weapon that a lesson lets him forge");
        if (weapons.Count == 0 || id == TeachesToWear)
            return;

        var next = tables.data_task.Values.FirstOrDefault(other => IsMain(other) && TasksIn(other.GetData(Quest.LiMITL_TASK), Done).Contains(id));
        var told = Said(quest, Quest.COMPLETE) + (next is null ? "" : Said(next, Quest.START) + next.GetData(Quest.INDEX)
            + string.Concat(GoalsOf(next, tables).Select(static goal => goal.GetData(Goal.DESC))));
        if (!PutOn.Any(told.Contains))
            content.Report.Stop(quest, Quest.REWARD, $"The hero comes by {string.Join(", ", weapons)}, and neither this talk nor the next task tells him to put it on: {string.Join(", ", PutOn)}.");

        string Said(DataQuest task, Quest moment) => string.Concat(ListCell.Ids(task.GetData(moment))
            .Select(line => tables.data_talk_0.GetValueOrDefault(line)?.GetData(DataTalk.DataHeader.TEXT_MAN)));
    }

    /// <summary>
    /// When a task leads to a shop, the shop must sell enough on one day. For a task of the story it must sell twice as much, or the story
    /// could stop until the next day: the hero may have bought there before.
    /// </summary>
    private static void CheckSupply(DataTARGET goal, bool isStory, GameContent content)
    {
        var tables = content.Tables;
        var wanted = goal.GetInt(Goal.COUNT) * (isStory ? 2 : 1);
        foreach (var stand in ListCell.Ids(goal.GetData(Goal.TARGETNPC)).Select(tables.data_mapEvemt.GetValueOrDefault).OfType<DataMapEvent>())
        {
            if (!tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var keeper) || !tables.data_sell.TryGetValue(keeper.GetData(DataNPC.DataHeader.SELL), out var shop))
                continue;
            foreach (var ware in Ware.Of(shop))
                if (ware.Thing == goal.GetData(Goal.TARGETID) && ware.Limit * ware.Count is > 0 and var most && most < wanted)
                    content.Report.Stop(goal, Goal.COUNT, $"wants {wanted} to be for sale, which is more than {keeper.GetData(DataNPC.DataHeader.NAME)} sells in a day: {most}.");
        }
    }

    private static bool IsMain(DataQuest quest) => quest.GetInt(Quest.TYPE) == Main;

    private static IEnumerable<DataTARGET> GoalsOf(DataQuest quest, GameTables tables) =>
        ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(tables.data_target.GetValueOrDefault).OfType<DataTARGET>();

    private static IEnumerable<string> TasksIn(string condition, string state) =>
        ListCell.Entries(condition, ':').Where(clause => clause.Count == 3 && clause[0] == "1" && clause[2] == state).Select(static clause => clause[1]);
}
