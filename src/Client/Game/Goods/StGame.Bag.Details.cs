namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    private const int CoinItem = 30000, GoldItem = 30001;

    /// <summary>Tells about a kind of item or equipment. Every icon that stands for one opens it.</summary>
    public void ShowItemdes(int id)
    {
        var kind = new BpBagData { Id = id };
        if (!kind.Describe(Resources))
            return;
        if (kind.Type == BpItemType.Equipment)
            OpenDetails().ShowKind(kind, Resources.GetDataEquipment(KeyOf(id))!);
        else
            OpenDetails().ShowItem(kind, Resources.GetDataItem(KeyOf(id))!, id switch
            {
                CoinItem => bp_user.Coin,
                GoldItem => bp_user.Gold,
                _ => CountInBag(id),
            });
    }

    /// <summary>Tells about a piece that the hero has, by its own number.</summary>
    public void ShowEquipdes(long onlyid)
    {
        if (FindPiece(onlyid) is { } piece && Resources.GetDataEquipment(KeyOf(piece.Id)) is { } row)
            OpenDetails().ShowOwn(piece, row);
    }

    private UIItemdes OpenDetails()
    {
        var details = Resources.Pages.Open<UIItemdes>("Itemdes", Element.Parent!);
        Element.ToFront(); // dialogs and tips stay in front
        return details;
    }
}
