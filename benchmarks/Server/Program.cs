using Mofeng.Benchmarks.Server;

// Usage: TABLES [REQUESTS]. TABLES is the folder with the finished tables, REQUESTS the number of requests in the test of memory.
if (args is not [var tables, .. var rest])
{
    Console.Error.WriteLine("Server.Benchmarks TABLES [REQUESTS]");
    return 2;
}

var data = Directory.CreateTempSubdirectory("mofeng-benchmark-").FullName;
try
{
    var players = await LongPlayed.Make(data, tables, count: 100);
    using var server = ServerUnderLoad.Start(data, tables);
    Console.WriteLine($"memory after the start: {server.Memory} MB");

    foreach (var clients in (int[])[1, 100])
    {
        foreach (var work in Work.All)
            Console.WriteLine(Load.Run(server.Port, players.Take(clients), work, TimeSpan.FromSeconds(3)));
        Console.WriteLine($"memory after this: {server.Memory} MB");
    }

    var requests = rest is [var number] ? int.Parse(number) : 1_000_000;
    foreach (var memory in Load.Endure(server, players.Take(8), requests))
        Console.WriteLine(memory);
    return 0;
}
finally
{
    Directory.Delete(data, recursive: true);
}
