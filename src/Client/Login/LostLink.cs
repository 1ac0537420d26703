using Mofeng.Client.Game;
using Mofeng.Client.Net;

namespace Mofeng.Client.Login;

/// <summary>Between the login and the world nobody brings a lost link back: only a new login does.</summary>
internal static class LostLink
{
    /// <returns>Whether the link is lost. The player is then on his way to the login.</returns>
    public static bool LeadsToLogin()
    {
        if (StNetworkController.GetInstance().IsConnected)
            return false;
        StGame.GetInstance().AskToLogIn(StGame.Disconnected);
        return true;
    }
}
