using System.Net.Sockets;
using System.Text;
using Mofeng.Rules.Tables;
using Mofeng.Server;

namespace Mofeng.Tests.Server;

/// <summary>A server is killed while a hero plays. It must not have lost anything that it had answered.</summary>
public class SuddenEndTests
{
    // Starting a server takes longer than playing, so several of them are killed at the same time, each again and again.
    [Fact]
    public async Task Killed_at_any_moment_it_keeps_each_answered_request_and_no_half_one() =>
        await Task.WhenAll(Enumerable.Range(1, 5).Select(seed => Task.Run(() => KillAgainAndAgain(seed, times: 10))));

    /// <summary>Ctrl+C reaches all programs of a terminal. The game still has something to save here then, and ends its server itself.</summary>
    [Fact]
    public async Task A_server_that_is_interrupted_together_with_its_game_stays_until_the_game_has_gone()
    {
        if (OperatingSystem.IsWindows())
            return;
        var data = Directory.CreateTempSubdirectory("mofeng-interrupted-").FullName;
        using (var server = await ServerProcess.Start(data))
        {
            server.Interrupt();
            await Task.Delay(500);
            using var client = await GameClient.Connect(server.Port);
            await client.Register("player1");
            server.TellEndOfGame();
        }

        Directory.Delete(data, recursive: true);
    }

    /// <summary>The game was killed and started again, while its old server is still closing the database.</summary>
    [Fact]
    public async Task A_new_server_waits_for_the_last_one()
    {
        var data = Directory.CreateTempSubdirectory("mofeng-overlap-").FullName;
        var options = new ServerOptions { Data = data, Tables = GameContent.Tables, Tcp = 0, Http = 0 };
        var last = new GameServer(options);
        await last.Start();

        var coming = Task.Run(() => new GameServer(options));
        await Task.WhenAny(coming, Task.Delay(200));
        Assert.False(coming.IsCompleted);
        await last.DisposeAsync();
        await (await coming).DisposeAsync();
        Directory.Delete(data, recursive: true);
    }

    /// <summary>The server is started without its finished tables. It has to say how to build them, and leave no files behind.</summary>
    [Fact]
    public void Without_built_tables_it_says_what_to_build_first()
    {
        var data = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        foreach (var tables in (string[])[data, Path.Combine(GameContent.Repository, "content", "tables")])
            Assert.Contains("tools/build", Assert.ThrowsAny<IOException>(() => new GameServer(new() { Data = data, Tables = tables })).Message);
        Assert.False(Directory.Exists(data));
    }

    /// <summary>The disk has damaged the file while the game was closed: its first page, or others.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public async Task A_damaged_database_gives_way_to_its_spare(int page)
    {
        await using var server = await RunningServer.Start();
        string account;
        using (var client = await server.Play("阿青"))
            account = client.Session.Account;

        await server.Restart(() => Spoil(Path.Combine(server.Data, "mofeng.db"), page));
        using var again = await server.Connect();
        Assert.Equal(["阿青"], (await again.LogIn(account)).LoginRoleInfo.Select(role => role.Name));
    }

    /// <summary>
    /// A cleaning program, a full disk or the user has removed or emptied the file. The server has to use the spare, and must not overwrite
    /// it with an empty database.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_database_that_is_empty_or_gone_gives_way_to_its_spare(bool isGone)
    {
        await using var server = await RunningServer.Start();
        string account;
        using (var client = await server.Play("阿青"))
            account = client.Session.Account;

        var file = Path.Combine(server.Data, "mofeng.db");
        await server.Restart(() =>
        {
            if (isGone)
                File.Delete(file);
            else
                File.WriteAllBytes(file, []);
        });
        using var again = await server.Connect();
        Assert.Equal(["阿青"], (await again.LogIn(account)).LoginRoleInfo.Select(role => role.Name));
    }

    [Fact]
    public async Task A_spoilt_byte_in_a_hero_brings_him_back_from_the_spare()
    {
        await using var server = await RunningServer.Start();
        string account;
        int id;
        using (var client = await server.Play("阿青"))
        {
            (account, id) = (client.Session.Account, client.Role.User.BpUser.Id);
            server.Change(client, player => player.User.Coin = 4321);
        }

        var file = Path.Combine(server.Data, "mofeng.db");
        await server.Restart(() => SpoilByte(file, "阿青"u8));
        using var again = await server.Connect();
        var hero = Assert.Single((await again.LogIn(account)).LoginRoleInfo);
        Assert.Equal("阿青", hero.Name);
        Assert.Equal(4321, server.Stored<BpUser>("user").Single().Coin);
    }

    /// <summary>
    /// From a damaged file no spare copy can be made, and what the hero does from then on could be lost. So the server ends as soon as it
    /// notices, and the next one mends the file.
    /// </summary>
    [Fact]
    public async Task Damage_during_play_ends_the_server_while_the_spare_is_fresh()
    {
        await using var server = await RunningServer.Start();
        server.SpareAge = TimeSpan.FromSeconds(2);
        await server.Restart();
        using var client = await server.Play("阿青");
        const string LastWords = "攒了些钱"; // where they stand, the money stands, too
        server.Change(client, player => (player.User.Coin, player.User.Introduction) = (4321, LastWords));

        var file = Path.Combine(server.Data, "mofeng.db");
        await HoldsSoon(file, LastWords); // until then they stand only in the database's log
        await HoldsSoon(file + ".spare", LastWords);
        Assert.False(server.Damage.IsCompleted);
        SpoilByte(file, "阿青"u8);
        await server.Damage.WaitAsync(TimeSpan.FromSeconds(60));

        await server.Restart();
        using var again = await server.Connect();
        var login = await again.LogIn(client.Session.Account);
        Assert.Contains("已经修好", login.Reason);
        Assert.Equal("阿青", Assert.Single(login.LoginRoleInfo).Name);
        Assert.Equal(4321, server.Stored<BpUser>("user").Single().Coin);
    }

    /// <summary>
    /// The first spare copy is made before anybody has logged in. If the disk spoilt the file in the minutes until the next one, a new hero
    /// would be gone, and the game could not come back by itself, as nobody would know its login.
    /// </summary>
    [Fact]
    public async Task Whoever_begins_to_play_stands_in_the_spare_within_moments()
    {
        await using var server = await RunningServer.Start();
        var spare = Path.Combine(server.Data, "mofeng.db.spare");
        await HoldsSoon(spare, "account");
        using var client = await server.Play("阿青");
        await HoldsSoon(spare, "阿青");
        await HoldsSoon(spare, client.Session.LoginUid);
    }

    private static async Task HoldsSoon(string file, string name)
    {
        for (var wait = 0; !File.Exists(file) || File.ReadAllBytes(file).AsSpan().IndexOf(Encoding.UTF8.GetBytes(name)) < 0; wait++)
        {
            Assert.True(wait < 600, $"{Path.GetFileName(file)} never held the hero");
            await Task.Delay(100);
        }
    }

    /// <summary>Damages the hero's name in his records, but not in the row of his role.</summary>
    private static void SpoilByte(string file, ReadOnlySpan<byte> name)
    {
        var bytes = File.ReadAllBytes(file);
        for (var at = 0; bytes.AsSpan(at).IndexOf(name) is >= 0 and var next; at += next + 1)
            if (bytes[at + next - 1] == name.Length) // in records, the length stands before the text
                bytes[at + next] ^= 0x80;
        File.WriteAllBytes(file, bytes);
    }

    private static void Spoil(string file, int page)
    {
        const int PageSize = 4096;
        using var stream = File.OpenWrite(file);
        stream.Position = page * PageSize;
        stream.Write(Enumerable.Repeat((byte)0xA5, 2 * PageSize).ToArray());
    }

    private static async Task KillAgainAndAgain(int seed, int times)
    {
        var random = new Random(seed);
        var data = Directory.CreateTempSubdirectory("mofeng-killed-").FullName;
        var play = new EndlessPlay(random);

        for (var life = 0; life <= times; life++)
        {
            using var server = await ServerProcess.Start(data);
            await play.GoOn(server.Port);
            await play.Play(random.Next(40), server.Kill);
        }
        Directory.Delete(data, recursive: true);
    }

    /// <summary>A hero who fights for coins and uploads his story, again and again.</summary>
    private sealed class EndlessPlay(Random random)
    {
        private static readonly (int Id, int Coin) Loot = FindLoot();

        private GameClient? _client;

        // What the server has confirmed, and the most that it may have done.
        private int _coins, _uploads;
        private int _mostCoins, _mostUploads;

        public async Task GoOn(int port)
        {
            var client = await GameClient.Connect(port);
            if (_client is null)
            {
                await client.Register("player1");
                await client.CreateRole("阿青");
            }
            else
            {
                await client.Return(_client);
                await client.Ask(new() { Time = new() }, GS2C.ServerDateFieldNumber); // the game has sent the open request again, and it must not count twice
                Assert.InRange(client.Role.User.BpUser.Coin, _coins, _mostCoins);
                Assert.InRange(client.Role.User.BpUser.Guide, _uploads, _mostUploads);

                // An upload has two parts. Either both are stored, or none.
                var whole = (await client.Ask(new() { AskForAllData = new() }, GS2C.ClientDataFieldNumber)).ClientData;
                Assert.Equal(whole.User.BpUser.Guide, whole.Task.BpTask.Count == 0 ? 1 : whole.Task.BpTask[0].Reward);
            }

            _client = client;
            _coins = _mostCoins = client.Role.User.BpUser.Coin;
            _uploads = _mostUploads = client.Role.User.BpUser.Guide;
        }

        /// <summary>Plays on until the server has gone. It is killed after so many steps, while the next one is under way.</summary>
        public async Task Play(int steps, Action end)
        {
            var ending = Task.CompletedTask;
            try
            {
                for (var step = 0; await Duel() && await Upload(); step++)
                    if (step == steps)
                        ending = Task.Run(end);
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                // The connection has broken, because the server was killed.
            }
            finally
            {
                _client!.Dispose();
            }
            await ending;
        }

        private async Task<bool> Duel()
        {
            await _client!.Send(new() { SyncAttr = new() });
            if (await _client.Receive() is null)
                return false;

            _mostCoins += Loot.Coin;
            await _client.Send(new() { GetRewardInfo = new() { ItemBagId = { Loot.Id }, Field = 8 } });
            if (await _client.Receive() is not { } reply)
                return false;

            Assert.Equal(Loot.Coin, reply.GetRewardInfoRet.Reward.Coin);
            _coins = _mostCoins;
            return true;
        }

        private async Task<bool> Upload()
        {
            var user = _client!.Role.User.BpUser.Clone();
            user.Guide = ++_mostUploads;
            BpTask task = new() { Id = 10005, Status = BpTaskStatus.Ing, Reward = user.Guide, Desc = new('墨', random.Next(9000)) };
            await _client.Send(new() { ClientData = new() { User = new() { BpUser = user }, Task = new() { BpTask = { task } } } });
            if (await _client.Receive() is not { } reply)
                return false;

            Assert.Equal(ResultType.Success, reply.SyncDataResult.Result);
            _uploads = _mostUploads;
            return true;
        }

        private static (int, int) FindLoot()
        {
            var tables = new GameTables();
            tables.ReadFolder(GameContent.Tables);
            return tables.data_mapEvemt.Values
                .Where(person => tables.data_npc.TryGetValue(person.GetData(DataMapEvent.DataHeader.NPCID), out var npc) && npc.GetData(DataNPC.DataHeader.ATTACk) != "0")
                .Select(person => person.GetInt(DataMapEvent.DataHeader.DROP))
                .Where(id => tables.data_itembag.ContainsKey($"{id}"))
                .Select(id => (id, tables.data_itembag[$"{id}"].GetInt(DataItemBag.DataHeader.COIN)))
                .First(bag => bag.Item2 > 0);
        }
    }
}
