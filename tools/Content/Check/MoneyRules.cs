using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Shop = Mofeng.Rules.Tables.DataSell.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>Finds things that sell for more than they cost: whoever notices never has to earn money again.</summary>
internal static class MoneyRules
{
    private const int Coins = 1;

    public static void Check(GameContent content)
    {
        var costs = ShopPrices(content.Tables);
        foreach (var (id, item) in content.Tables.data_item)
            if (Cheapest(id, item.GetData(DataItem.DataHeader.recipe), costs) is { } cost && item.GetInt(DataItem.DataHeader.PRICE) > cost)
                content.Report.Warn(item, DataItem.DataHeader.PRICE, $"is more than the thing costs: {cost:0.#} coins in the shops.");
        foreach (var (id, gear) in content.Tables.data_equipment)
            if (Cheapest(id, gear.GetData(DataEquipment.DataHeader.RECIPE), costs) is { } cost && gear.GetInt(DataEquipment.DataHeader.SELLPRIC) > cost)
                content.Report.Warn(gear, DataEquipment.DataHeader.SELLPRIC, $"is more than the piece costs: {cost:0.#} coins in the shops.");
    }

    private static Dictionary<string, float> ShopPrices(GameTables tables)
    {
        var prices = new Dictionary<string, float>();
        foreach (var shop in tables.data_sell.Values)
            for (var item = Shop.ITEM1; item <= Shop.ITEM6; item += 3)
            {
                var goods = ListCell.Single(shop.GetData(item), ':');
                var price = ListCell.Single(shop.GetData(item + 2), ':');
                if (price.Int(0) == Coins && goods.Int(1) > 0)
                    prices[goods[0]] = Math.Min(prices.GetValueOrDefault(goods[0], float.MaxValue), price.Float(1) / goods.Int(1));
            }

        return prices;
    }

    private static float? Cheapest(string id, string recipe, Dictionary<string, float> prices)
    {
        var materials = ListCell.Entries(recipe);
        float? made = materials.Length > 0 && materials.All(material => prices.ContainsKey(material[0]))
            ? materials.Sum(material => prices[material[0]] * material.Int(1)) : null;
        float? bought = prices.TryGetValue(id, out var price) ? price : null;
        return made is null || bought < made ? bought : made;
    }
}
