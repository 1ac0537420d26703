using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.Map;

/// <summary>The sheet with the map's name that lies over it while the hero arrives. It also takes the taps of that moment.</summary>
public sealed partial class MyAStar
{
    private const float Reading = 0.5f, Fading = 0.5f;

    private static StageElement Mask => Game.Element.Find("Mask");

    private static void ShowCover(string name)
    {
        Mask.Active = true;
        var sheet = Mask.Find("Sheet");
        sheet.Active = true;
        sheet.Alpha = 1;
        sheet.Find<Text>("Text").Value = name;
        sheet.FadeTo(0, Fading).Delay(Reading);
    }

    private static void HideCover()
    {
        Mask.Find("Sheet").Active = false;
        Mask.Active = false;
    }
}
