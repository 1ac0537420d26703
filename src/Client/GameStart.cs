using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Client.World;
using Mofeng.Engine.Core;

namespace Mofeng.Client;

/// <summary>The way into the game and out of it, for whoever owns a stage.</summary>
public static class GameStart
{
    /// <summary>Starts the game, or shows a single page when the settings name one.</summary>
    public static void Begin(Stage stage, GameSettings settings)
    {
        // A single page has no start-up behind it that copies files: it takes everything from the package.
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

    /// <summary>Opens a page as the hero finds it, over his map. False when he stands on none.</summary>
    public static bool OpenOverMap(Stage stage, string page) =>
        stage.Canvas.Children.FirstOrDefault(static scene => scene.GetOrNull<MainController>() is not null) is { } main
        && PageOpener.Open(page, main) is not null;

    /// <summary>Leaves the stage empty. The screens take leave of the game when they go, so it goes last.</summary>
    public static void End(Stage stage)
    {
        stage.Map.DestroyChildren();
        foreach (var page in stage.Canvas.Children.OrderBy(page => page.GetOrNull<StGame>() is not null).ToArray())
            page.Destroy();
    }
}
