/*
 * Checks the stands on maps in three passes. The first takes each stand together with its person,
 * since the rules weigh columns of one against columns of the other, and adds rules for gathering
 * and teleporters. The second adds up the random copies of a person over all maps, and the last
 * compares the stands of one map with each other. Copies and twins are counted even where the
 * person has no row and the first pass skips the stand.
 */
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Map = Mofeng.Rules.Tables.DataMap.DataHeader;
using Person = Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Checks the rows of people and things on maps.</summary>
internal static class PlaceRules
{
    public static void Check(GameContent content)
    {
        var tables = content.Tables;
        // Targets of type 4 name a stand by its own number, not by its person, so the set is asked
        // with the key of data_mapEvemt.
        var wanted = tables.data_target.Values.Where(target => target.GetInt(DataTARGET.DataHeader.TYPE) == 4)
            .Select(target => target.GetData(DataTARGET.DataHeader.TARGETID)).ToHashSet();
        foreach (var (id, stand) in tables.data_mapEvemt)
        {
            if (!tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var person))
                continue;
            CheckRing(stand, person, content.Report);
            CheckStopper(stand, person, content.Report);
            if (stand.IsGathering())
                CheckGathering(stand, person, wanted.Contains(id), content.Report);
            if (stand.GetInt(Event.SORT) == 301)
                CheckTeleporter(stand, person, content);
        }

        // Copies get a sixth digit after the person's five, and one digit tells only ten apart: 6
        // and 4 on two maps pass, 6 and 5 stop.
        foreach (var npc in tables.data_mapEvemt.Values.Where(stand => stand.IsRandom()).GroupBy(stand => stand.GetData(Event.NPCID)))
            if (npc.Sum(stand => stand.GetInt(Event.SHULIANG)) > 10)
                content.Report.Stop(npc.Last(), Event.SHULIANG, $"More than ten copies of {npc.Key} stand on all maps together.");

        foreach (var map in tables.data_map.Keys)
            CheckNeighbours(map, content);
    }

    private static void CheckRing(DataMapEvent stand, DataNPC person, Report report)
    {
        if (stand.GetInt(Event.SORT) is 100 or 102 && stand.GetInt(Event.TALK) == 0)
            report.Stop(stand, Event.TALK, "has to be filled: a line is the least that one gets for walking there.");
        var offers = new[] { Person.QUEST, Person.TEACH, Person.SELL, Person.make }.Where(column => person.GetInt(column) > 0).ToList();
        if (offers.Count == 0)
            return;
        if (stand.GetInt(Event.SORT) != 100)
            report.Stop(stand, Event.SORT, $"has to be 100: this person offers {string.Join(", ", offers)}.");
        if (stand.GetInt(Event.showcircle) != 1)
            report.Stop(stand, Event.showcircle, $"has to be 1, or nobody gets to {string.Join(", ", offers)}.");
    }

    private static void CheckStopper(DataMapEvent stand, DataNPC person, Report report)
    {
        if (person.GetInt(Person.STOP) != 1)
            return;
        if (stand.GetData(Event.STOPGO) is "" or "0")
            report.Stop(stand, Event.STOPGO, "has to say what happens when this person stops the hero.");
        // Only "1" leads to a duel and needs the line; other answers may go without TALK.
        if (stand.GetData(Event.STOPGO) == "1" && stand.GetInt(Event.TALK) == 0)
            report.Stop(stand, Event.TALK, "has to be filled: it is said before the duel.");
    }

    private static void CheckGathering(DataMapEvent stand, DataNPC person, bool wanted, Report report)
    {
        // MoneyRules reads caijitype 100 as work without vigour; only the other kinds need these
        // figures.
        if (person.GetInt(Person.caijitype) != 100 && person.GetData(Person.caiji).Length == 0)
            report.Stop(person, Person.caiji, "is empty: level needed, experience and vitality of this plant.");
        if (wanted && stand.GetInt(Event.DROP) == 0 && stand.GetInt(Event.JINDUTIAO) == 0)
            report.Stop(stand, Event.DROP, "A task counts this gathering, so it needs a DROP or a bar (JINDUTIAO).");
        // Both cells are compared as text, so an empty one counts as a condition just as a number
        // does. Only "0" in both means none.
        if ((stand.GetData(Event.LIMIT_QUEST), stand.GetData(Event.LIMIT_ITEM)) != ("0", "0") && stand.GetInt(Event.TALK) == 0)
            report.Stop(stand, Event.TALK, "has to be filled: it is said while the conditions do not hold.");
    }

    private static void CheckTeleporter(DataMapEvent stand, DataNPC person, GameContent content)
    {
        var ways = ListCell.Ids(person.GetData(Person.Tp)).Where(way => way != "0").ToList();
        if (ways.Count is 0 or > 2)
            content.Report.Stop(person, Person.Tp, "needs one or two destinations.");

        var from = content.Tables.NodeOf(stand.GetData(Event.MAPID));
        // Ways without a row in data_tp drop out here, though they were counted above.
        foreach (var map in ways.Select(way => content.Tables.data_tp.GetValueOrDefault(way)?.GetData(DataTP.DataHeader.MAP)).OfType<string>())
        {
            if (ways.Count > 1 && content.Tables.data_map.TryGetValue(map, out var target) && target.GetData(Map.COMMEN).Length == 0)
                content.Report.Stop(target, Map.COMMEN, "is the caption of a choice and cannot be empty.");
            var to = content.Tables.NodeOf(map);
            // Maps of the same place share a node, so a passage within one hidden place is
            // allowed.
            if (from != to && from.IsHidden() && to.IsHidden())
                content.Report.Stop(person, Person.Tp, "leads from one hidden place into another.");
        }
    }

    private static void CheckNeighbours(string id, GameContent content)
    {
        // Random stands and those that come and go are left out, as they need not be there
        // together. What remains is sure to collide.
        var stoppers = content.On(id).Where(stand => !stand.IsRandom() && stand.IsAlwaysThere()
            && content.Tables.data_npc.TryGetValue(stand.GetData(Event.NPCID), out var person) && person.GetInt(Person.STOP) == 1).ToList();
        // Each pair comes up from both sides, so both stands get a report. Only the first cell of
        // a stand is measured.
        foreach (var one in stoppers)
            foreach (var other in stoppers.Where(other => other != one))
                if (Grid.Around(one.Cells().First()).Intersect(Grid.Around(other.Cells().First())).Any())
                    content.Report.Stop(one, Event.START_X, $"stops the hero on the same cell as {content.KeyOf(other)}.");

        // Gives one report for each person, on the last of his stands, however many there are.
        foreach (var twins in content.On(id).Where(stand => !stand.IsRandom() && stand.IsAlwaysThere()).GroupBy(stand => stand.GetData(Event.NPCID)))
            if (twins.Count() > 1)
                content.Report.Stop(twins.Last(), Event.NPCID, $"stands on map {id} twice at the same time.");
    }
}
