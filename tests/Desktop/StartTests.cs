using System.Diagnostics;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Desktop;

/// <summary>Virus scanners put files away, and a player has to know which. No other driver for his screen would help him.</summary>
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

        using var screen = HiddenDevices.OpenScreen();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Mofeng.Desktop.dll"), "--robot", "--content", content, "--data", Path.Combine(_folder, "data")])
        {
            RedirectStandardInput = true,
            RedirectStandardError = true,
        })!;
        var words = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
        Assert.Contains(told, words);
        Assert.DoesNotContain("OpenGL", words);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
