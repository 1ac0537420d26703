/*
 * Runs the game server as a console program. It reads the options, starts the server, reports its
 * ports in a line on the output and then waits until a signal, the end of the input or the
 * server's Damage task ends the wait. The exit code is 0 after such an end, 1 when files or the
 * database fail and 2 when the options cannot be read.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Data.Sqlite;
using Mofeng.Server;

// The game reads this output as UTF-8, whatever encoding the system uses for its consoles.
var utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
Console.SetOut(new StreamWriter(Console.OpenStandardOutput(), utf8) { AutoFlush = true });
Console.SetError(new StreamWriter(Console.OpenStandardError(), utf8) { AutoFlush = true });

ServerOptions options;
try
{
    options = ServerOptions.Read(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

// Signals and the end of the input may both ask for the stop, so they use TrySetResult, which
// ignores a second call.
var stop = new TaskCompletionSource();
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Stop);

try
{
    await using var server = new GameServer(options);
    await server.Start();
    Console.WriteLine($"ready tcp={server.World.GamePort} http={server.World.WebPort}");

    // The parent sends dates as lines, and each one sets the server's clock. Lines that are no
    // date are skipped, and a closed input stops the server.
    if (options.WithParent)
        _ = Task.Run(async () =>
        {
            while (await Console.In.ReadLineAsync() is { } line)
                if (DateTime.TryParse(line, CultureInfo.InvariantCulture, out var date))
                {
                    server.World.Clock.Set(date);
                    server.LookAtClock();
                }

            stop.TrySetResult();
        });
    // WhenAny does not throw when Damage fails; either way the server is disposed before the code
    // is returned.
    await Task.WhenAny(stop.Task, server.Damage);
    return 0;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
{
    // A missing library is named like "Name, Version=...", so only a name with a comma followed by
    // a space matches the first case.
    var reason = e switch
    {
        FileNotFoundException { FileName: { } library } when library.Split(", ") is [var name, _, ..] => $"文件“{name}.dll”不见了。也许杀毒软件把它隔离了？",
        UnauthorizedAccessException => $"文件夹“{options.Data}”无法写入",
        SqliteException database => $"存档暂时读写不了，磁盘可能满了或坏了（{database.SqliteExtendedErrorCode}）",
        _ => e.Message,
    };
    Console.Error.WriteLine($"无法启动服务器：{reason}");
    return 1;
}

void Stop(PosixSignalContext signal)
{
    // Without this the system would end the process at once, before the server is disposed.
    signal.Cancel = true;
    if (!options.WithParent) // a terminal also tells the game, which still has something to save here before it ends this server
        stop.TrySetResult();
}
