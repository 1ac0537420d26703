using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Character;

/// <summary>
/// The hero's own page: what he wears, who he is, what he carries. It keeps the numbers of things and never their records,
/// which are new ones after a lost link.
/// </summary>
public sealed partial class RoleBagandInfoScr : Component, IMessageObserver
{
    private const int HeroSide = 0, BagSide = 1;

    /// <summary>Steps of the guide that need an open card.</summary>
    private const int LessonOfThings = 7, LessonOfPieces = 28;

    /// <summary>The step after which the guide goes on outside.</summary>
    private const int LessonOfLeaving = 46;

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("btnlist")] private readonly Tabs _sides = null!;
    [Part("Att")] private readonly HeroPage _hero = null!;
    [Part("bagUI")] private readonly Element _bag = null!;

    private static StGame Game => StGame.GetInstance();

    private static StResource Tables => StResource.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    private static BpUser User => Game.GetUser();

    /// <summary>Answers are booked, told and drawn by then: the bag has changed.</summary>
    public bool Read(GS2C message) => Link.IsFor(this);

    public void RoleInfoOnclick() => _sides.Chosen = HeroSide;

    /// <summary>Opens the bag, always with everything in it.</summary>
    public void BagOnclick() => _sides.Chosen = BagSide;

    public void quitBtnOnclick()
    {
        Game.RoleRedpoint = false;
        Game.SetRolepoint(false, false);
        Game.SetDuanzaoRedPoint();
        Element.Destroy();
        if (User.Guide == LessonOfLeaving)
            Game.yindaoJingmai?.Invoke();
    }

    protected override void Wake()
    {
        _title.SetBackAction(quitBtnOnclick);
        _sides.SetPages(_hero.Element, _bag);
        _sides.Changed += Open;
        BindBag();
        Listen(true);
        Refresh();
    }

    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed)
            CloseCards(Stage.Pointer.LastPressed);
    }

    protected override void Destroyed()
    {
        Listen(false);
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

    /// <summary>Something has changed. The side and the tab on show stay.</summary>
    private void Refresh()
    {
        HideCards();
        FillRoleequip();
        SetRedpoint();
        if (_sides.Chosen == HeroSide)
            _hero.Refresh();
        else
            FillBagData(_tabs.Chosen + 1);
    }

    private void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, Refresh, listens);

    /// <summary>A press outside closes what stands open, the two cards of a comparison together.</summary>
    private void CloseCards(Element? pressed)
    {
        if (User.Guide == LessonOfPieces)
            return;
        if (!IsIn(itematt) && !IsIn(equipatt) && !IsIn(_wornCard))
            HidePieces();
        if (!IsIn(itemPre) && User.Guide != LessonOfThings)
            itemPre.Hide();

        bool IsIn(Component card) => pressed?.IsBelow(card.Element) == true;
    }
}
