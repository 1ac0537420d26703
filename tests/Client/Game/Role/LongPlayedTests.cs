/*
 * Builds a role far larger than the tables alone would give and checks what it costs to keep.
 * Before each test a hero is created, OwnMost fills the server's side of him and DoEverything the
 * client's. One test times loading and saving through the role's files; the other sends the role
 * to the server, comes back under another device name and compares the counts. Both clear the role
 * and log in again, so that nothing left in memory can pass for loaded data.
 */
using System.Diagnostics;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Mofeng.Tests.Client.Net;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// A player who has done and seen everything in the tables, and more than they have today. His role must still be saved fast, and fit into
/// a message, which holds at most 65,535 bytes.
/// </summary>
[Collection(GameCollection.Name)]
public sealed class LongPlayedTests(Xunit.Abstractions.ITestOutputHelper output) : IAsyncLifetime
{
    private const int TasksDone = 400, MapsSeen = 60, PeopleMet = 450;

    /// <summary>In milliseconds: how long saving may take. On an idle machine it takes a tenth of this.</summary>
    private const int Patience = 500;

    private RunningServer _server = null!;
    private RoleGame _game = null!;

    private StGame Game => _game.Game;

    private static GameTables Tables => StResource.GetInstance();

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _game = new RoleGame();
        _game.LogIn(_server.World.GamePort);
        _game.Create();
        // Comes after Create, since the server can only change a player whose id exists.
        _server.Change(Game.bp_user.Id, OwnMost);
        DoEverything();
    }

    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void He_is_saved_and_loaded_in_a_moment()
    {
        var id = Game.bp_user.Id;
        Game.ClearRoleDAta();
        _game.CutLine();
        _game.LogIn(_server.World.GamePort);
        // The server answers Part here but All for "laptop" in the other test. So the role has to
        // come from the local files, and their reading is what gets timed.
        Assert.Equal(SyncDataField.Part, _game.Enter(id));

        AssertFast("Load", () => Assert.True(Game.JudgeRoleFile($"{id}") && Game.SetUserData(false)));
        // Guards against a load that is fast because it loaded nothing.
        Assert.NotEmpty(Game.GetMap("20011")!);
        AssertFast("Save after a step", () =>
        {
            // A new position in each run gives every timed save something to write.
            Game.bp_user.CurrentContentX++;
            Game.Saving.Now();
        });
        AssertFast("Save everything", () =>
        {
            // Touches the user, a task, a person, a place, an unlocked function and a school, so
            // that many kinds of data have changed at once. The flip of IsUnlock differs from the
            // last run every time, as the counters do.
            Game.bp_user.CurrentContentX++;
            Game.GetTask("10001")!.Nodeid++;
            Game.listNPC.GetAt(0).Value.X++;
            Game.GetNode("2001")!.Desc += ":1";
            Game.GetUnlockdata()[0].IsUnlock ^= true;
            Game.GetSchool("1")!.GONGXIAN++;
            Game.Saving.Now();
        });
    }

    [Fact]
    public void The_server_takes_and_returns_his_role_in_one_message()
    {
        // Lets earlier traffic end before the observer listens, so that the single reply it must
        // hear belongs to this copy.
        _game.Settle();
        var replies = new Ear(GS2C.SyncDataResultFieldNumber);
        StNetworkController.GetInstance().AddObserverReceive(replies);
        Game.Saving.SendCopy();
        _game.Settle();
        Assert.Equal(ResultType.Success, Assert.Single(replies.Heard).SyncDataResult.Result);

        // Counted now, because clearing the role empties these collections.
        var (id, tasks, people, maps) = (Game.bp_user.Id, Game.bptask.Count, Game.listNPC.Count, MapsKnown);
        Game.Saving.Now();
        // The role's files hold the same as the message.
        var uploaded = Directory.GetFiles(_game.Folder, $"{id}*").Sum(file => new FileInfo(file).Length);
        Game.ClearRoleDAta();
        _game.CutLine();
        _game.LogIn(_server.World.GamePort);
        Assert.Equal(SyncDataField.All, _game.Enter(id, "laptop"));
        var whole = Game.tempClientData;
        output.WriteLine($"Uploaded: {uploaded} bytes, returned: {whole.CalculateSize()} bytes");
        // Places are compared by the sum of their maps, the same way MapsKnown counts them.
        Assert.Equal((tasks, people, maps), (whole.Task.BpTask.Count, whole.Npc.BpNpc.Count, whole.Node.BpNode.Sum(place => place.Maps.Count)));
    }

    private void DoEverything()
    {
        var quests = new StTask();
        foreach (var task in Game.bptask.Values)
        {
            // UpdateTaskStatus has to find the task untaken in order to start it. Done is then
            // written directly, without handing anything in, and the loop below brings the targets
            // in line with it.
            task.Status = BpTaskStatus.Non;
            quests.UpdateTaskStatus(task);
            task.Status = BpTaskStatus.Done;
            task.Ctime = "2027/01/01";
            foreach (var target in task.Targrt)
                (target.Progress, target.Status) = (target.TotalProgress, BpTargetStatus.Done);
        }

        foreach (var place in Game.listnode.Values)
            place.Isfirst = false;
        // A row stands for SHULIANG people, but at least one, so a 0 still yields a person.
        foreach (var row in Tables.data_mapEvemt.Values)
            for (var copy = 0; copy < Math.Max(1, row.GetInt(DataMapEvent.DataHeader.SHULIANG)); copy++)
            {
                // The copy's number is appended as text, not added: NPCID 101 with copies 0 to 2
                // gives 1010, 1011 and 1012.
                var id = int.Parse($"{row.GetInt(DataMapEvent.DataHeader.NPCID)}{copy}");
                Game.listNPC[$"{id}"] = new BpNPC
                {
                    Id = id,
                    CfgId = row.GetInt(DataMapEvent.DataHeader.NPCID),
                    MapEventID = $"{row.GetInt(DataMapEvent.DataHeader.SERIAL)}",
                    Haogan = 50,
                    HaoganLV = 4,
                    FavorLevelReward = 4,
                    Pk = true,
                    Interacted = true,
                    X = 20,
                    Y = 12,
                    Sell = { new BpSell { Id = 35001, Num = 3 } },
                };
            }

        // Adds more tasks, people and maps than the tables have today.
        for (var id = 90_000; Game.bptask.Count < TasksDone; id++)
            Game.bptask.Add($"{id}", new BpTask(Game.bptask.GetAt(id % 100).Value) { Id = id });
        // Id 90,123 copies the entry at 23. Each round adds one entry, so the index stays inside
        // the list as long as there was one to begin with. The loop stops by count and adds
        // nothing if the tables already give enough.
        for (var id = 90_000; Game.listNPC.Count < PeopleMet; id++)
            Game.listNPC.Add($"{id}", new BpNPC(Game.listNPC.GetAt(id % 100).Value) { Id = id });
        // A copy adds as many maps as its source knows, so the sum can pass the goal by more than
        // one. One of the first twenty places must know a map, or the sum would never grow.
        for (var id = 90_000; MapsKnown < MapsSeen; id++)
            Game.listnode.Add($"{id}", new BpNode(Game.listnode.GetAt(id % 20).Value) { Id = id });
    }

    private int MapsKnown => Game.listnode.Values.Sum(place => place.Maps.Count);

    private static void OwnMost(Player player)
    {
        // The present bag plus every expansion in the tables is the most room a player can have,
        // and Take below fills it to the last place.
        var room = player.User.Bagcount + Tables.data_BagExpand.Values.Sum(row => row.GetInt(DataBagExpand.DataHeader.ex));
        player.User.Bagcount = room;
        player.Bag.Clear();
        player.Bag.AddRange(Tables.data_equipment.Values.SelectMany(row => Parcel.Make(player, row.GetInt(DataEquipment.DataHeader.SERIAL), 9)).Take(room)
            .Select((piece, index) => new BpBagData
            {
                Id = piece.Id,
                NumBag = 1,
                Onlyid = piece.Onlyid,
                Randomatt = { piece.Randomatt },
                GridIndex = index + 1,
                StrengthenCount = 10,
                StrengthenAttr = { new BpAttribute { Name = BpAttributeName.Atk, Value = 120 } },
            }));
        player.User.Item.Clear();
        // Cloned, so that the worn pieces and those in the bag are separate objects and a change
        // to one leaves the other alone.
        player.User.Item.AddRange(player.Bag.Take(8).Select(piece => piece.Clone()));
        player.Skills.Clear();
        player.Skills.AddRange(Tables.data_skill.Keys.Select(id => new BpSkill { Serial = int.Parse(id), Level = 40, Exp = 900, Tupo = 3 }));
    }

    private void AssertFast(string name, Action work)
    {
        // Sorted, so times[0] is the best of nine runs and times[4] the middle one. Only the best
        // is judged, because other work on the machine can slow a run but not speed it up.
        double[] times = [.. Enumerable.Range(0, 9).Select(_ => Time(work)).Order()];
        output.WriteLine($"{name}: {times[0]:0.0} ms at best, {times[times.Length / 2]:0.0} ms mostly");
        Assert.InRange(times[0], 0, Patience);
    }

    private static double Time(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
