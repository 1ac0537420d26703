/*
 * Checks that each task's goods are paid exactly once, however the link or the game fails. The
 * client talks to the server through a Line that can swallow replies. Suffer wraps a deed in one
 * trouble and one way of ending the game, then brings the player back, and Agree compares the
 * client's coins and bag with the server's. Two further tests cover a bag that has become full and
 * a damaged role file.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// What a task gives at its start and at its end is asked of the server until it has come, also after a lost link or a restart.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class OwedTests : IAsyncLifetime
{
    /// <summary>Only every so many tasks are tried.</summary>
    private const int Step = 50;

    private RunningServer _server = null!;
    private Line _line = null!;
    private RoleGame _game = null!;

    private StGame Game => _game.Game;

    public async System.Threading.Tasks.Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _line = new Line(_server.World.GamePort);
        _game = new RoleGame();
        // Logs in through the line's port, not the server's own, or no reply could be lost on the
        // way.
        _game.LogIn(_line.Port);
        _game.Create();
        _game.Settle();
    }

    public async System.Threading.Tasks.Task DisposeAsync()
    {
        _game.Dispose();
        _line.Dispose();
        await _server.DisposeAsync();
    }

    /// <summary>
    /// Every trouble is paired with every ending in WorldGame.Ends, so a new ending there adds
    /// three cases.
    /// </summary>
    public static TheoryData<string, string> Troubles
    {
        get
        {
            var troubles = new TheoryData<string, string>();
            foreach (var end in WorldGame.Ends.Keys)
                foreach (var trouble in (string[])["none", "the request is lost", "the answer is lost"])
                    troubles.Add(trouble, end);
            return troubles;
        }
    }

    /// <summary>For each way in which the game can end, tasks of all kinds are done: with goods, with costs, with the first weapon.</summary>
    [Theory]
    [MemberData(nameof(Troubles))]
    public void Every_hand_in_pays_once(string trouble, string end)
    {
        const int Room = 900;
        // Set on both sides, so that lack of room does not turn a reward into a letter and spoil
        // the counts.
        Game.bp_user.Bagcount = Room;
        _server.Change(Game.bp_user.Id, static player => player.User.Bagcount = Room);
        // Tries the tasks at places 0, 50, 100 and so on of the list.
        foreach (var id in Paying().Where((_, place) => place % Step == 0))
        {
            Suffer(trouble, end, () => new StTask().UpdateTaskStatus(Task(id), out _, out _));
            Assert.Contains(Task(id).Status, (BpTaskStatus[])[BpTaskStatus.Ing, BpTaskStatus.Tendtarge]);
            // Taken after the start has settled, so that goods given at the start are not mistaken
            // for the reward.
            var (coins, things, reward) = (Game.bp_user.Coin, Count(id), RewardOf(id));

            // Marks the targets as reached without playing them, which is what a hand-in needs.
            Task(id).Status = BpTaskStatus.Tendtarge;
            Suffer(trouble, end, () => Assert.True(new StTask().HandIn(Task(id), null)));
            // The id stands on both sides only so that a failure names its task.
            Assert.Equal((id, BpTaskStatus.Done, coins + reward.Coin), (id, Task(id).Status, Game.bp_user.Coin));
            Assert.Equal((id, things + reward.Item.Sum(static item => item.NumBag)), (id, Count(id)));
            Agree();
        }
    }

    [Fact]
    public void A_reward_that_finds_no_room_any_more_comes_as_a_letter()
    {
        var task = Task(Paying().First(static id => RewardOf(id).Item.Count > 0));
        new StTask().UpdateTaskStatus(task, out _, out _);
        _game.Settle();
        task.Status = BpTaskStatus.Tendtarge;
        var id = Game.bp_user.Id;
        // Shrinks the bag to what it already holds, so the server finds no free place when the
        // reward is asked for again.
        _server.Change(id, static player => player.User.Bagcount = player.Bag.Count);
        // The hand-in still succeeds for the player while the link is cut, and the server hears of
        // it only after the return.
        _game.CutLine();
        Assert.True(new StTask().HandIn(task, null));
        _game.Restart(isKilled: true);
        _game.Return(_line.Port, id);
        _game.Settle();
        // Compares only which items came, not how many. Distinct is needed because one item may
        // lie in the letter in several parts.
        _server.Change(id, player => Assert.Equal(
            RewardOf(task.Id).Item.Select(static item => item.Id).Order(),
            player.Record.Mail[^1].Reward.SelectMany(static goods => goods.Item).Select(static item => item.Id).Distinct().Order()));
    }

    /// <summary>
    /// The game sends the role when the window closes. If one of its files is damaged afterwards, the server has everything.
    /// </summary>
    [Fact]
    public void Closing_the_window_brings_the_servers_copy_up_to_date()
    {
        new StTask().UpdateTaskStatus(Game.GetTask("10001")!, out _, out _);
        var id = Game.bp_user.Id;
        // Restarting without isKilled closes the game in the normal way, which is when the copy is
        // sent.
        _game.Restart();
        // Three bytes in place of the task file make JudgeRoleFile refuse the role, and so force
        // the way through the server's copy.
        File.WriteAllBytes(Path.Combine(_game.Folder, $"{id}task"), [1, 2, 3]);
        _game.LogIn(_line.Port);
        _game.Enter(id);
        Assert.False(Game.JudgeRoleFile($"{id}"));
        Game.tempClientData = _game.Ask(new C2GS { AskForAllData = new() }).ClientData.Clone();
        // True takes the role from tempClientData, which was just filled with the server's answer.
        Assert.True(Game.SetUserData(true));
        Assert.Equal(BpTaskStatus.Ing, Game.GetTask("10001")!.Status);
    }

    private void Suffer(string trouble, string end, Action deed)
    {
        // Both troubles must be in place before the deed. A lost request never reaches the server,
        // while a lost answer leaves it having paid without the client knowing, which is where a
        // second payment could come from.
        _line.LosesReplies = trouble == "the answer is lost";
        if (trouble == "the request is lost")
            _game.CutLine();
        deed();
        if (trouble == "the answer is lost")
            Thread.Sleep(50); // the server has time to do it
        // Kept before the game ends, because the return needs it.
        var id = Game.bp_user.Id;
        WorldGame.Ends[end](_game);
        // Replies must pass again before the player comes back, or the login itself would get no
        // answer.
        _line.LosesReplies = false;
        _game.Return(_line.Port, id);
        _game.Settle();
    }

    private void Agree() => _server.Change(Game.bp_user.Id, player =>
    {
        Assert.Equal(player.User.Coin, Game.bp_user.Coin);
        // Sorted, because the two bags need not be in the same order.
        Assert.Equal(player.Bag.Select(static one => (one.Id, one.NumBag)).Order(), Game.listBagData.Values.Select(static one => (one.Id, one.NumBag)).Order());
    });

    /// <summary>Tasks whose reward does not depend on luck.</summary>
    private List<int> Paying() =>
    [
        .. from task in Game.GetTask().Values
           where task.Type is BpTaskType.Zhuxian or BpTaskType.Congxian && RewardOf(task.Id) is { Coin: > 0 }
           select task.Id,
    ];

    private BpTask Task(int id) => Game.GetTask($"{id}")!;

    /// <summary>
    /// Goes from the task to its quest row, from there to the item bag named under REWARD, and adds
    /// that up. Without such a bag the reward is empty, so it adds nothing to the sums.
    /// </summary>
    private static BpItemBag RewardOf(int task) =>
        Tables.GetDataItemBag(Tables.GetDataQuest($"{task}")!.GetData(DataQuest.DataHeader.REWARD)) is { } bag ? PriceBag.Of(bag.GetData(DataItemBag.DataHeader.SERIAL), Tables) : new();

    /// <summary>
    /// Each item id is counted once. If a reward held one item in two stacks of 2 and 3 and the
    /// hero owned 5, counting per stack would give 10.
    /// </summary>
    private int Count(int task) => RewardOf(task).Item.Select(static item => item.Id).Distinct().Sum(item => Game.Bag.Count(item));

    private static GameTables Tables => StResource.GetInstance();
}
