using Google.Protobuf;
using Mofeng.Rules.Tables;
using Mofeng.Server.Link;

namespace Mofeng.Server.Slots;

/// <summary>The game that has sent a request, with all that the handler may use. It exists only until the request is answered.</summary>
public class Caller
{
    private readonly Exchange _exchange;

    internal Caller(Exchange exchange) => _exchange = exchange;

    private protected Caller(Caller same) => _exchange = same._exchange;

    public GameWorld World => _exchange.World;
    public GameTables Tables => World.Tables;
    public Random Random => World.Random;

    /// <summary>The game's clock in Unix seconds.</summary>
    public long Now => World.Clock.Now;

    /// <summary>Sends a message after the reply.</summary>
    public void Push(IMessage payload) => _exchange.Pushes.Add(Envelope.Of(payload));

    internal Exchange Exchange => _exchange;
    internal Connection Connection => _exchange.Connection;
}

/// <summary>Everything that a request causes besides its reply: further messages, changed roles, and changes outside the database.</summary>
internal sealed class Exchange(GameWorld world, Connection connection)
{
    public GameWorld World => world;
    public Connection Connection => connection;
    public List<GS2C> Pushes { get; } = [];

    /// <summary>Mails that the role has got during this request. The game is told how many.</summary>
    public int NewMails { get; set; }

    /// <summary>Roles that the request has opened.</summary>
    public List<Player> Opened { get; } = [];

    /// <summary>What is to change outside the database. Runs when the request has been done and stored.</summary>
    public List<Action> Afterwards { get; } = [];

    /// <summary>Does the work and stores what it did to the roles it has opened, all of it or nothing.</summary>
    public T Transact<T>(Func<T> work) => world.Database.Transact(() =>
    {
        var result = work();
        foreach (var player in Opened)
            player.Save();
        return result;
    });

    public void Finish()
    {
        foreach (var action in Afterwards)
            action();
        Afterwards.Clear();
    }

    /// <summary>All messages after the reply, in the order that the game expects: the activities, and then the number of new mails.</summary>
    public IEnumerable<GS2C> AllPushes()
    {
        var pushes = Pushes.OrderBy(push => push.Field == GS2C.SyncActivityFieldNumber);
        return NewMails > 0 ? pushes.Append(new() { Field = GS2C.NewRewardFieldNumber, NewReward = (uint)NewMails }) : pushes;
    }
}
