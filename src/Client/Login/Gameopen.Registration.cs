/*
 * Makes accounts in two ways. ZhuceOnclick checks what the player typed and sends a Regist, while
 * OnekeyZhuce sends a HotkeyRegist and leaves name and password to the server. Both do their work
 * in a callback given to Connect, and the answer comes through Read to TakeRegistration. That
 * stores the account first, then either logs in or shows the new name and password until the
 * player closes the window.
 */
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Msg.Login;

namespace Mofeng.Client.Login;

/// <summary>Makes a new account: the player chooses name and password, or presses one button and the server does.</summary>
public sealed partial class Gameopen
{
    /// <summary>
    /// Both bounds are allowed: 6 and 12 characters pass, 5 and 13 do not. The messages in
    /// Objection name these numbers in their text, so change them together.
    /// </summary>
    private const int Shortest = 6, Longest = 12;

    /// <summary>The request has a field for a telephone number, for which the player is not asked. The game always sends this.</summary>
    private const string Telephone = "213";

    [Part("zhuce")] private readonly Element _registration = null!;
    [Part("zhuce/num")] private readonly InputField _newName = null!;
    [Part("zhuce/yanzheng")] private readonly InputField _newPassword = null!;
    [Part("zhuce/pasword")] private readonly InputField _newPasswordAgain = null!;
    [Part("zhuce/chinese")] private readonly Element _newChinese = null!;
    [Part("zhuce/enter")] private readonly Button _register = null!;
    [Part("zhuce/return")] private readonly Button _registrationBack = null!;
    [Part("zhucesuccess")] private readonly Element _registered = null!;
    [Part("zhucesuccess/account")] private readonly Text _madeName = null!;
    [Part("zhucesuccess/pasword")] private readonly Text _madePassword = null!;
    [Part("zhucesuccess/return")] private readonly Button _registeredBack = null!;

    /// <summary>
    /// Submitting a field leads to the next one, and the last presses the register button, so
    /// keyboard and pointer both end in ZhuceOnclick.
    /// </summary>
    private void BindRegistration()
    {
        _registrationBack.SetClick(() => Hide(_registration));
        _register.SetClick(ZhuceOnclick);
        _newName.Submitted += _ => _newPassword.Focus();
        _newPassword.Submitted += _ => _newPasswordAgain.Focus();
        _newPasswordAgain.Submitted += _ => _register.Click();
        TellOfChinese(_newChinese, _newPassword, _newPasswordAgain);
        _registeredBack.SetClick(() =>
        {
            Hide(_registered);
            JoinGame(); // connects anew, since the player may have looked at his new password for a long time
        });
    }

    /// <summary>
    /// The login page is switched off directly because Show calls Cover just afterwards, which then
    /// sees both changes at once.
    /// </summary>
    private void FillZhuce()
    {
        _loginPage.Active = false;
        Show(_registration);
        _newName.Focus();
    }

    /// <summary>
    /// The fields are checked inside the callback, so a refusal must end the attempt before it
    /// returns. The window then stays open for the player to correct his entry.
    /// </summary>
    private void ZhuceOnclick() => Connect(() =>
    {
        string account = _newName.Value, password = _newPassword.Value;
        if (Objection(account, password, _newPasswordAgain.Value) is { } objection)
        {
            EndAttempt();
            Game.Tips.Show(objection);
            return;
        }

        Hide(_registration);
        Ask(new C2GS
        {
            Regist = new Regist
            {
                Account = account,
                Password = password,
                ServerId = nowserverid,
                MathineUid = Installation.Id,
                ChannelId = Game.Channel,
                Tel = Telephone,
            },
        });
    });

    /// <summary>
    /// Gives the first objection, or null if the entry will do. The order decides what the player
    /// reads: name "abc" with two different passwords brings the message about the passwords, and
    /// only when they match the one about the short name.
    /// </summary>
    private static string? Objection(string account, string password, string again) =>
        account.Length == 0 ? "请先输入账号！" :
        password != again ? "两次密码输入不一致！" :
        account.Length is < Shortest or > Longest ? "请输入6-12位的用户名！" :
        password.Length is < Shortest or > Longest ? "请输入6-12位的密码！" : null;

    private void OnekeyZhuce() => Connect(() =>
    {
        if (HasAccount)
        {
            EndAttempt();
            Game.Tips.Show("当前已有账号登录！");
            return;
        }

        Hide(_loginPage);
        Ask(new C2GS
        {
            Login = new(),
            HotkeyRegist = new HotkeyRegist { ServerId = nowserverid, ChannelId = Game.Channel, MathineUid = Installation.Id },
        });
    });

    /// <summary>
    /// Takes the answer to both kinds of request. Name and password are read from the reply and not
    /// from the fields, which the player of a one-button account never filled in.
    /// </summary>
    private void TakeRegistration(RegistRet reply)
    {
        EndAttempt();
        if (reply.Result != ResultType.Success)
        {
            Game.Tips.Show(reply.Reason);
            // Only the form's request carries a Regist, so a refused one-button request does not
            // open the form.
            if (_request?.Regist is not null)
                FillZhuce(); // what the player wrote is still there, so he can correct it
            return;
        }

        Account.serverid = reply.Regist.ServerId;
        // Must come before ShowAccounts and fillZhuceSuccess, which both read the name from
        // Account.
        Remember(reply.Regist.Account, reply.Regist.Password);
        ShowAccounts();
        if (reply.HotKeyRegist)
        {
            fillZhuceSuccess();
            return;
        }

        Game.Tips.Show("注册成功！");
        LoginGame();
    }

    private void fillZhuceSuccess()
    {
        _madeName.Value = "账户： " + Account.accountnumber;
        _madePassword.Value = "密码： " + Account.accountPassward;
        Show(_registered);
    }
}
