using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// The login page. This file opens and closes its windows and passes on the server's replies. The server list, the ways to log in and the
/// queue have files of their own.
/// </summary>
public sealed partial class Gameopen : GamePart, IMessageObserver
{
    [Part("mask")] private readonly Element _mask = null!;
    [Part("num/Text")] private readonly Text _version = null!;

    private static AndroidSDK Channel => AndroidSDK.GetSinagle();

    private static StGame.Account Account => Game.accountdata ??= StGame.Account.New();

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.LoginretFieldNumber: TakeLogin(message.Loginret); return true;
            case GS2C.RegistretFieldNumber: TakeRegistration(message.Registret); return true;
            case GS2C.WaitEnterFieldNumber: TakeQueue(message.WaitEnter); return true;
            case GS2C.AddressRetFieldNumber: TakeAddress(message.AddressRet); return true;
            default: return false;
        }
    }

    protected override void FirstFrame()
    {
        Game.StopWatch();
        Forget();
        Channel.OnChangeAccount += ChangeAccount;
        _version.Value = StGame.version;
        BindWays();
        BindWindows();
        BindLoginPage();
        BindRegistration();
        Link.AddObserverReceive(this);
        ReadAccount();
        if (!Account.IsNewLogin)
            HttpManager.GetInstance().SendArriveLoginPage();
        StartRoutine(OpenGongGao());
        GetAdds();
        Account.IsNewLogin = true;
        AudioHelper.Instance.PlayMusic(SoundNames.MusicOfLogin);
        // The backgrounds of the next pages are as large as the screen, so they are unpacked ahead.
        foreach (var ground in (string[])["page", "paper"])
            Stage.Expect(Assets.Pages.Picture(ground));
        Game.DestoryFirstVideo();
        if (Game.IsGameopen)
            Channel.initSDK();
        else
            GetNewIP();
    }

    protected override void Destroyed()
    {
        Channel.OnChangeAccount -= ChangeAccount;
        Channel.OnLogin -= SDKLoginCallBack;
        Link.RemoveObserverReceive(this);
    }

    private void BindWindows()
    {
        _announcementButton.SetClick(() => StartRoutine(OpenGongGao()));
        _announcementBack.SetClick(PutNewsAway);
        _server.SetClick(() => Show(_serverPage));
        _serverBack.SetClick(() => Hide(_serverPage));
        _leaveQueue.SetClick(LineUpCancel);
        _mask.Get<Button>().SetClick(LeaveWindow);
    }

    private void ReadAccount()
    {
        try
        {
            Game.accountdata = ReadJson.GetInstance().ReadJsonForAccount("Account") ?? Game.accountdata;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("4");
            Log.Error($"The account file cannot be read: {failure.Message}");
        }

        ShowAccounts();
    }

    /// <summary>Closes the link to the server, and forgets all requests and messages of the login before.</summary>
    private void Forget()
    {
        Link.CloseNetwork();
        Link.ClearBufferSend();
        Link.ClearBufferReceive();
    }

    private void Show(Element window)
    {
        if (window != _announcement)
            PutNewsAway();
        window.Active = true;
        Cover();
    }

    /// <summary>
    /// Called when the player presses beside the open window. That closes the announcement and the server list, but not a window in which
    /// he is writing.
    /// </summary>
    private void LeaveWindow()
    {
        PutNewsAway();
        if (_serverPage.Active)
            Hide(_serverPage);
    }

    private void Hide(Element window)
    {
        window.Active = false;
        Cover();
    }

    /// <summary>Hides the buttons to log in while another window is open. Only the announcement leaves them in sight.</summary>
    private void Cover()
    {
        _mainPage.Active = !(_serverPage.Active || _loginPage.Active || _registration.Active || _registered.Active);
        _mask.Active = _announcement.Active || !_mainPage.Active;
    }
}
