using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>All about an item from the bag, with buttons for what the hero can do with it.</summary>
public sealed class ThingCard : GamePart
{
    private const float LineWidth = 364;

    [Part("panel/head/img")] private readonly Image _icon = null!;
    [Part("panel/head/qua")] private readonly Image _frame = null!;
    [Part("panel/head/name")] private readonly Text _name = null!;
    [Part("panel/head/Type")] private readonly Text _kind = null!;
    [Part("panel/head/num")] private readonly Text _count = null!;
    [Part("panel/use")] private readonly Text _purpose = null!;
    [Part("panel/des")] private readonly Text _description = null!;
    [Part("panel/source")] private readonly Text _source = null!;
    [Part("panel/sell/Text")] private readonly Text _priceLabel = null!;
    [Part("panel/sell/Image")] private readonly Element _coin = null!;
    [Part("panel/sell/num")] private readonly Text _price = null!;
    [Part("panel/sell/unread")] private readonly Element _unread = null!;

    /// <summary>What the item is made for, by its column "kind".</summary>
    public enum Purpose
    {
        Use = 1,
        Combine = 2,
        Keep = 4,
    }

    [field: Part("panel/btnlist/1")]
    public Button Use { get; } = null!;

    [field: Part("panel/btnlist/2")]
    public Button Combine { get; } = null!;

    [field: Part("panel/btnlist/3")]
    public Button Sell { get; } = null!;

    /// <summary>Leads to the next keepsake of the same cell.</summary>
    [field: Part("panel/btnlist/4")]
    public Button Next { get; } = null!;

    public void Show(BpBagData thing, DataItem row)
    {
        Element.Active = true;
        _icon.Picture = Assets.GetItemIcon(thing.Icon);
        _frame.Picture = Labels.Frame((int)thing.Quality);
        _name.Value = thing.Name;
        _name.Colour = PieceCard.Shade(thing.Quality);
        _kind.Value = Labels.Kind(thing.Itemtype);
        _count.Value = $"数量：{thing.NumBag}";
        Write(_purpose, row.GetData(DataItem.DataHeader.use));
        Write(_description, thing.Desc);

        var purpose = (Purpose)row.GetInt(DataItem.DataHeader.kind);
        Write(_source, purpose != Purpose.Keep && row.GetData(DataItem.DataHeader.address) is { Length: > 0 } source ? "出处：" + source : "");
        Use.Element.Active = purpose == Purpose.Use;
        Combine.Element.Active = purpose == Purpose.Combine;
        Sell.Element.Active = _coin.Active = _price.Element.Active = purpose != Purpose.Keep;
        _priceLabel.Value = purpose == Purpose.Keep ? "无法出售" : "出售价格";
        _price.Value = row.GetData(DataItem.DataHeader.PRICE);
        _unread.Active = Game.Consumables.IsUnread(thing);

        // The player goes through his keepsakes with one button. All their cards have the same height, so that the button stays below the
        // pointer.
        if (purpose == Purpose.Keep && _description.PreferredSize.X <= LineWidth)
            _description.Value += "\n";
    }

    private static void Write(Text line, string text)
    {
        line.Value = text;
        line.Element.Active = text.Length > 0;
    }
}
