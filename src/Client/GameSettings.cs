namespace Mofeng.Client;

/// <summary>What the program around the game sets before the game starts.</summary>
public sealed record GameSettings
{
    /// <summary>The folder with the built content that belongs to the program. The game only reads it.</summary>
    public required string PackageFolder { get; init; }

    /// <summary>The folder with this player's files.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Host and port at which the list of servers is read.</summary>
    public string ConfigurationHost { get; init; } = "127.0.0.1:8101";

    /// <summary>
    /// How long the game waits for a server elsewhere that does not answer, or for its own server after that has reported why it cannot
    /// start.
    /// </summary>
    public TimeSpan ServerPatience { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>How long the game waits for its own server to start. A slow machine may need so much.</summary>
    public TimeSpan LongestStart { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>
    /// The ports of the server that the game has started itself; null when it plays on another server. The function returns null until that
    /// server has said on which ports it listens: any program that answers there before is a different one.
    /// </summary>
    public Func<ServerPorts?>? OwnServer { get; init; }

    /// <summary>Why the game's own server does not run; null when it runs.</summary>
    public Func<string?> ServerTrouble { get; init; } = static () => null;

    /// <summary>Ends the game's own server, which does not answer any more, and starts a new one.</summary>
    public Action ReplaceServer { get; init; } = static () => { };

    /// <summary>Another copy of the game is running on this machine, with the player's own folder. This one has an empty folder.</summary>
    public bool IsSecondGame { get; init; }

    /// <summary>
    /// The key for account files of old versions. Today each installation makes its own key, and nothing is written with this one.
    /// </summary>
    public string OldKeyText { get; init; } = "QuillTorchMangoX";

    /// <summary>The key of a server on this machine, with which a login without a password is signed.</summary>
    public string ChannelKeyFile { get => field ?? Path.Combine(DataFolder, "server", "channel.key"); init; } = null!;

    /// <summary>The address at which the player can get a newer version of the game; empty when there is none.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>The name of a template that is shown alone, in place of the game.</summary>
    public string? Page { get; init; }

    public string AppVersion { get; init; } = "1.0.0";

    /// <summary>
    /// The seed of the game's random numbers: with the same seed and the same play, everything happens again in the same way. Null, as for
    /// players, means that each run is different.
    /// </summary>
    public int? Luck { get; init; }

    /// <summary>Makes a new generator of random numbers from that seed.</summary>
    public Random Dice() => Luck is { } luck ? new Random(luck) : new Random();
}

/// <summary>The ports of a server on this machine: one for games, one for web requests.</summary>
public sealed record ServerPorts(int Games, int Web);
