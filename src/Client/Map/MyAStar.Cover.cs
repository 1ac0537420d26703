using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>The sheet with the map's name that lies over it while the hero arrives. While it hides the map, taps are caught as well.</summary>
public sealed partial class MyAStar
{
    private const float Reading = 0.5f, Fading = 0.5f;

    /// <summary>Seconds. A slow machine shows the map as far as it has come.</summary>
    private const float LongestWait = 3;

    private static StageElement Mask => Game.Element.Find("Mask");

    private static StageElement Sheet => Game.Element.Find("Sheet");

    /// <summary>After a fight the map is there a moment before the hero is back in his place, and the camera over him.</summary>
    protected override void Enabled()
    {
        base.Enabled();
        if (currentMap is not null && Game.Outcome is not null)
            ShowCover(currentMap.GetData(DataMap.DataHeader.NAME));
    }

    private static void ShowCover(string name)
    {
        Mask.Active = true;
        var sheet = Sheet;
        sheet.Active = true;
        sheet.KillTweens(); // he may go on before the last one is gone
        sheet.Alpha = 1;
        sheet.Find<Text>("Text").Value = name;
        Game.Stage.Curtain = sheet;
    }

    /// <summary>The sheet goes when it has been read and everything below it is there. Whoever sees the map through it can already go on.</summary>
    private static IEnumerator LiftCover()
    {
        yield return Wait.Seconds(Reading);
        var latest = Game.Stage.Clock.WallTime + LongestWait;
        yield return Wait.Until(() => Game.Stage.IsComplete || Game.Stage.Clock.WallTime > latest);
        Mask.Active = false;
        Sheet.FadeTo(0, Fading).Then(static () => Sheet.Active = false);
    }

    private static void HideCover() => Sheet.Active = Mask.Active = false;
}
