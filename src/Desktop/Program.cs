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

string? trouble;
try
{
    trouble = Play(unpacker: Archive.WakeUnpacker());
}
catch (Exception fault) when (LostLibrary.NameIn(fault) is { } library)
{
    trouble = TellLost(library); // it was needed before anything could be opened
}

if (trouble is null)
    return 0;

// A player who starts the game by its icon sees no terminal, so a small window of the system tells him as well. All is closed by now: he may
// start the game again while he still reads. Only developers use --page, so there the terminal is enough.
Console.Error.WriteLine(trouble);
if (!options.Robot && options.Page is null)
{
    // Not every system's own window can show Chinese.
    var reason = Path.Combine(options.Data, GameLog.FileName);
    SystemMessage.Show("墨锋", $"{trouble}\n\nMofeng has stopped{(File.Exists(reason) ? $", see {reason}" : "")}.");
}

return 2;

// Plays until the player closes the window. What comes back tells him why he could not.
string? Play(Task unpacker)
{
    DataFolder folder;
    try
    {
        folder = DataFolder.Claim(options.Data);
    }
    catch (Exception fault) when (fault is (IOException or UnauthorizedAccessException) && LostLibrary.NameIn(fault) is null)
    {
        return $"存档文件夹“{options.Data}”无法使用。\n\n{fault.Message}";
    }

    using var claim = folder;
    options = options with { Data = folder.Path };
    using var log = new GameLog(options.Data);
    if (!options.Robot) // with the robot, the log stays on the terminal for whoever runs the script
        Log.Sink = log.Take;
    AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Take($"{crash.ExceptionObject}", isError: false); // the system tells the terminal
    using var server = options.Server is null && options.Page is null ? new LocalServer(options) : null;

    SystemMemory.GiveLargeBlocksBack();
    using var farewell = new Farewell();
    GameProgram? program = null;
    try
    {
        Sdl.PrepareWindow();
        program = new GameProgram(options, server, farewell, folder.IsSecond);
        if (!Sdl.HasScreen && !options.Robot)
        {
            log.Take("There is no screen", isError: false);
            return "没有可用的屏幕。";
        }

        if (unpacker.IsFaulted)
            unpacker.GetAwaiter().GetResult(); // every picture would be missing
        program.Run();
        return null;
    }
    catch (Exception fault)
    {
        if (LostLibrary.NameIn(fault) is { } library)
        {
            log.Take($"{fault}", isError: false);
            return TellLost(library);
        }

        var missing = program is { HasBegun: true } ? null : TellMissing(fault);
        log.Take($"{fault}", isError: missing is null);
        return $"{missing ?? TellFault(program)}\n\n{fault.Message}".TrimStart();
    }
    finally
    {
        if (program is { HasBegun: true })
            program.Dispose(); // disposing of a window that was never finished can hang; the system frees it anyway
    }
}

string TellLost(string file) => $"文件“{file}”不见了。也许杀毒软件把它隔离了？";

string? TellMissing(Exception fault) => fault switch
{
    MissingPartException when options.Page is not null => "", // the fault's own words tell the developer all
    not (FileNotFoundException or DirectoryNotFoundException or MissingPartException) => null,
    _ when !Directory.Exists(options.Content) => $"资源文件夹“{options.Content}”不见了。如果游戏是自己编译的，请先在仓库根目录运行 tools/build。",
    FileNotFoundException { FileName: { } file } => TellLost(Path.GetFileName(file)),
    _ => $"资源文件夹“{options.Content}”里少了文件。也许杀毒软件把它们隔离了？",
};

string TellFault(GameProgram? program) =>
    program is { HasWindow: false } ? "游戏窗口无法打开。请检查显卡驱动是否支持 OpenGL。"
    : $"游戏出了错，{(program is { HasBegun: true } ? "只好停下。再打开，会从上次存下的地方接着走" : "打不开")}。\n经过记在“{Path.Combine(options.Data, GameLog.FileName)}”。";
