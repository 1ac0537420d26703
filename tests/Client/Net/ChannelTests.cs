/*
 * Checks the payment desk, the adverts and the callbacks of AndroidSDK, then the lasting name in
 * Installation and the statistics request. A local Service answers from Files and records what it
 * was asked in Asked, and its Host is handed to the game in the constructor. Events and requests
 * come while the game runs, so the tests subscribe first, act, and then drive the game with Until
 * or Tick.
 */
using System.Text;
using System.Text.Json;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Net;

[Collection(GameCollection.Name)]
public sealed class ChannelTests : IDisposable
{
    private readonly Service _service = new();
    private readonly WaitingGame _game;

    public ChannelTests()
    {
        _service.Open();
        _game = new WaitingGame(_service.Host);
    }

    public void Dispose()
    {
        _game.Dispose();
        _service.Dispose();
    }

    [Fact]
    public void A_payment_costs_nothing_and_names_its_order()
    {
        string? result = null;
        AndroidSDK.GetSinagle().OnPayResult += json => result = json;
        _service.Files["/pay/token"] = Encoding.UTF8.GetBytes("""{"order_id":"42"}""");

        AndroidSDK.GetSinagle().Pay("1", "本机", "7", "阿青", 6, "3", """{"id":"3"}""", $"http://{_service.Host}/pay/token");
        var desk = _game.Game.Element.Find("Payment/panel");
        Assert.Equal("标价 6 元，实付 0 元", desk.Find<Text>("price").Value);
        // Opening the desk alone must send nothing; the token is fetched only after the click on
        // confirm.
        Assert.Empty(_service.Asked);
        desk.Find<Button>("confirm").Click();
        _game.Until(() => result is not null);
        // The product number is the "3" passed to Pay, while 42 comes from the service's answer,
        // so the result joins both sources.
        Assert.Equal("""{"cp_product_id":"3","order_id":"42"}""", result);
        Assert.Null(_game.Game.Element.TryFind("Payment"));
        Assert.DoesNotContain("order_id", _game.Lines);
    }

    [Fact]
    public void A_payment_is_told_to_this_machine_only()
    {
        AndroidSDK.GetSinagle().Pay("1", "本机", "7", "阿青", 6, "3", "{}", "http://example.com/pay/token");
        _game.Game.Element.Find<Button>("Payment/panel/confirm").Click();
        _game.Until(() => _game.ShowsTip("领取没有成功，请稍后再试！"));
    }

    [Fact]
    public void An_advert_is_rewarded_when_it_was_seen_to_its_end()
    {
        var rewards = 0;
        AndroidSDK.GetSinagle().OnAdAward += _ => rewards++;
        AndroidSDK.GetSinagle().ShowScene("hjad_5", "0", "0", "0", "0");
        // At 30 ticks a second this is four seconds, during which no reward may come.
        for (var frame = 0; frame < 4 * 30; frame++)
            _game.Tick();
        Assert.Equal(0, rewards);
        _game.Until(() => rewards == 1);
        Assert.Null(_game.Game.Element.TryFind("Advert"));
    }

    [Fact]
    public void Whatever_the_distributor_says_reaches_who_listens()
    {
        var (bridge, heard) = (AndroidSDK.GetSinagle(), new List<string>());
        // Nobody has subscribed yet, so this call must pass without an exception and leave nothing
        // in the list.
        bridge.ShareResult("unheard");
        bridge.OnShareResult += heard.Add;
        bridge.OnExchangeGift += heard.Add;
        bridge.OnStartGame += heard.Add;
        bridge.ShareResult("shared");
        bridge.ExchangeGift("gift");
        bridge.CallBackStartGame("begun");
        // Three entries for three calls also show that no call raises a second event.
        Assert.Equal(["shared", "gift", "begun"], heard);
        Assert.NotEmpty(bridge.GetSDKVersion());
        bridge.ShowScene("hjad_5", "0", "0", "0", "0");
        bridge.CloseAd("hjad_5");
        Assert.Null(_game.Game.Element.TryFind("Advert"));
    }

    /// <summary>
    /// An account without a password belongs to this name. If the name were lost, the player could not get at his roles any more.
    /// </summary>
    [Theory]
    [InlineData("installation")]
    [InlineData("installation.copy")]
    public void The_name_of_the_installation_outlives_a_damaged_file(string file)
    {
        var (name, place) = (Installation.Id, StResource.GetInstance().GetPersistentDataPath(file));
        var sound = File.ReadAllText(place);
        // The second damage changes just the first character: "0" becomes "1" and anything else
        // becomes "0", so it differs in every case.
        foreach (var spoilt in (string[])[new('?', sound.Length), (sound[0] == '0' ? '1' : '0') + sound[1..], name, ""])
        {
            File.WriteAllText(place, spoilt);
            // Reading the name must come before the file is compared, because this reading is what
            // restores the file. Each round therefore starts from a sound one.
            Assert.Equal(name, Installation.Id);
            Assert.Equal(sound, File.ReadAllText(place));
        }
    }

    [Fact]
    public void Statistics_name_the_installation_and_nothing_else()
    {
        _game.Game.active_mathine = _service.Host;
        _game.Game.Channel = 3;
        HttpManager.GetInstance().SendLogin();
        _game.Until(() => _service.Asked.Count == 1);
        var path = Uri.UnescapeDataString(_service.Asked.Single());
        Assert.StartsWith("/gm_rud/udserver ", path);
        // The recorded entry is the path, a space and the JSON body, so cutting the prefix leaves
        // the body.
        var body = JsonDocument.Parse(path["/gm_rud/udserver ".Length..]).RootElement;
        // The whole list is compared, so an additional member would fail here.
        Assert.Equal(["params", "gm_rud", "method", "id"], body.EnumerateObject().Select(member => member.Name));
        Assert.Equal(Installation.Id + "$3", body.GetProperty("params").GetString());
        Assert.DoesNotContain("udserver", _game.Lines);
    }
}
