using Google.Protobuf;
using Mofeng.Drive;
using Mofeng.Server;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server;

/// <summary>A server of its own for a test, on free ports and with a new database.</summary>
internal sealed class RunningServer : IAsyncDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("mofeng-server-").FullName;
    private GameServer _server = null!;
    private int _luck = 7;

    public GameClock Clock { get; private init; } = new(date: TestDay.Start);
    public GameWorld World => _server.World;
    public string Data => Path.Combine(_folder, "data");
    public string Package => Path.Combine(_folder, "package");

    /// <param name="date">For a test that would see something else on another day or at another hour.</param>
    /// <param name="luck">The dice, for a story that is played. What else a test asks of the server shall not depend on them.</param>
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

    /// <summary>Moves the clock. Over midnight, whatever a new day brings has been sent to those who play before any later answer.</summary>
    public void Pass(TimeSpan time)
    {
        Clock.Move(time);
        _server.LookAtClock();
    }

    public Task<GameClient> Connect() => GameClient.Connect(World.GamePort);

    /// <summary>Whose account a role gets here.</summary>
    public static string AccountOf(string name) => $"acc{name.GetHashCode() & 0xfffff:d7}";

    /// <summary>A new account with a role in play.</summary>
    public async Task<GameClient> Play(string name = "阿青")
    {
        var client = await Connect();
        await client.Register(AccountOf(name));
        await client.CreateRole(name);
        return client;
    }

    /// <summary>Changes a stored role directly, to bring it to where a test begins.</summary>
    public void Change(GameClient client, Action<Player> change) => Change(client.Role.User.BpUser.Id, change);

    /// <inheritdoc cref="Change(GameClient, Action{Player})"/>
    public void Change(int role, Action<Player> change) => Assert.True(TryChange(role, change), $"nobody plays role {role}");

    /// <returns>Whether somebody plays this role right now. On a busy machine a link may be lost for a moment.</returns>
    /// <inheritdoc cref="Change(GameClient, Action{Player})"/>
    public bool TryChange(int role, Action<Player> change)
    {
        // A reply may arrive before the connection knows its new role; both happen behind the gate.
        lock (World.Database.Gate)
        {
            if (World.Connections.All.Where(one => one.Role == role).MaxBy(static one => one.Heard) is not { } connection) // one that has just been left may still be closing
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

    /// <summary>A record of every role there is.</summary>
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
        // One round: tests log in often, and how long a hash takes is not theirs to prove.
        var options = new ServerOptions { Data = Data, Package = Package, Tables = GameContent.Tables, Tcp = 0, Http = 0, PasswordRounds = 1 };
        _server = new GameServer(options, Clock, new Random(_luck));
        await _server.Start();
    }
}
