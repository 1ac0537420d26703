using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;

namespace Mofeng.Content.Check;

/// <summary>One line of the goods that a person sells.</summary>
/// <param name="Thing">The id of the thing.</param>
/// <param name="Count">How many the hero gets with one purchase.</param>
/// <param name="Limit">How many purchases he can make in a day; 0 for any number.</param>
/// <param name="Money">The kind of money that he pays with.</param>
/// <param name="Price">The price of one purchase.</param>
internal readonly record struct Ware(string Thing, int Count, int Limit, Money Money, int Price)
{
    private const int Places = 6, Cells = 3;

    public static IEnumerable<Ware> Of(DataSell shop) =>
        from place in Enumerable.Range(0, Places)
        let cell = DataSell.DataHeader.ITEM1 + (Cells * place)
        let thing = ListCell.Single(shop.GetData(cell), ':')
        where thing[0].Length > 0
        let price = ListCell.Single(shop.GetData(cell + 2), ':')
        select new Ware(thing[0], thing.Int(1), shop.GetInt(cell + 1), (Money)price.Int(0), price.Int(1));
}
