using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataShengWangLevel.DataHeader;

namespace Mofeng.Client.Shops;

/// <summary>
/// The goods of a region, for heroes with enough prestige there. Unlike the other shops it sells at the first press, without a question,
/// and each pack is limited.
/// </summary>
public sealed class PrestigeShop : GamePart, IMessageObserver
{
    [Part("goods")] private readonly Rows _rows = null!;

    private readonly List<DiamondGoods> goods = [];
    private int mapid;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.PopularityShopListFieldNumber:
                if (message.PopularityShopList is { Result: ResultType.Success } list)
                    InitShopGoods(list.PopularityGoods);
                return true;
            case GS2C.PopularityBuyGoodsRetFieldNumber:
                if (message.PopularityBuyGoodsRet is { Result: ResultType.Success, Goods: { } sold })
                    InitShopGoods([.. goods.Select(row => row.Id == sold.Id ? sold : row)]);
                return true;
            case GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber: // on a new day the shop is full again
                initShow();
                return false;
            default:
                return false;
        }
    }

    /// <summary>Asks the server for the goods. Until the answer comes the old list stays.</summary>
    public void initShow()
    {
        mapid = int.Parse(Game.GetUser().CurrentMapName);
        Link.Ask(this, new C2GS { PopularityShop = new() { MapId = mapid } });
    }

    private void InitShopGoods(IReadOnlyList<DiamondGoods> list)
    {
        DiamondGoods[] shown = [.. list.Select(static row => row.Clone())];
        goods.Clear();
        goods.AddRange(shown);
        var level = Game.GetPopularity(mapid)?.Level ?? 0;
        _rows.Show(goods, (GoodsCard card, DiamondGoods row) =>
        {
            card.Show(row, (Money)row.MoneyType, () => Buy(card, row));
            card.Left = $"可购买数量:{row.Sellnum}";
            if (level < row.Buyneed)
                card.Lock($"声望到达\n<color=#AC5C58FF>{NameOf(row.Buyneed)}</color>");
            else if (row.Sellnum < 1)
                card.SellOut();
        });
    }

    private void Buy(GoodsCard card, DiamondGoods row) =>
        Link.Ask(this, new C2GS { PopularityBuyGoods = new() { Id = row.Id, Num = 1, MapId = mapid } }, by: card.Button);

    /// <summary>The name that this region has for a level of prestige.</summary>
    private string NameOf(int standing) =>
        Tables.data_SWLevel.Values.FirstOrDefault(row => row.GetInt(DataShengWangLevel.DataHeader.mapid) == mapid && row.GetInt(level) == standing)?.GetData(name) ?? "";
}
