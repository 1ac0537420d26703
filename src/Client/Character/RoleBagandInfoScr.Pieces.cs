using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Msg.Bag;

namespace Mofeng.Client.Character;

/// <summary>Equipment: what the hero wears, what could replace it, and how he changes it.</summary>
public sealed partial class RoleBagandInfoScr
{
    private const int StrengthenPage = 1, RerollPage = 2;

    /// <summary>As pale as other buttons that only tell when they will open.</summary>
    private const float ClosedAlpha = 0.5f;

    [Part("roleInfo/figure")] private readonly Image _figure = null!;
    [Part("roleInfo/equippart")] private readonly Element _places = null!;

    [Part("worn")] private readonly PieceCard _wornCard = null!;

    [field: Part("item")]
    public PieceCard itematt { get; } = null!;

    [field: Part("equip")]
    public PieceCard equipatt { get; } = null!;

    /// <summary>Shows a card for a piece from the bag, and one for what the hero wears in its place.</summary>
    public void bagEquipOnclick(long index)
    {
        if (Game.GetBagData($"{index}") is not { } piece)
            return;
        HideCards();
        _card = () => bagEquipOnclick(index);
        var worn = WornAt(piece.Position);
        itematt.ShowInBag(piece, worn);
        if (worn is not null)
            equipatt.ShowRival(worn);
        itematt.Wear.SetClick(() => WearEquip(index));
        itematt.Sell.SetClick(() => ThrowItem(index, 1));
        itematt.TakeApart.SetClick(() => Fenjieone(index));
        BindForge(itematt, index);
    }

    public void WearEquip(long index)
    {
        if (Game.GetBagData($"{index}") is not { } piece || Tables.GetDataEquipment($"{piece.Id}") is not { } row)
            return;
        if (!Piece.CanWear(row, User.Attributes))
        {
            Game.Tips.Show("属性不满足，无法穿戴！");
            foreach (var source in GearDemand.Sources(row)) // the card has no room for these lines beside all attributes that a piece may have
                Game.Tips.Show(source);
            return;
        }

        Change(new ChangeEquipment { OnlyId = index, ChangeOnlyId = WornAt(piece.Position)?.Onlyid ?? 0 }, itematt.Wear);
        music.Play(music.soundeffect.wearequip);
    }

    private void equipOnclick(long index)
    {
        if (User.Item.FirstOrDefault(worn => worn.Onlyid == index) is not { } piece)
            return;
        HideCards();
        _card = () => equipOnclick(index);
        _wornCard.ShowWorn(piece);
        _wornCard.TakeOff.SetClick(() => Change(new ChangeEquipment { OnlyId = index, IsTakeOff = true }, _wornCard.TakeOff));
        BindForge(_wornCard, index);
    }

    private void Change(ChangeEquipment change, Button by)
    {
        Link.Ask(this, new C2GS { ChangeEquipment = change }, by: by);
        HideCards();
    }

    private void FillRoleequip()
    {
        _figure.Picture = Assets.GetNPCBody($"{User.HeadIcon}");
        if (_wanted is { } wanted && WornAt(wanted) is not null)
            _wanted = null; // the hero wears a piece there now
        foreach (var (place, element) in _places.Children.Index())
        {
            var cell = element.Get<Thing>();
            var worn = WornAt((BpPosition)(place + 1));
            element.Find("part").Active = worn is null;
            element.Find("strengthen").Active = worn is not null && Game.Smithy.CanStrengthen(worn);
            if (worn is null)
            {
                cell.Clear();
                cell.SetClick(() => ShowPiecesFor((BpPosition)(place + 1)));
                continue;
            }

            var key = worn.Onlyid;
            cell.Show(worn);
            cell.SetClick(() => equipOnclick(key));
        }
    }

    /// <summary>The player has pressed an empty place of the equipment: the bag opens, with the pieces for this place in front.</summary>
    private void ShowPiecesFor(BpPosition position)
    {
        if (!Game.GetBagData().Values.Any(piece => Fits(piece, position)))
        {
            Game.Tips.Show("包里没有合适的，找人做一件吧。");
            return;
        }

        BagOnclick();
        _wanted = position;
        FillBagData(EquipmentTab);
        _cells.ToTop();
    }

    private static bool Fits(BpBagData thing, BpPosition? position) => thing.Type == BpItemType.Equipment && thing.Id > 0 && thing.Position == position;

    /// <summary>The player has come back from the forge, and sees the piece again that he took there.</summary>
    private void LookAgainAt(long piece, int tab)
    {
        if (tab >= 0)
        {
            BagOnclick();
            FillBagData(tab + 1);
        }

        if (User.Item.Any(worn => worn.Onlyid == piece))
            equipOnclick(piece);
        else
            bagEquipOnclick(piece);
    }

    /// <summary>The buttons that lead to the forge. It opens with this very piece, whether the hero wears it or not.</summary>
    private void BindForge(PieceCard card, long piece)
    {
        card.Strengthen.Element.Alpha = card.Reroll.Element.Alpha = Game.GetfunctionIsOpen(StGame.ForgeFunction) ? 1 : ClosedAlpha;
        card.Strengthen.SetClick(() => OpenForge(StrengthenPage, piece));
        card.Reroll.SetClick(() => OpenForge(RerollPage, piece));
    }

    private void OpenForge(int page, long piece)
    {
        if (!Game.GetfunctionIsOpen(StGame.ForgeFunction))
        {
            Game.TellClosed(StGame.ForgeFunction);
            return;
        }

        Game.duanzaoid = page;
        Game.duanzaoitemid = piece;
        Game.Openduanzaopage?.Invoke();
        var (layer, tab) = (Element.Parent!, _sides.Chosen == BagSide ? _tabs.Chosen : -1);
        PageOpener.LeadBack(() => PageOpener.Open(nameof(RoleBagandInfoScr), layer)?.Get<RoleBagandInfoScr>().LookAgainAt(piece, tab));
        quitBtnOnclick();
    }

    private static BpBagData? WornAt(BpPosition position) => User.Item.LastOrDefault(worn => worn.Position == position);
}
