using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Core;

namespace Mofeng.Client;

/// <summary>Starts and ends the game on a stage. Called by the program that owns the stage, or by a test.</summary>
public static class GameStart
{
    /// <summary>Starts the game, or shows a single page when the settings name one.</summary>
    public static void Begin(Stage stage, GameSettings settings)
    {
        // The start of the game copies files from the package into the player's folder. A single page is shown without that, and reads them
        // from the package.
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

    /// <summary>Opens a page over the hero's map, as the player sees it. False when the hero is on no map.</summary>
    public static bool OpenOverMap(Stage stage, string page) =>
        stage.Canvas.Children.FirstOrDefault(static scene => scene.GetOrNull<MainController>() is not null) is { } main
        && PageOpener.Open(page, main) is not null;

    /// <summary>Removes everything from the stage. The game itself goes last, since pages still use it while they are removed.</summary>
    public static void End(Stage stage)
    {
        stage.Map.DestroyChildren();
        foreach (var page in stage.Canvas.Children.OrderBy(page => page.GetOrNull<StGame>() is not null).ToArray())
            page.Destroy();
    }
}
