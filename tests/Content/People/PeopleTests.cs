/*
 * Reads a small table of people and checks how a person is put together: written cells are taken
 * as they are, and empty ones are filled by a roll that depends on nothing that changes between
 * runs. The painter's pictures of such a person must be repeatable too.
 */
using Mofeng.Paint.People;

namespace Mofeng.Tests.Content.People;

public class PeopleTests
{
    private const string Table = """
        # a note, with a comma
        id,name,sex,age,hat,marks
        7,阿七,f,9,straw,soot plain
        8,阿八,m,,,
        """;

    [Fact]
    public void Written_cells_hold_and_empty_ones_are_always_rolled_alike()
    {
        var girl = PeopleTable.Parse(Table).Find("7");
        Assert.True(girl is { Woman: true, Age: 9, Hat: Hat.Straw, Child: true } && girl.Has("soot"));

        // No row has this number, yet Find gives a person. Marks are made the same on both sides,
        // so the comparison is about everything else.
        var stranger = PeopleTable.Parse(Table).Find("4711");
        Assert.Equal(stranger with { Marks = girl.Marks }, PeopleTable.Parse(Table).Find("4711") with { Marks = girl.Marks });
    }

    [Fact]
    public void Writing_one_cell_changes_nothing_else()
    {
        var before = PeopleTable.Parse(Table).Find("8");
        // Only the hat is written now. The age, still empty, must come out as before, so a written
        // cell may not shift the rolls of the others.
        var after = PeopleTable.Parse(Table.Replace("8,阿八,m,,,", "8,阿八,m,,crown,")).Find("8");
        Assert.Equal(before with { Hat = Hat.Crown, Marks = after.Marks }, after);
    }

    [Fact]
    public void Unknown_words_name_the_person_and_the_column()
    {
        // Parse and Find both run inside the lambda, so either may be the one that throws.
        var fault = Assert.Throws<FormatException>(() => PeopleTable.Parse(Table.Replace("straw", "helmet")).Find("7"));
        Assert.Contains("7: 'helmet' is no hat", fault.Message);
    }

    [Fact]
    public void Same_recipe_gives_the_same_pictures()
    {
        var art = PeoplePainter.Of(PeopleTable.Parse(Table).Find("7"), "");
        foreach (var picture in art.Fight.Concat(art.Figures).Append(art.Portrait).Append(art.Body))
        {
            using var first = picture.Paint();
            using var second = picture.Paint();
            Assert.True(first.GetPixelSpan().SequenceEqual(second.GetPixelSpan()), picture.Name);
        }
    }
}
