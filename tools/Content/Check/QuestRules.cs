/*
 * Compares the rows of tasks, goals and unlocks with the maps, places, people and talks that they
 * name, and reports what does not agree. Check is the way in: it takes the tasks together with
 * those who offer them, then the goals, the size limits and the unlocks. Findings go to
 * content.Report, where Stop and Warn keep grave faults apart from lesser ones. Nothing is
 * remembered between the steps, so their order decides just the order of the reports. CheckPlace
 * serves tasks and goals alike.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Content.Check;

internal static class QuestRules
{
    /// <summary>
    /// Main and Bounty are compared with the TYPE of a task, MainPlace with the MIAN column of a
    /// place. Main and MainPlace are both 1 but belong to different columns.
    /// </summary>
    private const int Main = 1, Bounty = 3, MainPlace = 1;
    /// <summary>
    /// Compared as text with the first field of a condition clause.
    /// </summary>
    private const string HourClause = "9";

    /// <summary>
    /// CheckHours looks for these as parts of the text, so "晚" is also found inside a longer word
    /// such as "晚上".
    /// </summary>
    private static readonly string[] Hours = ["早", "上午", "晌午", "午后", "傍晚", "晚", "夜"];

    /// <summary>Kinds of goals: beat a person, have something in the bag.</summary>
    private const int Beat = 1, Hold = 2;

    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        var givers = OfferRules.Givers(tables);
        foreach (var (id, quest) in tables.data_task)
            CheckQuest(quest, givers[id].ToList(), content);
        foreach (var goal in tables.data_target.Values)
            CheckGoal(goal, content);
        CheckRoom(content);

        // The colon is part of the test: a need that begins with "10:" is of another kind and is
        // reported, as is an empty one.
        foreach (var unlock in tables.data_Unlock.Values)
            if (!unlock.GetData(DataUnlock.DataHeader.need).StartsWith("1:"))
                content.Report.Stop(unlock, DataUnlock.DataHeader.need, "has to name a finished task: it is looked at only when one is handed in.");
    }

    /// <summary>
    /// A bounty is judged by its first target and leaves early; the rules below it are for tasks
    /// that somebody offers and somebody takes back.
    /// </summary>
    private static void CheckQuest(DataQuest quest, List<DataMapEvent> givers, GameContent content)
    {
        var report = content.Report;
        var type = quest.GetInt(Quest.TYPE);
        if (type == Bounty)
        {
            // FirstOrDefault gives "" for an empty cell because a dictionary does not accept null
            // as a key. If no target is found, first is null and neither test below applies.
            var first = content.Tables.data_target.GetValueOrDefault(ListCell.Ids(quest.GetData(Quest.TARGET), ':').FirstOrDefault(""));
            if (first?.GetInt(Goal.TYPE) is 2 or 8)
                report.Stop(quest, Quest.TARGET, "begins with a target that bounties do not count: 1, 4, 5, 6 or 7.");
            if (first?.GetInt(Goal.TYPE) == Beat)
                CheckOpponents(first, content.Tables, report);
            return;
        }

        if (givers.Count == 0 && type != 4)
            report.Stop(quest, Quest.SERIAL, "is offered by nobody.");
        foreach (var column in new[] { Quest.START, Quest.COMPLETE, Quest.ENDNPC })
            if (quest.GetInt(column, 1) == 0)
                report.Stop(quest, column, "has to be filled; only bounties do without.");

        if (type == Main && (quest.GetInt(Quest.node) == 0 || quest.GetData(Quest.GETMAP).Length == 0))
            report.Stop(quest, Quest.GETMAP, "A main task needs GETMAP and node.");
        if (type == Main && content.Tables.data_node.TryGetValue(quest.GetData(Quest.node), out var told) && told.GetInt(DataNode.DataHeader.MIAN) != MainPlace)
            report.Stop(quest, Quest.node, "is no main place: the diary has no page for it, and nobody could read of this task.");
        // The first field of a clause is compared as a whole, so "7" does not match "17". A column
        // gives one warning at most, however many such clauses it has.
        if (type == Main)
            foreach (var column in new[] { Quest.LiMITL_TASK, Quest.LiMITL_ITEM, Quest.LiMITL_TASK2, Quest.LiMITL_TASK3, Quest.LiMITL_TASK4 })
                if (ListCell.Entries(quest.GetData(column), ':').Any(clause => clause[0] is "7" or "9" or "11"))
                    report.Warn(quest, column, "makes the story wait for prestige, time or luck.");

        // ENDNPC is the key of a stand, not of a person. The stand's own map is the measure:
        // ENDMAP and EDNGROUP must agree with it, and the closing talk may use speakers from that
        // map alone.
        if (content.Tables.data_mapEvemt.TryGetValue(quest.GetData(Quest.ENDNPC), out var end))
        {
            CheckPlace(end, quest, Quest.ENDMAP, Quest.EDNGROUP, content);
            CheckSpeakers(quest, Quest.COMPLETE, [end.GetData(Event.MAPID)], content);
        }

        // Givers may stand in different places, so a goal can be near for one and far for another.
        // Equal warnings from several givers are merged by the report.
        foreach (var giver in givers)
            CheckAddresses(quest, giver, content.Tables, report);
        if (type != Main)
            CheckHours(quest, content.Tables, report);
        // With givers on maps 5 and 9, a speaker from either map is accepted. Without givers the
        // set is empty, and CheckSpeakers then has nothing to compare with and stays silent.
        var maps = givers.Select(giver => giver.GetData(Event.MAPID)).ToHashSet();
        foreach (var column in new[] { Quest.START, Quest.YES, Quest.NO })
            CheckSpeakers(quest, column, maps, content);
    }

    /// <summary>The text of a bounty is all that the player reads about it, so it must name the opponent.</summary>
    private static void CheckOpponents(DataTARGET goal, GameTables tables, Report report)
    {
        // The way to the name is target, stand, person. The description must contain the full name
        // of each opponent found; "is var name" matches whatever it gets and merely binds the name
        // for the message.
        foreach (var id in ListCell.Ids(goal.GetData(Goal.TARGETID)))
            if (tables.data_mapEvemt.TryGetValue(id, out var stand) && tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var opponent)
                && opponent.GetData(DataNPC.DataHeader.NAME) is var name && !goal.GetData(Goal.DESC).Contains(name))
                report.Stop(goal, Goal.DESC, $"names somebody else than {name}, whom one has to beat.");
    }

    /// <summary>If a task sends the hero to another place, its texts must name the place or a person whom he knows there.</summary>
    private static void CheckAddresses(DataQuest quest, DataMapEvent giver, GameTables tables, Report report)
    {
        // Unknown ids become null in the lookup, and OfType drops them.
        foreach (var goal in ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(tables.data_target.GetValueOrDefault).OfType<DataTARGET>())
        {
            var place = goal.GetData(Goal.TARGETGROUP);
            // A goal in the place where the giver stands needs no address, nor does one whose
            // place is not in the table.
            if (!tables.data_node.TryGetValue(place, out var node) || node == tables.NodeOf(giver.GetData(Event.MAPID)))
                continue;
            var told = quest.GetData(Quest.NAME) + quest.GetData(Quest.INDEX) + goal.GetData(Goal.DESC);
            // The name of any map in the place will do, as will the name of the place itself.
            var names = tables.data_map.Values.Where(map => map.GetData(DataMap.DataHeader.MAPGROUP) == place).Select(map => map.GetData(DataMap.DataHeader.NAME))
                .Append(node.GetData(DataNode.DataHeader.NAME));
            // Two neighbouring characters of a name are enough: from ABCD the text may have AB, BC
            // or CD. A name of one character has no pair and cannot match. Math.Max is needed for
            // an empty name, since Range throws on a count of -1.
            if (!names.Any(name => Enumerable.Range(0, Math.Max(0, name.Length - 1)).Any(at => told.Contains(name.Substring(at, 2)))) && !IsKnown(goal, told, tables))
                report.Warn(quest, Quest.INDEX, $"does not tell where \"{goal.GetData(Goal.DESC)}\" leads: {node.GetData(DataNode.DataHeader.NAME)}.");
        }
    }

    /// <summary>Some people are at home only for a part of the day. A task that leads to one of them must say when.</summary>
    private static void CheckHours(DataQuest quest, GameTables tables, Report report)
    {
        var goals = ListCell.Ids(quest.GetData(Quest.TARGET), ':').Select(tables.data_target.GetValueOrDefault).OfType<DataTARGET>().ToList();
        // The texts are joined, so one word for an hour anywhere in them clears the whole task,
        // even if it leads to several people.
        var told = quest.GetData(Quest.NAME) + quest.GetData(Quest.INDEX) + string.Concat(goals.Select(goal => goal.GetData(Goal.DESC)));
        if (Array.Exists(Hours, told.Contains))
            return;
        // Distinct keeps somebody who is both a goal and the receiver from being looked at twice.
        // A stand counts as bound to hours if any of the four columns has an hour clause.
        foreach (var stand in goals.SelectMany(goal => ListCell.Ids(goal.GetData(Goal.TARGETNPC))).Append(quest.GetData(Quest.ENDNPC)).Distinct()
            .Select(tables.data_mapEvemt.GetValueOrDefault).OfType<DataMapEvent>())
            if (new[] { Event.COME, Event.COME2, Event.OUT1, Event.OUT2 }.Any(column => ListCell.Entries(stand.GetData(column), ':').Any(clause => clause[0] == HourClause)))
                report.Warn(quest, Quest.INDEX, $"does not tell at what time of the day {stand.GetData(Event.SERIAL)} is there.");
    }

    /// <summary>
    /// Whether the text names a person of the goal. The hero remembers a person together with his place, but a plant's name does not tell
    /// where it grows.
    /// </summary>
    private static bool IsKnown(DataTARGET goal, string told, GameTables tables) => ListCell.Ids(goal.GetData(Goal.TARGETNPC))
        .Select(tables.data_mapEvemt.GetValueOrDefault).OfType<DataMapEvent>().Where(Stands.IsPerson)
        .Any(stand => tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var person) && told.Contains(person.GetData(DataNPC.DataHeader.NAME)));

    /// <summary>
    /// The NPCID of a talk line is the key of a stand. A line whose speaker is not among the stands
    /// passes; ReadingOrder shows such lines as spoken by "我".
    /// </summary>
    private static void CheckSpeakers(DataQuest quest, Quest column, HashSet<string> maps, GameContent content)
    {
        foreach (var line in ListCell.Ids(quest.GetData(column)).Select(id => content.Tables.data_talk_0.GetValueOrDefault(id)).OfType<DataTalk>())
            if (maps.Count > 0 && content.Tables.data_mapEvemt.TryGetValue(line.GetData(DataTalk.DataHeader.NPCID), out var speaker) && !maps.Contains(speaker.GetData(Event.MAPID)))
                content.Report.Stop(line, DataTalk.DataHeader.NPCID, $"stands on map {speaker.GetData(Event.MAPID)}, but the talk takes place on {string.Join(", ", maps)}.");
    }

    private static void CheckGoal(DataTARGET goal, GameContent content)
    {
        var table = goal.GetInt(Goal.TYPE) switch { 2 => "item/Equipment", 8 => "quest", _ => "Mapevent" };
        // An empty cell would give no ids and skip the loop. DefaultIfEmpty sends one "" through,
        // so that Find decides whether this kind of goal may go without a target.
        foreach (var id in ListCell.Ids(goal.GetData(Goal.TARGETID), '|').DefaultIfEmpty(""))
            if (content.References.Find(table, id) is { } missing)
                content.Report.Stop(goal, Goal.TARGETID, missing);

        // A piece with a recipe is let through because it can be made again; RecipeRules sees to
        // it that somebody offers it.
        foreach (var id in ListCell.Ids(goal.GetData(Goal.TARGETID), '|'))
            if (goal.GetInt(Goal.TYPE) == Hold && content.Tables.data_equipment.TryGetValue(id, out var piece)
                && piece.GetData(DataEquipment.DataHeader.RECIPE).Length == 0 && !Catalogue.IsToBeKept(piece))
                content.Report.Stop(goal, Goal.TARGETID, $"asks for {piece.GetData(DataEquipment.DataHeader.NAME)}, which nobody forges and anybody can sell: its can_remake has to be 0.");

        if (goal.GetInt(Goal.TARGETGROUP) == 0)
            return;
        foreach (var id in ListCell.Ids(goal.GetData(Goal.TARGETNPC)))
            if (content.Tables.data_mapEvemt.TryGetValue(id, out var stand))
                CheckPlace(stand, goal, Goal.TARGETMAP, Goal.TARGETGROUP, content);
    }

    /// <summary>
    /// Being generic in the column type, it takes a task with its ENDMAP and EDNGROUP or a goal
    /// with its TARGETMAP and TARGETGROUP. A node of 0 means that no place is given, and nothing is
    /// compared.
    /// </summary>
    private static void CheckPlace<TColumn>(DataMapEvent stand, Row<TColumn> row, TColumn map, TColumn node, GameContent content) where TColumn : struct, Enum
    {
        var where = stand.GetData(Event.MAPID);
        if (row.GetInt(node) == 0)
            return;
        // The place is compared only when the map is right, so a wrong map gives one fault instead
        // of two. For a stand on map 12 in place 3, the row must say 12 and 3. The cells are
        // compared as text.
        if (row.GetData(map) != where)
            content.Report.Stop(row, map, $"is not the map of {content.KeyOf(stand)}, which is {where}.");
        else if (content.Tables.data_map.TryGetValue(where, out var ground) && row.GetData(node) != ground.GetData(DataMap.DataHeader.MAPGROUP))
            content.Report.Stop(row, node, $"is not the place of map {where}, which is {ground.GetData(DataMap.DataHeader.MAPGROUP)}.");
    }

    /// <summary>
    /// A whole role must fit into one message of 65,535 bytes. <c>LongPlayedTests</c> tries it with the numbers that are allowed here.
    /// </summary>
    private static void CheckRoom(GameContent content)
    {
        Room("quest.csv", content.Tables.data_task.Count, 400);
        Room("Map.csv", content.Tables.data_map.Count, 60);
        // People are counted, not stands: somebody who appears on three maps counts once.
        Room("Mapevent.csv", content.Tables.data_mapEvemt.Values.Select(stand => stand.GetData(Event.NPCID)).Distinct().Count(), 400);

        // The limit itself is allowed: 400 tasks pass and 401 are reported. Row and column stay
        // empty because the fault belongs to the file as a whole.
        void Room(string file, int count, int most)
        {
            if (count > most)
                content.Report.Stop(file, "", "", $"{count} are more than a saved role can hold: {most}.");
        }
    }
}
