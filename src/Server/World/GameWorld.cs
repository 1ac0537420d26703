using Mofeng.Rules.Tables;
using Mofeng.Server.Accounts;
using Mofeng.Server.Link;
using Mofeng.Server.Store;

namespace Mofeng.Server;

/// <summary>What all handlers share.</summary>
public sealed class GameWorld(ServerOptions options, Database database, GameClock clock, Random random, ILogger log) : IDisposable
{
    public ServerOptions Options => options;
    public Database Database => database;
    public GameClock Clock => clock;

    /// <summary>Only used while the database's gate is held, so a fixed seed gives a fixed game.</summary>
    public Random Random => random;
    public ILogger Log => log;

    public GameTables Tables { get; } = new(new TableLog(log));
    public ServerTables ServerTables { get; } = new(new TableLog(log));

    /// <summary>Words that no name may contain, separated by commas.</summary>
    public string BannedWords { get; internal set; } = "";

    internal ChannelKey ChannelKey { get; } = ChannelKey.ReadOrMake(options.Data);

    public Connections Connections { get; } = new();

    /// <summary>Where games connect.</summary>
    public int GamePort { get; set; }

    /// <summary>The version of the game that this server belongs to.</summary>
    public static string Version { get; } = typeof(GameWorld).Assembly.GetName().Version!.ToString(3);

    public void ReadTables()
    {
        Tables.ReadFolder(options.Tables);
        var own = Path.Combine(options.Tables, "server");
        if (Directory.Exists(own))
            ServerTables.ReadFolder(own);

        var banned = Path.Combine(options.Tables, "banned.txt");
        if (File.Exists(banned))
            BannedWords = File.ReadAllText(banned).Trim();
    }

    public void Dispose() => database.Dispose();

    private sealed class TableLog(ILogger log) : ILog
    {
        // What the tables tell while they are read matters to those who write them, not to a running server.
        public void Info(string text) => log.LogDebug("{Text}", text);
        public void Warning(string text) => log.LogDebug("{Text}", text);
    }
}
