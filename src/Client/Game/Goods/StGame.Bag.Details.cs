using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const int CoinItem = 30000, GoldItem = 30001;

    private UIItemdes? _details;

    /// <summary>A card about a thing is open. The next press closes it.</summary>
    public bool ShowsDetails => _details is { IsDestroyed: false };

    /// <summary>Opens a card about a kind of item or equipment. A press on any icon of a thing leads here.</summary>
    public void ShowItemdes(int id)
    {
        var kind = new BpBagData { Id = id };
        if (!kind.Describe(Tables))
            return;
        if (kind.Type == BpItemType.Equipment)
            OpenDetails().ShowKind(kind, Tables.GetDataEquipment(KeyOf(id))!);
        else
            OpenDetails().ShowItem(kind, Tables.GetDataItem(KeyOf(id))!, id switch
            {
                CoinItem => bp_user.Coin,
                GoldItem => bp_user.Gold,
                _ => Bag.Count(id),
            });
    }

    /// <summary>Opens a card about a thing that the hero has or is offered. A piece of equipment is shown with its own attributes.</summary>
    public void ShowItemdes(BpBagData thing)
    {
        if (Tables.GetDataEquipment(KeyOf(thing.Id)) is not { } row || thing.Type != BpItemType.Equipment)
            ShowItemdes(thing.Id);
        else
            OpenDetails().ShowOwn(Gear.Find(thing.Onlyid) ?? thing, row); // the hero's piece may have changed since the given record was made
    }

    /// <summary>Opens a card about a kind of money, and how much the hero has.</summary>
    /// <param name="opening">When the hero can earn it, if he cannot yet.</param>
    public void ShowMoneydes(Money money, string opening = "")
    {
        switch (money)
        {
            case Money.Coin:
                ShowItemdes(CoinItem);
                break;
            case Money.Gold:
                ShowItemdes(GoldItem);
                break;
            default:
                OpenDetails().ShowMoney(money, bp_user.Of(money), opening);
                break;
        }
    }

    private UIItemdes OpenDetails()
    {
        _details = Assets.Pages.Open<UIItemdes>("Itemdes", Element.Parent!);
        Element.ToFront(); // dialogs and tips stay in front of the card
        return _details;
    }
}
