using Google.Protobuf;
using Mofeng.Drive;
using Mofeng.Server;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server;

/// <summary>Starts a server for one test, on free ports and with a new database.</summary>
internal sealed class RunningServer : IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-server-").FullName;
    private GameServer _server = null!;
    private int _luck = 7;

    public GameClock Clock { get; private init; } = new(date: TestDay.Start);
    public GameWorld World => _server.World;

    /// <inheritdoc cref="GameServer.Damage"/>
    public Task Damage => _server.Damage;

    /// <summary>How old the spare copy of the database may become; it counts from the next start.</summary>
    public TimeSpan SpareAge { get; set; } = TimeSpan.FromMinutes(3);

    public string Data => Path.Combine(_folder, "data");
    public string Package => Path.Combine(_folder, "package");

    /// <param name="date">Date and time, for tests whose result depends on them.</param>
    /// <param name="luck">Seed for the dice, for tests that play a story. The results of other tests must not depend on it.</param>
    public static async Task<RunningServer> Start(DateTime? date = null, int? luck = null)
    {
        var running = new RunningServer { Clock = new(date: date ?? TestDay.Start) };
        running._luck = luck ?? running._luck;
        await running.Begin();
        return running;
    }

    public async Task Restart(Action? meanwhile = null)
    {
        await _server.DisposeAsync();
        meanwhile?.Invoke();
        await Begin();
    }

    /// <summary>Moves the clock. If midnight passes, the server sends the news of the new day before it answers anything else.</summary>
    public void Pass(TimeSpan time)
    {
        Clock.Move(time);
        _server.LookAtClock();
    }

    public Task<GameClient> Connect() => GameClient.Connect(World.GamePort);

    /// <summary>The name of the account that a role gets in tests.</summary>
    public static string AccountOf(string name) => $"acc{name.GetHashCode() & 0xfffff:d7}";

    /// <summary>Registers a new account, makes a role, and begins to play it.</summary>
    public async Task<GameClient> Play(string name = "阿青")
    {
        var client = await Connect();
        await client.Register(AccountOf(name));
        await client.CreateRole(name);
        return client;
    }

    /// <summary>Changes a stored role directly. The game does not hear of it.</summary>
    public void Change(GameClient client, Action<Player> change) => Change(client.Role.User.BpUser.Id, change);

    /// <inheritdoc cref="Change(GameClient, Action{Player})"/>
    public void Change(int role, Action<Player> change) => Assert.True(TryChange(role, change), $"nobody plays role {role}");

    /// <returns>Whether the role is being played at the moment. On a busy machine the link may be lost for a short time.</returns>
    /// <inheritdoc cref="Change(GameClient, Action{Player})"/>
    public bool TryChange(int role, Action<Player> change)
    {
        // The game may have got its answer before the connection knows its new role. Both are done within the lock, so the test waits for
        // it.
        lock (World.Database.Gate)
        {
            // An older connection of the same role may still be closing.
            if (World.Connections.All.Where(one => one.Role == role).MaxBy(static one => one.Heard) is not { } connection)
                return false;
            var exchange = new Exchange(World, connection);
            exchange.Transact(() =>
            {
                change(new Member(new Caller(exchange), connection.Session!).Open(connection.Role!.Value));
                return 0;
            });
            return true;
        }
    }

    /// <summary>One kind of record of all roles.</summary>
    public List<T> Stored<T>(string kind) where T : class, IMessage<T>, new()
    {
        lock (World.Database.Gate)
            return World.Database.Read("SELECT data FROM record WHERE kind = $1", row => Wire.Read<T>(row.GetFieldValue<byte[]>(0)), kind);
    }

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    private async Task Begin()
    {
        // Tests log in often, so the password is hashed only once.
        var options = new ServerOptions { Data = Data, Package = Package, Tables = GameContent.Tables, Tcp = 0, Http = 0, PasswordRounds = 1, SpareAge = SpareAge };
        _server = new GameServer(options, Clock, new Random(_luck));
        await _server.Start();
    }
}
