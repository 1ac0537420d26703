using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Character;

/// <summary>
/// The hero's own page: what he wears, who he is, what he carries. It keeps the numbers of things and never their records,
/// which are new ones after a lost link.
/// </summary>
public sealed partial class RoleBagandInfoScr : GamePart, IPageAbout<BpItemType>, IMessageObserver
{
    private const int HeroSide = 0, BagSide = 1;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("btnlist")] private readonly Tabs _sides = null!;
    [Part("Att")] private readonly HeroPage _hero = null!;
    [Part("bagUI")] private readonly Element _bag = null!;

    /// <summary>Opens the card that the player looks at once more.</summary>
    private Action? _card;

    private Component[] Cards => [itematt, equipatt, _wornCard, itemPre];

    private static BpUser User => Game.GetUser();

    /// <summary>Opens the bag at the first piece that is better than what is worn, or at all that it holds.</summary>
    public void Init(BpItemType about)
    {
        BagOnclick();
        FillBagData(about == BpItemType.Equipment ? EquipmentTab : AllTab);
        if (about == BpItemType.Equipment && _better is not null)
            _cells.Element.Get<ScrollList>().ScrollTo(_better);
    }

    /// <summary>Answers are booked, told and drawn by then: the bag has changed.</summary>
    public bool Read(GS2C message) => Link.IsFor(this);

    /// <summary>Opens the bag, always with everything in it.</summary>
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

    /// <summary>Something has changed. What the player looks at stays, as long as it is there.</summary>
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

    /// <summary>A press outside closes what stands open, the two cards of a comparison together.</summary>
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
