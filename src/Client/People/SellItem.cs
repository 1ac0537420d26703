/*
 * Draws one row of a shop from a DiamondGoods record. Purchase calls InitShow for each pack and
 * then gives btn_sell its click handler; this class only decides whether the button can be
 * pressed.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.People;

/// <summary>A pack of goods in a person's shop.</summary>
public sealed class SellItem : GamePart
{
    [Part("SellBtn")] public readonly Button btn_sell = null!;

    [Part("ICON")] private readonly Thing image_icon = null!;
    [Part("Name")] private readonly Text text_name = null!;
    [Part("Shengyu")] private readonly Text text_shengyu = null!;
    [Part("SellBtn/CoinIcon")] private readonly Image image_Coin = null!;
    [Part("SellBtn/One")] private readonly Element _one = null!;
    [Part("SellBtn/Text")] private readonly Text text_price = null!;

    public void InitShow(DiamondGoods goods)
    {
        // Sellnum has three cases: 0 is sold out, above 0 is the number left, and below 0 means no
        // limit. So 3 shows 剩余3, while -1 shows 无购买限制 for equipment and nothing for other goods.
        var isSoldOut = goods.Sellnum == 0;
        image_icon.Show(goods.GoodsId, goods.Num);
        text_name.Value = Catalogue.Name(goods.GoodsId, Tables) ?? "";
        text_shengyu.Value = goods.Sellnum >= 0 ? $"剩余{goods.Sellnum}" : Catalogue.IsEquipment(goods.GoodsId, Tables) ? "无购买限制" : "";
        image_Coin.Picture = Assets.Pages.Picture(((Money)goods.MoneyType).Icon());
        // The picture was set even for a sold-out pack; hiding the coin here keeps it from
        // standing beside 已售完.
        image_Coin.Element.Active = _one.Active = !isSoldOut;
        text_price.Value = isSoldOut ? "已售完" : $"{goods.Price}";
        text_price.Element.Shift = isSoldOut ? -text_price.Element.Position : default; // without a coin in front, the words stand in the middle
        btn_sell.Interactable = !isSoldOut;
    }
}
