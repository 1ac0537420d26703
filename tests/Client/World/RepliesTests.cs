/*
 * Checks what the game does with answers of the server: goods gathered, rewards booked for a task,
 * a reply that never comes, and leaving for the login or the choice of roles. The tests trigger
 * something, wait with Until for its effect and then compare the state of the game.
 * MainController.enableHit is static and tells whether the hero can act; it is false while he
 * waits for an answer.
 */
using Mofeng.Client.Game;
using Mofeng.Client.World;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Client.World;

/// <summary>Answers and news of the server while the hero is on the map, and the ways out of the game.</summary>
[Collection(GameCollection.Name)]
public sealed class RepliesTests : IAsyncLifetime
{
    private const string Herbs = "26001";

    private WorldGame _world = null!;

    public async Task InitializeAsync() => _world = await WorldGame.Begin();

    public async Task DisposeAsync() => await _world.DisposeAsync();

    [Fact]
    public void What_is_gathered_comes_once_and_its_place_is_empty()
    {
        _world.GoTo(20012);
        var points = Points();
        var before = Held();
        _world.Meet(Herbs);
        Assert.False(MainController.enableHit);
        _world.Until(() => MainController.enableHit);
        _world.Settle();
        _world.Settle();
        Assert.Equal(points - 1, Points());
        // Pairs of id and count are compared, so a stack that grew from 3 to 4 is found as well as
        // a new one.
        var found = Held().Except(before).ToArray();
        Assert.NotEmpty(found);
        // A reply booked twice would leave more in the game than in the stored bag.
        Assert.Equal(Stored(), Held());
    }

    [Fact]
    public void What_one_task_brings_counts_for_another()
    {
        // The thing and its count come from the tables, so the test does not depend on a certain
        // row.
        var target = WorldGame.Tables.data_target.Values.First(row => row.Kind == BpTargetType.Huode);
        int thing = target.GetInt(DataTARGET.DataHeader.TARGETID), count = target.GetInt(DataTARGET.DataHeader.COUNT);
        var task = _world.Game.GetTask("10301")!;
        task.Status = BpTaskStatus.Ing;
        task.Targrt.Add(new BpTarget { Id = target.GetInt(DataTARGET.DataHeader.SERIAL), Status = BpTargetStatus.Ing });
        _world.User.Task.Add(task.Id);

        // The progress is checked before the next reward is booked. With a count of 3 the checks
        // expect 0, 1, 2 and 3.
        for (var reward = 0; reward <= count; reward++)
        {
            Assert.Equal(Math.Min(reward, count), task.Targrt[0].Progress);
            _world.Game.Book(new GS2C
            {
                Field = GS2C.GetRewardInfoRetFieldNumber,
                GetRewardInfoRet = new() { Field = (int)StGame.AddItemType.Taskover, Reward = new() { Item = { new RewardItem { Id = thing, NumBag = 1 } } } },
            });
        }
    }

    [Fact]
    public void A_link_lost_while_working_leaves_the_hero_free()
    {
        // No answer can free the hero now, so the reconnection has to do it.
        _world.Line.LosesReplies = true;
        _world.Main.WorkSkillXiaohao(1, 26001);
        Assert.False(MainController.enableHit);
        _world.Game.StartReConnect();
        _world.Until(() => MainController.enableHit);
    }

    [Theory]
    [InlineData(false, "FirstUIforGame")]
    [InlineData(true, "Profile")]
    public void Leaving_writes_the_role_and_empties_the_game(bool toRoles, string scene)
    {
        // Kept here because the id of the user is 0 once he has left, and his file is asked for by
        // this id below.
        var id = _world.User.Id;
        (_world.User.CurrentContentX, _world.User.CurrentContentY) = (22, 11);
        _world.Game.currentTrialInfo = new();
        StNetwork.Send(new C2GS { RoleLogout = new() { SwitchRole = toRoles } });
        // Both conditions are needed, since the new scene may show while the old one is still
        // there.
        _world.Until(() => _world.Shows(scene) && !_world.Shows("MAIN"));
        Assert.Equal(0, _world.User.Id);
        Assert.Empty(_world.Game.listBagData);
        Assert.Null(_world.Game.currentTrialInfo); // the trial must not go on with the next role
        // Going to the roles keeps the connection, and going to the login closes it.
        Assert.Equal(toRoles, StNetwork.IsConnected);
        if (toRoles)
            Assert.Equal("阿青", _world.Game.Loginroleinfo.Single().Name);
        Assert.True(_world.Game.JudgeRoleFile(WorldGame.Key(id)));
        Assert.Equal((22, 11), (_world.User.CurrentContentX, _world.User.CurrentContentY));
    }

    private static Mofeng.Client.Net.StNetworkController StNetwork => Mofeng.Client.Net.StNetworkController.GetInstance();

    /// <summary>
    /// Cells of the map may be null or have nobody on them; neither counts.
    /// </summary>
    private int Points() => _world.Walker.elements.Cast<Mofeng.Client.Map.Element?>().Count(cell => cell?.CurrentNpc?.MapEventID == Herbs);

    /// <summary>
    /// Sorted by id and then by count, so that the order of the slots does not matter in
    /// comparisons.
    /// </summary>
    private (int Id, int Count)[] Held() => [.. _world.Game.listBagData.Values.Select(entry => (entry.Id, entry.NumBag)).Order()];

    private (int Id, int Count)[] Stored() => _world.StoredBag();
}
