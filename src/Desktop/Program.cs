using Mofeng.Desktop;
using Mofeng.Desktop.Devices;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

Options options;
try
{
    options = Options.Parse(args);
}
catch (ArgumentException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 2;
}

Archive.WakeUnpacker();
DataFolder folder;
try
{
    folder = DataFolder.Claim(options.Data);
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
{
    return GiveUp($"存档文件夹“{options.Data}”无法使用。", fault);
}

using var claim = folder;
options = options with { Data = folder.Path };
using var log = new GameLog(options.Data);
if (!options.Robot) // with the robot, the log stays on the terminal for whoever runs the script
    Log.Sink = log.Take;
using var server = options.Server is null && options.Page is null ? new LocalServer(options) : null;

SystemMemory.GiveLargeBlocksBack();
Sdl.PrepareWindow();
GameProgram? program = null;
try
{
    program = new GameProgram(options, server, folder.IsSecond);
    if (!Sdl.HasScreen && !options.Robot)
        return GiveUp("没有可用的屏幕。");
    program.Run();
    return 0;
}
catch (MissingPartException fault) when (program is not { HasBegun: true } && options.Page is not null)
{
    Console.Error.WriteLine(fault.Message); // only developers use --page, so the terminal is enough
    return 2;
}
catch (Exception fault) when (program is not { HasBegun: true } && fault is FileNotFoundException or DirectoryNotFoundException or MissingPartException)
{
    return GiveUp(!Directory.Exists(options.Content)
        ? $"资源文件夹“{options.Content}”不见了。如果游戏是自己编译的，请先在仓库根目录运行 tools/build。"
        : fault is FileNotFoundException { FileName: { } file }
            ? $"文件“{Path.GetFileName(file)}”不见了。也许杀毒软件把它隔离了？"
            : $"资源文件夹“{options.Content}”里少了文件。也许杀毒软件把它们隔离了？", fault);
}
catch (Exception fault) when (program is not { HasBegun: true })
{
    return GiveUp("游戏窗口无法打开。请检查显卡驱动是否支持 OpenGL。", fault);
}
finally
{
    if (program is { HasBegun: true })
        program.Dispose(); // disposing of a window that was never finished can hang; the system frees it anyway
}

// Reports why the game does not start. A player who starts it by its icon sees no terminal, so a small window of the system says it, too.
int GiveUp(string trouble, Exception? reason = null)
{
    trouble = reason is null ? trouble : $"{trouble}\n\n{reason.Message}";
    Console.Error.WriteLine(trouble);
    if (!options.Robot)
        Sdl.ShowMessage("墨锋", trouble);
    return 2;
}
