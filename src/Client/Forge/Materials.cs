using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Forge;

/// <summary>What a piece of work costs, money first, and how much of each the hero has.</summary>
public sealed class Materials : GamePart
{
    /// <summary>Shows a price by its id in the tables.</summary>
    public void Show(string bag) => Show(PriceBag.Of(bag, Tables));

    public void Show(BpItemBag price)
    {
        Element.Active = true;
        Cost[] money = [new(Money.Coin, 0, price.Coin), new(Money.Gold, 0, price.Gold)];
        Element.Get<Rows>().Show([.. money.Where(cost => cost.Need > 0), .. price.Item.Select(item => new Cost(default, item.Id, item.NumBag))], Write);
    }

    public void Hide() => Element.Active = false;

    private static void Write(Element row, Cost cost)
    {
        var cell = row.Find<Thing>("Image");
        if (cost.Thing == 0)
            cell.Show(cost.Money, 1);
        else
            cell.Show(cost.Thing);
        var held = cost.Thing == 0 ? Game.GetUser().Of(cost.Money) : Game.Bag.Count(cost.Thing);
        var have = Game.Gethuobistr(held);
        row.Find<Text>("num").Value = $"{(held < cost.Need ? $"<color=red>{have}</color>" : have)}/{Game.Gethuobistr(cost.Need)}";
    }

    private readonly record struct Cost(Money Money, int Thing, int Need);
}
