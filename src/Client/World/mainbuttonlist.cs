using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.World;

/// <summary>
/// The menu bar: a button for every function of the game. This file unfolds it and opens its pages; what is still locked
/// and where something waits stand in files of their own.
/// </summary>
public sealed partial class mainbuttonlist : GamePart, IMenu
{
    private const float TurnTime = 0.5f, FoldedTurn = 45;

    /// <summary>Unfolds the buttons.</summary>
    [Part("ReturnCamp")] public readonly Toggle toggle = null!;

    [Part("Btns/horizontalBtns/btn_note")] public readonly Button btn_note = null!;

    [Part("waits")] private readonly Element _waits = null!;
    [Part("Btns")] private readonly Element transform_btns = null!;
    [Part("Btns/horizontalBtns")] private readonly Element _menu = null!;
    [Part("Btns/btn_world")] private readonly Button worldbtn = null!;
    [Part("Btns/horizontalBtns/btn_char")] private readonly Button rolebtn = null!;
    [Part("Btns/horizontalBtns/btn_char/full")] private readonly Element _bagIsFull = null!;
    [Part("Btns/horizontalBtns/btn_skill")] private readonly Button skillbtn = null!;
    [Part("Btns/horizontalBtns/btn_jingmai")] private readonly Button jingmaibtn = null!;
    [Part("Btns/horizontalBtns/btn_duanzao")] private readonly Button duanzaobtn = null!;
    [Part("Btns/horizontalBtns/btn_partner")] private readonly Button btnPartner = null!;
    [Part("Btns/horizontalBtns/btn_xiuxing")] private readonly Button xiuxingBtn = null!;
    [Part("Btns/horizontalBtns/btn_life")] private readonly Button LifeBtn = null!;
    [Part("Btns/horizontalBtns/btn_shop")] private readonly Button shopbtn = null!;
    [Part("btn_active")] private readonly Button btnActivity = null!;
    [Part("btn_practice")] private readonly Button btnPractice = null!;
    [Part("btn_reward")] private readonly Button rewardbtn = null!;

    private MainController _scene = null!;
    private Element ObjXiuxing = null!;
    private Button RankBtn = null!, shilianbtn = null!, _tower = null!;

    /// <summary>Pages lie over the city map, beside the bar.</summary>
    private Element Layer => Element.Parent!;

    /// <param name="page">1 the loadouts, 2 the practice of a martial art, 3 the handbook, 4 the art that breaks through next.</param>
    /// <param name="id">The martial art to put into a set, or to practise.</param>
    public void SkillBtnOnClick(int page, string id) => PageOpener.Open("SkillScr", Layer, (page, id));

    public void RoleBtnOnClick() => PageOpener.Open("RoleBagandInfoScr", Layer);

    public void jingmaiBtnOnClick() => PageOpener.Open("jingmaiscr", Layer);

    public void ShowAdvisedMeridian() => PageOpener.Open("jingmaiscr", Layer, Game.Meridians.Advised);

    public void DuanzaoOnclick() => PageOpener.Open("ComposePage", Layer);

    public void PartnerOnClick() => PageOpener.Open("PartnerPanel", Layer);

    public void ShopOnClick() => PageOpener.Open("ShopScr", Layer);

    public void BuyCoinOnclick() => PageOpener.Open("BuyCoinscr", Layer);

    public void RewardBtnOnClick() => PageOpener.Open("RewardCenterSrc", Layer);

    public void ActivityOnClick() => PageOpener.Open<IMenu>("ActivePanel", Layer, this);

    public void LifeBtnOnClick() => PageOpener.Open("Workskillpagescr", Layer);

    public void PracticeOnClick() => PageOpener.Open<IMenu>("PracticePanel", Layer, this);

    public void CreatPrestigePanel() => PageOpener.Open("PrestigePanel", Layer);

    public void RankOnclick()
    {
        Game.AreContestsOfToday = true;
        _scene.OnClickRank();
    }

    public void TowerOnclick()
    {
        if (!Game.GetfunctionIsOpen(Tower))
        {
            Game.TellClosed(Tower);
            return;
        }

        Game.AreContestsOfToday = false;
        _scene.OnClickTower();
        LeavePractice();
    }

    public void ShilianBtnOnClick()
    {
        if (WhyNoTrial is { } obstacle)
        {
            Game.Tips.Show(obstacle);
        }
        else
        {
            PageOpener.Open("Shilian", Layer);
            LeavePractice();
        }

        ObjXiuxing.Active = false;
    }

    /// <summary>A page is opened from the practice menu. The menu closes, and the page's way back opens it again.</summary>
    private void LeavePractice()
    {
        if (ObjXiuxing.Active)
            PageOpener.LeadBack(XiuxingBtnOnclick);
        ObjXiuxing.Active = false;
    }

    /// <summary>Opens the menu of contests, trials and the tower.</summary>
    public void XiuxingBtnOnclick()
    {
        if (WhyNoPractice is { } obstacle)
        {
            Game.Tips.Show(obstacle);
            return;
        }

        ObjXiuxing.Active = true;
        ObjXiuxing.ToFront();
        var title = ObjXiuxing.Find<PageTitle>("Title");
        title.SetBackAction(() => ObjXiuxing.Active = false);
        title.RefeshOtherHuobi(0, 0, 0, 0);
    }

    protected override void Wake()
    {
        _scene = Element.GetInParents<MainController>()!;
        ObjXiuxing = Layer.Find("objxiuxing");
        MapGate.CloseWhileShown(ObjXiuxing);
        RankBtn = ObjXiuxing.Find<Button>("btn_rank");
        shilianbtn = ObjXiuxing.Find<Button>("btn_shilian");
        _tower = ObjXiuxing.Find<Button>("btn_tower");
        _tower.SetClick(TowerOnclick);
        rolebtn.SetClick(RoleBtnOnClick);
        skillbtn.SetClick(() => SkillBtnOnClick(ArtPages.Loadouts, ""));
        rewardbtn.SetClick(RewardBtnOnClick);
        btnActivity.SetClick(ActivityOnClick);
        btnPractice.SetClick(PracticeOnClick);
        LifeBtn.SetClick(LifeBtnOnClick);
        toggle.Changed += Fold;
        Element.Find<Button>("caption").SetClick(() => toggle.On = !toggle.On);
        LockAll();
    }

    protected override void Enabled()
    {
        ObjXiuxing.Active = false;
        RefreshRewardBtn();
        toggle.On = Game.showButtonList;
        Unlock();
        ShowFolded();
        StartRoutine(WatchPractice());
    }

    protected override void FirstFrame()
    {
        ListenToGame(true);
        ShowWhatWaits();
    }

    protected override void Destroyed() => ListenToGame(false);

    private void Fold(bool isOpen)
    {
        Game.showButtonList = isOpen;
        if (isOpen)
            Game.SetArtsRedpoint();
        ShowFolded();
    }

    private void ShowFolded()
    {
        transform_btns.Active = Game.showButtonList;
        toggle.Element.Get<Shortcut>().Action = Game.showButtonList ? () => toggle.On = false : null;
        if (Game.showButtonList)
            PreparePages();
        PointWhileFolded();
        toggle.Element.TurnTo(Game.showButtonList ? 0 : FoldedTurn, TurnTime);
    }

    /// <summary>
    /// Unpacks pictures that the pages behind these buttons show at once. One icon of an art and one of a thing are enough: all icons of a
    /// kind share a texture.
    /// </summary>
    private static void PreparePages()
    {
        foreach (var picture in new[] { Assets.Pages.Picture("page"), Assets.GetSkillIcon(Lesson.FirstArt), Assets.GetItemIcon(Lesson.FirstPill) })
            Game.Stage.Expect(picture);
    }

    /// <summary>Why the hero cannot begin a trial where he is; null if he can.</summary>
    private static string? WhyNoTrial => KindOfPlace() switch
    {
        NodeType.ShiLian => "正在试炼中！",
        NodeType.Instance => "副本中，无法参与试炼！",
        _ => null,
    };

    /// <inheritdoc cref="WhyNoTrial"/>
    private static string? WhyNoPractice => KindOfPlace() == NodeType.Instance ? "副本中，无法进行修行！" : null;

    private static NodeType KindOfPlace() => Game.KindOfPlace(Game.GetUser().Guanka);
}
