using System.Diagnostics;
using System.Globalization;

namespace Mofeng.Drive;

/// <summary>The server that a running game has started. It is found by the parent of each process, which only Linux tells.</summary>
internal sealed class LocalServer
{
    /// <summary>One for requests, one for files.</summary>
    private const int Ports = 2;

    private readonly Process _process;

    private LocalServer(Process process) => _process = process;

    public bool IsReady
    {
        get
        {
            Thread.Sleep(50); // this is asked again and again in a loop
            return Listening(_process) == Ports;
        }
    }

    public static LocalServer? Behind(int game) => Process.GetProcesses()
        .Where(process => ParentOf(process) == game && Read(process, "cmdline").Contains("--with-parent", StringComparison.Ordinal))
        .Select(static process => new LocalServer(process)).FirstOrDefault();

    public void Crash()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    private static int ParentOf(Process process)
    {
        var state = Read(process, "stat"); // number, name in brackets, state, parent
        return state.Length == 0 ? 0 : int.Parse(state[(state.LastIndexOf(')') + 2)..].Split(' ')[1], CultureInfo.InvariantCulture);
    }

    /// <summary>On how many ports a process listens: the system lists all sockets, and which files of a process are some of them.</summary>
    private static int Listening(Process process)
    {
        const int State = 3, Number = 9;
        const string Listens = "0A";
        try
        {
            var own = Directory.GetFiles($"/proc/{process.Id}/fd").Select(static file => new FileInfo(file).LinkTarget).ToHashSet();
            return Read(process, "net/tcp").Split('\n').Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                .Count(socket => socket.Length > Number && socket[State] == Listens && own.Contains($"socket:[{socket[Number]}]"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return 0; // it has ended
        }
    }

    private static string Read(Process process, string what)
    {
        try
        {
            return File.ReadAllText($"/proc/{process.Id}/{what}");
        }
        catch (IOException)
        {
            return ""; // it has ended
        }
    }
}
