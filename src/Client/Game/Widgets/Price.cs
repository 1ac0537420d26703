using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// The price of something: an icon for each kind of money or thing, with what the hero has and what he needs, red where he has too little.
/// It redraws itself when purse or bag change.
/// </summary>
public sealed class Price : GamePart
{
    private Cost[] _costs = [];

    /// <summary>The colour of a number when the hero has too little. On a dark ground it must be lighter.</summary>
    [Setting]
    public Rgba Short { get; set; }

    public bool IsEnough => _costs.All(static cost => cost.Have >= cost.Need);

    public void Show(Money money, int need) => Show([new(money, 0, need)]);

    /// <summary>Shows a price of some things of one kind.</summary>
    public void Show(int thing, int need) => Show([CostOf(thing, need)]);

    /// <summary>Shows the price with this id in the tables; nothing when there is none.</summary>
    /// <param name="bag">The id of the price.</param>
    /// <param name="times">For how many purchases at once.</param>
    public void Show(string bag, int times = 1)
    {
        var price = PriceBag.Of(bag, Tables);
        Show(
        [
            .. new Cost[]
            {
                new(Money.Coin, 0, price.Coin * times), new(Money.Gold, 0, price.Gold * times), new(Money.Lilian, 0, price.Lilian * times),
                new(Money.Shengwang, 0, price.Shengwang * times), new(Money.Gongxian, 0, price.Gongxian * times),
            }.Where(cost => cost.Need > 0),
            .. price.Item.GroupBy(item => item.Id).Select(same => CostOf(same.Key, same.Sum(item => item.NumBag) * times)),
        ]);
    }

    public void Clear() => Show([]);

    protected override void Enabled()
    {
        base.Enabled();
        Write();
    }

    private static Cost CostOf(int thing, int need) => thing switch
    {
        Moneys.CoinItem => new(Money.Coin, 0, need),
        Moneys.GoldItem => new(Money.Gold, 0, need),
        _ => new(default, thing, need),
    };

    protected override void Listen(bool listens)
    {
        Hook.Set(ref Game.Action_RefreshMoney, Write, listens);
        Hook.Set(ref Game.RoleBagRefresh, Write, listens);
    }

    private void Show(Cost[] costs)
    {
        _costs = costs;
        Write();
    }

    private void Write() => Element.Get<Rows>().Show(_costs, Write);

    private void Write(Element row, Cost cost)
    {
        var icon = row.Find("Icon");
        icon.Get<Image>().Picture = cost.Thing == 0
            ? Assets.Pages.Picture(cost.Money.Icon())
            : Assets.GetItemIcon(Describing.Kind(cost.Thing, Tables).Icon);
        icon.Get<Button>().SetClick(() =>
        {
            if (cost.Thing == 0)
                Game.Details.Show(cost.Money);
            else
                Game.Details.Show(cost.Thing);
        });
        var have = Game.Gethuobistr(cost.Have);
        row.Find<Text>("Text").Value = $"{(cost.Have < cost.Need ? $"<color={Short}>{have}</color>" : have)}/{Game.Gethuobistr(cost.Need)}";
    }

    private readonly record struct Cost(Money Money, int Thing, int Need)
    {
        public int Have => Thing == 0 ? Game.GetUser().Of(Money) : Game.Bag.Count(Thing);
    }
}
