/*
 * Each test starts its own server and a RoleGame with one freshly created role, and then leaves
 * that role and enters it again in different ways. Play gives the role a known state, Leave saves,
 * uploads and closes it, and Meanwhile changes the server's copy between two visits. On the way
 * back LogIn comes first, then Enter, whose result tells how much the server sends. When that is
 * only a part, Join has JudgeRoleFile load the files before SetUserData(false) merges the bundle;
 * with the whole role, SetUserData(true) does without them. AssertSameAsServer finally compares
 * what the server decides.
 */
using Google.Protobuf;
using Mofeng.Client.Game;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play;
using Mofeng.Tests.Server;
using Msg.Skill;

namespace Mofeng.Tests.Client.Game;

/// <summary>A role is left and played again: from the files of this machine, from the server's copy, and after a lost link.</summary>
[Collection(GameCollection.Name)]
public sealed class ReturnOfRoleTests : IAsyncLifetime
{
    /// <summary>
    /// The same task as the number 10001 that Play writes into the role; the two have to be changed
    /// together.
    /// </summary>
    private const string Story = "10001";
    /// <summary>
    /// Guest is the person Play lets the role meet, Friend the one whose gifts the rebirth test
    /// counts, and Manual the item that the server puts into the bag.
    /// </summary>
    private const int Guest = 20001, Friend = 12101, Manual = 33004;

    private RunningServer _server = null!;
    private RoleGame _game = null!;

    private StGame Game => _game.Game;

    private int Port => _server.World.GamePort;

    /// <summary>
    /// xUnit makes a new instance for each test, so each one gets its own server and role. The
    /// server has to run first, because the port for LogIn comes from it.
    /// </summary>
    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _game = new RoleGame();
        _game.LogIn(Port);
        _game.Create();
    }

    /// <summary>
    /// The game goes before the server, so that its line is not cut from the other side while it
    /// still runs.
    /// </summary>
    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void A_new_role_begins_with_what_the_server_has_made()
    {
        var role = Game.bp_user;
        Assert.Equal(("阿青", 1, 1, Tables.data_BiwuNpc.Count), (role.Name, role.Guide, role.TitleName, role.Mingwangceng.Count));
        Assert.Equal(1, Game.GetSkill($"{role.Taolu1[0]}")!.Level);
        Assert.Equal(Tables.data_task.Count, Game.GetTask().Count);
        Assert.All(Game.GetNode().Values, place => Assert.NotEmpty(place.Maps));
        Assert.Empty(Game.GetBagData());
        Assert.True(Game.IsRoleReady);
        AssertSameAsServer();
    }

    /// <summary>
    /// The device decides where the role comes from. On the usual one the server sends only its
    /// part and the files supply the rest; a laptop it has not seen gets everything from the
    /// server's copy.
    /// </summary>
    [Theory]
    [InlineData(RoleGame.Device, SyncDataField.Part)]
    [InlineData("laptop", SyncDataField.All)]
    public async Task Everything_is_there_again(string device, SyncDataField comes)
    {
        Play();
        _game.Settle(); // the boards draw their bounties as soon as the server has told the date
        // Taken before Leave clears the role. The user is a clone because it becomes the expected
        // value and is changed below.
        var (played, tasks, people, unlocks) = (Game.bp_user.Clone(), Game.GetTask().Values.Select(task => task.Clone()).ToList(), Game.GetNPC().Values.ToList(), Game.GetUnlockdata().ToList());
        var id = Leave();
        // These are changes only the server can make, so the files know nothing of them. The same
        // amounts are added to the expected role after the return.
        await Meanwhile(id, player =>
        {
            player.User.Coin = 4321;
            player.User.Attributes[(int)BpAttributeName.Atk].Value += 7.5f;
            player.User.Bagcount += 5;
            player.Bag.Add(new BpBagData { Id = Manual, NumBag = 3, GridIndex = 9 });
        });

        _game.LogIn(Port);
        Assert.Equal(comes, _game.Enter(id, device));
        if (comes == SyncDataField.Part)
            Assert.True(Game.JudgeRoleFile($"{id}"));
        // True takes the whole role from the bundle, false keeps what JudgeRoleFile has just
        // loaded and takes only the server's part.
        Assert.True(Game.SetUserData(comes == SyncDataField.All));

        played.Coin = 4321;
        played.Attributes[(int)BpAttributeName.Atk].Value += 7.5f;
        played.Bagcount += 5;
        // After loading, the title has to agree with the present score, so the expected one is
        // asked from the game and not kept from before.
        played.TitleName = Game.GetPlayerScore();
        Assert.Equal(played, Game.bp_user);
        Assert.Equal(tasks, Game.GetTask().Values);
        Assert.Equal(people, Game.GetNPC().Values);
        Assert.Equal(unlocks, Game.GetUnlockdata());
        Assert.Equal(":10001", Game.GetNode("2001")!.Desc);
        Assert.Equal(3, Game.GetBagData($"{Manual}")!.NumBag);
        AssertSameAsServer();
    }

    [Fact]
    public async Task After_a_restart_every_field_is_as_it_was()
    {
        // The role has to leave before the server gives it things, and Join fetches them, so that
        // the random play below starts from a role with equipment, skills and prestige.
        var id = Leave();
        await Meanwhile(id, GiveSomeOfAll);
        Join(id);
        PlayEverything(new Random(5));
        // PlayEverything also puts random values into fields that the game works out itself, such
        // as the title. They are settled before the snapshot, or the loaded role would differ from
        // it.
        Game.RefreshTitlename();
        new StTask().SettleSchools();
        StTask.KeepDiary();
        Game.Saving.SendCopy();
        _game.Settle(); // the server counts some of it for activities
        var left = RoleRecords.Of(Game);
        _game.Restart();
        // Proves that the restart has emptied the memory, so that what Join brings back cannot be
        // a leftover.
        Assert.Empty(Game.GetTask());
        Join(id);
        _game.Settle();
        Assert.Equal(left, RoleRecords.Of(Game));
    }

    /// <summary>An older version of the game has noted chapter six at the school, where the diary has no page for it.</summary>
    [Fact]
    public void Whoever_comes_back_reads_on_where_the_story_stood()
    {
        const string Dyke = "2005", School = "2045";
        // Marks the main story as done up to, but not including, 10094. TakeWhile stops at the
        // first match, so this relies on the tasks standing in story order.
        foreach (var task in Game.GetTask().Values.TakeWhile(static task => task.Id != 10094).Where(static task => task.Type == BpTaskType.Zhuxian))
            task.Status = BpTaskStatus.Done;
        Game.GetNode(Dyke)!.Desc = ":10092";
        Game.GetNode(School)!.Desc = ":10093";
        Join(Leave());
        // Page 10093 was noted at the school and has to move behind 10092 at the dyke. EndsWith
        // lets other pages stand before these two.
        Assert.EndsWith(":10092:10093", Game.GetNode(Dyke)!.Desc);
        Assert.Empty(Game.GetNode(School)!.Desc);
    }

    [Fact]
    public void Another_machine_loses_nothing_of_a_short_evening()
    {
        // The first visit from the laptop brings the whole role there. The task is then finished
        // without any call here that saves or uploads, so leaving alone has to keep it.
        var id = Leave();
        _game.LogIn(Port);
        _game.Enter(id, "laptop");
        Game.SetUserData(true);
        _game.Settle();
        Game.GetTask(Story)!.Status = BpTaskStatus.Done;
        Game.ClearRoleDAta();
        _game.CutLine();

        _game.LogIn(Port);
        // The laptop now counts as the machine that holds the files, so only the server's part
        // comes, unlike on its first visit.
        Assert.Equal(SyncDataField.Part, _game.Enter(id, "laptop"));
        Assert.True(Game.JudgeRoleFile($"{id}") && Game.SetUserData(false));
        Assert.Equal(BpTaskStatus.Done, Game.GetTask(Story)!.Status);
    }

    /// <summary>
    /// The part is the ending of the file's name; without one it is the file named by the id alone.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("node")]
    [InlineData("unlock")]
    public void A_damaged_file_costs_nothing(string part)
    {
        Play();
        var id = Leave();
        var file = Path.Combine(_game.Folder, $"{id}{part}");
        // Two wrong bytes and at most nine of the old ones remain, so the file is both altered and
        // cut short.
        File.WriteAllBytes(file, [0x32, 0x7f, .. File.ReadAllBytes(file).Skip(2).Take(9)]);
        // Read after the damage, and the pattern also matches the damaged file. So the save below
        // may neither replace the good files nor write over the bad one.
        var others = Directory.GetFiles(_game.Folder, $"{id}*").ToDictionary(name => name, File.ReadAllBytes);

        _game.LogIn(Port);
        _game.Enter(id);
        Assert.False(Game.JudgeRoleFile($"{id}"));
        Game.Saving.Now(); // happens when the player changes to another window while the game still asks what to do
        Assert.All(others, other => Assert.Equal(other.Value, File.ReadAllBytes(other.Key)));

        // SetUserData(true) reads tempClientData, so the full bundle has to be put there first.
        Game.tempClientData = _game.Ask(new C2GS { AskForAllData = new() }).ClientData.Clone();
        Assert.True(Game.SetUserData(true));
        Assert.Equal(BpTaskStatus.Ing, Game.GetTask(Story)!.Status);
        Assert.Equal(27, Game.bp_user.CurrentContentX);
        // Once the role is whole again, saving works as before and replaces the damaged file with
        // one that passes.
        Game.Saving.Now();
        Assert.True(Game.JudgeRoleFile($"{id}"));
    }

    [Fact]
    public void A_lost_link_changes_only_what_the_server_decides()
    {
        Play();
        // The bundle differs from the game in one field of each kind: coins are the server's, the
        // position is the game's. So 12 has to be taken over, while 27 from Play stays and the 1
        // is ignored.
        var bundle = new ClientData { Field = SyncDataField.Part, User = new() { BpUser = Game.bp_user.Clone() } };
        bundle.User.BpUser.Coin = 12;
        bundle.User.BpUser.CurrentContentX = 1;
        bundle.Bag = new() { BpBagData = { new BpBagData { Id = Manual, NumBag = 2 } } };
        // Stays null if the event never comes. It has to read 2, which shows that the new bag is
        // in place before the listeners are told.
        int? seen = null;
        Game.Action_RefreshTaskTarget += () => seen = Game.Bag.Count(Manual);
        Game.TakeBack(bundle);

        Assert.Equal(2, seen);
        Assert.Equal((12, 27), (Game.bp_user.Coin, Game.bp_user.CurrentContentX));
        Assert.Equal(2, Game.GetBagData($"{Manual}")!.NumBag);
        Assert.Equal(BpTaskStatus.Ing, Game.GetTask(Story)!.Status);
        Assert.Single(Game.GetNPC());
        Assert.True(Game.IsRoleReady);
    }

    [Fact]
    public void A_role_that_has_met_the_whole_world_still_reaches_the_server()
    {
        const int People = 2700;
        for (var i = 1; i <= People; i++)
            Game.GetNPC().Add($"{i}", new BpNPC { Id = i, CfgId = i, Haogan = 50, MapEventID = $"{200_000 + i}" });
        foreach (var task in Game.GetTask().Values)
        {
            (task.Status, task.Ctime, task.Nodeid) = (BpTaskStatus.Done, "2026-01-01 00:00:00", 2001);
            for (var i = 0; i < 3; i++)
                task.Targrt.Add(new BpTarget { Id = 30_000 + i, TargetId = "30000", Progress = 5, TotalProgress = 5, Status = BpTargetStatus.Done });
        }

        // Checks the test's own premise: the records together must exceed 65,535 bytes, or the
        // upload would prove nothing about a role too big for one message.
        var size = Game.GetNPC().Values.Sum(npc => npc.CalculateSize()) + Game.GetTask().Values.Sum(task => task.CalculateSize());
        Assert.True(size > ushort.MaxValue, $"One message would do: {size}");

        Game.Saving.SendCopy();
        _game.Settle();
        // However the upload travels, the server has to end up with a single record that holds
        // everybody.
        Assert.Equal(People, _server.Stored<NpcPart>("npc").Single().BpNpc.Count);
        Assert.Equal(Game.GetTask().Count, _server.Stored<TaskPart>("task").Single().BpTask.Count);
        Assert.False(_game.ShowsTip(" 数据同步失败！"));
    }

    [Fact]
    public void A_rebirth_begins_the_story_anew_and_leaves_the_rest()
    {
        const int School = 3;
        const string Joining = "10286";
        Play();
        Game.bp_user.Menpai = School;
        Game.GetTask(Joining)!.Status = BpTaskStatus.Done;
        // The favour is recorded only on the server, under the role's play, and has to survive the
        // rebirth there.
        _server.Change(Game.bp_user.Id, static player => player.Play.Favour.Add(new Favour { Person = Friend, Level = 6 }));
        var id = Leave();
        _game.LogIn(Port);
        Assert.Equal(SyncDataField.ResetTask, _game.Enter(id, reborn: true));
        // The reborn role starts from the user in the bundle that Enter has fetched, so this has
        // to stand before zairujianghu. The old files are not loaded.
        Game.bptempuser = Game.tempClientData.User.BpUser.Clone();
        Game.zairujianghu();
        Assert.True(Game.SetUserData(false));
        Assert.Equal(BpTaskStatus.Non, Game.GetTask(Story)!.Status);
        Assert.Empty(Game.GetNPC());

        // He still belongs to his school, and does not get the reward for joining it again.
        Assert.Equal((School, BpTaskStatus.Done), (Game.bp_user.Menpai, Game.GetTask(Joining)!.Status));
        // Counted before the server's answers are handled. A second reward for joining would show
        // as one more letter afterwards.
        var letters = Game.Letters.Waiting;
        _game.Settle();
        Assert.Equal(letters, Game.Letters.Waiting);
        AssertSameAsServer();

        // The friend does not know him any more, but does not give again what he gave in the first life. To a new role he does.
        Assert.Equal(8, FirstGift());
        // Gives the first role a second loadout, a handbook of level 3 and a breakthrough that
        // still rests, so that there is something for the new role not to inherit.
        Game.Loadouts.Choose(2);
        Game.PracticeSeats.Apply(new LGListRet { SkillCollection = new() { CollectionLevel = 3 } });
        Game.Breakthroughs.Apply(new SkillTuPoRet { Id = Game.bp_user.Taolu1[0], WeekRestTime = 3600 });
        _game.Create("阿紫");
        Assert.Equal(2, FirstGift());

        // The new role has neither the loadouts, nor the handbook, nor the failed breakthroughs of the first one.
        Game.Stage.TellFocus(false);
        _game.Settle();
        // Change is used only to look at the server's player: the new role must still be on
        // loadout 1, although the first one chose 2.
        _server.Change(Game.bp_user.Id, static player => Assert.Equal(1, player.User.Taolu));
        Assert.Equal((1, false), (Game.PracticeSeats.HandbookLevel, Game.Breakthroughs.IsRecovering(Game.GetSkill($"{Game.bp_user.Taolu1[0]}")!)));

        // The lowest gift offered at affection level 1, or null without an offer. With favour up
        // to level 6 recorded the next is 8; with none it is 2.
        static int? FirstGift() => FriendOffer.Of(Tables.GetDataNPC($"{Friend}")!, new BpNPC { CfgId = Friend, HaoganLV = 1 })?.Level;
    }

    [Fact]
    public void A_bundle_without_a_role_leads_back_to_the_login()
    {
        Leave();
        Game.tempClientData = new ClientData();
        Assert.False(Game.SetUserData(true));
        _game.Until(() => _game.ShowsTip("账号数据异常！"));
        // The refused bundle must not lead to an upload of an empty role over the stored one, so
        // the name is still there.
        Game.Saving.SendCopy();
        Assert.Equal("阿青", _server.Stored<BpUser>("user").Single().Name);
    }

    private static GameTables Tables => Mofeng.Client.Resources.StResource.GetInstance();

    /// <summary>Plays some minutes of the story.</summary>
    private void Play()
    {
        // This is the game's own record, so the changes count at once. Several tests expect these
        // very values, such as 27 and ":10001".
        var role = Game.bp_user;
        (role.CurrentMapName, role.CurrentNode, role.CurrentContentX, role.CurrentContentY, role.Guide) = ("20011", 2001, 27, 8, 21);
        role.Task.Add(10001);
        role.CurrentTask = role.CurrentTask0 = 10001;
        Game.GetTask(Story)!.Status = BpTaskStatus.Ing;
        Game.GetNode("2001")!.Desc = ":10001";
        Game.GetNPC().Add($"{Guest}", new BpNPC { Id = Guest, CfgId = Guest, Haogan = 12 });
        Game.GetUnlockdata()[2].IsUnlock = true;
    }

    /// <summary>Changes every field that the game decides, and none that the server decides.</summary>
    private void PlayEverything(Random chance)
    {
        var role = Game.bp_user.Clone();
        RoleRecords.Fill(role, chance);
        for (var i = 0; i < role.Task.Count; i++)
            role.Task[i] = 10001 + i; // tasks that the tables do not have are dropped
        // Puts the server's fields back from the role as it was before the random filling, so it
        // has to come before the new role replaces it.
        RoleFields.TakeFromServer(role, Game.bp_user);
        Game.bp_user = role;
        foreach (var task in Game.GetTask().Values)
            RoleRecords.Fill(task, chance, "id");
        foreach (var place in Game.GetNode().Values)
            RoleRecords.Fill(place, chance, "id", "maps");
        foreach (var school in Game.GetSchool().Values)
            RoleRecords.Fill(school, chance, "id");
        foreach (var function in Game.GetUnlockdata())
            RoleRecords.Fill(function, chance, "id");
        for (var id = 1; id <= 50; id++)
            RoleRecords.Fill(Game.GetNPC()[$"{id}"] = new BpNPC { Id = id }, chance, "id");
    }

    private static void GiveSomeOfAll(Mofeng.Server.Slots.Player player)
    {
        player.Bag.Add(new BpBagData { Id = Manual, NumBag = 3, GridIndex = 4 });
        foreach (var id in Tables.data_equipment.Keys.Take(4).Select(int.Parse))
        {
            // An even id goes into the bag and an odd one into the user's items, each with its own
            // Onlyid: id 12 gets 512.
            var piece = new BpBagData { Id = id, Onlyid = 500 + id, NumBag = 1, GridIndex = 9, StrengthenCount = 2, Randomatt = { "23|7.5|1" }, StrengthenAttr = { new BpAttribute { Name = BpAttributeName.Atk, Value = 2 } } };
            (id % 2 == 0 ? player.Bag : player.User.Item).Add(piece);
        }

        player.Skills.Add(new BpSkill { Serial = Tables.data_skill.Keys.Select(int.Parse).Last(), Level = 7, Exp = 40, Tupo = 1 });
        player.Record.LifeSkill.Add(new WorkSkill { Id = Tables.data_workSkill.Keys.Select(int.Parse).First(), Level = 3, Exp = 5, NextExp = 90 });
        player.Record.Prestige.Add(new PopularityInfo { MapId = Tables.data_SWDonate.Values.First().GetInt(DataShengWangDonate.DataHeader.mapid), Level = 2, Exp = 8 });
    }

    private void Join(int id)
    {
        _game.LogIn(Port);
        Assert.Equal(SyncDataField.Part, _game.Enter(id));
        // The order matters: the files are loaded first, and if they are refused SetUserData is
        // not called.
        Assert.True(Game.JudgeRoleFile($"{id}") && Game.SetUserData(false));
    }

    /// <summary>Saves and uploads the role, and goes back to the list of roles.</summary>
    private int Leave()
    {
        // The id is read before the role is cleared. Settle has to come before the line is cut, or
        // the upload might not arrive.
        var id = Game.bp_user.Id;
        Game.Saving.Now();
        Game.Saving.SendCopy();
        _game.Settle();
        Game.ClearRoleDAta();
        _game.CutLine();
        return id;
    }

    /// <summary>Changes the role on the server while the game is closed.</summary>
    private async Task Meanwhile(int id, Action<Mofeng.Server.Slots.Player> change)
    {
        // A second connection enters the role under the same account, so that the server has a
        // player to change. The game must have left before.
        using var other = await _server.Connect();
        await other.LogIn("player1");
        await other.Enter(id);
        _server.Change(other, change);
    }

    /// <summary>If they differed, money or attributes would change with the next login.</summary>
    private void AssertSameAsServer()
    {
        // Lays the server's fields over a copy of the game's role. The copy stays equal only if
        // those fields agreed already, and fields that the game decides cannot disturb the result.
        // Single demands that just one role is stored.
        var stored = _server.Stored<BpUser>("user").Single();
        var taken = Game.bp_user.Clone();
        RoleFields.TakeFromServer(taken, stored);
        Assert.Equal(Json(taken), Json(Game.bp_user));
    }

    private static string Json(IMessage record) => JsonFormatter.Default.Format(record);
}
