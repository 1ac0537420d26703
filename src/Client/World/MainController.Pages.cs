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

    public void OnClickZhaungbei() => _menu.DuanzaoOnclick();

    public void OnClickLiangong() => _menu.SkillBtnOnClick(ArtPages.Practice, "");

    private void SeekPieces(Fight lost)
    {
        var help = Game.GearAfter(lost);
        if (help.IsInBag)
            PageOpener.Open("RoleBagandInfoScr", transform_cityMap, BpItemType.Equipment);
        else if (help.Maker is { } maker)
            Lesson.Begin(_ => () => astar.GoTo(maker));
        else
            OnClickZhaungbei();
    }

    public void OnClickJingmai() => _menu.ShowAdvisedMeridian();

    /// <summary>After a defeat: opens what the player has chosen as a help. After a contest, the way back from there leads to the contests.</summary>
    private IEnumerator Seek(Remedy remedy, Fight lost)
    {
        yield return Wait.FixedStep; // the scene must be complete before a page covers it
        switch (remedy)
        {
            case Remedy.Equipment: SeekPieces(lost); break;
            case Remedy.Arts: OnClickLiangong(); break;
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
