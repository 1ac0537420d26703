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

    /// <summary>The contests. After a fight for a rank they open where that fight was begun.</summary>
    public void OnClickRank() => PageOpener.Open("Rank", transform_cityMap);

    public void OnClickTower() => PageOpener.Open("Tower", transform_cityMap);

    public void OnClickZhaungbei()
    {
        StartRoutine(OpenForge());
        Game.zhaungbei = false;
    }

    public void OnClickLiangong()
    {
        StartRoutine(Soon(() => _menu.SkillBtnOnClick(2, "")));
        Game.wuxue = false;
    }

    public void OnClickJingmai()
    {
        StartRoutine(Soon(_menu.jingmaiBtnOnClick));
        Game.jingmai = false;
    }

    /// <summary>The menu bar opens it, and wakes only with the map.</summary>
    private IEnumerator OpenForge()
    {
        yield return Wait.Until(() => Game.Openduanzaopage is not null);
        Game.Openduanzaopage?.Invoke();
    }

    /// <summary>The scene must stand before a page covers it.</summary>
    private static IEnumerator Soon(Action open)
    {
        yield return Wait.FixedStep;
        open();
    }
}
