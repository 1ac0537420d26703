using Mofeng.Client.Game;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Texts;
using Msg.Bag;

namespace Mofeng.Client.People;

// The game does without this second way of selling: its people sell what the server lists. Pages that are written elsewhere may count on
// it. The goods stand in the cells of a table. The page itself takes the price and asks the server for the goods, and the hero's record of
// the seller counts how often that was done.
public sealed partial class Purchase
{
    private readonly SortedDictionary<int, Offer> _offers = [];

    /// <summary>Fills one row. Without goods and a price in the cells, the row is left out.</summary>
    /// <param name="item">What is sold and how much of it: "34001:2".</param>
    /// <param name="price">In which money, and how much: "1:30".</param>
    /// <param name="limit">How often it can be bought, "0" for always.</param>
    /// <param name="place">The row's number.</param>
    public void Init(string item, string price, string limit, int place)
    {
        if (ListCell.Single(item, ':') is { Count: 2 } goods && ListCell.Single(price, ':') is { Count: 2 } cost
            && (Money)cost.Int(0) is Money.Coin or Money.Gold or Money.Gongxian && Catalogue.Name(goods.Int(0), Tables) is not null)
            _offers[place] = new(goods.Int(0), goods.Int(1), (Money)cost.Int(0), cost.Int(1), ListCell.Single(limit).Int(0));
        else
            _offers.Remove(place);
        ShowOffers();
    }

    private void ShowOffers() => _goods.Show(_offers.Values, (SellItem row, Offer offer) =>
    {
        row.InitShow(new()
        {
            GoodsId = offer.Item,
            Num = offer.Count,
            MoneyType = (int)offer.Money,
            Price = offer.Price,
            Sellnum = offer.Limit == 0 ? -1 : Math.Max(0, offer.Limit - (BoughtOf(offer.Item)?.Num ?? 0)),
        });
        row.btn_sell.SetClick(() => OnClickSell(offer));
    });

    private void OnClickSell(Offer offer)
    {
        if (!Game.Bag.HasFree(1))
            return;
        if (Game.GetUser().Of(offer.Money) < offer.Price)
        {
            Game.Tips.Show("资源不足");
            return;
        }

        Link.Send(new C2GS { ConsumeItem = new ConsumeItem { Field = (int)StGame.RemoveItemType.buy, Item = { PriceOf(offer) } } });
        if (Game.GetItem($"{offer.Item}") is { } goods)
            Game.Income.AskFor(goods, offer.Count, StGame.AddItemType.sell);
    }

    private static RewardBundle PriceOf(Offer offer) => offer.Money switch
    {
        Money.Coin => new() { Coin = offer.Price },
        Money.Gold => new() { Gold = offer.Price },
        _ => new() { Gongxian = offer.Price },
    };

    /// <summary>Counts goods that the game has put into the bag after a purchase.</summary>
    private void Count(IEnumerable<RewardItem> goods)
    {
        foreach (var item in goods)
            Game.CountPurchase($"{_person}", item.Id);
        ShowOffers();
    }

    private BpSell? BoughtOf(int item) => Game.GetNPCForTableid($"{_person}")?.Sell.FirstOrDefault(bought => bought.Id == item);

    private sealed record Offer(int Item, int Count, Money Money, int Price, int Limit);
}
