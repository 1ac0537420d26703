using System.Net;
using System.Text.Json;
using Mofeng.Server.Store;

namespace Mofeng.Tests.Server;

public class WebTests
{
    [Fact]
    public async Task The_configuration_leads_to_everything_that_a_game_fetches()
    {
        await using var server = await RunningServer.Start();
        Directory.CreateDirectory(Path.Combine(server.Package, "data"));
        File.WriteAllText(Path.Combine(server.Package, "config.text"), """{"a":{"name":"a","tag":"data","md5":"0","url":"data/a.bin","KB":1}}""");
        File.WriteAllText(Path.Combine(server.Package, "data", "a.bin"), "hello");
        File.WriteAllText(Path.Combine(server.Package, "data", "b.bin"), "not in the manifest");
        using var web = new HttpClient { BaseAddress = new($"http://127.0.0.1:{server.WebPort}") };

        var configuration = JsonDocument.Parse(await web.GetStringAsync("/serverlist/")).RootElement;
        var entry = configuration.GetProperty("serverlist")[0];
        Assert.Equal(server.World.GamePort.ToString(), entry.GetProperty("port").GetString());
        Assert.Equal(["id", "name", "stat", "ip", "port", "version"], entry.EnumerateObject().Select(member => member.Name));

        var news = JsonDocument.Parse(await web.GetStringAsync(configuration.GetProperty("announcement").GetString())).RootElement;
        Assert.NotEqual(0, news.GetProperty("config").GetArrayLength());

        var download = configuration.GetProperty("download").GetString();
        Assert.Contains("data/a.bin", await web.GetStringAsync(download + "/config.text"));
        Assert.Equal("hello", await web.GetStringAsync(download + "/data/a.bin"));
        foreach (var hidden in (string[])["/data/b.bin", "/%2e%2e/data/mofeng.db", "//etc/passwd"])
            Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(download + hidden)).StatusCode);

        await web.GetStringAsync($"http://{configuration.GetProperty("active_mathine").GetString()}/gm_rud/udserver%20{Uri.EscapeDataString("{\"id\":1}")}");
    }

    [Fact]
    public async Task An_order_is_paid_on_its_page_and_delivered_once()
    {
        await using var server = await RunningServer.Start();
        using var web = new HttpClient { BaseAddress = new($"http://127.0.0.1:{server.WebPort}") };
        var database = server.World.Database;
        var (order, token) = Orders.Open(database, role: 5, product: 2, now: 0);

        Assert.Null(Orders.Deliver(database, order, 5));
        Assert.Equal($$"""{"order_id":"{{order}}"}""", await web.GetStringAsync($"/pay/{token}"));
        Assert.Null(Orders.Deliver(database, order, 6));
        Assert.Equal(2, Orders.Deliver(database, order, 5));

        await web.GetStringAsync($"/pay/{token}");
        Assert.Null(Orders.Deliver(database, order, 5));
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync("/pay/nonsense")).StatusCode);
    }
}
