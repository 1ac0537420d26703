using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>A window in which the player chooses one of a few helpful things, such as pills for a breakthrough.</summary>
public sealed class PillChoice : GamePart
{
    [Part("mask")] private readonly Button _mask = null!;
    [Part("panel/title")] private readonly Text _title = null!;
    [Part("panel/return")] private readonly Button _back = null!;
    [Part("panel/Viewport")] private readonly Rows _rows = null!;
    [Part("panel/enter")] private readonly Button _enter = null!;

    private int _chosen;
    private Action<int> _take = static _ => { };

    /// <param name="title">The heading.</param>
    /// <param name="things">Items by their ids.</param>
    /// <param name="take">Called with the item that the player has chosen. The hero has at least one of it.</param>
    public void Open(string title, IEnumerable<int> things, Action<int> take)
    {
        (_chosen, _take) = (0, take);
        Element.Active = true;
        Element.ToFront();
        _title.Value = title;
        _rows.Show(things, Fill);
        _rows.ToTop();
    }

    public void Close() => Element.Active = false;

    protected override void Wake()
    {
        _mask.SetClick(Close);
        _back.SetClick(Close);
        _enter.SetClick(Take);
    }

    private void Fill(Element row, int thing)
    {
        var item = Tables.GetDataItem($"{thing}");
        var held = Game.Bag.Count(thing);
        row.Find<Thing>("Thing").Show(thing);
        row.Find<Text>("name").Value = item?.GetData(DataItem.DataHeader.NAME) ?? "";
        row.Find<Text>("type").Value = item?.GetData(DataItem.DataHeader.use) ?? "";
        row.Find<Text>("num").Value = held < 1 ? $"<color=red>{held}</color>" : $"{held}";
        row.Find("chosen").Active = false;
        row.Get<Button>().SetClick(() => Choose(row, thing));
    }

    private void Choose(Element chosen, int thing)
    {
        _chosen = thing;
        for (var i = 0; i < _rows.Count; i++)
            _rows[i].Find("chosen").Active = _rows[i] == chosen;
    }

    private void Take()
    {
        if (Game.Bag.Count(_chosen) < 1)
        {
            Game.Tips.Show("物品数量不足！");
            return;
        }

        Close();
        _take(_chosen);
    }
}
