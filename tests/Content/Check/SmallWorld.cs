using Mofeng.Content.Check;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Check;

/// <summary>
/// Small tables for tests: a village with two people and two tasks, and whatever a test adds. Cells without a value hold "0". Most tables
/// are empty and cause faults themselves, so a test looks only at the faults of its own rows.
/// </summary>
internal sealed class SmallWorld
{
    private static readonly Dictionary<string, Type> Columns = new GameTables().All.Where(table => table.File.Length > 0).ToDictionary(table => table.File, table => table.Columns);

    public Dictionary<string, string> Texts { get; } = Columns.ToDictionary(table => table.Key, table => string.Join(',', Cells(table.Value)));

    public SmallWorld()
    {
        Add("cfg_node.csv", "SERIAL=2001 FIRST_X=9 FIRST_Y=5 PLAYER_X=9 PLAYER_Y=5 OPEN=1 MIAN=1 LIMIT_SCHOOL=-1 DROPLIST=-1");
        Add("Map.csv", "SERIAL=1 MAPGROUP=2001 X=720 Y=600 CUT=1_1 NPCID= MUSIC= MINIMAP=");
        Add("Npc.csv", "SERIAL=10101 HP=1 RELATIONSHIP=9999 caijitype=100");
        Add("Npc.csv", "SERIAL=10102 HP=1 RELATIONSHIP=9999 caijitype=100");
        Add("Mapevent.csv", "SERIAL=11 NPCID=10101 MAPID=1 SORT=100 START_X=10 START_Y=5 END_X=10 END_Y=5 SHULIANG=1 TASK=5");
        Add("Mapevent.csv", "SERIAL=12 NPCID=10102 MAPID=1 SORT=100 START_X=12 START_Y=7 END_X=12 END_Y=7 SHULIANG=1");
        Add("questlist.csv", "SERIAL=5 QUEST1=101:102");
        Add("quest.csv", "SERIAL=101 TYPE=1 TARGET=1011 ENDNPC=12");
        Add("quest.csv", "SERIAL=102 TYPE=1 TARGET=1011 ENDNPC=11 LiMITL_TASK=1:101:2");
        Add("target.csv", "SERIAL=1011 TYPE=5 TARGETID=12 COUNT=1");
        Texts["Map_1.csv"] = Grid("....", "....", "....");
    }

    /// <summary>Adds a row. Cells are written with their columns: "SERIAL=1 NAME=剑".</summary>
    public SmallWorld Add(string file, string cells)
    {
        var named = cells.Split(' ').Select(cell => cell.Split('=', 2)).ToDictionary(cell => cell[0], cell => cell[1]);
        Texts[file] += "\n" + string.Join(',', Cells(Columns[file]).Select(column => column.Length == 0 ? "" : named.GetValueOrDefault(column, "0")));
        return this;
    }

    public SmallWorld Change(string file, string from, string to)
    {
        Assert.Contains(from, Texts[file]);
        Texts[file] = Texts[file].Replace(from, to);
        return this;
    }

    public IReadOnlyList<Fault> Faults() => ContentCheck.Run(Texts);

    /// <summary>Makes the grid of a map from a drawing, with the top row first: '.' is a cell where the hero can walk.</summary>
    public static string Grid(params string[] drawing)
    {
        var (width, height) = (drawing[0].Length + 16, drawing.Length + 8);
        bool IsOpen(int x, int y) => y - 5 >= 0 && y - 5 < drawing.Length && x - 9 >= 0 && x - 9 < drawing[0].Length && drawing[^(y - 4)][x - 9] == '.';
        string Cell(int x, int y) => !IsOpen(x, y) ? "0000"
            : string.Concat(new[] { IsOpen(x, y + 1), IsOpen(x, y - 1), IsOpen(x - 1, y), IsOpen(x + 1, y) }.Select(side => side ? '1' : '0'));

        return string.Join('\n', Enumerable.Range(0, height + 1).Select(line =>
            string.Join(',', Enumerable.Range(0, width + 1).Select(x => line == 0 || x == 0 ? "" : Cell(x, height + 1 - line)))));
    }

    private static string[] Cells(Type columns)
    {
        var cells = Enum.GetValuesAsUnderlyingType(columns).Cast<int>().ToList();
        return [.. Enumerable.Range(0, cells.Max() + 1).Select(cell => Enum.GetName(columns, cell) ?? "")];
    }
}
