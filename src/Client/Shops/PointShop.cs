using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Shops;

/// <summary>
/// A shop for points that the hero wins in fights. It asks before each sale, and sells one pack at a time. The tower and the contests have
/// one each, with a class of its own.
/// </summary>
public abstract class PointShop : GamePart, IMessageObserver
{
    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("panel/goods")] private readonly Rows _goods = null!;

    private readonly List<DiamondGoods> _shelf = [];

    protected abstract Money Points { get; }

    public bool Read(GS2C message)
    {
        if (message.Field is GS2C.OnDayChangeFieldNumber or GS2C.ClientDataFieldNumber)
            AskForList(); // on a new day the shop is full again
        return ReadAnswer(message);
    }

    public void ClosePage() => Element.Destroy();

    /// <summary>Whether the message was an answer to this shop: its list or a sale.</summary>
    protected abstract bool ReadAnswer(GS2C message);

    protected abstract void AskForList();

    protected abstract C2GS Purchase(DiamondGoods goods);

    /// <summary>What the player still has to reach before he can buy this; null when he can.</summary>
    protected abstract string? Missing(DiamondGoods goods);

    protected override void Wake()
    {
        _title.SetBackAction(ClosePage);
        _title.RefeshOtherHuobi(0, 0, Points == Money.Yongqi ? 1 : 0, Points == Money.Jingji ? 1 : 0);
        AskForList();
    }

    protected void Fill(IEnumerable<DiamondGoods> goods)
    {
        _shelf.Clear();
        _shelf.AddRange(goods.Select(static row => row.Clone()).OrderBy(static row => row.Id));
        FillPage();
    }

    /// <summary>Counts a sale. The server tells how many things were bought, and the shelf counts packs of them.</summary>
    protected void TakeFromShelf(DiamondGoods bought, int units)
    {
        foreach (var goods in _shelf.Where(goods => goods.Id == bought.Id && goods.Sellnum != -1))
            goods.Sellnum -= units / Math.Max(1, bought.Num);
        FillPage();
    }

    private void FillPage() => _goods.Show(_shelf, (GoodsCard card, DiamondGoods goods) =>
    {
        card.Show(goods, Points, () => BuyOnclick(card, goods));
        card.IsOnSale = goods.Sellnum != 0;
        if (Missing(goods) is { } condition)
            card.Lock(condition);
    });

    private void BuyOnclick(GoodsCard card, DiamondGoods goods) =>
        Game.Ask("是否购买当前物品？", "确认", "取消", () => Link.Ask(this, Purchase(goods), by: card.Button));
}
