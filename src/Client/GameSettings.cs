namespace Mofeng.Client;

/// <summary>What the program is told from outside before it starts.</summary>
public sealed record GameSettings
{
    /// <summary>The built content that came with the program. Only read.</summary>
    public required string PackageFolder { get; init; }

    /// <summary>Where this player's files live.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Host and port of the configuration service.</summary>
    public string ConfigurationHost { get; init; } = "127.0.0.1:8101";

    /// <summary>How long a service that does not answer, or a server that has said why it cannot start, is given to think better of it.</summary>
    public TimeSpan ServerPatience { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>What a slow machine may need to start the server that came with the program.</summary>
    public TimeSpan LongestStart { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The ports of the server that came with the program; null when the game uses one elsewhere. The answer is null until the server has
    /// said itself where it listens. Before that, and between two of its lives, whoever is heard there is a stranger.
    /// </summary>
    public Func<ServerPorts?>? OwnServer { get; init; }

    /// <summary>Why the server that came with the program does not run; nothing when it does.</summary>
    public Func<string?> ServerTrouble { get; init; } = static () => null;

    /// <summary>Ends the server that came with the program, which hangs, and starts another.</summary>
    public Action ReplaceServer { get; init; } = static () => { };

    /// <summary>Another game runs on this machine, and the player's heroes are there.</summary>
    public bool IsSecondGame { get; init; }

    /// <summary>
    /// Opens account files from before each installation made a key text of its own. Nothing is written with it.
    /// </summary>
    public string OldKeyText { get; init; } = "QuillTorchMangoX";

    /// <summary>The key of a server on this machine, with which a login without a password is signed.</summary>
    public string ChannelKeyFile { get => field ?? Path.Combine(DataFolder, "server", "channel.key"); init; } = null!;

    /// <summary>Where a newer version of the game is to be had; empty when there is no such page.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>Shows this template alone in place of the game.</summary>
    public string? Page { get; init; }

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>Whoever plays the same twice then meets the same luck. Null leaves it to chance, as players want it.</summary>
    public int? Luck { get; init; }

    /// <summary>New dice, for whoever rolls.</summary>
    public Random Dice() => Luck is { } luck ? new Random(luck) : new Random();
}

/// <summary>Where a server on this machine listens, to games and to web requests.</summary>
public sealed record ServerPorts(int Games, int Web);
