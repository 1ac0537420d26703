namespace Mofeng.Client.Net;

// The game itself uses none of these members. They are kept for pages that are written outside this repository.
public sealed partial class AndroidSDK
{
    public Action<string>? OnShareResult, OnExchangeGift, OnStartGame;

    public void Share(int sharechannel, int sharetype, string title, string content, string url, string bitmap, string localimageurl) =>
        Call("Share", new { sharechannel, sharetype, title, content, url, bitmap, localimageurl });

    public string GetSDKVersion() => ajc.Ask("GetSdkVersion");

    public string GetChannelSdkVersion() => ajc.Ask("GetCannelSdkVersion");

    /// <summary>Asks the distributor about orders that have no answer yet.</summary>
    public void SupplyOrder() => ajc.Call("SupplyOrder", "0");

    /// <summary>Tells the distributor that the goods of an order were delivered.</summary>
    public void DeliverNotice(string orderId, string secretCode) => Call("DeliverNotice", new { orderId, secretCode });

    /// <param name="id">The placement's id.</param>
    public void CloseAd(string id) => ajc.Call("CloseAd", id);

    /// <inheritdoc cref="LoginCallBack"/>
    public void ShareResult(string json) => Answer(OnShareResult, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void ExchangeGift(string json) => Answer(OnExchangeGift, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void CallBackChangeServer(string json) => Answer(OnChangeServer, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void CallBackStartGame(string json) => Answer(OnStartGame, json);
}
