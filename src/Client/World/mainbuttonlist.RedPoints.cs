using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using static Msg.Act.DailyCompeleteDataInfo.Types;

namespace Mofeng.Client.World;

/// <summary>Red points say where something waits.</summary>
public sealed partial class mainbuttonlist
{
    public void RefreshRewardBtn() => rewardbtn.Element.Active = rewardbtn.Element.Find("Image").Active = Game.RewardCount > 0;

    /// <summary>To be called when the counts of the day have come: at login, and anew at midnight.</summary>
    public void SetPracticeRedPiont()
    {
        btnPractice.Element.Child(0).Active = !Game.JusdgeDailyDOIsOver();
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
        Hook.Set(ref Game.RefreshTitle, CountAnew, listens); // stronger, he may wear or make more
        Hook.Set(ref Game.RoleBagRefresh, CountAnew, listens);
        Hook.Set(ref Game.ArtsMoved, CountAnew, listens);
        Hook.Set(ref Game.Action_RefreshMoney, CountAnew, listens);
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
        SetPracticeRedPiont(); // the counts may have come while nobody listened
        LookAtActivities(true);
        if (Game.GetfunctionIsOpen(Tower) && Game.towerInfo.Uid != Game.GetUser().Id)
            Link.Send(new C2GS { GetClimbingTowerList = new() { Uid = Game.GetUser().Id } }); // tells whether a reward waits there
    }

    private void CountAnew()
    {
        Game.SetRolepoint(false, false);
        Game.SetArtsRedpoint();
        Game.SetDuanzaoRedPoint();
        _bagIsFull.Active = Game.IsBagFull;
        LookAtMeridians();
        Point(btnPartner, Game.GetfunctionIsOpen(Friends) && Game.HasGiftWaiting);
    }

    private void ShowRolePoint() => Point(rolebtn, true);

    private void HideRolePoint() => Point(rolebtn, false);

    private void ShowSkillPoint() => Point(skillbtn, true);

    private void HideSkillPoint() => Point(skillbtn, false);

    private void ShowForgePoint() => Point(duanzaobtn, true);

    private void HideForgePoint() => Point(duanzaobtn, false);

    private void LookAtContests() => LookAtPractice(RankBtn, Contests, dailyItemType.Pvp, DataParameter.DataHeader.biwu_cnt);

    private void LookAtTrials() => LookAtPractice(shilianbtn, Trials, dailyItemType.Trial, DataParameter.DataHeader.trial_free);

    /// <summary>Every day there is a floor to be won, or the whole climb to be done again; and what was won wants to be fetched.</summary>
    private void LookAtTower() =>
        LookAtPractice(_tower, Tower, dailyItemType.Tower, DataParameter.DataHeader.tower_reset, waits: Game.TowerRewards.Count > 0);

    /// <summary>True qi that has no room left is lost.</summary>
    private void LookAtMeridians() => Point(jingmaibtn, Game.GetfunctionIsOpen(Meridians) && Game.IsTrueQiFull);

    private void LookAtActivities(bool _) => btnActivity.Element.Find("Image").Active = Game.ActivityData.Exists(Game.JudgeEventHaveCompleted);

    /// <summary>The practice menu's own point stands for those of its buttons.</summary>
    private void LookAtPractice(Button button, int function, dailyItemType kind, DataParameter.DataHeader times, bool waits = false)
    {
        var daily = Tables.GetDataParameter().GetInt(times);
        Point(button, Game.GetfunctionIsOpen(function) && (waits || Game.GetDailyDoTimes(kind) < daily));
        Point(xiuxingBtn, Array.Exists([RankBtn, shilianbtn, _tower], static one => one.Element.Find("redpoint").Active));
    }

    private void Point(Button button, bool isShown)
    {
        button.Element.Find("redpoint").Active = isShown;
        PointWhileFolded();
    }

    /// <summary>A folded menu hides its points, so it has one for all of them.</summary>
    private void PointWhileFolded() =>
        _waits.Active = !Game.showButtonList && _menu.Children.Any(static button => button.Active && button.TryFind("redpoint") is { Active: true });
}
