using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Mofeng.Rules.Files;
using Mofeng.Server.Store;
using Mofeng.Server.Web;

namespace Mofeng.Server;

/// <summary>The whole server: one database, a port for games and one for web requests, both for this machine only.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>
    /// How long the start waits for the database. The server of a game that was ended by force lives a moment longer and still uses it.
    /// </summary>
    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(10);

    /// <summary>How long the server waits at its end for games that have not read their last answers.</summary>
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    /// <summary>This table is only there after a build. Without it the folder holds mere sources, and the server refuses to start.</summary>
    private const string BuiltTable = "SkillLv.csv";

    private readonly FileStream _claim;
    private readonly WebApplication _host;
    private readonly Midnight _midnight;
    private readonly CancellationTokenSource _end = new();
    private ListenOptions _games = null!;
    private ListenOptions _web = null!;

    /// <exception cref="IOException">The tables have not been built, the data folder cannot be used, or another server uses it.</exception>
    public GameServer(ServerOptions options, GameClock? clock = null, Random? random = null)
    {
        if (!File.Exists(Path.Combine(options.Tables, BuiltTable)))
            throw new FileNotFoundException($"“{options.Tables}”里没有生成好的数据表，请先在仓库根目录运行 tools/build");

        // The database holds hashes of passwords, so other users of the machine must not read it.
        PrivateFolder.Make(options.Data);
        _claim = Claim(Path.Combine(options.Data, "server.lock"));

        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Logging.SetMinimumLevel(LogLevel.Warning)
            // If the server cannot start, <c>Program</c> says why in one line. The framework's own report would only repeat it.
            .AddFilter("Microsoft.Extensions.Hosting.Internal.Host", LogLevel.None)
            .AddConsole(console => console.LogToStandardErrorThreshold = LogLevel.Trace);
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Tcp, games => (_games = games).Run(socket => World!.Connections.Serve(socket)));
            kestrel.Listen(IPAddress.Loopback, options.Http, web => (_web = web).Protocols = HttpProtocols.Http1);
        });
        _host = builder.Build();

        var log = _host.Services.GetRequiredService<ILoggerFactory>().CreateLogger("Mofeng.Server");
        World = new(options, new Database(Path.Combine(options.Data, "mofeng.db"), log, options.SpareAge), clock ?? new GameClock(options.Clock, options.Date), random ?? (options.Luck is { } luck ? new Random(luck) : Random.Shared), log);
        World.ReadTables();
        _host.Run(new Pages(World).Answer);
        _midnight = new(World);
    }

    public GameWorld World { get; }

    /// <summary>Ends when the disk has damaged the database, and this server should make room for the next one, which mends it.</summary>
    public Task Damage { get; private set; } = Task.CompletedTask;

    /// <exception cref="FileNotFoundException">A part of the program is missing.</exception>
    public async Task Start()
    {
        // A virus scanner may have taken a library away. Without the one for messages the server would start all the same and then close
        // every connection, so it is loaded here: the start fails, and says so.
        _ = typeof(GS2C).GetInterfaces();
        await _host.StartAsync();
        (World.GamePort, World.WebPort) = (_games.IPEndPoint!.Port, _web.IPEndPoint!.Port);
        _midnight.Start();
        Damage = DamageWatch.Wait(World, _end.Token);
    }

    /// <summary>To be called when the clock has been set, so that the games hear of a new day at once.</summary>
    internal void LookAtClock() => _midnight.Look();

    /// <summary>Tells the games, lets the last answers leave and closes the database.</summary>
    public async ValueTask DisposeAsync()
    {
        await _end.CancelAsync();
        await _midnight.DisposeAsync();
        World.Connections.Stop(isForGood: !World.Database.IsDamaged);
        // Without this time the host would close the connections before their last answers have left.
        using (var patience = new CancellationTokenSource(Farewell))
            await _host.StopAsync(patience.Token);
        await _host.DisposeAsync();
        World.Dispose();
        await _claim.DisposeAsync();
    }

    private static FileStream Claim(string file)
    {
        var waited = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (waited.Elapsed < LongestFarewell)
            {
                Thread.Sleep(20);
            }
        }
    }
}
