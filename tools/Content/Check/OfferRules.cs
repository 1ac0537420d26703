/*
 * Goes through the stands on the maps and checks the task list that a stand's TASK names, if there
 * is such a row. CheckList reads the types of its tasks and applies one of two sets of rules:
 * boards hold bounties alone, people keep main tasks in QUEST1 and others in QUEST2. Givers reads
 * the same columns the other way round, from a task to those who offer it. A list shared by
 * several stands is checked once for each.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using List = Mofeng.Rules.Tables.DataQuestList.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>The lists of tasks that people and boards offer.</summary>
internal static class OfferRules
{
    private const int Main = 1, Bounty = 3, Board = 400;

    /// <summary>In signs, the length of a plain "告辞". Anything longer is a sentence, and is checked as one.</summary>
    private const int Farewell = 2;

    public static void Check(GameContent content)
    {
        foreach (var stand in content.Tables.data_mapEvemt.Values)
            if (content.Tables.data_questList.TryGetValue(stand.GetData(Event.TASK), out var list))
                CheckList(stand, list, content);
    }

    /// <summary>The people and boards that offer each task.</summary>
    public static ILookup<string, DataMapEvent> Givers(GameTables tables) =>
        (from stand in tables.data_mapEvemt.Values
         let list = tables.data_questList.GetValueOrDefault(stand.GetData(Event.TASK))
         where list is not null
         from quest in ListCell.Ids(list.GetData(List.QUEST1), ':').Concat(ListCell.Ids(list.GetData(List.QUEST2), ':'))
         select (quest, stand)).ToLookup(offer => offer.quest, offer => offer.stand);

    private static void CheckList(DataMapEvent stand, DataQuestList list, GameContent content)
    {
        var isBoard = stand.GetInt(Event.SORT) == Board;
        var first = Types(List.QUEST1);
        var further = Types(List.QUEST2);
        if (isBoard)
        {
            // The counts are of different, known tasks, so "7:7" in QUEST1 is one bounty and too
            // few.
            if (first.Count < 2 || further.Count < 3 || first.Concat(further).Any(type => type != Bounty))
                content.Report.Stop(list, List.QUEST1, "A board needs two bounties here and three others in QUEST2, and nothing else.");
            return;
        }

        // An empty QUEST1 passes here, but the greeting rule below then demands both TALK1 and
        // TALK2.
        if (first.Any(type => type != Main))
            content.Report.Stop(list, List.QUEST1, "holds a task that is no main task. Those stand in QUEST2.");
        if (further.Any(type => type is Main or Bounty))
            content.Report.Stop(list, List.QUEST2, "holds a main task or a bounty.");
        // A person with tasks of the main story needs no greeting: he may begin with the task at once.
        if ((list.GetInt(List.TALK1), list.GetInt(List.TALK2)) is not ((not 0, not 0) or (0, 0)) || (list.GetInt(List.TALK1) == 0 && first.Count == 0))
            content.Report.Stop(list, List.TALK1, "A person needs both greetings, TALK1 and TALK2. Only who has main tasks may do without.");
        // A missing caption is caught first. One or two signs pass without a further look, and
        // from three on TextRules.End judges the sentence, which only warns.
        if (stand.GetData(Event.GAOSHI).Length == 0)
            content.Report.Stop(stand, Event.GAOSHI, "is the caption that closes the list of offers and cannot be empty.");
        else if (stand.GetData(Event.GAOSHI) is { Length: > Farewell } parting && TextRules.End(parting) is { } fault)
            content.Report.Warn(stand, Event.GAOSHI, fault);

        // The types of a column's tasks, each number taken once. Numbers with no row in data_task
        // drop out here, so the rules above neither see nor count them.
        List<int> Types(List column) => ListCell.Ids(list.GetData(column), ':').Distinct()
            .Select(id => content.Tables.data_task.GetValueOrDefault(id)).OfType<DataQuest>().Select(quest => quest.GetInt(Quest.TYPE)).ToList();
    }
}
