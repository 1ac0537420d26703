using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Arts;

/// <summary>
/// The page of the hero's martial arts. Its three tabs show the loadouts for his fights, his practice, and all arts of the game. The parts
/// of the page redraw themselves whenever something of that changes.
/// </summary>
public sealed partial class SkillScr : GamePart, IPageAbout<(int Page, string Art)>, IMessageObserver
{
    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Title/return")] private readonly Button _back = null!;
    [Part("yeqianlist")] private readonly Tabs _tabs = null!;
    [Part("yeqianlist/1/Image")] private readonly Element _loadoutPoint = null!;
    [Part("yeqianlist/2/Image")] private readonly Element _practicePoint = null!;
    [Part("Scroll View")] private readonly ArtList _list = null!;
    [Part("allarts")] private readonly AllArts _all = null!;
    [Part("chooseTaolu")] private readonly LoadoutPage _loadouts = null!;
    [Part("chooseLiangong")] private readonly PracticePage _practice = null!;
    [Part("chooseHandBook")] private readonly HandbookPage _handbook = null!;
    [Part("liangong")] private readonly PracticeSetup _setup = null!;
    [Part("tupoitem")] private readonly BreakthroughPage _breakthrough = null!;

    private bool _isOpen;

    /// <summary>An art whose card is opened as soon as the page is open.</summary>
    private BpSkill? _toShow;

    /// <summary>The card of the art that was tapped.</summary>
    [Part("SkillItem")]
    public ArtCard SkillItem { get; private set; } = null!;

    /// <summary>The row of the art that newcomers learn first; null when it is not in the list.</summary>
    public Element? jibendaofaobj => _list.RowOf(ArtList.FirstLesson);

    /// <summary>The loadouts are shown: only there an art can be put into one.</summary>
    public bool IsAtLoadouts => _loadouts.Element.Active;

    public void Init((int Page, string Art) about) => OpenskillPage(about.Page, about.Art);

    /// <param name="yeqian">One of <see cref="ArtPages"/>.</param>
    /// <param name="id">The art to practise; empty for none.</param>
    public void OpenskillPage(int yeqian, string id)
    {
        _isOpen = true;
        if (Game.GetUser().Taolu == 0)
            Game.Loadouts.Choose(0);
        Link.Ask(this, new C2GS { LgList = new() });
        _tabs.Chosen = yeqian is ArtPages.Practice or ArtPages.Handbook ? yeqian - 1 : 0;
        _toShow = yeqian == ArtPages.Breakthrough ? Game.Breakthroughs.Next : null;
        if (yeqian == ArtPages.Practice && id.Length > 0)
            ChooseLiangongSkill(id);
    }

    /// <param name="skillid">The art to practise; empty for none.</param>
    public void OpenLiangongPage(string skillid)
    {
        _tabs.Chosen = ArtPages.Practice - 1;
        if (skillid.Length > 0)
            ChooseLiangongSkill(skillid);
    }

    public void OnClickTupo(BpSkill skill)
    {
        if (_breakthrough.OnClickTupo(skill))
            SkillItem.Hide();
    }

    /// <summary>Sets up a practice of this art.</summary>
    public void ChooseLiangongSkill(string skillid)
    {
        if (Game.GetSkill(skillid) is { } skill && _setup.ChooseLiangongSkill(skill))
            SkillItem.Hide();
    }

    public void JoinTaoluOnclick(BpSkill skill)
    {
        SkillItem.Hide();
        _loadouts.JoinTaoluOnclick(skill);
    }

    /// <summary>Puts the art that is being placed into a place of a loadout, both counted from 0.</summary>
    public void TaoluJoinOnclick(int index, int index2) => _loadouts.TaoluJoinOnclick(index, index2);

    public void QuitTaoluOnclick(int index1, int index2)
    {
        _loadouts.QuitTaoluOnclick(index1, index2);
        SkillItem.Hide();
    }

    /// <summary>Sends the loadouts to the server. The page closes when they are saved there.</summary>
    public void quitBtnOnclick()
    {
        Game.SetArtsRedpoint();
        var loadouts = Game.Loadouts.ToSend();
        Link.Ask(this, new C2GS { ChangeTaoLu = loadouts }, about: loadouts, by: _back);
    }

    public bool Read(GS2C message)
    {
        if (!Link.IsFor(this))
            return false;
        if (message.ChangeTaoLuRet is { Result: ResultType.Success })
            Element.Destroy();
        return true;
    }

    protected override void Wake()
    {
        _title.SetBackAction(quitBtnOnclick);
        _tabs.Changed += Turn;
    }

    protected override void Enabled()
    {
        base.Enabled();
        StartRoutine(WatchPractice());
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.ArtsMoved, ShowPoints, listens);

    protected override void FirstFrame()
    {
        if (!_isOpen)
            OpenskillPage(ArtPages.Loadouts, "");
        Turn(_tabs.Chosen);
        BeginLesson();
        if (_toShow is null)
            return;
        _list.ScrollTo(_toShow);
        SkillItem.UpdateRightBySkill(_toShow);
    }

    protected override void EachFrame()
    {
        Carry();
        if (!Stage.Pointer.JustPressed || Lesson.IsPointing)
            return;
        var pressed = Stage.Pointer.LastPressed;
        if (pressed?.Name != LoadoutPage.LightName)
            _loadouts.PutOut();
        if (pressed?.IsBelow(SkillItem.Element) != true)
            SkillItem.Hide();
    }

    private void Turn(int tab)
    {
        var isHandbook = tab == ArtPages.Handbook - 1;
        _list.Element.Active = !isHandbook;
        _list.Begin();
        _all.Element.Active = isHandbook;
        _loadouts.Element.Active = tab == 0;
        _practice.Element.Active = tab == ArtPages.Practice - 1;
        _handbook.Element.Active = isHandbook;
    }

    private void ShowPoints()
    {
        _loadoutPoint.Active = Game.Loadouts.HasRoom(Game.FightsByItself); // after a defeat he is told so, and then comes to his practice
        _practicePoint.Active = Game.PracticeSeats.HasResult;
    }

    /// <summary>A practice may end while the page is open, so this looks each second.</summary>
    private IEnumerator WatchPractice()
    {
        while (true)
        {
            ShowPoints();
            yield return Wait.RealSeconds(1);
        }
    }
}
