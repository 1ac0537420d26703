using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net.Channel;

/// <summary>
/// Takes the place of a distributor when the game runs without one: three accounts that need no password, payments without money, and a
/// moment of rest in place of adverts.
/// </summary>
internal sealed class LocalChannel(AndroidSDK bridge)
{
    public const int Accounts = 3;

    private const int Number = 1;

    private static readonly string[] Names = ["甲", "乙", "丙"];

    private static StResource Assets => StResource.GetInstance();

    private static string ChoiceFile => Assets.GetPersistentDataPath("channel");

    /// <summary>Which account logs in, from 0.</summary>
    public static int Account
    {
        get
        {
            try
            {
                return File.Exists(ChoiceFile) && int.TryParse(File.ReadAllText(ChoiceFile), NumberStyles.None, CultureInfo.InvariantCulture, out var chosen)
                    ? Math.Min(chosen, Accounts - 1)
                    : 0;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{ChoiceFile}: {failure.Message}");
                return 0;
            }
        }
    }

    public static string NameOf(int account) => "本机账号" + Names[account];

    public void Call(string method, string argument)
    {
        switch (method)
        {
            case "Init": Later(() => bridge.LoginCallBack(Login())); break;
            case "ShowAccountManager" or "ShowSDKMain": Open<ChannelAccounts>("ChannelAccounts").Ask(this); break;
            case "Pay": Open<Payment>("Payment").Ask(bridge, JsonNode.Parse(argument)!); break;
            case "ShowScene": Open<Advert>("Advert").Show(bridge, argument); break;
            case "CloseAd": StGame.GetInstance().Element.TryFind("Advert")?.Destroy(); break;
        }
    }

    /// <summary>Answers the few calls that want their answer at once.</summary>
    public string Ask(string method) => method is "GetSdkVersion" or "GetCannelSdkVersion" ? StGame.version : "";

    public void Choose(int account)
    {
        try
        {
            SafeFile.Write(ChoiceFile, account.ToString(CultureInfo.InvariantCulture));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{ChoiceFile}: {failure.Message}");
        }

        bridge.CallBackChangeAccount(JsonSerializer.Serialize(new { user_id = NameOf(account) }));
    }

    /// <summary>The answer to a login. If the server's key is not on this machine, the signature is empty and the server refuses it.</summary>
    private static string Login()
    {
        var uuid = $"{Installation.Id}-{Account}";
        var timestamp = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        var sign = ChannelSignature.Make(Assets.Settings.ChannelKeyFile, uuid, timestamp);
        return JsonSerializer.Serialize(new { channel_id = Number, data = new { uuid, user_id = NameOf(Account), timestamp, sign } });
    }

    private static T Open<T>(string page) where T : Component => Assets.Pages.Open<T>(page, StGame.GetInstance().Element);

    // A real distributor answers only after the call has returned, and the pages count on that.
    private static void Later(Action answer) => TickManage.DeaultTick.Invoke(_ => answer(), 0, null);
}
