using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>The pages that this scene opens itself. The menu bar opens the others.</summary>
public sealed partial class MainController
{
    private const int Loadouts = 1, Practice = 2;

    [Part("CityMap/Buttons")] private readonly mainbuttonlist _menu = null!;

    public void OnClickSetting()
    {
        Log.Info("点击设置");
        if (PageOpener.Open("Shezhi", Element)?.Get<Shezhi>() is not { } settings)
            return;
        settings.mainController = this;
        settings.Init();
    }

    public void OnClickBoard(DataMapEvent mapevent)
    {
        Log.Info("点击告示板");
        PageOpener.Open("Board", Element, mapevent);
    }

    /// <summary>Opens the task log at a task.</summary>
    public void NoteBtnOnClick(int taskid) => PageOpener.Open("Task", Element, taskid);

    /// <summary>The contests. After a fight for a rank they open where that fight was begun.</summary>
    public void OnClickRank() => PageOpener.Open("Rank", transform_cityMap);

    public void OnClickTower() => PageOpener.Open("Tower", transform_cityMap);

    /// <summary>After a defeat: a better piece that he has already, else the forge.</summary>
    public void OnClickZhaungbei()
    {
        OpenAfterDefeat(Game.CompareBagEquipToUser()
            ? () => PageOpener.Open("RoleBagandInfoScr", transform_cityMap, BpItemType.Equipment)
            : _menu.DuanzaoOnclick);
        Game.zhaungbei = false;
    }

    /// <summary>After a defeat: what helps at once, else what helps tomorrow.</summary>
    public void OnClickLiangong()
    {
        OpenAfterDefeat(() => _menu.SkillBtnOnClick(Game.HasRoomForArt || !Game.HasRoomToPractise ? Loadouts : Practice, ""));
        Game.wuxue = false;
    }

    public void OnClickJingmai()
    {
        OpenAfterDefeat(_menu.jingmaiBtnOnClick);
        Game.jingmai = false;
    }

    /// <summary>The way back from there leads to where he can try again.</summary>
    private void OpenAfterDefeat(Action open) => StartRoutine(Soon(open, (Game.Tower, Game.rank)));

    /// <summary>The scene must stand before a page covers it.</summary>
    private IEnumerator Soon(Action open, (bool Tower, bool Rank) contest)
    {
        yield return Wait.FixedStep;
        open();
        if (contest != default)
            PageOpener.LeadBack(() => ReturnTo(contest));
    }

    /// <summary>After a fight the way back leads where it led before.</summary>
    private void ReturnToContests()
    {
        OnClickRank();
        PageOpener.LeadBack(Game.AreContestsOfToday ? _menu.PracticeOnClick : _menu.XiuxingBtnOnclick);
    }

    /// <summary>The contests read while they wake where they are to open.</summary>
    private void ReturnTo((bool Tower, bool Rank) contest)
    {
        (Game.Tower, Game.rank) = contest;
        ReturnToContests();
        (Game.Tower, Game.rank) = (false, false);
    }
}
