using Mofeng.Client.Game;
using Mofeng.Client.Net;

namespace Mofeng.Client.Login;

/// <summary>
/// For pages between the login and the world. There the game does not restore a lost link by itself: the player has to log in again.
/// </summary>
internal static class LostLink
{
    /// <returns>Whether the link is lost. If so, the player was told, and is led to the login.</returns>
    public static bool LeadsToLogin()
    {
        if (StNetworkController.GetInstance().IsConnected)
            return false;
        StGame.GetInstance().AskToLogIn(StGame.Disconnected);
        return true;
    }
}
