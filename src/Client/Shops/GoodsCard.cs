using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Shops;

/// <summary>A pack of goods in a shop: what it is, how many are left, and the button with its price.</summary>
public sealed class GoodsCard : GamePart
{
    [Part("thing")] private readonly Thing _thing = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("left")] private readonly Text _left = null!;
    [Part("buy")] private readonly Button _buy = null!;
    [Part("buy/Icon")] private readonly Image _money = null!;
    [Part("buy/Text")] private readonly Text _price = null!;
    [Part("full")] private readonly Text _fullPrice = null!;
    [Part("discount")] private readonly Element _discount = null!;
    [Part("discount/Text")] private readonly Text _discountText = null!;
    [Part("sold")] private readonly Element _soldOut = null!;
    [Part("need")] private readonly Text _need = null!;

    /// <summary>The line below the name: how many packs are left, or nothing.</summary>
    public string Left { get => _left.Value; set => _left.Value = value; }

    /// <summary>Whether the pack can be bought. If not, a press anywhere on the card says why.</summary>
    public bool IsOnSale { get => _buy.Interactable; set => _buy.Interactable = Row.Interactable = value; }

    public Button Button => _buy;

    private Button Row => Element.Get<Button>();

    /// <summary>
    /// Shows the pack at its full price. Only the button with the price buys; a press elsewhere on the card tells about the thing.
    /// </summary>
    public void Show(DiamondGoods goods, Money money, Action buy)
    {
        _thing.Show(goods.GoodsId, goods.Num);
        _name.Value = Catalogue.Name(goods.GoodsId, Tables) ?? "";
        Left = LeftOf(goods);
        _money.Picture = Assets.Pages.Picture(money.Icon());
        _price.Value = $"{goods.Price}";
        _buy.SetClick(buy);
        Row.SetClick(_thing.Element.Get<Button>().Click);
        _buy.Element.Active = true;
        IsOnSale = true;
        Refuse("这样东西卖完了。");
        _discount.Active = _fullPrice.Element.Active = _soldOut.Active = _need.Element.Active = false;
    }

    /// <summary>Writes the lower price on the button and strikes the full one out.</summary>
    /// <param name="tenths">The tenths of the full price that are left to pay, in Chinese figures.</param>
    /// <param name="price">What the pack costs now.</param>
    public void Reduce(string tenths, int price)
    {
        _fullPrice.Value = _price.Value;
        _price.Value = $"{price}";
        _discountText.Value = tenths + "折";
        _discount.Active = _fullPrice.Element.Active = true;
    }

    /// <summary>Shows in place of the button what the player still has to reach before he can buy this.</summary>
    public void Lock(string condition)
    {
        _buy.Element.Active = Row.Interactable = false;
        _need.Element.Active = true;
        _need.Value = condition;
        Refuse(condition.Replace("\n", ""));
    }

    /// <summary>Shows a mark in place of the button: the pack is sold out.</summary>
    public void SellOut()
    {
        _buy.Element.Active = Row.Interactable = false;
        _soldOut.Active = true;
    }

    /// <summary>
    /// Sets what a press says when the pack cannot be bought. While a purchase waits for its answer only the button is off, and the press
    /// says nothing.
    /// </summary>
    private void Refuse(string why) => _buy.Refused = Row.Refused = () =>
    {
        if (!Row.Interactable)
            Game.Tips.Show(why);
    };

    private static string LeftOf(DiamondGoods goods) => goods.Sellnum switch
    {
        < 0 => "",
        0 => "<color=red>剩余 0</color>",
        _ => $"剩余 {goods.Sellnum}",
    };
}
