using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Goal = Mofeng.Rules.Tables.DataTARGET.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Duels.Reports;

/// <summary>How long each chapter of the main story takes a player who reads every line and does nothing besides the story.</summary>
public static class ChapterTable
{
    // In seconds. The player reads six signs a second and taps to go on; the hero walks eight cells a second.
    private const double Sign = 1 / 6.0, Tap = 0.7, Cell = 0.12, Meeting = 1.5;
    private const double OtherMap = 5, OtherPlace = 12, Gathering = 4, DuelAround = 12;

    /// <summary>In seconds, for each new piece, art or thing: the player looks at it and uses it.</summary>
    private const double Gain = 25;

    private static readonly Quest[] Moments = [Quest.START, Quest.YES, Quest.COMPLETE];

    public static void Write(GameTables tables, int[]? talents, TextWriter output)
    {
        var simulator = new Simulator(new(tables), tables);
        var duels = StoryTable.Read(tables, talents, new(0)).ToLookup(line => line.Task, Seconds);
        output.WriteLine("| chapter | tasks | lines | reading | ways | duels | growth | together |");
        output.WriteLine("|--:|--:|--:|--:|--:|--:|--:|--:|");
        var (chapter, tasks, lines, place, all) = (1, 0, 0, (DataMapEvent?)null, 0.0);
        double reading = 0, ways = 0, fighting = 0, growth = 0;
        var story = tables.data_task.Values.Where(task => task.GetInt(Quest.TYPE) == 1).ToList();
        foreach (var task in story)
        {
            tasks++;
            foreach (var line in Lines(task, tables))
            {
                lines++;
                reading += Tap + line.GetData(DataTalk.DataHeader.TEXT_MAN).Length * Sign;
            }

            foreach (var (stop, work) in Stops(task, tables))
            {
                ways += Way(place, stop, tables) + work;
                place = stop;
            }

            foreach (var (times, seconds) in Wanderer.Duels(task, tables).Select(duel => duel.Times).Zip(duels[task]))
                fighting += times * seconds;
            growth += Gain * Gifts(task, tables);
            // The title of the first chapter is shown after its first tasks, so it does not end a chapter.
            if (task != story[^1] && (ListCell.Single(task.GetData(Quest.chapter)) is not { Count: 2 } card || card.Int(0) == chapter))
                continue;
            var together = reading + ways + fighting + growth;
            all += together;
            output.WriteLine(FormattableString.Invariant(
                $"| {chapter} | {tasks} | {lines} | {Minutes(reading)} | {Minutes(ways)} | {Minutes(fighting)} | {Minutes(growth)} | {Minutes(together)} |"));
            (chapter, tasks, lines, reading, ways, fighting, growth) = (chapter + 1, 0, 0, 0, 0, 0, 0);
        }

        output.WriteLine($"| all | | | | | | | {Minutes(all)} |");

        // A duel that must be won is tried again after a defeat.
        double Seconds(StoryTable.Line line)
        {
            var result = simulator.Play(line.Hero, line.Arts, Contestant.Of(line.Foe), StoryTable.Times / 10);
            return (result.Seconds + DuelAround) / (line.MustWin ? result.WinRate : 1);
        }
    }

    /// <summary>The lines of a task: with the offer, at the end, and of people to whom the hero is sent.</summary>
    private static IEnumerable<DataTalk> Lines(DataQuest task, GameTables tables) =>
        Moments.SelectMany(moment => ListCell.Ids(task.GetData(moment))).Select(id => tables.data_talk_0.GetValueOrDefault(id))
            .Concat(from id in ListCell.Ids(task.GetData(Quest.TARGET), ':')
                    let goal = tables.data_target[id]
                    where goal.GetInt(Goal.TYPE) == 5
                    select tables.data_talk_1.GetValueOrDefault(tables.data_mapEvemt[goal.GetData(Goal.TARGETID)].GetData(Event.TALK)))
            .OfType<DataTalk>();

    private static string Minutes(double seconds) => $"{(int)Math.Round(seconds) / 60}:{(int)Math.Round(seconds) % 60:00}";

    /// <summary>
    /// The people and things to which the task leads the hero, from its giver to the one who takes it back, with the seconds that he needs
    /// there besides talking.
    /// </summary>
    private static IEnumerable<(DataMapEvent Stop, double Work)> Stops(DataQuest task, GameTables tables)
    {
        var id = task.GetData(Quest.SERIAL);
        var giver = tables.data_mapEvemt.Values.First(stand => tables.data_questList.TryGetValue(stand.GetData(Event.TASK), out var list)
            && ListCell.Ids(list.GetData(DataQuestList.DataHeader.QUEST1), ':').Contains(id));
        yield return (giver, Meeting);
        foreach (var goal in ListCell.Ids(task.GetData(Quest.TARGET), ':').Select(goal => tables.data_target[goal]))
            if (tables.data_mapEvemt.TryGetValue(goal.GetData(Goal.TARGETNPC), out var stand))
                yield return (stand, goal.GetInt(Goal.TYPE) is 2 or 4 ? Gathering * goal.GetInt(Goal.COUNT) : Meeting);
        yield return (tables.data_mapEvemt[task.GetData(Quest.ENDNPC)], Meeting);
    }

    private static double Way(DataMapEvent? from, DataMapEvent to, GameTables tables)
    {
        if (from is null || from == to)
            return 0;
        string here = from.GetData(Event.MAPID), there = to.GetData(Event.MAPID);
        if (here != there)
            return tables.data_map[here].GetData(DataMap.DataHeader.MAPGROUP) == tables.data_map[there].GetData(DataMap.DataHeader.MAPGROUP) ? OtherMap : OtherPlace;
        return Cell * (Math.Abs(from.GetInt(Event.START_X) - to.GetInt(Event.START_X)) + Math.Abs(from.GetInt(Event.START_Y) - to.GetInt(Event.START_Y)));
    }

    private static int Gifts(DataQuest task, GameTables tables) =>
        tables.data_itembag.TryGetValue(task.GetData(Quest.REWARD), out var bag) && tables.data_dropGroup.TryGetValue(bag.GetData(DataItemBag.DataHeader.DROPITEM), out var group)
            ? ListCell.Entries(group.GetData(DataDropGroup.DataHeader.ITEM)).Length : 0;
}
