using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Login;

/// <summary>Covers the screen after the link was lost, until the game has logged in again and the server has sent the role.</summary>
public sealed class ReloginScr : GamePart, IMessageObserver
{
    // Kept in a field: when the game ends, the link may already be gone by the time this page is destroyed.
    private StNetworkController _link = null!;

    /// <summary>The server's message when a damaged save was repaired or lost; empty when all is well.</summary>
    private string _news = "";

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.LoginretFieldNumber:
                if (message.Loginret.Result == ResultType.Failed)
                    Refuse(message.Loginret.Reason);
                else if (message.Loginret.Reason.Length > 0)
                    _news = message.Loginret.Reason;
                return true;
            case GS2C.ClientDataFieldNumber:
                if (message.ClientData.Field == SyncDataField.Part)
                    Return(message.ClientData);
                return true;
            default:
                return false;
        }
    }

    protected override void Wake()
    {
        _link = StNetworkController.GetInstance();
        _link.AddObserverReceive(this);
    }

    protected override void Destroyed() => _link.RemoveObserverReceive(this);

    private void Return(ClientData role)
    {
        Game.TakeBack(role);
        _link.SendAgain();
        StartRoutine(TakeDown());
    }

    private void Refuse(string reason)
    {
        Game.StopWatch();
        Game.AskToLogIn(reason == "已在其他地方登录" ? StGame.LoggedInElsewhere : StGame.Disconnected);
    }

    private IEnumerator TakeDown()
    {
        yield return Wait.RealSeconds(0.5);
        Element.Destroy();
        if (_news.Length == 0)
            yield break;
        Game.Ask(_news, "知道了", null);
        Game.CatchUp();
    }
}
