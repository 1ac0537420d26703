using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>Opens cards about things and money. A press on any icon of them leads here.</summary>
public sealed class Details : GamePart
{
    private UIItemdes? _card;

    /// <summary>A card is open. The next press closes it.</summary>
    public bool AreShown => _card is { IsDestroyed: false };

    /// <summary>Tells about a kind of item or equipment.</summary>
    public void Show(int kind)
    {
        var thing = new BpBagData { Id = kind };
        if (!thing.Describe(Tables))
            return;
        if (thing.Type == BpItemType.Equipment)
            OpenCard().ShowKind(thing, Tables.GetDataEquipment(KeyOf(kind))!);
        else
            OpenCard().ShowItem(thing, Tables.GetDataItem(KeyOf(kind))!, kind switch
            {
                Moneys.CoinItem => Game.GetUser().Coin,
                Moneys.GoldItem => Game.GetUser().Gold,
                _ => Game.Bag.Count(kind),
            });
    }

    /// <summary>Tells about a thing that the hero has or is offered. A piece of equipment is shown with its own attributes.</summary>
    public void Show(BpBagData thing)
    {
        if (Tables.GetDataEquipment(KeyOf(thing.Id)) is not { } kind || thing.Type != BpItemType.Equipment)
            Show(thing.Id);
        else
            OpenCard().ShowOwn(Game.Gear.Find(thing.Onlyid) ?? thing, kind); // the hero's piece may have changed since the given record was made
    }

    /// <summary>Tells about a kind of money, and how much the hero has.</summary>
    /// <param name="opening">When the hero can earn it, if he cannot yet.</param>
    public void Show(Money money, string opening = "")
    {
        switch (money)
        {
            case Money.Coin:
                Show(Moneys.CoinItem);
                break;
            case Money.Gold:
                Show(Moneys.GoldItem);
                break;
            default:
                OpenCard().ShowMoney(money, Game.GetUser().Of(money), opening);
                break;
        }
    }

    private UIItemdes OpenCard()
    {
        _card = Assets.Pages.Open<UIItemdes>("Itemdes", Element.Parent!);
        Element.ToFront(); // dialogs and tips stay in front of the card
        return _card;
    }
}
