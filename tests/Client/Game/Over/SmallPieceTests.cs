/*
 * Checks two helpers: a pool of rows copied from a template, and a heap sort that works in place.
 * The row test needs the canvas of a waiting game, which is built for each test and disposed after
 * it. The sort touches no game.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Game;

[Collection(GameCollection.Name)]
public sealed class SmallPieceTests : IDisposable
{
    private readonly WaitingGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rows_are_used_again_in_their_order()
    {
        var list = new Element("List", _game.Stage.Canvas);
        var template = new Element("Row", list);
        template.Add<Text>();
        var rows = new MyTool.ItemManage(template);
        var first = rows.Instantiate<Text>();
        var second = rows.Instantiate<Text>();
        rows.HideAll();

        Assert.Same(first, rows.Instantiate<Text>());
        // HideAll has freed both rows, so asking once wakes the first and leaves the second
        // hidden. A count of 3 would mean that a new copy was made instead.
        Assert.Equal((false, false, 2), (template.Active, second.Element.Active, rows.itemList.Count));

        rows.ClearAll();
        Assert.Equal(template, Assert.Single(list.Children));
    }

    /// <summary>
    /// Covers an empty list, a single number, a repeated 1 and a list in reverse order.
    /// </summary>
    [Theory]
    [InlineData]
    [InlineData(7)]
    [InlineData(5, 1, 4, 1, 3)]
    [InlineData(9, 8, 7, 6, 5, 4, 3, 2, 1, 0)]
    public void Heap_sort_brings_order(params int[] numbers)
    {
        List<int> sorted = [.. numbers];
        HeapSortrealize.HeapSort(sorted);

        Assert.Equal(numbers.Order(), sorted);
    }
}
