using System.Diagnostics;
using Mofeng.Drive;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>
/// When a virus scanner has removed a file, the player must read which one. The game must not advise him to get another graphics driver.
/// </summary>
public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-start-").FullName;

    [Theory]
    [InlineData("", "content”不见了")]
    [InlineData("fonts", "content”里少了文件")]
    [InlineData("pages.mossbin", "content”里少了文件")]
    public void A_game_without_a_part_of_its_content_says_so(string missing, string told)
    {
        var content = Path.Combine(_folder, "content");
        if (missing.Length > 0)
            foreach (var part in new DirectoryInfo(Path.Combine(GameContent.Repository, "build", "content")).EnumerateFileSystemInfos().Where(part => part.Name != missing))
                File.CreateSymbolicLink(Path.Combine(Directory.CreateDirectory(content).FullName, part.Name), part.FullName);

        // This test has a screen of its own, because other tests open windows at the same time.
        using var screen = OperatingSystem.IsLinux() ? VirtualDisplay.Start("1280x720") : null;
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Mofeng.Desktop.dll"), "--robot", "--content", content, "--data", Path.Combine(_folder, "data")])
        {
            RedirectStandardInput = true,
            RedirectStandardError = true,
        };
        if (screen is not null)
            (start.Environment["DISPLAY"], start.Environment["SDL_VIDEODRIVER"]) = (screen.Name, "x11");
        using var game = Process.Start(start)!;
        var words = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
        Assert.Contains(told, words);
        Assert.DoesNotContain("OpenGL", words);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
