/*
 * Writes logs into a temporary folder and checks that the current and the previous one are kept,
 * and that a log that cannot be opened does no harm.
 */
using Mofeng.Desktop;

namespace Mofeng.Tests.Desktop;

public sealed class GameLogTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-log-").FullName;

    [Fact]
    public void It_tells_of_the_last_two_starts_and_when_each_thing_happened()
    {
        foreach (var line in new[] { "long ago", "yesterday", "today" })
            Write(line);

        // Three starts leave two files with one line each: "today" in the current one, "yesterday"
        // in the earlier one, and "long ago" in neither.
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} today$", Assert.Single(File.ReadAllLines(Path.Combine(_folder, GameLog.FileName))));
        Assert.EndsWith(" yesterday", Assert.Single(File.ReadAllLines(Path.Combine(_folder, GameLog.EarlierName))));
    }

    /// <summary>There is a folder with the name of the log, or the game is not allowed to write there.</summary>
    [Fact]
    public void Without_a_file_the_game_goes_on()
    {
        Directory.CreateDirectory(Path.Combine(_folder, GameLog.FileName));

        Write("nobody hears this");
    }

    /// <summary>
    /// Each call opens and closes a log of its own and so stands for one start of the game.
    /// </summary>
    private void Write(string line)
    {
        using var log = new GameLog(_folder);
        log.Take(line, isError: false);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
