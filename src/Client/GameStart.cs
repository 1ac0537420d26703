using Mofeng.Client.Config;
using Mofeng.Engine.Core;

namespace Mofeng.Client;

/// <summary>The way into the game for whoever owns a stage.</summary>
public static class GameStart
{
    public static void Begin(Stage stage, GameSettings settings)
    {
        var resources = new StResource(settings, stage.Host);
        resources.Pages.Open("StGame", stage.Canvas);
        var page = resources.Pages.Open(settings.Page ?? "Gallery", stage.Canvas);
        page.Index = 0;
    }
}
