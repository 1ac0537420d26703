using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const int CoinItem = 30000, GoldItem = 30001;

    private UIItemdes? _details;

    /// <summary>A card about something stands open. The next press closes it.</summary>
    public bool ShowsDetails => _details is { IsDestroyed: false };

    /// <summary>Tells about a kind of item or equipment. Every icon that stands for one opens it.</summary>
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
                _ => CountInBag(id),
            });
    }

    /// <summary>Tells about something that the hero has or is given, a piece with its own attributes.</summary>
    public void ShowItemdes(BpBagData thing)
    {
        if (Tables.GetDataEquipment(KeyOf(thing.Id)) is not { } row || thing.Type != BpItemType.Equipment)
            ShowItemdes(thing.Id);
        else
            OpenDetails().ShowOwn(FindPiece(thing.Onlyid) ?? thing, row); // it may have changed since this record was made
    }

    /// <summary>Tells about a kind of money, and how much the hero has.</summary>
    public void ShowMoneydes(Money money)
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
                OpenDetails().ShowMoney(money, bp_user.Of(money));
                break;
        }
    }

    private UIItemdes OpenDetails()
    {
        _details = Assets.Pages.Open<UIItemdes>("Itemdes", Element.Parent!);
        Element.ToFront(); // dialogs and tips stay in front
        return _details;
    }
}
