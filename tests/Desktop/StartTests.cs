/*
 * Starts the real game with something missing and checks what it tells the player: on its error
 * output, in a dialog of the desktop or in its log. Each test prepares its folders below a
 * temporary folder of its own and starts the game through WindowedGame, on Linux with a virtual
 * display. With --robot the game is expected to end by itself with exit code 2; the tests without
 * it use Kill to clear away whatever still runs. The data folder lies in the temporary folder too,
 * so two starts within one test share their logs.
 */
using System.Diagnostics;
using Mofeng.Desktop;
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
        // With an empty name the content folder is never created. Otherwise it gets a link to each
        // built part but the missing one, and the built content itself stays as it is.
        if (missing.Length > 0)
            foreach (var part in new DirectoryInfo(Path.Combine(GameContent.Repository, "build", "content")).EnumerateFileSystemInfos().Where(part => part.Name != missing))
                File.CreateSymbolicLink(Path.Combine(Directory.CreateDirectory(content).FullName, part.Name), part.FullName);

        using var screen = Screen();
        using var game = Start(screen, "--robot", "--content", content);
        // Read to the end before waiting: a game that has filled the pipe while nobody reads could
        // not exit.
        var words = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
        Assert.Contains(told, words);
        Assert.DoesNotContain("OpenGL", words);
    }

    /// <summary>The runtime needs some of them before the first line of the game, others only for its first picture.</summary>
    [Theory]
    [InlineData("MonoGame.Framework.dll")]
    [InlineData("Mofeng.Rules.dll")]
    [InlineData("Mofeng.Protocol.dll")]
    [InlineData("libSkiaSharp.so")]
    public void A_game_without_one_of_its_libraries_names_it_and_no_more(string library)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var programs = Directory.CreateDirectory(Path.Combine(_folder, "programs")).FullName;
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory).Select(static file => Path.GetFileName(file)).Where(file => file != library))
            // The game looks for its own parts in the folder where this program really is.
            if (file.StartsWith("Mofeng.Desktop.", StringComparison.Ordinal))
                File.Copy(Path.Combine(AppContext.BaseDirectory, file), Path.Combine(programs, file));
            else
                File.CreateSymbolicLink(Path.Combine(programs, file), Path.Combine(AppContext.BaseDirectory, file));

        using var screen = Screen();
        using var game = WindowedGame.StartFrom(programs, screen, Data, "--robot", "--server", "127.0.0.1:1", "--content", Path.Combine(GameContent.Repository, "build", "content"));
        var words = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal(2, game.ExitCode);
        // The closing quote is left out, so that an ending may follow the name: for
        // libSkiaSharp.so the test looks for libSkiaSharp right after the opening quote.
        Assert.Contains($"“{Path.GetFileNameWithoutExtension(library)}", words);
        // The runtime's full assembly names contain this, as in "Mofeng.Rules, Version=…,
        // Culture=…". The player should read the short name.
        Assert.DoesNotContain("Version=", words);
    }

    /// <summary>The window of the desktop's own program can show Chinese. Small scripts take the place of these programs.</summary>
    [Theory]
    [InlineData(0, "zenity", "“/<b>$(id)</b>”")]
    [InlineData(1, "zenity kdialog", "“/&lt;b&gt;$(id)&lt;/b&gt;”")]
    public void The_reason_is_shown_by_the_desktop_as_it_is_written(int result, string asked, string told)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var programs = Directory.CreateDirectory(Path.Combine(_folder, "programs")).FullName;
        // Only zenity's result changes between the rows. After 0 nobody else may be asked; after 1
        // the game has to go on to kdialog.
        foreach (var (program, end) in new[] { ("zenity", result), ("kdialog", 0) })
        {
            var file = Path.Combine(programs, program);
            // The file asked is appended to and keeps the order of the calls. The file told is
            // overwritten and holds the arguments of the last program, one on a line; in the
            // second row that is kdialog, which must get the angle brackets escaped.
            File.WriteAllText(file, $"#!/bin/sh\necho {program} >>'{_folder}/asked'\nprintf '%s\\n' \"$@\" >'{_folder}/told'\nexit {end}\n");
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }

        using var screen = Screen();
        // The folder's name is the text to be shown. Its $(id) has to arrive as written, which
        // fails if a shell expands the message on the way.
        var start = WindowedGame.Prepare(AppContext.BaseDirectory, screen, Data, "--server", "127.0.0.1:1", "--content", "/<b>$(id)</b>");
        // The scripts come first in PATH, so they are found before installed programs of the same
        // names.
        start.Environment["PATH"] = $"{programs}:{Environment.GetEnvironmentVariable("PATH")}";
        using var game = Process.Start(start)!;
        try
        {
            Assert.True(game.WaitForExit(TimeSpan.FromSeconds(60)));
            Assert.Equal(asked.Split(' '), File.ReadAllLines(Path.Combine(_folder, "asked")));
            Assert.Contains(told, File.ReadAllText(Path.Combine(_folder, "told")));
        }
        finally
        {
            game.Kill(entireProcessTree: true);
        }
    }

    /// <summary>Whoever meets a fault starts the game again, and only then looks for the reason.</summary>
    [Fact]
    public void The_reason_stands_in_the_log_with_its_place_also_after_one_more_start()
    {
        using var screen = Screen();
        // Neither folder exists, so both starts fail. The second round looks for the reason of the
        // first start, still with "first" in it, in the earlier log.
        foreach (var (content, log) in new[] { ("first", GameLog.FileName), ("second", GameLog.EarlierName) })
        {
            using var game = Start(screen, "--server", "127.0.0.1:1", "--content", Path.Combine(_folder, content));
            try
            {
                Assert.True(SpinWait.SpinUntil(() => Read(log).Contains("   at Mofeng.", StringComparison.Ordinal), TimeSpan.FromSeconds(60)), Read(log));
                // Here ^ matches only the start of the log and a dot stops at the line's end, so
                // time, exception and folder must all stand in the first line.
                Assert.Matches(@"^\d{4}-\d\d-\d\d .*Exception: .*first", Read(log));
                // The second start must have written its own reason to the current log as well,
                // before it is killed.
                Assert.True(SpinWait.SpinUntil(() => Read(GameLog.FileName).Contains(content, StringComparison.Ordinal), TimeSpan.FromSeconds(60)));
            }
            finally
            {
                game.Kill(entireProcessTree: true); // it waits until somebody has read why it does not start
                game.WaitForExit();
            }
        }
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private static VirtualDisplay? Screen() => OperatingSystem.IsLinux() ? VirtualDisplay.Start("1280x720") : null;

    private Process Start(VirtualDisplay? screen, params string[] options) => WindowedGame.Start(screen, Data, options);

    private string Data => Path.Combine(_folder, "data");

    /// <summary>The game may be writing to it.</summary>
    private string Read(string log)
    {
        var file = Path.Combine(Data, log);
        // A log that does not exist yet counts as empty, so the callers go on polling until the
        // game has created it.
        if (!File.Exists(file))
            return "";
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }
}
