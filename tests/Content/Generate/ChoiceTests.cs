/*
 * Builds the tables from their sources and looks for tasks that each demand the other still be
 * untouched, which makes them a choice. Each such task must then be named as done in a condition
 * of some map event.
 */
using Mofeng.Content.Generate;
using Mofeng.Rules.Tables;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Quest = Mofeng.Rules.Tables.DataQuest.DataHeader;

namespace Mofeng.Tests.Content.Generate;

/// <summary>If one task closes another, the player has to choose. Afterwards, some person in the game has to speak of his choice.</summary>
public sealed class ChoiceTests
{
    private const string Untouched = "1", Done = "2";

    [Fact]
    public void Whatever_the_hero_chooses_is_remembered_by_somebody()
    {
        var texts = TableSources.Build(Path.Combine(TableSourcesTests.Content, "tables")).ToDictionary(table => table.Name, table => table.Text);
        var tables = new GameTables();
        tables.Read(texts.GetValueOrDefault);

        var closes = tables.data_task.ToDictionary(task => task.Key, task => Clauses(task.Value, Quest.LiMITL_ITEM, Quest.LiMITL_TASK2, Quest.LiMITL_TASK3, Quest.LiMITL_TASK4)
            .Where(clause => clause is ["1", _, Untouched]).Select(clause => clause[1]).ToHashSet());
        // A bar in one direction is not enough: if A asks for 1:B:1 and B asks for 1:A:1, both
        // count as choices.
        var choices = closes.Where(task => task.Value.Any(other => closes[other].Contains(task.Key))).Select(task => task.Key).ToList();
        var remembered = tables.data_mapEvemt.Values.SelectMany(stand => Clauses(stand, Event.COME, Event.COME2))
            .Where(clause => clause is ["1", _, Done]).Select(clause => clause[1]).ToHashSet();

        // Without this floor, patterns that matched nothing would leave an empty list and the test
        // would pass.
        Assert.True(choices.Count >= 20);
        Assert.Empty(choices.Except(remembered));
    }

    /// <summary>
    /// An empty cell gives one clause with a single empty part, which fits none of the three-part
    /// patterns.
    /// </summary>
    private static IEnumerable<string[]> Clauses<TColumn>(Row<TColumn> row, params TColumn[] columns) where TColumn : struct, Enum =>
        columns.SelectMany(column => row.GetData(column).Split(';')).Select(clause => clause.Split(':'));
}
