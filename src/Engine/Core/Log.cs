namespace Mofeng.Engine.Core;

/// <summary>Plain text lines at two levels.</summary>
public static class Log
{
    private static readonly Lock Gate = new();

    /// <summary>Receives every line; the flag is true for errors. Called from any thread, one line at a time.</summary>
    public static Action<string, bool> Sink { get; set; } = static (line, isError) => (isError ? Console.Error : Console.Out).WriteLine(line);

    public static void Info(string line) => Write(line, isError: false);

    public static void Error(string line) => Write(line, isError: true);

    private static void Write(string line, bool isError)
    {
        lock (Gate)
            Sink(line, isError);
    }
}
