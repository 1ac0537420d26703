using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Character;

/// <summary>
/// The hero's own page: what he wears, who he is, and his bag. It remembers things by their ids and never by their records, since after a
/// lost link the game has new records.
/// </summary>
public sealed partial class RoleBagandInfoScr : GamePart, IPageAbout<BpItemType>, IMessageObserver
{
    private const int HeroSide = 0, BagSide = 1;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("btnlist")] private readonly Tabs _sides = null!;
    [Part("Att")] private readonly HeroPage _hero = null!;
    [Part("bagUI")] private readonly Element _bag = null!;

    /// <summary>Opens the card again that the player is reading; null when none is open.</summary>
    private Action? _card;

    private Component[] Cards => [itematt, equipatt, _wornCard, itemPre];

    private static BpUser User => Game.GetUser();

    /// <summary>Opens the bag: at the first piece that is better than what the hero wears, or with everything in it.</summary>
    public void Init(BpItemType about)
    {
        BagOnclick();
        FillBagData(about == BpItemType.Equipment ? EquipmentTab : AllTab);
        if (about == BpItemType.Equipment && _better is not null)
            _cells.Element.Get<ScrollList>().ScrollTo(_better);
    }

    /// <summary>The game has booked the answer, and the changed bag has redrawn the page already.</summary>
    public bool Read(GS2C message) => Link.IsFor(this);

    /// <summary>Turns to the bag, always to the tab with everything in it.</summary>
    public void BagOnclick() => _sides.Chosen = BagSide;

    public void quitBtnOnclick()
    {
        Game.RoleRedpoint = false;
        Game.SetRolepoint(false, false);
        Game.SetDuanzaoRedPoint();
        Element.Destroy();
        if (User.Guide == Lesson.ManualIsRead)
            Lesson.Begin(static game => game.yindaoJingmai);
    }

    protected override void Wake()
    {
        _title.SetBackAction(quitBtnOnclick);
        _sides.SetPages(_hero.Element, _bag);
        _sides.Changed += Open;
        BindBag();
        foreach (var card in Cards)
            card.Element.Get<Shortcut>().Action = HideCards;
        Refresh();
    }

    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed)
            CloseCards(Stage.Pointer.LastPressed);
    }

    protected override void Destroyed()
    {
        Game.RefreshMoney();
    }

    private void Open(int side)
    {
        HideCards();
        if (side == HeroSide)
            _hero.Open();
        else
            FillBagData(AllTab);
    }

    /// <summary>Something of the hero has changed. The card that the player is reading stays open as long as its thing is there.</summary>
    private void Refresh()
    {
        var card = _card;
        HideCards();
        FillRoleequip();
        SetRedpoint();
        if (_sides.Chosen == HeroSide)
            _hero.Refresh();
        else
            FillBagData(_tabs.Chosen + 1);
        card?.Invoke();
        BeginLesson();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, Refresh, listens);

    /// <summary>A press outside closes the open card, or both cards of a comparison.</summary>
    private void CloseCards(Element? pressed)
    {
        if (!Lesson.IsPointing && !Game.notice.IsAsking && !Cards.Any(card => pressed?.IsBelow(card.Element) == true))
            HideCards();
    }

    private void HideCards()
    {
        _card = null;
        foreach (var card in Cards)
            card.Element.Active = false;
    }
}
