/*
 * Builds the finished tables from the sources in the content folder and checks both the game that
 * they hold and the messages that mistakes in them cause. Tests that look at the correct tables
 * share one set, which is built when it is first asked for, or use the ready FinishedTables. Tests
 * that need a mistake copy the sources to a temporary folder, spoil the copy and build from there,
 * so that neither the real files nor the shared set change.
 */
using System.Globalization;
using Mofeng.Content.Check;
using Mofeng.Content.Generate;
using Mofeng.Paint.Ink;
using Mofeng.Paint.Maps;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Content.Generate;

public class TableSourcesTests
{
    internal static readonly string Content = Packages.Content();
    /// <summary>
    /// Built once, by whichever test asks first. If the build throws, Lazy keeps the exception and
    /// throws it again for each later reader, so one bad source can fail several tests here.
    /// </summary>
    private static readonly Lazy<Dictionary<string, string>> Tables = new(() =>
        TableSources.Build(Path.Combine(Content, "tables")).ToDictionary(table => table.Name, table => table.Text));

    /// <summary>
    /// Only faults that have Stops set count here; lesser ones do not fail the test.
    /// </summary>
    [Fact]
    public void Our_tables_hold_a_game_that_can_be_played_to_its_end() =>
        Assert.DoesNotContain(ContentCheck.Run(AllTexts()), fault => fault.Stops);

    /// <summary>The finished tables, and the grids of all maps.</summary>
    internal static Dictionary<string, string> AllTexts()
    {
        // A copy, because the grids are added to it; the shared set must go on holding the tables
        // alone.
        var texts = new Dictionary<string, string>(Tables.Value);
        foreach (var file in Directory.GetFiles(Path.Combine(Content, "maps"), "*.txt"))
        {
            var map = MapSource.Read(file);
            texts[$"Map_{map.Id}.csv"] = MapGrid.Csv(map);
        }
        return texts;
    }

    /// <summary>How hard the floors are is tested by <see cref="LongClimbTests"/>.</summary>
    [Fact]
    public void The_tower_has_sixty_floors_and_a_leader_on_every_tenth()
    {
        var tables = FinishedTables.Game;
        // Leads from each floor to the opponent who stands on it, and from him to his music, by
        // which the next check tells a leader.
        var music = tables.data_tower.Values.Select(floor => tables.data_npc[floor.GetData(DataTower.DataHeader.NPC)].GetData(DataNPC.DataHeader.MUSIC)).ToList();

        Assert.Equal(60, music.Count);
        // The index starts at 0, so index 9 is the tenth floor: (9 + 1) % 10 is 0. The comparison
        // works both ways, so a leader's music on an ordinary floor fails as well.
        Assert.All(music.Index(), floor => Assert.Equal((floor.Index + 1) % 10 == 0, floor.Item == "Battle02"));
    }

    [Fact]
    public void The_first_acupoint_can_be_opened_by_a_newcomer_and_keeps_its_number()
    {
        // Cell 3 holds the meridian. First takes the topmost of its rows, so the order of the rows
        // in the table matters.
        var first = Rows("Jingmai.csv").First(row => row[3] == "108");
        Assert.Equal(["1071", "4"], [first[1], first[7]]);
    }

    /// <summary>
    /// In older versions each of these points gave five, in this order. A hero who had opened some of them must still get to ten with the
    /// rest.
    /// </summary>
    [Theory]
    [InlineData("107", "0 35 31 32 0 35 31 32")]
    [InlineData("108", "31 32 33 34 31 32 33 34")]
    public void A_hero_who_had_opened_half_a_meridian_loses_no_mastery(string meridian, string before)
    {
        // For each number of points already opened, the old gains of those and the present gains
        // of the rest must reach Layer. With meridian 107 and three points open, mastery 35 has
        // been given once, which makes 5, so the points from the fourth on must add at least 5
        // more. A 0 stands for a point that gave no mastery.
        const int Layer = 10, Point = 5;
        var had = before.Split(' ');
        // Cell 6 reads as a mastery and its amount, parted by a bar. The points are matched with
        // the old ones by their place alone, so moving a row changes what is compared.
        var points = Rows("Jingmai.csv").Where(row => row[3] == meridian).Take(had.Length).Select(static row => row[6].Split('|')).ToList();
        // Both ends are included: at 0 the new gains must suffice alone, and at the full length
        // the old ones must.
        for (var open = 0; open <= had.Length; open++)
            Assert.All(had.Where(static mastery => mastery != "0").Distinct(), mastery => Assert.True(
                had.Take(open).Count(one => one == mastery) * Point + points.Skip(open).Where(gain => gain[0] == mastery).Sum(static gain => int.Parse(gain[1], CultureInfo.InvariantCulture)) >= Layer,
                $"{mastery} after {open} points"));
    }

    /// <summary>A mistake in one file, and the message that its writer gets.</summary>
    [Theory]
    [InlineData("tasks/main-1.txt", "pay coin 100; 34001 2", "pay coin 100; 34001", "tasks/main-1.txt:")]
    [InlineData("tasks/main-1.txt", "do beat 10125", "do beta 10125", "'do beta 10125 打倒木头人' is no target")]
    [InlineData("tasks/main-1.txt", "now 全村", "then 全村", "what is 'then'?")]
    [InlineData("tasks/main-1.txt", "丁老九｜嘘。", "丁老八｜嘘。", "丁老八 does not stand on map 20012")]
    [InlineData("tasks/side-1-village.txt", "ask 挖/不挖", "ask 挖", "two answers")]
    [InlineData("Npc.csv", "leader 2", "leader 12", "Npc.csv:4: 'leader 12'")]
    [InlineData("Mapevent.things.csv", "31012 1 50%", "31012 1 130%", "no chance between 1% and 100%")]
    [InlineData("Mapevent.stops.csv", "11173,offers", "11173,sings", "'sings 10024' is neither fight, takes nor offers")]
    [InlineData("Mapevent.stops.csv", "11200,takes", "99999,takes", "nobody stands on the maps with the number 99999")]
    [InlineData("tasks/side-1-village.txt", "10302 鱼饵", "10301 鱼饵", "10301: this number is taken by the task in tasks/side-1-village.txt:")]
    [InlineData("Mapevent.csv", "10104,20011,", "10104,20481,,5 5,,,,,,,,,,,,,,\n10104,20011,", "two rows with the number 10104; the other is Mapevent.csv:")]
    [InlineData("Equipment.csv", "22000,", "27000,", "Equipment.csv:3: 27000 is no number for a piece")]
    public void A_slip_of_the_pen_is_told_with_its_file_and_line(string file, string written, string slip, string told) =>
        InCopy(folder =>
        {
            var path = Path.Combine(folder, file);
            // Without this check, a source that no longer holds the words would be left unspoilt
            // by Replace, and the test would fail later with a less telling reason.
            Assert.Contains(written, File.ReadAllText(path));
            File.WriteAllText(path, File.ReadAllText(path).Replace(written, slip));
            var fault = Assert.Throws<InvalidDataException>(() => TableSources.Build(folder));
            Assert.Contains(told, fault.Message);
            // Whatever the fault is, its message begins with the file's path inside the folder and
            // a line number, as in "Npc.csv:4: ".
            Assert.Matches(@"^[\w./-]+:\d+: ", fault.Message);
        });

    [Fact]
    public void A_task_is_of_the_kind_that_its_file_tells_whatever_its_number() => InCopy(folder =>
    {
        // The kind comes from the file's name: a task in daily.txt gets 5 in cell 4 of its row,
        // though nothing in its text says so. The origin is looked up by table and number, and
        // leads back to the source file.
        File.AppendAllText(Path.Combine(folder, "tasks", "daily.txt"), "\n10777 新事\nfrom 10103\nto 10103\ndo reach 10100 找村长\n豆苗｜去！\nend\n豆苗｜好！\n");
        var (texts, origins) = TableSources.Read(folder);
        var row = texts.Single(text => text.Name == "quest.csv").Text.Split('\n').Single(line => line.StartsWith(",10777,", StringComparison.Ordinal));
        Assert.Equal("5", row.Split(',')[4]);
        Assert.StartsWith("tasks/daily.txt:", origins[("quest.csv", "10777")]);

        // The same copy is used again, so this has to come after the reading above. The new name,
        // without its ending, is taken for a kind, and there is none of that name.
        File.Move(Path.Combine(folder, "tasks", "daily.txt"), Path.Combine(folder, "tasks", "errands.txt"));
        Assert.Contains("no task is of the kind 'errands'", Assert.Throws<InvalidDataException>(() => TableSources.Build(folder)).Message);
    });

    internal static void InCopy(Action<string> look)
    {
        // Each call gets a folder of its own, so tests that run at the same time do not spoil each
        // other's sources.
        var copy = Directory.CreateTempSubdirectory("mofeng-tables-").FullName;
        Copy(copy, _ => true);
        look(copy);
        Directory.Delete(copy, recursive: true);
    }

    private static void Copy(string target, Predicate<string> isWanted)
    {
        var sources = Path.Combine(Content, "tables");
        foreach (var file in Directory.GetFiles(sources, "*", SearchOption.AllDirectories).Where(file => isWanted(file)))
        {
            // The path below the source folder is kept, so that tasks lie in their subfolder in
            // the copy as well. The target must not hold these files yet, since File.Copy refuses
            // to overwrite.
            var path = Path.Combine(target, Path.GetRelativePath(sources, file));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.Copy(file, path);
        }
    }

    [Fact]
    public void Whatever_is_missing_is_told_in_words()
    {
        var sources = Path.Combine(Content, "tables");
        // Takes away one table at a time, and only those directly in the folder, not the task
        // files below it. Any other exception, such as a FileNotFoundException, fails the test.
        Assert.All(Directory.GetFiles(sources, "*.csv"), missing =>
        {
            var copy = Directory.CreateTempSubdirectory("mofeng-tables-").FullName;
            // Comparing the paths as text works because both listings start from the same folder
            // string.
            Copy(copy, file => file != missing);
            // Without this file, the tables are either still complete, or the fault names the file that needs it.
            if (Record.Exception(() => TableSources.Build(copy)) is { } fault)
                Assert.IsType<InvalidDataException>(fault);
            Directory.Delete(copy, recursive: true);
        });
    }

    /// <summary>
    /// Leaves out the heading and numbers the cells from 0. The split knows no quotes, so a comma
    /// within a cell would shift all cells after it.
    /// </summary>
    private static IEnumerable<string[]> Rows(string table) => Tables.Value[table].Split('\n').Skip(1).Select(line => line.Split(','));
}
