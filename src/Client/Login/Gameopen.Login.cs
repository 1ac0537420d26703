using System.Collections;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Login;
using Request = Msg.Login.Login;

namespace Mofeng.Client.Login;

/// <summary>Logs the player in: with an account of this machine, which needs no password, or with a name and a password of his own.</summary>
public sealed partial class Gameopen
{
    private const int OwnAccount = 0, ChannelAccount = 1;

    private static readonly JsonSerializerOptions ChannelForm = new()
    {
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    [Part("Login")] private readonly Element _loginPage = null!;
    [Part("Login/num")] private readonly InputField _name = null!;
    [Part("Login/pasword")] private readonly InputField _password = null!;
    [Part("Login/chinese")] private readonly Element _chinese = null!;
    [Part("Login/Enter")] private readonly Button _enter = null!;
    [Part("Login/return")] private readonly Button _loginBack = null!;
    [Part("Login/nonamelogin")] private readonly Button _registerAtOnce = null!;
    [Part("Login/zhuce")] private readonly Button _toRegistration = null!;

    /// <summary>The kind of account with which the present request logs in.</summary>
    private int loginType;

    private void BindLoginPage()
    {
        _loginBack.SetClick(() => Hide(_loginPage));
        _registerAtOnce.SetClick(OnekeyZhuce);
        _toRegistration.SetClick(FillZhuce);
        _enter.SetClick(Entergame);
        _name.Submitted += _ => _password.Focus();
        _password.Submitted += _ => _enter.Click();
        TellOfChinese(_chinese, _password);
    }

    /// <summary>
    /// Who has left his input method on does not see it behind the dots, and without it he would not get in again. Such a password is allowed,
    /// so he is only told.
    /// </summary>
    private static void TellOfChinese(Element remark, params InputField[] passwords)
    {
        foreach (var password in passwords)
            password.Changed += _ => remark.Active = passwords.Any(static one => !Ascii.IsValid(one.Value));
    }

    private void SDKEnterGame() => Connect(AskChannel);

    private void AskChannel()
    {
        Begin(CoAwaitReply()); // from now on, as the channel may take long or never answer
        // However often the player asks, the answer is handled once.
        Channel.OnLogin -= SDKLoginCallBack;
        Channel.OnLogin += SDKLoginCallBack;
        Channel.initSDK();
    }

    private void SDKLoginCallBack(string json)
    {
        Channel.OnLogin -= SDKLoginCallBack;
        if (ReadChannelLogin(json) is not { data: { sign.Length: > 0 } user } login)
        {
            EndAttempt();
            Game.Tips.Show("本机账号登不上，请用账号登录！");
            return;
        }

        loginType = ChannelAccount;
        Ask(Login(new() { ChannelId = login.channel_id, Account = user.uuid, Timestamp = user.timestamp, Sign = user.sign, ServerId = nowserverid }));
    }

    private static ChannelLogin? ReadChannelLogin(string json)
    {
        try
        {
            return JsonSerializer.Deserialize<ChannelLogin>(json, ChannelForm);
        }
        catch (JsonException)
        {
            Log.Error("The channel's login cannot be read");
            return null;
        }
    }

    private void ChangeAccount(string json)
    {
        ShowAccounts();
        StartRoutine(CahngeAcc());
    }

    private IEnumerator CahngeAcc()
    {
        yield return Wait.FixedStep;
        Channel.initSDK();
    }

    private void LoginPage()
    {
        if (_name.Value.Length == 0)
            _name.Value = Account.accountnumber ?? "";
        Show(_loginPage);
        (_name.Value.Length == 0 ? _name : _password).Focus();
    }

    private void JoinGame()
    {
        if (HasAccount)
            Connect(LoginGame);
        else
            LoginPage();
    }

    private void Entergame()
    {
        string account = _name.Value, password = _password.Value;
        if (account.Length == 0)
            Game.Tips.Show("请先输入账号！");
        else if (password.Length == 0)
            Game.Tips.Show("请输入密码！");
        else
            Connect(() => LogIn(account, password));
    }

    private void LoginGame() => LogIn(Account.accountnumber ?? "", Account.accountPassward ?? "");

    private void LogIn(string account, string password)
    {
        loginType = OwnAccount;
        Ask(Login(new() { Account = account, Password = password, ServerId = nowserverid, ChannelId = Game.Channel }));
    }

    private static C2GS Login(Request.Types.Connect connect) => new() { Login = new Request { Login_ = connect } };

    private void TakeLogin(LoginRet reply)
    {
        if (reply.Result != ResultType.Success)
        {
            EndAttempt();
            if (reply.Reason != "令牌非法")
                Game.Tips.Show(reply.Reason);
            return;
        }

        Account.serverid = nowserverid;
        Game.PlaysOwnAccount = loginType == OwnAccount;
        if (loginType == ChannelAccount)
            Game.IsGameopen = true;
        else if (_request?.Login?.Login_ is { } login)
            Remember(login.Account, login.Password);
        Game.Tips.Show("登录成功！");
        Game.KeepLogin(reply, nowserverid, serverName);
        Game.Scenes.GoTo(StGame.GameScene.Profile);
        if (reply.Reason.Length > 0)
            Game.Ask(reply.Reason, "知道了", null); // a save was repaired or lost: the player has to confirm that he has read this
    }

    /// <summary>Writes name and password into the account file. Called only after the server has accepted them.</summary>
    private static void Remember(string account, string password)
    {
        Account.accountnumber = account;
        Account.accountPassward = password;
        Game.SaveAccount();
    }

    private sealed record ChannelLogin(int channel_id, ChannelUser data);

    private sealed record ChannelUser(string uuid, string user_id, int timestamp, string sign);
}
