using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Mofeng.Client;
using Mofeng.Engine.Core;

namespace Mofeng.Desktop;

/// <summary>
/// Runs the game server for a player who has named no other: a process of its own, on ports of this machine only. It ends when this program
/// does, however that happens, because its input ends with it. If it ends by itself, another one takes its place, and the game comes back
/// to it as after a lost link.
/// </summary>
internal sealed partial class LocalServer : IDisposable
{
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(3);

    /// <summary>So long the last lines of a server are awaited after its end: on a busy machine they arrive late.</summary>
    private static readonly TimeSpan LongestWord = TimeSpan.FromSeconds(10);

    /// <summary>
    /// A server that ends sooner would most likely do so again. The next one starts only after this time: until then the disk may have room.
    /// </summary>
    private static readonly TimeSpan ShortestLife = TimeSpan.FromSeconds(5);

    /// <summary>The error line of a server that cannot start begins with these words.</summary>
    private const string NoStart = "无法启动服务器";

    /// <summary>Mostly a virus scanner has blocked the program, and the player can allow it again.</summary>
    private const string Stopped = NoStart + "：它的程序不能运行。也许杀毒软件把它拦住了？";

    private readonly Lock _gate = new();
    private Options _options;
    private readonly string _programs;
    private Process? _process;
    private bool _isOver;

    /// <summary>Does not wait until the server is ready: the window opens in the meantime.</summary>
    /// <param name="programs">The folder with this program, and with the server.</param>
    public LocalServer(Options options, string? programs = null)
    {
        (_options, _programs) = (options, programs ?? AppContext.BaseDirectory);
        Run();
    }

    /// <summary>The two free ports that the server has taken, read from its output. Null until it is ready.</summary>
    public ServerPorts? Ports { get; private set; }

    /// <summary>Why the server does not run, mostly in its own words; null when it runs.</summary>
    public string? Trouble { get; private set; }

    public void Dispose()
    {
        lock (_gate)
            _isOver = true;
        if (_process is null)
            return;
        _process.StandardInput.Close();
        if (!_process.WaitForExit(Farewell))
            _process.Kill();
        _process.Dispose();
    }

    /// <summary>Sets the server's clock to this date.</summary>
    public void SetDate(string date)
    {
        lock (_gate)
            _options = _options with { Date = date }; // a server that replaces this one starts with the same date
        _process?.StandardInput.WriteLine(date);
    }

    /// <summary>Ends a server that does not answer any more. As after any other end, the next one takes its place.</summary>
    public void Replace()
    {
        lock (_gate)
            if (!_isOver && _process is { HasExited: false })
                _process.Kill();
    }

    /// <exception cref="FileNotFoundException">The server's program is missing.</exception>
    private ProcessStartInfo Program()
    {
        string[] arguments =
        [
            "--data", Path.Combine(_options.Data, "server"), "--package", _options.Content,
            "--tcp", "0", "--http", "0", "--with-parent",
            .. _options.Date is { } date ? (string[])["--date", date] : [],
            .. _options.Luck is { } luck ? (string[])["--luck", luck.ToString(CultureInfo.InvariantCulture)] : [],
        ];
        var utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
        var program = new ProcessStartInfo
        {
            CreateNoWindow = true,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            StandardOutputEncoding = utf8,
            StandardErrorEncoding = utf8,
        };

        // The folder that players get has the server as a program that runs without an installed .NET.
        var own = Path.Combine(_programs, "server");
        var isGift = !Directory.Exists(own);
        var code = Path.Combine(isGift ? _programs : own, "Mofeng.Server.dll");
        program.FileName = isGift ? Path.Combine(_programs, OperatingSystem.IsWindows() ? "Mofeng.Server.exe" : "Mofeng.Server") : "dotnet";
        if (!isGift)
            program.ArgumentList.Add(code);
        else if (!File.Exists(program.FileName))
            throw new FileNotFoundException("Its program is missing", program.FileName);
        if (!File.Exists(code))
            throw new FileNotFoundException("Its program is missing", code);
        foreach (var argument in arguments)
            program.ArgumentList.Add(argument);
        return program;
    }

    private void Run()
    {
        lock (_gate)
        {
            if (_isOver)
                return;
            _process = Start();
            if (_process is null)
                RunLater();
            else
                _ = Follow(_process);
        }
    }

    /// <summary>
    /// Reads what a server writes until it has ended, and starts the next one. The events of the process would not do: its end may be told
    /// on any thread that asks for it, with the process locked, and its last lines are lost once it has been disposed of.
    /// </summary>
    private async Task Follow(Process process)
    {
        var life = Stopwatch.StartNew();
        var wasReady = false;
        var words = Task.WhenAll(Hear(process.StandardOutput, TakeReady), Hear(process.StandardError, TakeFault));
        await process.WaitForExitAsync().ConfigureAwait(false);
        lock (_gate)
            Ports = null;
        await words.WaitAsync(LongestWord).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        lock (_gate)
            if (!wasReady)
                Trouble ??= Stopped; // the server's own explanation is better, if it has written one
        if (life.Elapsed > ShortestLife)
            Run();
        else
            RunLater();

        void TakeReady(string line)
        {
            if (Ready().Match(line) is not { Success: true, Groups: [_, var games, var web] })
                return;
            var ports = new ServerPorts(int.Parse(games.ValueSpan, CultureInfo.InvariantCulture), int.Parse(web.ValueSpan, CultureInfo.InvariantCulture));
            lock (_gate)
            {
                wasReady = true;
                if (!_isOver && !process.HasExited)
                    (Ports, Trouble) = (ports, null);
            }
        }

        void TakeFault(string line)
        {
            if (line.Length == 0)
                return;
            Log.Error("Server: " + line);
            lock (_gate)
                if (_process == process && line.StartsWith(NoStart, StringComparison.Ordinal))
                    Trouble = line;
        }
    }

    private static async Task Hear(StreamReader voice, Action<string> heed)
    {
        while (await voice.ReadLineAsync().ConfigureAwait(false) is { } line)
            heed(line);
    }

    private void RunLater() => _ = Task.Delay(ShortestLife).ContinueWith(_ => Run(), TaskScheduler.Default);

    /// <returns>Null when the server's program is missing or may not run.</returns>
    private Process? Start()
    {
        try
        {
            return Process.Start(Program());
        }
        catch (Exception fault) when (fault is FileNotFoundException or Win32Exception)
        {
            Log.Error("Server: " + fault.Message);
            Trouble = fault is FileNotFoundException { FileName: { } file }
                ? $"{NoStart}：文件“{Path.GetFileName(file)}”不见了。也许杀毒软件把它隔离了？"
                : Stopped;
            return null;
        }
    }

    [GeneratedRegex(@"^ready tcp=(\d+) http=(\d+)$")]
    private static partial Regex Ready();
}
