using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>The sheet with the map's name that lies over it while the hero arrives. It also takes the taps of that moment.</summary>
public sealed partial class MyAStar
{
    private const float Reading = 0.5f, Fading = 0.5f;

    /// <summary>Seconds. A slow machine shows the map as far as it has come.</summary>
    private const float Patience = 3;

    private static StageElement Mask => Game.Element.Find("Mask");

    /// <summary>After a fight the map is there a moment before the hero is back in his place, and the camera over him.</summary>
    protected override void Enabled()
    {
        base.Enabled();
        if (currentMap is not null && Game.lastGameScene == StGame.GameScene.Battle)
            ShowCover(currentMap.GetData(DataMap.DataHeader.NAME));
    }

    private static void ShowCover(string name)
    {
        Mask.Active = true;
        var sheet = Mask.Find("Sheet");
        sheet.Active = true;
        sheet.KillTweens(); // he may go on before the last one is gone
        sheet.Alpha = 1;
        sheet.Find<Text>("Text").Value = name;
        Game.Stage.Curtain = sheet;
    }

    /// <summary>The sheet goes when it has been read and everything below it is there.</summary>
    private static IEnumerator LiftCover()
    {
        yield return Wait.Seconds(Reading);
        var latest = Game.Stage.Clock.WallTime + Patience;
        yield return Wait.Until(() => Game.Stage.IsComplete || Game.Stage.Clock.WallTime > latest);
        Mask.Find("Sheet").FadeTo(0, Fading);
        yield return Wait.Seconds(Fading);
        HideCover();
    }

    private static void HideCover()
    {
        Mask.Find("Sheet").Active = false;
        Mask.Active = false;
    }
}
