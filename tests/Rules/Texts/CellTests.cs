/*
 * Checks how table cells are split into lists and parts, and how escapes in texts are resolved.
 */
using Mofeng.Rules.Texts;

namespace Mofeng.Tests.Rules.Texts;

public class CellTests
{
    /// <summary>
    /// An empty place between separators stays as "", so later ids keep their index, but a blank
    /// cell gives no entries.
    /// </summary>
    [Fact]
    public void Lists_keep_their_places()
    {
        Assert.Equal(["6201", "", "6203"], ListCell.Ids("6201; ;6203"));
        Assert.Equal(["10002", "10005"], ListCell.Ids("10002:10005", ':'));
        Assert.Empty(ListCell.Ids(" "));
    }

    [Fact]
    public void Entries_give_their_parts_and_nothing_for_missing_ones()
    {
        var drops = ListCell.Entries("3051|5|1;33101|0.5;坏");

        Assert.Equal(3, drops.Length);
        Assert.Equal(("3051", 5, 1), (drops[0][0], drops[0].Int(1), drops[0].Int(2)));
        Assert.Equal((0.5f, 0), (drops[1].Float(1), drops[1].Int(2)));
        Assert.Equal((1, 0, ""), (drops[2].Count, drops[2].Int(0), drops[2][1]));
        Assert.Equal(3, ListCell.Entries("32001:3", ':')[0].Int(1));
        // Only the given separator splits, so the bar stays inside the second part.
        Assert.Equal("正是我要的|伤药", ListCell.Single("20;正是我要的|伤药", ';')[1]);
    }

    /// <summary>
    /// An escape with too few hex digits stays as it is.
    /// </summary>
    [Theory]
    [InlineData(@"一\n二\u002c三", "一\n二,三")]
    [InlineData(@"坏的\u00", @"坏的\u00")]
    public void Help_texts_may_hold_escapes(string text, string shown) => Assert.Equal(shown, TalkText.Unescape(text));
}
