using Mofeng.Rules.Sums;
using Msg.Bag;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>What the hero pays or gives away. The game only asks for it; purse and bag change when the server has answered.</summary>
public sealed class Spending : Room
{
    /// <summary>Whether the hero can pay the price with this id.</summary>
    public bool CanPay(string price) => CanPay(PriceBag.Of(price, Tables));

    public bool CanPay(BpItemBag price) => PriceBag.CanPay(price, Hero, Game.Bag.Count);

    /// <summary>Asks the server to take the price with this id.</summary>
    /// <param name="about">What is paid for. The answer brings it back.</param>
    /// <returns>False, and nothing is asked, when the hero cannot pay.</returns>
    public bool Pay(string price, RemoveItemType reason, object? about = null)
    {
        var asked = PriceBag.Of(price, Tables);
        if (!CanPay(asked))
            return false;
        Link.Send(new C2GS { ConsumeItem = new ConsumeItem { Field = (int)reason, Item = { Bundle(asked) } } }, about);
        return true;
    }

    /// <summary>Asks the server to take some things of one entry out of the bag.</summary>
    /// <param name="recipient">The number of the task, the person or the way that they are for.</param>
    /// <param name="about">The answer brings it back.</param>
    public void Give(BpBagData entry, int count, RemoveItemType reason, int recipient = 0, object? about = null) =>
        Give([(entry, count)], reason, recipient, about);

    public bool Apply(ConsumeItemRet payment)
    {
        if (!IsGranted(payment.Result, payment.Reason))
            return false;
        Settle(payment.Item);
        switch (Link.About<object>()) // the price is paid; what it was for needs a request of its own
        {
            case Craft craft: craft.Fetch(); break;
            case Study study: Game.Begin(study); break;
            case Present present: Game.Friends.Please(present); break;
        }

        return true;
    }

    internal void Give(IEnumerable<(BpBagData Entry, int Count)> things, RemoveItemType reason, int recipient, object? about) => Link.Send(new C2GS
    {
        ConsumeItem = new ConsumeItem
        {
            UseMode = reason.Word(),
            Field = (int)reason,
            TaskId = recipient,
            Item = { new RewardBundle { Item = { things.Select(Some) } } },
        },
    }, about);

    /// <summary>Takes out of purse and bag what the server has taken as a price.</summary>
    internal void Settle(IEnumerable<RewardBundle> prices)
    {
        foreach (var price in prices)
        {
            Purse.Pay(Hero, price);
            Game.Bag.Remove(price.Item);
        }

        ShowAnew(Stale.Money);
    }

    private static RewardItem Some((BpBagData Entry, int Count) things) =>
        new() { Id = things.Entry.Id, NumBag = things.Count, Onlyid = things.Entry.Type == BpItemType.Equipment ? things.Entry.Onlyid : 0 };

    private static RewardBundle Bundle(BpItemBag price) => new()
    {
        Coin = price.Coin,
        Gold = price.Gold,
        Lilianzhi = price.Lilian,
        Shengwang = price.Shengwang,
        Gongxian = price.Gongxian,
        Item =
        {
            price.Item.Select(static thing => new RewardItem
            {
                Id = thing.Id, NumBag = thing.NumBag, Onlyid = Catalogue.IsEquipment(thing.Id, Tables) ? Game.Bag.Find(thing.Id)?.Onlyid ?? 0 : 0,
            }),
        },
    };
}
