using System.Text.RegularExpressions;
using Mofeng.Paint.People;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Content.Generate;

namespace Mofeng.Tests.Content.People;

/// <summary>When the story has changed how a person looks, all later pictures of him have to show it.</summary>
public partial class ScenesTests
{
    /// <summary>
    /// For twenty years he has hidden his hand in his sleeve. When he confesses, he takes it out and does not hide it again.
    /// </summary>
    [Fact]
    public void The_village_head_never_hides_his_hand_again()
    {
        const string Head = "10100", Confession = "10105";
        var looks = File.ReadLines(Path.Combine(TableSourcesTests.Content, "scenes.csv")).Select(static line => line.Split(','))
            .Where(static cells => cells is [_, Head, _, _]).ToLookup(static cells => cells[0], static cells => (Words: cells[2], When: cells[3]));
        var before = Story().TakeWhile(static task => task != Confession).ToHashSet();
        var person = PeopleTable.Read(Path.Combine(TableSourcesTests.Content, "people.csv")).Find(Head);
        Assert.True(person.Has("sleeve"));

        var tables = FinishedTables.Game;
        var stands = tables.data_mapEvemt.Where(stand => tables.data_npc[stand.Value.GetData(DataMapEvent.DataHeader.NPCID)].GetData(DataNPC.DataHeader.ICON) == Head).ToList();
        Assert.NotEmpty(stands);
        Assert.All(stands, stand =>
        {
            var later = looks[stand.Key].Where(look => look.When.Split(' ').Any(moment => !before.Contains(moment.Split(':')[0]))).ToList();
            Assert.Contains(later, static look => look.When.Length == 0 || look.When.Contains(Confession + ":2"));
            Assert.DoesNotContain(later, look => look.Words != "unseen" && person.As(look.Words).Has("sleeve"));
        });
    }

    /// <summary>The names of the main tasks, in their order.</summary>
    private static IEnumerable<string> Story() =>
        Directory.EnumerateFiles(Path.Combine(TableSourcesTests.Content, "tables", "tasks"), "main-*.txt").Order(StringComparer.Ordinal)
            .SelectMany(File.ReadLines).Select(static line => Heading().Match(line)).Where(static heading => heading.Success).Select(static heading => heading.Groups[1].Value);

    [GeneratedRegex("^([0-9]{5}) ")]
    private static partial Regex Heading();
}
