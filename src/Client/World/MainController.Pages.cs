using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>The pages that this scene opens itself. The menu bar opens the others.</summary>
public sealed partial class MainController
{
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

    /// <summary>After a defeat: shows a better piece of equipment that is already in the bag, or else opens the forge.</summary>
    public void OnClickZhaungbei()
    {
        if (Game.CompareBagEquipToUser())
            PageOpener.Open("RoleBagandInfoScr", transform_cityMap, BpItemType.Equipment);
        else
            _menu.DuanzaoOnclick();
    }

    /// <summary>After a defeat: goes to a person who makes better gear than the hero has. The forge could only strengthen the old pieces.</summary>
    private void SeekPieces(Fight lost)
    {
        if (!Game.CompareBagEquipToUser() && Game.MakerAfter(lost) is { } maker)
            Lesson.Begin(_ => () => GoTo(maker));
        else
            OnClickZhaungbei();
    }

    /// <summary>After a defeat: goes where the settlement page has said that the hero finds better arts.</summary>
    private void SeekArts(Fight lost)
    {
        var way = astar.WayAfter(lost);
        if (way.Person is { } person)
            Lesson.Begin(_ => () => GoTo(person));
        else
            _menu.SkillBtnOnClick(way.ToPractice ? ArtPages.Practice : ArtPages.Loadouts, way.Art);
    }

    public void OnClickJingmai() => _menu.ShowAdvisedMeridian();

    /// <summary>After a defeat: opens what the player has chosen as a help. After a contest, the way back from there leads to the contests.</summary>
    private IEnumerator Seek(Remedy remedy, Fight lost)
    {
        yield return Wait.FixedStep; // the scene must be complete before a page covers it
        switch (remedy)
        {
            case Remedy.Equipment: SeekPieces(lost); break;
            case Remedy.Arts: SeekArts(lost); break;
            case Remedy.Meridians: OnClickJingmai(); break;
        }

        if (lost.Kind != FightKind.Duel)
            PageOpener.LeadBack(() => ReturnToContests(lost.Kind));
    }

    /// <summary>Opens the contests again after a fight there. Their way back leads to the menu from which the player had come.</summary>
    private void ReturnToContests(FightKind fought)
    {
        PageOpener.Open("Rank", transform_cityMap, fought);
        PageOpener.LeadBack(Game.AreContestsOfToday ? _menu.PracticeOnClick : _menu.XiuxingBtnOnclick);
    }
}
