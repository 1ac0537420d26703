using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;

namespace Mofeng.Drive;

/// <summary>The server that a game has started for itself. Only Linux tells who has started whom.</summary>
internal sealed class LocalServer
{
    private readonly Process _process;
    private readonly int _port;

    private LocalServer(Process process, int port) => (_process, _port) = (process, port);

    public bool IsReady
    {
        get
        {
            Thread.Sleep(50); // nobody asks this once only
            try
            {
                using var trial = new TcpClient("127.0.0.1", _port);
                return true;
            }
            catch (SocketException)
            {
                return false;
            }
        }
    }

    public static LocalServer? Behind(int game) => Process.GetProcesses()
        .Where(process => ParentOf(process) == game && PortOf(process) > 0)
        .Select(static process => new LocalServer(process, PortOf(process))).FirstOrDefault();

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

    private static int PortOf(Process process)
    {
        var words = Read(process, "cmdline").Split('\0');
        var at = Array.IndexOf(words, "--tcp");
        return at < 0 ? 0 : int.Parse(words[at + 1], CultureInfo.InvariantCulture);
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
