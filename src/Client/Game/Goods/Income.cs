using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Bag;
using Msg.Reward;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>What the hero gets: rewards, products, and the yield of things that he sells or takes apart. All of it comes from the server.</summary>
public sealed partial class Income : Room
{
    /// <summary>An example of what a reward may hold, for the player to see. The server decides what he really gets.</summary>
    public BpItemBag Sample(DataItemBag reward) => RewardBag.Roll(reward, Hero.Attributes.Of(BpAttributeName.Luc), Tables, Game.ro);

    public bool Apply(GetItemBagInfoRet grant)
    {
        if (!IsGranted(grant.Result, grant.Reason))
            return false;
        var reason = (AddItemType)grant.Field;
        if (reason == AddItemType.battle)
            Hero.Jingji = Figures.Balance(Hero.Jingji, grant.Reward.Jingji);
        Take(grant.Reward, reason switch
        {
            AddItemType.bag => Told.All,
            AddItemType.battle => Game.IsOfThisFight && Game.Scenes.Battleground.Active ? Told.Nothing : Told.All, // the result page shows it
            AddItemType.Taskover => Told.Nothing, // the banner of the task tells the player what it is
            _ => Told.Money, // the things are shown in a window
        });
        if (reason == AddItemType.Taskover)
            Game.PaidTasks.Note(grant);
        return true;
    }

    public bool Apply(GetEquipmentInfoRet grant) => IsGranted(grant.Result, grant.Reason) && TakeAll(grant.Item);

    public bool Apply(GetItemInfoRet grant) => IsGranted(grant.Result, grant.Reason) && TakeAll(grant.Item);

    public bool Apply(sellItemRet sale)
    {
        if (!IsGranted(sale.Result, sale.Reason))
            return false;
        Game.Bag.Remove(sale.Item);
        Hero.Coin = sale.RestCoin;
        Tell($"获得铜币X{sale.GetCoin}");
        ShowAnew(Stale.Money);
        return true;
    }

    public bool Apply(DecomposeEquipmentRet yield)
    {
        if (!IsGranted(yield.Result, yield.Reason))
            return false;
        foreach (var piece in yield.OnlyId)
            Game.Bag.Remove(KeyOf(piece), 1);
        Take(yield.Reward, Told.Things);
        return true;
    }

    /// <summary>Puts what the server has given into purse and bag.</summary>
    internal void Take(RewardBundle reward, Told told)
    {
        Purse.Earn(Hero, reward);
        if (told.HasFlag(Told.Money))
            TellMoney(reward);
        Take(reward.Item, told);
        ShowAnew(Stale.Money);
    }

    /// <returns>Whether there was room in the bag for all of them.</returns>
    internal bool Take(IEnumerable<RewardItem> things, Told told)
    {
        var areHere = true;
        foreach (var thing in things)
        {
            var isHere = Game.Bag.Add(thing.ToEntry());
            areHere &= isHere;
            if (isHere && told.HasFlag(Told.Things))
                Game.Gains.Tell(Catalogue.Name(thing.Id, Tables) ?? "", thing.NumBag);
        }

        return areHere;
    }

    private bool TakeAll(IEnumerable<RewardItem> things)
    {
        Take(things, Told.Things);
        return true;
    }

    private static void TellMoney(RewardBundle goods)
    {
        Tell(Money.Coin, goods.Coin);
        Tell(Money.Gold, goods.Gold);
        Tell(Money.Lilian, goods.Lilianzhi);
        Tell(Money.Shengwang, goods.Shengwang);
        Tell(Money.Gongxian, goods.Gongxian);
        Tell(Money.Yongqi, goods.Yongqi);

        void Tell(Money money, int amount)
        {
            if (amount > 0)
                Game.Gains.Tell(money.Name(), amount, isMoney: true);
        }
    }
}
