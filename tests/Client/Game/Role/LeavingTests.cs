/*
 * Checks that a role survives its player's leaving. Each test starts a server and a client with a
 * new hero. One test runs every entry of Leave and reads the role back from its file; the other
 * finishes tasks without a link and sees that the server pays for them after a restart, and pays
 * once.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Widgets;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>Whatever way the player takes out of the game, his role is saved first.</summary>
[Collection(GameCollection.Name)]
public sealed class LeavingTests : IAsyncLifetime
{
    private const int Errand = 10011, Letter = 35001;

    private RunningServer _server = null!;
    private RoleGame _game = null!;

    private StGame Game => _game.Game;

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _game = new RoleGame();
        _game.LogIn(_server.World.GamePort);
        _game.Create();
    }

    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    /// <summary>
    /// The cases are the keys of Leave, so a new entry there is tested without further work.
    /// </summary>
    public static TheoryData<string> Ways => [.. Leave.Keys];

    [Theory]
    [MemberData(nameof(Ways))]
    public void Every_way_out_saves_first(string way)
    {
        // Taken before leaving, because one of the ways clears the role, and the id with it.
        var id = Game.bp_user.Id;
        // This position exists only in memory until the way out saves it.
        Game.bp_user.CurrentContentX = 31;
        Leave[way](Game);
        Assert.True(Game.JudgeRoleFile($"{id}"));
        Assert.Equal(31, Game.bp_user.CurrentContentX);
    }

    [Fact]
    public void What_a_task_owes_comes_at_the_next_start_when_the_link_never_did()
    {
        int id = Game.bp_user.Id, coins = Game.bp_user.Coin;
        // From here on nothing reaches the server, so what the tasks owe must outlast the restart
        // on the player's own disk.
        _game.CutLine();
        var (done, taken) = (Game.GetTask("10001")!, Game.GetTask($"{Errand}")!);
        // The first call starts the task. The second, after Done is set, settles its end, so this
        // task owes for both, while the other one owes only for its start.
        new StTask().UpdateTaskStatus(done);
        done.Status = BpTaskStatus.Done;
        new StTask().UpdateTaskStatus(done);
        new StTask().UpdateTaskStatus(taken);
        _game.Restart();

        // The first start collects what is owed. The second must find the same 50 coins and the
        // same one item, or something was paid twice.
        for (var start = 0; start < 2; start++)
        {
            _game.LogIn(_server.World.GamePort);
            _game.Enter(id);
            Assert.True(Game.JudgeRoleFile($"{id}") && Game.SetUserData(false));
            // Sending the role and settling gives the server time to handle whatever is still open
            // before its player is examined.
            Game.Saving.SendCopy();
            _game.Settle();
            _server.Change(id, player =>
            {
                Assert.Equal(coins + 50, player.User.Coin);
                // The letter that welcomes each new player; a reward without room in the bag would have come as a second one.
                Assert.Single(player.Record.Mail);
                Assert.Equal(1, player.Bag.Single(entry => entry.Id == Letter).NumBag);
            });
            _game.CutLine();
        }
    }

    private static readonly Dictionary<string, Action<StGame>> Leave = new()
    {
        ["closes the window"] = game => game.Stage.TellClosing(),
        ["looks at another window"] = game => game.Stage.TellFocus(false),
        ["hides the window"] = game => game.Stage.TellPaused(true),
        ["has lost the link"] = game =>
        {
            game.AskToLogIn(StGame.Disconnected);
            Confirm(game);
        },
        ["hears that the server stops"] = game =>
        {
            // Read handles the message as if it had just arrived, so the real server need not
            // stop.
            game.Read(new GS2C { Field = GS2C.BroadcastServerShutdownFieldNumber });
            Confirm(game);
        },
        ["logs in elsewhere"] = game =>
        {
            game.Read(new GS2C { Field = GS2C.DuplicateEnterFieldNumber });
            Confirm(game);
        },
        ["goes to his other roles"] = game => game.ClearRoleDAta(),
    };

    /// <summary>
    /// Three of the ways put up a notice, and this clicks a button on it as the player would.
    /// </summary>
    private static void Confirm(StGame game) => game.notice.Element.Find<Button>("tips/btnlist/1").Click();
}
