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

    public void OnClickRank() => PageOpener.Open("Rank", transform_cityMap);

    public void OnClickTower() => PageOpener.Open("Tower", transform_cityMap);

    /// <summary>After a defeat: a better piece that the hero has already, else the forge.</summary>
    public void OnClickZhaungbei()
    {
        if (Game.CompareBagEquipToUser())
            PageOpener.Open("RoleBagandInfoScr", transform_cityMap, BpItemType.Equipment);
        else
            _menu.DuanzaoOnclick();
    }

    /// <summary>Somebody who makes better pieces than the hero has comes before the forge, which would only strengthen the old ones.</summary>
    private void SeekPieces(Fight lost)
    {
        if (!Game.CompareBagEquipToUser() && Game.MakerAfter(lost) is { } maker)
            Lesson.Begin(_ => () => GoTo(maker));
        else
            OnClickZhaungbei();
    }

    /// <summary>What the page after the defeat has promised below this way.</summary>
    private void SeekArts(Fight lost)
    {
        var way = astar.WayAfter(lost);
        if (way.Person is { } person)
            Lesson.Begin(_ => () => GoTo(person));
        else
            _menu.SkillBtnOnClick(way.ToPractice ? Practice : Loadouts, way.Art);
    }

    public void OnClickJingmai() => _menu.ShowAdvisedMeridian();

    /// <summary>Opens what is to help after a defeat. The way back from there leads to where the hero can try again.</summary>
    private IEnumerator Seek(Remedy remedy, Fight lost)
    {
        yield return Wait.FixedStep; // the scene must stand before a page covers it
        switch (remedy)
        {
            case Remedy.Equipment: SeekPieces(lost); break;
            case Remedy.Arts: SeekArts(lost); break;
            case Remedy.Meridians: OnClickJingmai(); break;
        }

        if (lost.Kind != FightKind.Duel)
            PageOpener.LeadBack(() => ReturnToContests(lost.Kind));
    }

    /// <summary>The contests open where the fight was begun, and the way back from them leads where it led before.</summary>
    private void ReturnToContests(FightKind fought)
    {
        PageOpener.Open("Rank", transform_cityMap, fought);
        PageOpener.LeadBack(Game.AreContestsOfToday ? _menu.PracticeOnClick : _menu.XiuxingBtnOnclick);
    }
}
