using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server;

/// <summary>Whatever one connection sends, the others can play on, and the stored data stays whole.</summary>
public class HostileClientTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Bytes_without_sense_harm_nobody(int seed)
    {
        await using var server = await RunningServer.Start();
        using var honest = await server.Play();
        var random = new Random(seed);

        for (var i = 0; i < 300; i++)
        {
            using var hostile = await server.Connect();
            var length = random.Next(4) switch { 0 => ushort.MaxValue, 1 => 0, _ => random.Next(1, 400) };
            var sent = random.Next(2) == 0 ? length : random.Next(length + 1);
            var frame = new byte[2 + sent];
            random.NextBytes(frame);
            (frame[0], frame[1]) = ((byte)(length >> 8), (byte)length);
            await hostile.SendBytes(frame);
            if (i % 50 == 0)
                Assert.NotNull((await honest.Ask(new() { Ping = new() }, GS2C.PongFieldNumber)).Pong);
        }

        Assert.Equal(honest.Role.User, (await honest.Enter(honest.Role.User.BpUser.Id)).User);
    }

    /// <summary>
    /// Any web page can make the browser send a form to a port of its own machine. The server reads the first letters as the length of a
    /// message, and must not wait for so much. Other programs may send any bytes.
    /// </summary>
    [Fact]
    public async Task A_web_page_is_not_heard_to_its_end()
    {
        await using var server = await RunningServer.Start();
        foreach (var greeting in (byte[][])[[.. "POST / HTTP/1.1\r\n"u8], [0xff, 0xff]])
        {
            using var stranger = await server.Connect();
            await stranger.SendBytes(greeting);
            Assert.Null(await stranger.Receive());
        }

        // A player who has logged in may send much more, for instance a whole role.
        using var client = await server.Play();
        var role = client.Role.User.BpUser.Clone();
        role.Introduction = new string('x', 5000);
        Assert.NotNull((await client.Ask(new() { ClientData = new() { User = new() { BpUser = role } } }, GS2C.SyncDataResultFieldNumber)).SyncDataResult);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public async Task Requests_with_any_content_harm_nobody(int seed)
    {
        await using var server = await RunningServer.Start();
        using var honest = await server.Play("阿青");
        var victim = honest.Role.User.BpUser;
        for (var life = 0; life < 20; life++)
        {
            using var hostile = await server.Connect();
            await hostile.Register($"hostile{life}");
            await hostile.CreateRole($"恶人{life}");
            server.Change(hostile, MakeRich);
            var requests = new AnyRequest(new Random(seed * 100 + life), server.World.Tables, victim.Id, hostile.Role.User.BpUser.Id);

            for (var i = 0; i < 100; i++)
                await hostile.Send(requests.Next());

            // A check has to refuse a wrong request. It must not cause an error inside the server.
            var answers = await hostile.Drain();
            Assert.DoesNotContain(answers, answer => answer.Result == ResultType.Failed && $"{answer}".Contains("服务器繁忙"));
        }

        Assert.Equal(victim, (await honest.Enter(victim.Id)).User.BpUser);
        Assert.All(server.Stored<BpUser>("user"), role => Assert.True(role is { Gold: >= 0, Coin: >= 0, Lilianzhi: >= 0, Shengwang: >= 0, Gongxian: >= 0, Yongqi: >= 0, Jingji: >= 0 }));
        Assert.All(server.Stored<BagPart>("bag").SelectMany(bag => bag.BpBagData), entry => Assert.True(entry.NumBag > 0));
    }

    /// <summary>Gives the hero things and money. Without them most requests are refused before they could do harm.</summary>
    private static void MakeRich(Player player)
    {
        var user = player.User;
        user.Coin = user.Gold = user.Lilianzhi = user.Shengwang = user.Gongxian = user.Yongqi = user.Jingji = 1_000_000;
        user.Bagcount = 400;
        foreach (var item in player.Tables.data_item.Keys.Concat(player.Tables.data_equipment.Keys).SelectMany(id => Parcel.Make(player, int.Parse(id), 1)))
            player.Bag.Add(new BpBagData { Id = item.Id, NumBag = 1, Onlyid = item.Onlyid, Randomatt = { item.Randomatt }, GridIndex = player.Bag.Count + 1 });
    }

    [Fact]
    public async Task A_game_that_asks_without_end_and_never_reads_is_made_to_wait()
    {
        await using var server = await RunningServer.Start();
        using var honest = await server.Play();
        using var greedy = await server.Connect();

        var asked = 0;
        var asking = Task.Run(async () =>
        {
            for (; asked < 5_000_000; asked++)
                await greedy.Send(new() { Ping = new() });
        });
        await Task.WhenAny(asking, Task.Delay(500));
        Assert.NotNull((await honest.Ask(new() { Ping = new() }, GS2C.PongFieldNumber)).Pong);
        Assert.False(asking.IsCompleted);

        greedy.Dispose();
        await Assert.ThrowsAnyAsync<Exception>(() => asking);
    }
}
