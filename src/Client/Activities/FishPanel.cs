using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Act;

namespace Mofeng.Client.Activities;

/// <summary>
/// Fishing: the player casts, watches the float, and pulls when it goes under. The server decides what he catches. The catch is shown in a
/// file of its own.
/// </summary>
public sealed partial class FishPanel : GamePart, IMessageObserver
{
    private const int Help = 15;

    /// <summary>Seconds for which the server still accepts a pull that comes too late.</summary>
    private const int Grace = 2;

    private const string Resting = "UI_Fishpiao_putong", Biting = "UI_Fishpiao_shanggou";

    [Part("start")] private readonly Button btnStart = null!;
    [Part("start/Text")] private readonly Text _startText = null!;
    [Part("back")] private readonly Button btnBack = null!;
    [Part("help")] private readonly Button _help = null!;
    [Part("water")] private readonly Element fishPole = null!;
    [Part("water/surface/float")] private readonly Animator fish = null!;
    [Part("water/bite")] private readonly Element _bite = null!;
    [Part("skill/level")] private readonly Text labLv = null!;
    [Part("skill/progress")] private readonly Bar progress = null!;
    [Part("skill/vigour")] private readonly Text labBaitNum = null!;

    private string mapid = "", skillID = "";

    /// <summary>Seconds from the cast until a fish bites, and until it has gone.</summary>
    private int fishTime, _lost;

    /// <summary>The line is in the water: the next press pulls it out.</summary>
    private bool _isCast;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.FishingRetFieldNumber:
                if (message.FishingRet.Result == ResultType.Success)
                    StartRoutine(StartChangeFishState());
                return true;
            case GS2C.FishingReceiptRetFieldNumber:
                TakePull(message.FishingReceiptRet);
                return true;
            case GS2C.VitalityRetFieldNumber:
                ShowVigour();
                return true;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        mapid = Game.GetUser().CurrentMapName;
        btnBack.SetClick(Element.Destroy);
        _help.SetClick(static () => Game.ShowShuoming(Help, false));
        BindCatch();
        Rest();
        if (Tables.data_Fishing.GetValueOrDefault(mapid) is { } water)
        {
            skillID = water.GetData(DataFishing.DataHeader.skill);
            var bite = ListCell.Single(water.GetData(DataFishing.DataHeader.bitesec));
            (fishTime, _lost) = (bite.Int(0), bite.Int(1));
            btnStart.SetClick(Press);
        }
        else
        {
            btnStart.Interactable = false;
            Log.Error($"There is no fish on map {mapid}");
        }

        ShowHero();
        Link.Ask(this, new C2GS { Vitality = new() });
        ShowHelpOnce();
    }

    /// <summary>Also raised when the role comes back after a lost link.</summary>
    protected override void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, ShowHero, listens);

    /// <summary>The player may pull too early: he only loses this cast.</summary>
    private void Press()
    {
        StopRoutines();
        HideCatch();
        var (water, craft) = (mapid, int.Parse(skillID));
        if (_isCast)
        {
            Rest();
            Link.Ask(this, new C2GS { FishingReceipt = new FishingReceipt { Map = water, Id = craft } }, by: btnStart);
        }
        else
        {
            Link.Ask(this, new C2GS { Fishing = new Fishing { Map = water, Id = craft } }, by: btnStart);
        }
    }

    private IEnumerator StartChangeFishState()
    {
        _isCast = fishPole.Active = true;
        _startText.Value = "收竿";
        fish.Play(Resting);
        var cast = Stage.Clock.WallTime; // the server counts real time, however fast the game runs
        yield return Wait.Until(() => Stage.Clock.WallTime >= cast + fishTime);
        fish.Play(Biting);
        _bite.Active = true;
        yield return Wait.Until(() => Stage.Clock.WallTime >= cast + _lost);
        fish.Play(Resting);
        _bite.Active = false;
        yield return Wait.Until(() => Stage.Clock.WallTime >= cast + _lost + Grace);
        Game.Tips.Show("鱼走了。收竿再来。");
    }

    private void TakePull(FishingReceiptRet pull)
    {
        ShowHero();
        if (pull is { Result: ResultType.Success, IsSuccess: true })
            Show(pull.Reward.Item);
    }

    /// <summary>Shows that the line is out of the water.</summary>
    private void Rest()
    {
        _isCast = fishPole.Active = _bite.Active = false;
        _startText.Value = "抛竿";
    }

    private void ShowHero()
    {
        SetFishLvShow();
        ShowVigour();
    }

    private void SetFishLvShow()
    {
        if (Game.GetWorkSkillByID(skillID) is not { } skill)
            return;
        var need = Tables.data_workSkillLv.GetValueOrDefault($"{skill.Level}")?.GetInt(DataWorkingSkillLv.DataHeader.exp) ?? -1;
        labLv.Value = $"等级:{skill.Level}";
        if (need < 0)
            progress.Show(1, 1, "最大");
        else
            progress.Show(skill.Exp, need);
    }

    private void ShowVigour() =>
        labBaitNum.Value = $"{Game.GetUser().Vitality}/{Tables.GetDataParameter().GetInt(DataParameter.DataHeader.huoli_max)}";

    /// <summary>Shows the help when a role fishes for the first time.</summary>
    private static void ShowHelpOnce()
    {
        var (account, role) = (Game.accountdata, $"{Game.GetUser().Id}");
        if (account is null || (account.FishIsShow ??= []).GetValueOrDefault(role))
            return;
        account.FishIsShow[role] = true;
        Game.SaveAccount();
        Game.ShowShuoming(Help, false);
    }
}
