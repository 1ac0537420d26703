using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Battle;

/// <summary>The page after a fight: what it has brought, or what would help the next time.</summary>
public sealed partial class Settlement : GamePart
{
    private const int MeridianFunction = 4;
    private const float SecondsToRead = 3, ClosedAlpha = 0.35f;

    [Part("win")] private readonly Element transfotm_win = null!;
    [Part("lose")] private readonly Element transfotm_lose = null!;
    [Part("win/jianying_shengli")] private readonly Image _winner = null!;
    [Part("lose/jianying_shibai")] private readonly Image _loser = null!;
    [Part("win/Text")] private readonly Text _wayBack = null!;
    [Part("lose/back/teacher")] private readonly Text _teacher = null!;
    [Part("lose/back/Text1")] private readonly Text _wayBackBeaten = null!;
    [Part("lose/tisheng")] private readonly Element _pieces = null!;
    [Part("lose/tisheng1")] private readonly Element _arts = null!;
    [Part("lose/tisheng2")] private readonly Element _meridians = null!;
    [Part("lose/advice")] private readonly Text _advice = null!;
    [Part("lose/tisheng/Button")] private readonly Button btn_zhuangbei = null!;
    [Part("lose/tisheng1/Button")] private readonly Button btn_wuxue = null!;
    [Part("lose/tisheng2/Button")] private readonly Button btn_jingmai = null!;

    private bool _canLeave, _hasLeft;

    /// <summary>
    /// The player can read a card about the goods on this page. If such a card was open in the last picture (_wasReading), his next press
    /// only closes the card (_closesCard) and does not leave the page.
    /// </summary>
    private bool _wasReading, _closesCard;

    public void Win()
    {
        if (!_isFilled && Game.Outcome is { HasLoot: true })
            transform_non_top.Active = transform_non_bottom.Active = false; // the server's answer comes in a moment
        else if (!_isFilled)
            FillPage(new BpItemBag());
        _winner.Picture = Assets.GetFighter(Game.HeroInFight, StResource.Standing);
        Open(transfotm_win, SoundNames.Win);
    }

    public void Lose()
    {
        _loser.Picture = Assets.GetFighter(Game.HeroInFight, "hurt");
        var lost = Game.Outcome!.Fight;
        _advice.Value = lost.Hindsight.Advise(Tables)?.Line ?? _advice.Value;
        ShowWay(_pieces, PiecesFunction, hint: Game.GearAfter(lost).Hint);
        ShowWay(_arts, null, hint: lost.Hindsight.AdviseOnArts(Game));
        ShowWay(_meridians, MeridianFunction);
        _teacher.Value = Game.Scenes.City.Get<Map.MyAStar>().TeacherAfter(lost);
        _teacher.Element.Active = _teacher.Value.Length > 0;
        Open(transfotm_lose, SoundNames.Lose);
    }

    /// <summary>
    /// A better piece in the bag, or a person who makes better ones, helps more than strengthening. Then this way is open before the forge is.
    /// </summary>
    private static int? PiecesFunction => Game.GearAfter(Game.Outcome!.Fight) is { IsInBag: false, Maker: null } ? StGame.ForgeFunction : null;

    protected override void Wake()
    {
        foreach (var key in new[] { Key.Escape, Key.Enter })
            Element.Add(new Shortcut { Key = key, Action = LeaveByKey });
        btn_zhuangbei.Clicked += () => LeaveFor(Remedy.Equipment, PiecesFunction);
        btn_wuxue.Clicked += () => LeaveFor(Remedy.Arts);
        btn_jingmai.Clicked += () => LeaveFor(Remedy.Meridians, MeridianFunction);
    }

    protected override void FirstFrame() => Link.AddObserverReceive(this);

    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed)
            _closesCard = _wasReading;
    }

    protected override void LateFrame() => _wasReading = Game.Details.AreShown;

    protected override void Destroyed() => Link.RemoveObserverReceive(this);

    private void Open(Element half, string sound)
    {
        FightSounds.End(sound);
        half.Active = true;
        if (Game.Outcome is { Fight.Kind: not FightKind.Duel })
            _wayBack.Value = _wayBackBeaten.Value = "点一下，回到排行";
        StartRoutine(SetBgonclose(half));
    }

    private IEnumerator SetBgonclose(Element half)
    {
        yield return Wait.Seconds(SecondsToRead);
        _canLeave = true;
        foreach (var ground in new[] { "Image_bg", "Image_bg1" })
            half.Find<Button>(ground).Clicked += () =>
            {
                if (!_closesCard)
                    OnClickBg();
            };
    }

    private void LeaveByKey()
    {
        if (_canLeave && !Game.Details.AreShown)
            OnClickBg();
    }

    private void OnClickBg() => Leave(Remedy.None);

    private void Leave(Remedy remedy)
    {
        if (_hasLeft)
            return;
        _hasLeft = true;
        Game.LeaveFight(remedy);
    }

    /// <param name="hint">A few words below a way that is open.</param>
    /// <inheritdoc cref="LeaveFor"/>
    private static void ShowWay(Element way, int? function, string hint = "")
    {
        var isOpen = function is not { } needed || Game.GetfunctionIsOpen(needed);
        way.Find("Button/locked").Active = !isOpen;
        way.Find("Button/Icon").Alpha = isOpen ? 1 : ClosedAlpha;
        way.Find("when").Active = !isOpen || hint.Length > 0;
        way.Find<Text>("when").Value = isOpen ? hint : Game.OpeningOf(function!.Value).Replace("”", "”\n");
    }

    /// <param name="function">What the story must have opened; null when nothing has to be.</param>
    private void LeaveFor(Remedy remedy, int? function = null)
    {
        if (function is { } needed && !Game.GetfunctionIsOpen(needed))
        {
            Game.Tips.Show("暂未开放");
            remedy = Remedy.None;
        }

        Leave(remedy);
    }
}
