using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Host;
using Mofeng.Tests.Client;
using Mofeng.Tests.Client.Quests;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop.Story;

/// <summary>
/// Pictures of the whole story, to check them beside its words. It takes two minutes, so it runs only when SCENES is set. Its value names
/// the first and the last task, as in the game's list of tasks: "九级台阶..碎瓦". ".." alone means the whole story, "errands" all side tasks.
/// </summary>
[Collection(HiddenDevices.Shared)]
public sealed class StoryPictureTests
{
    private const int Width = 1280, Height = 720;
    private const string Errands = "errands";

    [Theory]
    [InlineData("刻")]
    [InlineData("不刻")]
    public void Each_line_has_its_picture(string answer)
    {
        if (Environment.GetEnvironmentVariable("SCENES") is not { } scenes)
            return;
        using var screen = HiddenDevices.OpenScreen();
        using var window = new Game();
        using var graphics = new GraphicsDeviceManager(window)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = Width,
            PreferredBackBufferHeight = Height,
        };
        window.RunOneFrame();
        using var host = new DesktopHost(window.GraphicsDevice, Path.Combine(GameContent.Repository, "build", "content", "fonts"), new SilentHost(), static () => { });
        using var album = new Album(Path.Combine(GameContent.Repository, "build", "shots", $"story-{answer}"), host, window.GraphicsDevice);
        Play(new Spectator(host, album, scenes.Split("..")), answer, withErrands: scenes == Errands);
    }

    /// <summary>Runs in this thread, because the graphics device works only here.</summary>
    private static void Play(Spectator spectator, string answer, bool withErrands)
    {
        var isTaught = answer == "刻";
        var game = PlayedGame.Start(spectator).GetAwaiter().GetResult();
        try
        {
            if (withErrands)
                Newcomer.HelpEverybody(game, answer, isTaught, spectator.TakeInterest);
            else
                new Newcomer(game, answer, isTaught).PlayTo();
        }
        catch (OperationCanceledException)
        {
            // the last wanted task is over
        }
        finally
        {
            game.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }
}
