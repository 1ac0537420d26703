using Mofeng.Client.Config;
using Mofeng.Engine.Core;

namespace Mofeng.Client;

/// <summary>The way into the game for whoever owns a stage.</summary>
public static class GameStart
{
    /// <summary>Starts the game, or shows a single page when the settings name one.</summary>
    public static void Begin(Stage stage, GameSettings settings)
    {
        var resources = new StResource(settings, stage.Host);
        if (settings.Page is null) resources.AskService();
        stage.Animations.Pictures = resources.Pages.Picture;
        stage.Animations.Add(resources.Pages.Animations);
        resources.Pages.Open("StGame", stage.Canvas);
        if (settings.Page is { } page) resources.Pages.Open(page, stage.Canvas).Index = 0;
    }
}
