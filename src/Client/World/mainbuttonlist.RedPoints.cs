using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.World;

/// <summary>Red points say where something waits that the hero can do or have now.</summary>
public sealed partial class mainbuttonlist
{
    /// <summary>Whether a trial, a contest or a visit to the hero's master is still open today. Not while he is in a trial.</summary>
    public bool HasWorkToday => WhyNoTrial is null && (!Game.JusdgeDailyDOIsOver() || (Game.MasterToGreet is { } master && Reaches(master)));

    /// <summary>The button is shown while there are letters. Its red point is not, if none of them has room in the bag.</summary>
    public void RefreshRewardBtn()
    {
        rewardbtn.Element.Active = Game.Letters.Waiting > 0;
        rewardbtn.Element.Find("Image").Active = Game.Letters.HasOneToClaim;
    }

    /// <summary>To be called when the counts of the day have come: at login, and anew at midnight.</summary>
    public void SetPracticeRedPiont()
    {
        btnPractice.Element.Child(0).Active = HasWorkToday;
        LookAtContests();
        LookAtTrials();
        LookAtTower();
    }

    private void ListenToGame(bool listens)
    {
        ListenToLessons(listens);
        Hook.Set(ref Game.ShowRedpoint, ShowRolePoint, listens);
        Hook.Set(ref Game.HideRedpoint, HideRolePoint, listens);
        Hook.Set(ref Game.ShowSkillredpoint, ShowSkillPoint, listens);
        Hook.Set(ref Game.HideSkillredpoint, HideSkillPoint, listens);
        Hook.Set(ref Game.DuanzaoRedPoint, ShowForgePoint, listens);
        Hook.Set(ref Game.HideDuanzaoRedPoint, HideForgePoint, listens);
        Hook.Set(ref Game.RankRedpoint, LookAtContests, listens);
        Hook.Set(ref Game.ShilianRedpoint, LookAtTrials, listens);
        Hook.Set(ref Game.RefreshTitle, CountAnew, listens); // with higher attributes the hero may be able to wear or make more
        Hook.Set(ref Game.RoleBagRefresh, CountAnew, listens);
        Hook.Set(ref Game.ArtsMoved, CountAnew, listens);
        Hook.Set(ref Game.Action_RefreshMoney, CountAnew, listens);
        Hook.Set(ref Game.CompanionsTold, CountAnew, listens);
        Hook.Set(ref Game.OnPraticeIRefesh, SetPracticeRedPiont, listens);
        Hook.Set(ref Game.OnActiveRefesh, LookAtActivities, listens);
        Hook.Set(ref Game.SetFunctionUnlock, Unlock, listens);
        Hook.Set(ref Game.Openduanzaopage, DuanzaoOnclick, listens);
        Hook.Set(ref Game.OpenShop, ShopOnClick, listens);
        Hook.Set(ref Game.OpenBuyCoinPage, BuyCoinOnclick, listens);
    }

    private void ShowWhatWaits()
    {
        CountAnew();
        AskWhatWaits();
    }

    /// <summary>Asks the server for what the game does not know itself.</summary>
    private static void AskWhatWaits()
    {
        if (Game.GetfunctionIsOpen(Meridians))
            Game.Meridians.AskForTrueQi();
        if (Game.GetfunctionIsOpen(Friends))
            Game.Friends.AskForCompanions();
        if (Game.GetfunctionIsOpen(Tower) && Game.TowerClimb.Standing.Uid != Game.GetUser().Id)
            Link.Send(new C2GS { GetClimbingTowerList = new() { Uid = Game.GetUser().Id } }); // tells whether a reward waits there
    }

    private void CountAnew()
    {
        Game.SetRolepoint(false, false);
        Game.SetArtsRedpoint();
        Game.SetDuanzaoRedPoint();
        _bagIsFull.Active = Game.Bag.IsFull;
        Point(jingmaibtn, Game.GetfunctionIsOpen(Meridians) && Game.Meridians.IsTrueQiWasted);
        Point(btnPartner, Game.GetfunctionIsOpen(Friends) && Game.Friends.Partners.Any(Game.Friends.HasSomething));
        RefreshRewardBtn();
        LookAtActivities(true);
        SetPracticeRedPiont();
    }

    /// <summary>A practice ends by time alone, without a message. So this looks each second whether one has ended.</summary>
    private IEnumerator WatchPractice()
    {
        for (var wasOver = Game.PracticeSeats.HasResult; ;)
        {
            yield return Wait.RealSeconds(1);
            if (Game.PracticeSeats.HasResult == wasOver)
                continue;
            wasOver = !wasOver;
            Game.SetArtsRedpoint();
        }
    }

    private void ShowRolePoint() => Point(rolebtn, true);

    private void HideRolePoint() => Point(rolebtn, false);

    private void ShowSkillPoint() => Point(skillbtn, true);

    private void HideSkillPoint() => Point(skillbtn, false);

    private void ShowForgePoint() => Point(duanzaobtn, true);

    private void HideForgePoint() => Point(duanzaobtn, false);

    private void LookAtContests() => LookAtPractice(RankBtn, Contests, dailyItemType.Pvp, DataParameter.DataHeader.biwu_cnt);

    private void LookAtTrials() =>
        LookAtPractice(shilianbtn, Trials, dailyItemType.Trial, DataParameter.DataHeader.trial_free, isAllowed: WhyNoTrial is null);

    /// <summary>A red point for the tower: the hero can still begin it anew today, or a reward of it has not been fetched.</summary>
    private void LookAtTower() =>
        LookAtPractice(_tower, Tower, dailyItemType.Tower, DataParameter.DataHeader.tower_reset, waits: Game.TowerClimb.HasGift);

    private void LookAtActivities(bool _) => btnActivity.Element.Find("Image").Active = Game.HasActivityWaiting;

    /// <summary>Sets the red point of one button in the practice menu. The menu's own point is shown if any of its buttons has one.</summary>
    private void LookAtPractice(Button button, int function, dailyItemType kind, DataParameter.DataHeader times, bool waits = false, bool isAllowed = true)
    {
        var daily = Tables.GetDataParameter().GetInt(times);
        Point(button, isAllowed && Game.GetfunctionIsOpen(function) && (waits || Game.GetDailyDoTimes(kind) < daily));
        Point(xiuxingBtn, WhyNoPractice is null && Array.Exists([RankBtn, shilianbtn, _tower], static one => one.Element.Find("redpoint").Active));
    }

    private void Point(Button button, bool isShown)
    {
        button.Element.Find("redpoint").Active = isShown;
        PointWhileFolded();
    }

    /// <summary>While the menu is folded, its red points cannot be seen. One point beside it stands for all of them.</summary>
    private void PointWhileFolded() =>
        _waits.Active = !Game.showButtonList && _menu.Children.Any(static button => button.Active && button.TryFind("redpoint") is { Active: true });
}
