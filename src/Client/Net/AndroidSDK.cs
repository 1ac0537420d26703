using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using Mofeng.Client.Game;
using Mofeng.Client.Net.Channel;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net;

/// <summary>
/// The link to the distributor of the game: login, payment, adverts. The game calls methods by their names, with one text each. The
/// distributor answers by calling one of the methods below, on the main thread. Pages remove their handlers when they close.
/// </summary>
public sealed partial class AndroidSDK : Component
{
    private static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static AndroidSDK? _instance;

    private LocalChannel ajc = null!;

    public Action<string>? OnLogin, OnPayResult, OnChangeAccount, OnChangeServer, OnAdAward;

    public static AndroidSDK GetSinagle()
    {
        var game = StGame.GetInstance().Element;
        if (_instance.Alive() is { } bridge && bridge.Element.Parent == game)
            return bridge;
        return _instance = new Element("SDK", game).Add<AndroidSDK>();
    }

    /// <summary>Asks for a login. The answer comes through <see cref="OnLogin"/>.</summary>
    public void initSDK() => ajc.Call("Init", "0");

    public void ShowSDkMain() => ajc.Call("ShowSDKMain", "0");

    public void ShowAccountManager() => ajc.Call("ShowAccountManager", "0");

    /// <summary>Shows the advert of a placement. <see cref="OnAdAward"/> tells that it was seen to its end.</summary>
    public void ShowScene(string id, string x, string y, string width, string height)
    {
        Log.Info("ShowScene");
        Call("ShowScene", new { id, x, y, width, height });
    }

    /// <param name="type">1 for a new role, 2 for one that was entered.</param>
    public void Role(string roleid, string rolename, int rolelevel, string balance, int type, string serverid, string? servername) =>
        Call("Role", new { serverid, servername = servername ?? "", roleid, roleName = rolename, rolelevel, balance, type });

    /// <param name="amount">In yuan; the channel counts in hundredths.</param>
    public void Pay(string serverid, string servername, string roleid, string rolename, int amount, string cpProductID, string callbackInfo, string notifyUrl) =>
        Call("Pay", new { serverid, servername, roleid, rolename, amount = amount * 100, cpProductID, callbackInfo, notifyUrl });

    /// <summary>Called by the distributor with its answer.</summary>
    public void LoginCallBack(string json) => Answer(OnLogin, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void PayResult(string json) => Answer(OnPayResult, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void CallBackChangeAccount(string json) => Answer(OnChangeAccount, json);

    /// <inheritdoc cref="LoginCallBack"/>
    public void CallBackAdAward(string json) => Answer(OnAdAward, json);

    protected override void Wake() => ajc = new LocalChannel(this);

    // These texts hold data about the player, which must not get into the log. So only the name of the callback is written there.
    private static void Answer(Action<string>? handlers, string json, [CallerMemberName] string callback = "")
    {
        Log.Info(callback);
        handlers?.Invoke(json);
    }

    private void Call(string method, object argument) => ajc.Call(method, JsonSerializer.Serialize(argument, Form));
}
