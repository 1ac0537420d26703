namespace Mofeng.Client;

/// <summary>What the program around the game sets before the game starts: folders, the server, and options for tests.</summary>
public sealed record GameSettings
{
    /// <summary>The built content that came with the program. Only read.</summary>
    public required string PackageFolder { get; init; }

    /// <summary>Where this player's files live.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Host and port of the configuration service.</summary>
    public string ConfigurationHost { get; init; } = "127.0.0.1:8101";

    /// <summary>How long the game keeps trying when a service does not answer, or when its own server has reported that it cannot start.</summary>
    public TimeSpan ServerPatience { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>How long the game waits at most for its own server to start, which takes long on a slow machine.</summary>
    public TimeSpan LongestStart { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>
    /// Tells on which ports the game's own server listens; null when the game uses a server elsewhere. The answer is null while that server starts
    /// or starts again: the game must not connect then, since another program may have taken its ports.
    /// </summary>
    public Func<ServerPorts?>? OwnServer { get; init; }

    /// <summary>Tells why the game's own server does not run; null when it runs.</summary>
    public Func<string?> ServerTrouble { get; init; } = static () => null;

    /// <summary>Ends the game's own server, when it does not answer any more, and starts it again.</summary>
    public Action ReplaceServer { get; init; } = static () => { };

    /// <summary>The game runs twice on this machine. The player's heroes are in the one that was started first.</summary>
    public bool IsSecondGame { get; init; }

    /// <summary>
    /// The key text of account files from older versions, which all installations shared. The game only reads with it.
    /// </summary>
    public string OldKeyText { get; init; } = "QuillTorchMangoX";

    /// <summary>The key of a server on this machine, with which a login without a password is signed.</summary>
    public string ChannelKeyFile { get => field ?? Path.Combine(DataFolder, "server", "channel.key"); init; } = null!;

    /// <summary>Where a newer version of the game is to be had; empty when there is no such page.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>Shows this template alone in place of the game.</summary>
    public string? Page { get; init; }

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>For tests: with the same number, all random draws of the game come out the same again. Null when a player plays.</summary>
    public int? Luck { get; init; }

    /// <summary>A new source of random numbers, which follows <see cref="Luck"/>.</summary>
    public Random Dice() => Luck is { } luck ? new Random(luck) : new Random();
}

/// <summary>Where a server on this machine listens, to games and to web requests.</summary>
public sealed record ServerPorts(int Games, int Web);
