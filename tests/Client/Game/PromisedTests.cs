/*
 * Keeps two promises to outside callers: the row pool of MyTool.ItemManage, with its
 * GetDisableItem, and the game's JudgeAttIsFull. The first is tried on a sample row on the canvas,
 * the second against the game's own tables.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>Names that the game itself does not use, but pages written elsewhere may.</summary>
[Collection(GameCollection.Name)]
public sealed class PromisedTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rows_are_hidden_and_used_again()
    {
        var sample = new Element("row", _game.Stage.Canvas);
        sample.Add<Text>();
        var rows = new MyTool.ItemManage(sample);
        Text first = rows.Instantiate<Text>(), second = rows.Instantiate<Text>();
        rows.HideAll();
        // The sample must be hidden as well, or it would show as a row without content.
        Assert.Equal((false, false, false), (sample.Active, first.Element.Active, second.Element.Active));
        Assert.Same(first, rows.Instantiate<Text>());
        // The first row is awake again, so the second is the one still free. GetDisableItem
        // returns its element, not a component on it.
        Assert.Same(second.Element, rows.GetDisableItem());
        rows.ClearAll();
        Assert.True(first.Element.IsDestroyed && rows.itemList.Count == 0);
    }

    /// <summary>
    /// For piece 21000 and affix 1 the limit lies above 2.9 and no higher than 3. With 99999 as
    /// piece or affix the answer is false, even for 1000.
    /// </summary>
    [Theory]
    [InlineData("21000", "1", 3, true)]
    [InlineData("21000", "1", 2.9f, false)]
    [InlineData("21000", "99999", 1000, false)]
    [InlineData("99999", "1", 1000, false)]
    public void An_attribute_is_full_where_no_roll_gives_more(string piece, string affix, float value, bool isFull)
    {
        // The limits come from the tables, so these must be read before the game is asked.
        StResource.GetInstance().ReadFolder(GameContent.Tables);
        Assert.Equal(isFull, _game.Game.JudgeAttIsFull(piece, affix, value));
    }
}
