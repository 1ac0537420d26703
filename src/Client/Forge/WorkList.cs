using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Forge;

/// <summary>The list of things that can be worked on at the forge, one of them chosen.</summary>
public sealed class WorkList : Component
{
    private Rows _rows = null!;

    public int Count => _rows.Count;

    public Element this[int place] => _rows[place];

    public void Show<T>(IReadOnlyList<T> entries, int chosen, Action<WorkRow, T> fill, Action<int> choose)
    {
        var place = 0;
        _rows.Show(entries, (WorkRow row, T entry) =>
        {
            var here = place++;
            row.Clear();
            fill(row, entry);
            row.IsChosen = here == chosen;
            row.Element.Get<Button>().SetClick(() => choose(here));
            row.Thing.SetClick(() => choose(here)); // to read about the thing, the player taps it on the bench
        });
    }

    public void ScrollTo(int place)
    {
        if (place >= 0 && place < _rows.Count)
            Element.Get<ScrollList>().ScrollTo(_rows[place]);
    }

    protected override void Wake() => _rows = Element.Get<Rows>();
}
