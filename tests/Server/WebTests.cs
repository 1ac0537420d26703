/*
 * Tests a running server from outside, both over HTTP as a browser or launcher would and through a
 * game client that logs in and sends messages. Each test starts its own server and disposes it at
 * the end, so no state passes from one test to another. Addresses are taken from the server's own
 * answers wherever it gives them, so a wrong link in the configuration or in an order fails the
 * test too. Steps within a test build on each other and can't be reordered.
 */
using System.Net;
using System.Text.Json;
using Mofeng.Rules.Tables;
using Msg.Shop;

namespace Mofeng.Tests.Server;

public class WebTests
{
    [Fact]
    public async Task The_configuration_leads_to_everything_that_a_game_fetches()
    {
        await using var server = await RunningServer.Start();
        Directory.CreateDirectory(Path.Combine(server.Package, "data"));
        // The manifest names only a.bin. The file b.bin is put beside it on disk but left out
        // here, so that the test can tell "exists" from "may be fetched".
        File.WriteAllText(Path.Combine(server.Package, "config.text"), """{"a":{"name":"a","tag":"data","md5":"0","url":"data/a.bin","KB":1}}""");
        File.WriteAllText(Path.Combine(server.Package, "data", "a.bin"), "hello");
        File.WriteAllText(Path.Combine(server.Package, "data", "b.bin"), "not in the manifest");
        using var web = new HttpClient { BaseAddress = new($"http://127.0.0.1:{server.World.WebPort}") };

        var configuration = JsonDocument.Parse(await web.GetStringAsync("/serverlist/")).RootElement;
        var entry = configuration.GetProperty("serverlist")[0];
        Assert.Equal($"{server.World.GamePort}", entry.GetProperty("port").GetString());
        // Compares a sequence, so an added, missing or reordered member fails as well.
        Assert.Equal(["id", "name", "stat", "ip", "port", "version"], entry.EnumerateObject().Select(member => member.Name));

        var news = JsonDocument.Parse(await web.GetStringAsync(configuration.GetProperty("announcement").GetString())).RootElement;
        Assert.NotEqual(0, news.GetProperty("config").GetArrayLength());

        var download = configuration.GetProperty("download").GetString();
        Assert.Contains("data/a.bin", await web.GetStringAsync(download + "/config.text"));
        Assert.Equal("hello", await web.GetStringAsync(download + "/data/a.bin"));
        foreach (var hidden in (string[])["/data/b.bin", "/%2e%2e/data/mofeng.db", "//etc/passwd"])
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(download + hidden)).StatusCode);

        // There is no assertion because GetStringAsync throws on any status that isn't a success.
        // The JSON is escaped since it is part of the path.
        await web.GetStringAsync($"http://{configuration.GetProperty("active_mathine").GetString()}/gm_rud/udserver%20{Uri.EscapeDataString("{\"id\":1}")}");
    }

    [Fact]
    public async Task After_some_hours_the_notice_begins_with_the_newest_line_of_the_diary()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        using var web = new HttpClient { BaseAddress = new($"http://127.0.0.1:{server.World.WebPort}") };
        var forNewcomers = await Beginning("content");
        // 10002 stands before 10001, yet its text is expected below, so taking simply the last
        // entry of the list would fail.
        server.Change(client, static player => player.Play.PaidTask.Add([10002, 10001, 10301])); // the last one is no task of the story

        // After 1 hour the notice must be unchanged; after 1 + 6 = 7 hours it must have changed.
        server.Pass(TimeSpan.FromHours(1));
        Assert.Equal(forNewcomers, await Beginning("content"));
        server.Pass(TimeSpan.FromHours(6));
        Assert.Equal(server.World.Tables.data_task["10002"].GetData(DataQuest.DataHeader.DESC), await Beginning("content"));
        Assert.Contains(client.Role.User.BpUser.Name, await Beginning("subtitle")); // another player of this computer may read it

        // A part is either one string or an array of lines, which are joined without a separator.
        async Task<string> Beginning(string part) =>
            JsonDocument.Parse(await web.GetStringAsync("/announcement")).RootElement.GetProperty("config")[0].GetProperty("detail")[0].GetProperty(part) is var words
            && words.ValueKind == JsonValueKind.Array ? string.Concat(words.EnumerateArray().Select(static line => line.GetString())) : words.GetString()!;
    }

    [Fact]
    public async Task A_pack_is_paid_on_its_page_and_delivered_once_a_week()
    {
        await using var server = await RunningServer.Start();
        using var client = await server.Play();
        // No base address is needed, as the order brings a complete URL.
        using var web = new HttpClient();
        var gold = client.Role.User.BpUser.Gold;

        var (first, url) = await Order(client, 1);
        // Refused because nobody has opened the payment page yet; fetching it in the next line is
        // what pays.
        Assert.Equal("请求无效！", (await Report(client, first)).Reason);
        Assert.Equal($$"""{"order_id":"{{first}}"}""", await web.GetStringAsync(url));
        // The order is paid by now, so only the wrong player can be the reason for refusal. This
        // attempt must not use up the order either, since its owner redeems it next.
        using (var other = await server.Play("阿红"))
            Assert.Equal("请求无效！", (await Report(other, first)).Reason);

        Assert.Equal(gold + 30, (await Report(client, first)).Gold);
        Assert.Equal("请求无效！", (await Report(client, first)).Reason);
        // Without an order number this asks for a new order of the same pack, which fails during
        // the waiting time.
        Assert.Equal(ResultType.Failed, (await client.Ask(new() { ChargeRequest = new() { TbId = 1 } })).Result);

        var packs = (await client.Ask(new() { QueryChargeList = new() }, GS2C.QueryChargeListRetFieldNumber)).QueryChargeListRet.ChargeList;
        Assert.Equal([(1, 7)], packs.Where(static pack => pack.WaitDays > 0).Select(static pack => (pack.Id, pack.WaitDays)));

        // The player has bought the month card, which gives gold every day.
        Assert.Equal((20, gold + 50), await Claim());
        // A second claim on the same day adds nothing: the total stays at 30 from the pack plus 20
        // from the card.
        Assert.Equal((0, gold + 50), await Claim());
        Assert.Equal(30, (await client.Enter(client.Role.User.BpUser.Id)).ChargeInfo.ChargeCard.ContinueDays);

        async Task<(int, int)> Claim() => (await client.Ask(new() { MonthCard = new() })).MonthCardRet is var card ? (card.AddGold, card.Gold) : default;
    }

    private static async Task<(string Id, string Url)> Order(GameClient client, int product)
    {
        var reply = (await client.Ask(new() { ChargeRequest = new() { TbId = product } })).ChargeRequestRet;
        return (reply.OrderId, reply.Url);
    }

    /// <summary>
    /// Sends the same message as a new order, but with the order number filled in. The answer is
    /// then of another kind, so its field number is passed to Ask.
    /// </summary>
    private static async Task<ChargeVerifyRet> Report(GameClient client, string order) =>
        (await client.Ask(new() { ChargeRequest = new() { TbId = 1, OrderId = order } }, GS2C.ChargeVerifyRetFieldNumber)).ChargeVerifyRet;
}
