using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>For how many coins a thing can be had again and again: bought, picked up for nothing, or made of such things.</summary>
/// <param name="heaps">Reward bags of places where things can be picked up without end.</param>
/// <param name="work">In coins: what the time is worth that the hero needs to pick something up from a heap, or to make one thing.</param>
internal sealed class Costs(GameTables tables, Worth worth, IEnumerable<string> heaps, double work)
{
    private const string Coins = "1";

    private readonly Dictionary<string, double> _prices = Prices(tables, heaps, work);
    private readonly Dictionary<string, double?> _known = [];

    /// <returns>The price in coins; null for a thing that comes only now and then.</returns>
    public double? Of(string thing)
    {
        if (_known.TryGetValue(thing, out var known))
            return known;
        double? bought = _prices.TryGetValue(thing, out var price) ? price : null;
        _known[thing] = bought; // for now: a recipe may lead back to the thing itself
        var recipe = ListCell.Entries(tables.data_item.TryGetValue(thing, out var item) ? item.GetData(DataItem.DataHeader.recipe)
            : tables.data_equipment.TryGetValue(thing, out var piece) ? piece.GetData(DataEquipment.DataHeader.RECIPE) : "");
        // A material that cannot be bought counts with the price at which it could be sold.
        double? made = recipe.Length > 0 ? work + recipe.Sum(material => material.Int(1) * (Of(material[0]) ?? worth.Of(material[0]))) : null;
        return _known[thing] = made is null || bought < made ? bought : made;
    }

    private static Dictionary<string, double> Prices(GameTables tables, IEnumerable<string> heaps, double work)
    {
        var prices = new Dictionary<string, double>();
        foreach (var ware in tables.data_sell.Values.SelectMany(Ware.Of))
            if (ware is { Count: > 0, Money: Money.Coin })
                Offer(ware.Thing, (double)ware.Price / ware.Count);
        foreach (var row in tables.data_SWShop.Values)
            Sell(row.GetData(DataShengWangShop.DataHeader.item), row.GetData(DataShengWangShop.DataHeader.price));
        foreach (var heap in heaps.Select(tables.ItemsOf))
            foreach (var thing in heap)
                Offer(thing[0], work / Math.Max(1, heap.Sum(static entry => entry.Int(1))));
        return prices;

        void Sell(string goods, string price)
        {
            if (ListCell.Single(goods, ':') is { Count: > 1 } thing && thing.Int(1) > 0 && ListCell.Single(price, ':') is { Count: > 1 } purse && purse[0] == Coins)
                Offer(thing[0], purse.Float(1) / thing.Int(1));
        }

        void Offer(string thing, double price) => prices[thing] = Math.Min(prices.GetValueOrDefault(thing, double.MaxValue), price);
    }
}
