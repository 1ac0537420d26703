/*
 * Fills a person's shop from the server's answers and sends his purchases back. Init keeps the
 * person's number and asks for his goods; the answer reaches Read, which passes the shelf to
 * InitShowShop. A press on a price sends a purchase, and a successful answer brings a whole new
 * shelf that is drawn the same way, so stock is not counted down here.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>A person's shop. The server tells what he has today, and a press on a price buys one pack.</summary>
public sealed partial class Purchase : GamePart, IMessageObserver, IPageAbout<DataNPC>
{
    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Seller")] private readonly PersonFigure _seller = null!;
    [Part("Panel/merit")] private readonly Element _merit = null!;
    [Part("Panel/Goods")] private readonly Rows _goods = null!;

    /// <summary>
    /// Goes out as NpcId with both requests, so Init sets it before it calls AskForGoods.
    /// </summary>
    private int _person;

    public void Init(DataNPC person)
    {
        _person = person.GetInt(DataNPC.DataHeader.SERIAL);
        _seller.Show(person);
        AskForGoods();
    }

    /// <summary>Answers to other shops, which the player has left, are ignored.</summary>
    public bool Read(GS2C message)
    {
        // A new day changes the stock, so the list is asked for again instead of being altered
        // here.
        if (message.Field == GS2C.OnDayChangeFieldNumber)
            AskForGoods();
        else if (message is { Field: GS2C.NpcShoplistRetFieldNumber, NpcShoplistRet: { Result: ResultType.Success } list } && Link.IsFor(this))
            InitShowShop(list.ShopList);
        else if (message is { Field: GS2C.NpcShopBuyGoodsRetFieldNumber, NpcShopBuyGoodsRet: { Result: ResultType.Success } sale } && Link.IsFor(this))
            InitShowShop(sale.ShopList);
        else if (message is { Field: GS2C.GetItemInfoRetFieldNumber, GetItemInfoRet: { Result: ResultType.Success, Field: (int)StGame.AddItemType.sell } things })
            Count(things.Item);
        else if (message is { Field: GS2C.GetEquipmentInfoRetFieldNumber, GetEquipmentInfoRet: { Result: ResultType.Success, Field: (int)StGame.AddItemType.sell } pieces })
            Count(pieces.Item);
        return false;
    }

    protected override void Wake() => _title.SetBackAction(Element.Destroy);

    private void AskForGoods() => Link.Ask(this, new C2GS { NpcShoplist = new() { NpcId = _person } });

    private void InitShowShop(IEnumerable<DiamondGoods> shelf)
    {
        // Goods that the catalogue cannot name are dropped first, so they neither get a row nor
        // bring up the merit panel.
        DiamondGoods[] known = [.. shelf.Where(static goods => Catalogue.Name(goods.GoodsId, Tables) is not null)];
        _merit.Active = known.Any(static goods => goods.MoneyType == (int)Money.Gongxian);
        _title.RefeshOtherHuobi(_merit.Active ? 1 : 0, 0, 0, 0);
        _goods.Show(known, (SellItem row, DiamondGoods goods) =>
        {
            row.InitShow(goods);
            // Each row's handler holds its own goods, and Num is 1, so two packs take two presses.
            row.btn_sell.SetClick(() => Link.Ask(
                this, new C2GS { NpcShopBuyGoods = new() { NpcId = _person, Id = goods.GoodsId, Num = 1 } }, by: row.btn_sell));
        });
    }
}
