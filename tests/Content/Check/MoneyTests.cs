using Mofeng.Content.Check;
using Mofeng.Tests.Content.Generate;

namespace Mofeng.Tests.Content.Check;

public class MoneyTests
{
    /// <summary>
    /// Faults in the tables with which a hero could get rich. For each: file, row, the right cell, the wrong one, and the row that the
    /// message has to name.
    /// </summary>
    private static readonly (string File, string Row, string From, string To, string Place)[] Ways =
    [
        ("sell.csv", ",842,阿沉,", "1:240", "1:5", "31041"), // the hero could sell it for more than it costs
        ("item.csv", ",31043,条石,", ",2,0,一块", ",15,0,一块", "26009"), // the hero can pick up as many as he likes, so they must be cheap
        ("itembag.csv", ",224010,0,", "40,", "110,", "24010"), // the hero can beat this opponent again and again
        ("Equipment.csv", ",25300,灯花戒,", "31051|2", "31051|1", "25300"), // the hero could make it of things that cost less than it sells for
        ("itembag.csv", ",300011,0,", "0,", "90,", "21002"), // the hero could make the piece and take it apart again
    ];

    [Fact]
    public void Money_without_end_stops_the_build()
    {
        var texts = TableSourcesTests.AllTexts();
        foreach (var (file, row, from, to, _) in Ways)
        {
            var start = texts[file].IndexOf('\n' + row, StringComparison.Ordinal) + 1 + row.Length;
            var at = texts[file].IndexOf(from, start, StringComparison.Ordinal);
            texts[file] = texts[file][..at] + to + texts[file][(at + from.Length)..];
        }

        var faults = ContentCheck.Run(texts).Where(static fault => fault.Stops && fault.What.Contains("without end")).Select(static fault => fault.Row).ToHashSet();
        Assert.All(Ways, way => Assert.Contains(way.Place, faults));
    }
}
