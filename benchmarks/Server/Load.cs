using System.Diagnostics;

namespace Mofeng.Benchmarks.Server;

/// <summary>One kind of request, with a function that makes it for a player.</summary>
internal sealed record Work(string Name, Func<Player, C2GS> Request)
{
    public static readonly Work[] All =
    [
        new("ping", _ => new() { Ping = new() }),
        new("upload", player => player.Upload),
        new("use an item", player => new() { ConsumeAndGetItem = new() { Item = new() { Id = player.Pill, NumBag = 1 } } }),
    ];
}

internal static class Load
{
    /// <summary>
    /// Each client sends this request again as soon as it has the answer. Tells how many the server answers in a second, and how long that
    /// takes.
    /// </summary>
    public static string Run(int port, IEnumerable<Player> players, Work work, TimeSpan duration)
    {
        var clients = players.Select(player => (Client: new LoadedClient(port, player), Frame: LoadedClient.Frame(work.Request(player)))).ToList();
        var times = new List<double>[clients.Count];
        var refused = 0;

        var all = Stopwatch.StartNew();
        var threads = clients.Select((one, number) => new Thread(() =>
        {
            var own = times[number] = [];
            while (all.Elapsed < duration)
            {
                var start = Stopwatch.GetTimestamp();
                var reply = one.Client.Ask(one.Frame);
                own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                if (own.Count == 1 && Wire.Read<GS2C>(reply).Result == ResultType.Failed)
                    Interlocked.Increment(ref refused);
            }
        })).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        clients.ForEach(one => one.Client.Dispose());

        var sorted = times.SelectMany(one => one).Order().ToArray();
        return $"{clients.Count,3} clients, {work.Name,-11} ({clients[0].Frame.Length,5} bytes): {sorted.Length / duration.TotalSeconds,7:0}/s,"
            + $" median {At(0.5):0.00} ms, 99 % within {At(0.99):0.00} ms, longest {sorted[^1]:0.0} ms" + (refused > 0 ? ", refused" : "");

        double At(double part) => sorted[(int)(part * (sorted.Length - 1))];
    }

    /// <summary>Sends very many requests of all kinds, and tells after each part how much memory the server needs. It must not grow.</summary>
    public static IEnumerable<string> Endure(ServerUnderLoad server, IEnumerable<Player> players, int requests)
    {
        const int Steps = 5;
        var clients = players.Select(player => (
            Client: new LoadedClient(server.Port, player),
            Frames: Work.All.Select(work => LoadedClient.Frame(work.Request(player))).ToArray())).ToList();

        for (var step = 1; step <= Steps; step++)
        {
            Parallel.ForEach(clients, new() { MaxDegreeOfParallelism = clients.Count }, one =>
            {
                for (var i = 0; i < requests / Steps / clients.Count; i++)
                    one.Client.Ask(one.Frames[i % 10 == 0 ? 1 : i % 2 * 2]);
            });
            yield return $"memory after {(long)requests * step / Steps:N0} requests: {server.Memory} MB";
        }
        clients.ForEach(one => one.Client.Dispose());
    }
}
