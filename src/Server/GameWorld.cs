using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Server.Accounts;
using Mofeng.Server.Link;
using Mofeng.Server.Store;

namespace Mofeng.Server;

/// <summary>The settings, tables, clock and connections that all handlers of requests share.</summary>
public sealed class GameWorld : IDisposable
{
    private string? _notice;

    public GameWorld(ServerOptions options, Database database, GameClock clock, Random random, ILogger log)
    {
        (Options, Database, Clock, Random, Log) = (options, database, clock, random, log);
        _notice = database.Notice;
        Tables = new(new TableLog(log));
        ServerTables = new(new TableLog(log));
        ChannelKey = ChannelKey.ReadOrMake(options.Data);
        Connections = new(this);
    }

    public ServerOptions Options { get; }
    public Database Database { get; }
    public GameClock Clock { get; }

    /// <summary>Only used under the database's lock, so that the same seed always gives the same results.</summary>
    public Random Random { get; }
    public ILogger Log { get; }

    public GameTables Tables { get; }
    public ServerTables ServerTables { get; }

    /// <summary>The martial arts, in the form in which a duel needs them.</summary>
    internal FightTables FightTables => field ??= new(Tables);

    public Connections Connections { get; }
    internal ChannelKey ChannelKey { get; }

    /// <summary>Words that no name may contain, separated by commas.</summary>
    public string BannedWords { get; internal set; } = "";

    /// <summary>The ports for games and for web requests.</summary>
    public int GamePort { get; internal set; }
    public int WebPort { get; internal set; }

    /// <summary>The version of the game that this server belongs to.</summary>
    public static string Version { get; } = typeof(GameWorld).Assembly.GetName().Version!.ToString(3);

    public void ReadTables()
    {
        Tables.ReadFolder(Options.Tables);
        var own = Path.Combine(Options.Tables, "server");
        if (Directory.Exists(own))
            ServerTables.ReadFolder(own);

        var banned = Path.Combine(Options.Tables, "banned.txt");
        if (File.Exists(banned))
            BannedWords = File.ReadAllText(banned).Trim();
    }

    /// <summary>A message about the saved game, if something happened to it. The first player who logs in reads it; after that it is null.</summary>
    internal string? TakeNotice()
    {
        var notice = Interlocked.Exchange(ref _notice, null);
        if (notice is not null)
            Database.ForgetNotice();
        return notice;
    }

    public void Dispose() => Database.Dispose();

    private sealed class TableLog(ILogger log) : ILog
    {
        // What the tables report while they are read is meant for their authors, so a running server logs it only for debugging.
        public void Info(string text) => log.LogDebug("{Text}", text);
        public void Warning(string text) => log.LogDebug("{Text}", text);
    }
}
