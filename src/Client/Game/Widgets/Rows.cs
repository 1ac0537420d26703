using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>
/// A list with one row for each entry. All rows are copies of the one that the template holds under the name "Row". They are filled anew
/// when the list changes, so that a press that lasts over the change is not lost.
/// </summary>
public sealed class Rows : Component
{
    private readonly List<Element> _rows = [];

    [Part("Content", Optional = true)] private readonly Element? _content = null;
    [Part("Empty", Optional = true)] private readonly Text? _empty = null;

    /// <summary>How many rows are shown.</summary>
    public int Count { get; private set; }

    public Element this[int index] => index >= 0 && index < Count ? _rows[index] : throw new ArgumentOutOfRangeException(nameof(index));

    /// <summary>Found by name and not as a part, because the shared list has no such row before a page puts it there.</summary>
    private Element Sample => Element.Find("Row");

    /// <summary>Fills the rows in the order of the entries: <c>_guests.Show(names, (row, name) => row.Find&lt;Text&gt;("name").Value = name)</c></summary>
    public void Show<T>(IEnumerable<T> entries, Action<Element, T> fill)
    {
        var sample = Sample;
        sample.Active = false;
        Count = 0;
        foreach (var entry in entries)
        {
            if (Count == _rows.Count)
                _rows.Add(sample.Copy(_content));
            var row = _rows[Count++];
            row.Active = true;
            fill(row, entry);
        }

        for (var i = Count; i < _rows.Count; i++)
            _rows[i].Active = false;
        if (_empty is not null)
            _empty.Element.Active = Count == 0;
    }

    /// <summary>
    /// The same for rows with a class of their own: <c>_goods.Show(bag, (Thing cell, BpBagData thing) => cell.Show(thing))</c>
    /// </summary>
    public void Show<TRow, T>(IEnumerable<T> entries, Action<TRow, T> fill) where TRow : Component =>
        Show(entries, (Element row, T entry) => fill(row.Get<TRow>(), entry));

    /// <summary>Scrolls back to the first row. Used when the list shows other things than before.</summary>
    public void ToTop()
    {
        if (Element.GetOrNull<ScrollList>() is { } list)
            list.Position = Vector2.Zero;
    }

    /// <summary>Scrolls only as far as needed until this row can be seen.</summary>
    public void ScrollTo(int row) => Element.GetOrNull<ScrollList>()?.ScrollTo(this[row]);

    protected override void Wake() => Sample.Active = false;
}
