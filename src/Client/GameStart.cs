using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Core;

namespace Mofeng.Client;

/// <summary>Starts and ends the game on a stage. Called by the program that owns the stage, and by tests.</summary>
public static class GameStart
{
    /// <summary>Starts the game, or shows a single page when the settings name one.</summary>
    public static void Begin(Stage stage, GameSettings settings)
    {
        // Usually the game copies files into the player's folder at its start. A single page is shown without that, so it reads them in the package.
        if (settings.Page is not null)
            settings = settings with { DataFolder = settings.PackageFolder };
        var resources = new StResource(settings, stage.Host);
        if (settings.Page is null)
            resources.AskService();
        else
            resources.LoadPackage();
        stage.Animations.Pictures = resources.Pages.Picture;
        stage.Animations.Add(resources.Pages.Animations);
        resources.Pages.Open("StGame", stage.Canvas);
        if (settings.Page is { } page)
            resources.Pages.Open(page, stage.Canvas).Index = 0;
    }

    /// <summary>Opens a page over the map on which the hero stands. False when no map is open.</summary>
    public static bool OpenOverMap(Stage stage, string page) =>
        stage.Canvas.Children.FirstOrDefault(static scene => scene.GetOrNull<MainController>() is not null) is { } main
        && PageOpener.Open(page, main) is not null;

    /// <summary>Empties the stage. The game's own element goes last, since the other pages still use it while they close.</summary>
    public static void End(Stage stage)
    {
        stage.Map.DestroyChildren();
        foreach (var page in stage.Canvas.Children.OrderBy(page => page.GetOrNull<StGame>() is not null).ToArray())
            page.Destroy();
    }
}
