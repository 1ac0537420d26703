using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public sealed class GameLogTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-log-").FullName;

    [Fact]
    public void The_file_tells_of_the_last_start_only()
    {
        foreach (var line in new[] { "yesterday", "today" })
            Write(line);

        Assert.Equal(["today"], File.ReadAllLines(Path.Combine(_folder, GameLog.FileName)));
    }

    /// <summary>There is a folder with the name of the log, or the game is not allowed to write there.</summary>
    [Fact]
    public void Without_a_file_the_game_goes_on()
    {
        Directory.CreateDirectory(Path.Combine(_folder, GameLog.FileName));

        Write("nobody hears this");
    }

    private void Write(string line)
    {
        using var log = new GameLog(_folder);
        log.Take(line, isError: false);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
