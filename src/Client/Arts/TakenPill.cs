using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>The place for one thing that helps, such as a pill for a breakthrough: empty, or with what the player has chosen.</summary>
public sealed class TakenPill : GamePart
{
    [Part("add")] private readonly Button _add = null!;
    [Part("item")] private readonly Button _item = null!;
    [Part("item/Icon")] private readonly Thing _icon = null!;
    [Part("item/name")] private readonly Text _name = null!;
    [Part("item/success")] private readonly Text _use = null!;
    [Part("item/remove")] private readonly Button _remove = null!;

    /// <summary>Raised when the player has chosen another thing, or none.</summary>
    public event Action? Changed;

    /// <summary>The item's id; 0 for none.</summary>
    public int Chosen { get; private set; }

    /// <summary>Sets what a press on the place does, whether it is empty or not.</summary>
    public void SetOffer(Action offer)
    {
        _add.SetClick(offer);
        _item.SetClick(offer);
    }

    public void Take(int thing)
    {
        Put(thing);
        Changed?.Invoke();
    }

    /// <summary>Puts a thing there without raising <see cref="Changed"/>; 0 empties the place.</summary>
    public void Put(int thing)
    {
        Chosen = thing;
        _add.Element.Active = thing == 0;
        _item.Element.Active = thing != 0;
        if (thing == 0)
            return;
        var row = Tables.GetDataItem($"{thing}");
        _icon.Show(thing);
        _icon.Count = $"{Game.Bag.Count(thing)}/1";
        _name.Value = row?.GetData(DataItem.DataHeader.NAME) ?? "";
        _use.Value = row?.GetData(DataItem.DataHeader.use) ?? "";
    }

    protected override void Wake() => _remove.SetClick(() => Take(0));
}
