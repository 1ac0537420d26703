/*
 * Compares a fixed list of table cells with the values they must hold, then checks that the
 * starting place and the stands that lessons point at fit together on the map grids. Check runs it
 * all: CheckCell tests one cell from the list, CheckStart the first two nodes and the start cell,
 * and InView whether one stand is in view from beside another. Faults go to the Report of the
 * content and the checks go on after them, but a table name in the list that does not exist
 * throws.
 */
using Mofeng.Content.Check.Columns;
using Mofeng.Rules.Tables;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Node = Mofeng.Rules.Tables.DataNode.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Rows of the tables that the first lessons of the guide name by number. A wrong one would leave a newcomer without help.</summary>
internal static class FixedRules
{
    /// <summary>Table, key, column, and what the cell may hold, in the words of <see cref="ColumnRules"/>.</summary>
    private const string Cells = """
        cfg_node  2001  OPEN         =1
        cfg_node  2001  MIAN         =1
        cfg_node  2002  OPEN         =1
        cfg_node  2002  MIAN         1..3
        cfg_node  2002  LIMIT_LILIAN =0
        Mapevent  10100,10101,10125,11128,11172,11402,11406,11410,11414,29001  SORT        =100
        Mapevent  10100,10101,10125,11128,11172,11402,11406,11410,11414,29001  showcircle  =1
        Mapevent  10125 NPCID        =10125
        Mapevent  11128 NPCID        =12101
        Mapevent  11172 NPCID        =13107
        Mapevent  27001 SORT         =300
        Npc       10125 ATTACk       =0
        item      3050  NAME         =云坪内伤药
        item      3050  TYPE         =3
        item      3050  recipe       text
        item      32001 kind         =1
        item      32001 EFFECT       15..15|110..
        item      33004 EFFECT       50..50|@Skill
        Equipment 21000 NAME         =柴刀
        Equipment 21000 POSITION     =1
        Equipment 21000 REQATTR      =12|1
        Skill     10201 TYPE         =1
        Skill     10201 COST         =-1
        Skill     10202 NAME         =基本刀法
        Skill     10202 TYPE         =1
        Skill     10202 COST         =1|2
        Skill     10202 BUY_NEED     =0
        Skill     10202 LEARN_NEED   =-1
        Skill     10202 base_suc     =100
        Skill     10202 is_show      =1
        Jingmai   1071  TYPE         =108
        Jingmai   1071  RANK         =1
        Jingmai   1071  COST         =4
        quest     10001 ENDNPC       =10100
        quest     10002 ENDNPC       =10101
        quest     10291 COST         empty
        quest     10002,10003,10004,10014,10068,10291,10292  GETTTP  empty =0
        quest     10001,10002,10003,10005,10063,10091,10290,10291,10294,10295,10296,10297  chapter  empty
        Unlock    3     need         =1:10291:2
        Unlock    4     need         =1:10290:2
        Unlock    5     need         =1:10063:2
        Unlock    9     need         =1:10091:2
        """;

    /// <summary>In cells. The guide points at a person on the map, who must be in view from where the lesson begins.</summary>
    private const int FarthestColumn = 5, FarthestRow = 2;

    public static void Check(GameContent content)
    {
        // The list names its tables by file name without folder and extension. Tables with an
        // empty File are left out: two of them would share one key, and ToDictionary throws on a
        // duplicate.
        var tables = content.Tables.All.Where(table => table.File.Length > 0).ToDictionary(table => Path.GetFileNameWithoutExtension(table.File));
        foreach (var line in Cells.Split('\n', StringSplitOptions.TrimEntries))
        {
            // At most four parts, so the last one keeps its spaces: the line for GETTTP ends in
            // the one rule "empty =0". The runs of spaces that align the list are dropped.
            var words = line.Split(' ', 4, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            foreach (var key in words[1].Split(','))
                CheckCell(tables[words[0]], key, words[2], new CellRule(words[3], content.References), content.Report);
        }

        CheckStart(content);
        var givers = OfferRules.Givers(content.Tables);
        // Only the first stand that offers the task is tested. If nobody offers it, InView gets
        // null and passes over it.
        InView(givers["10001"].FirstOrDefault(), "10100", content);
        InView(content.Tables.data_mapEvemt.GetValueOrDefault("10101"), "10125", content);
        InView(givers["10014"].FirstOrDefault(), "27001", content);
        InView(givers["10291"].FirstOrDefault(), "29001", content);
        // Here the lesson begins where a task ends, so the first number is a task, whose ENDNPC
        // leads to the stand, and the second is the stand to be seen from there.
        foreach (var (quest, light) in new[] { ("10291", "11128"), ("10063", "11172"), ("10294", "11402"), ("10295", "11406"), ("10296", "11410"), ("10297", "11414") })
            InView(content.Tables.data_mapEvemt.GetValueOrDefault(content.Tables.data_task.GetValueOrDefault(quest)?.GetData(DataQuest.DataHeader.ENDNPC) ?? ""), light, content);
    }

    /// <summary>
    /// The enum value of the column is the index into the data of the row. Enum.Parse minds upper
    /// and lower case, so the list must spell a column just as the enum does, as in ATTACk.
    /// </summary>
    private static void CheckCell(ITable table, string key, string column, CellRule rule, Report report)
    {
        // Without a match this is a default entry whose Row is null, which is then reported as a
        // missing row.
        var row = table.Rows.FirstOrDefault(row => row.Key == key).Row;
        if (row is null)
            report.Stop(table.File, key, "", "This row is missing: a lesson for newcomers needs it.");
        else if (rule.Fault(row.data[(int)Enum.Parse(table.Columns, column)].Trim()) is { } fault)
            report.Stop(table.File, key, column, $"'{row.data[(int)Enum.Parse(table.Columns, column)]}' breaks a lesson for newcomers: {fault}");
    }

    private static void CheckStart(GameContent content)
    {
        var nodes = content.Tables.data_node;
        // The position counts, not only that the rows exist. The count is tested first because
        // GetAt needs both positions.
        if (nodes.Count < 2 || nodes.GetAt(0).Key != "2001" || nodes.GetAt(1).Key != "2002")
            content.Report.Stop("cfg_node.csv", "", "", "The first rows have to be 2001 and 2002.");
        // Without the node, a map of its group or a grid there is nothing to measure, and the
        // method ends without a further fault. Only the first map of the group is looked at.
        if (!nodes.TryGetValue("2001", out var start) || content.Tables.data_map.FirstOrDefault(map => map.Value.GetData(DataMap.DataHeader.MAPGROUP) == "2001").Key is not { } map
            || !content.Grids.TryGetValue(map, out var grid))
            return;

        // A giver counts only on this same map, and only if the first of its cells is one step
        // from the start.
        var cell = (start.GetInt(Node.FIRST_X), start.GetInt(Node.FIRST_Y));
        if (grid.IsOpen(cell) && !OfferRules.Givers(content.Tables)["10001"].Any(giver => giver.GetData(Event.MAPID) == map && grid.Steps(cell).Contains(giver.Cells().First())))
            content.Report.Stop(start, Node.FIRST_X, $"Nobody beside {cell} offers task 10001, so the story never begins.");
    }

    /// <summary>
    /// Measures from the open cells around the first cell of the stand, not from the stand itself.
    /// Each of them must be near enough: one that is too far is a fault even when the others are
    /// not.
    /// </summary>
    private static void InView(DataMapEvent? from, string light, GameContent content)
    {
        if (from is null || !content.Tables.data_mapEvemt.TryGetValue(light, out var target) || !content.Grids.TryGetValue(from.GetData(Event.MAPID), out var grid))
            return;
        // Coordinates of different maps cannot be compared, so this has to come before the
        // distances.
        if (target.GetData(Event.MAPID) != from.GetData(Event.MAPID))
        {
            content.Report.Stop(target, Event.MAPID, $"has to be the map of {content.KeyOf(from)}, where a lesson points here.");
            return;
        }

        // The limits themselves still pass: from (4, 3) a target at (9, 5) is 5 columns and 2 rows
        // away and in view, while one at (10, 5) is 6 columns away and is not.
        var (x, y) = target.Cells().First();
        foreach (var cell in Grid.Around(from.Cells().First()).Where(grid.IsOpen))
            if (Math.Abs(cell.X - x) > FarthestColumn || Math.Abs(cell.Y - y) > FarthestRow)
            {
                // Returning at the first cell that is too far gives one fault for the pair, not
                // one for each cell.
                content.Report.Stop(target, Event.START_X, $"({x}, {y}) is out of view from {cell} beside {content.KeyOf(from)}: at most {FarthestColumn} columns and {FarthestRow} rows.");
                return;
            }
    }
}
