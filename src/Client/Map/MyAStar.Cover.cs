using System.Collections;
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

    /// <summary>In seconds. On a slow machine the sheet goes after this time, even if not every picture is there yet.</summary>
    private const float LongestWait = 3;

    private static StageElement Mask => Game.Element.Find("Mask");

    private static StageElement Sheet => Game.Element.Find("Sheet");

    /// <summary>After a fight the map is shown a moment before hero and camera are in place. The cover hides that.</summary>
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
        sheet.KillTweens(); // the hero may go on to the next map before the last sheet has faded
        sheet.Alpha = 1;
        sheet.Find<Text>("Text").Value = name;
        Game.Stage.Curtain = sheet;
    }

    /// <summary>The sheet fades when its name could be read and everything below it is ready. While it fades, the hero can already walk.</summary>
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
