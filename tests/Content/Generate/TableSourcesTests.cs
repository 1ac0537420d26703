using System.Globalization;
using System.Runtime.CompilerServices;
using Mofeng.Content.Check;
using Mofeng.Content.Generate;
using Mofeng.Paint.Maps;

namespace Mofeng.Tests.Content.Generate;

public class TableSourcesTests
{
    internal static readonly string Content = Path.Combine(Here(), "../../../content");
    private static readonly Lazy<Dictionary<string, string>> Tables = new(() =>
        TableSources.Build(Path.Combine(Content, "tables")).ToDictionary(table => table.Name, table => table.Text));

    [Fact]
    public void Our_tables_hold_a_game_that_can_be_played_to_its_end()
    {
        var texts = new Dictionary<string, string>(Tables.Value);
        foreach (var file in Directory.GetFiles(Path.Combine(Content, "maps"), "*.txt"))
        {
            var map = MapSource.Read(file);
            texts[$"Map_{map.Id}.csv"] = MapGrid.Csv(map);
        }
        Assert.DoesNotContain(ContentCheck.Run(texts), fault => fault.Stops);
    }

    [Fact]
    public void The_tower_grows_harder_with_every_floor_but_its_leaders()
    {
        var health = Rows("Npc.csv").ToDictionary(row => row[1], row => int.Parse(row[20], CultureInfo.InvariantCulture));
        var floors = Rows("Tower").Select(row => health[row[2]]).ToList();

        Assert.Equal(60, floors.Count);
        var common = floors.Where((_, i) => (i + 1) % 10 != 0).ToList();
        Assert.Equal(common.Order(), common);
        Assert.All(Enumerable.Range(1, 6), i => Assert.True(floors[10 * i - 1] > floors[10 * i - 2] * 1.3, $"floor {10 * i} has no leader"));
    }

    [Fact]
    public void The_first_acupoint_can_be_opened_by_a_newcomer_and_keeps_its_number()
    {
        var first = Rows("Jingmai.csv").First(row => row[3] == "108");
        Assert.Equal(["1071", "4"], [first[1], first[7]]);
    }

    [Fact]
    public void Whatever_is_missing_is_told_in_words()
    {
        var sources = Path.Combine(Content, "tables");
        Assert.All(Directory.GetFiles(sources, "*.csv"), missing =>
        {
            var copy = Directory.CreateTempSubdirectory("mofeng-tables-").FullName;
            foreach (var file in Directory.GetFiles(sources, "*", SearchOption.AllDirectories).Where(file => file != missing))
            {
                var target = Path.Combine(copy, Path.GetRelativePath(sources, file));
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(file, target);
            }
            // Either the rest holds without it, or the fault names who needs it.
            if (Record.Exception(() => TableSources.Build(copy)) is { } fault)
                Assert.IsType<InvalidDataException>(fault);
            Directory.Delete(copy, recursive: true);
        });
    }

    private static IEnumerable<string[]> Rows(string table) => Tables.Value[table].Split('\n').Skip(1).Select(line => line.Split(','));

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
