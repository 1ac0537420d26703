using Mofeng.Client.Game;
using Mofeng.Client.Net;

namespace Mofeng.Client.Login;

/// <summary>
/// For the pages between the login and the map. There the game does not connect again by itself: if the link is lost, the player has to log in
/// again.
/// </summary>
internal static class LostLink
{
    /// <returns>True if the link is lost. The player is told so and comes back to the login page.</returns>
    public static bool LeadsToLogin()
    {
        if (StNetworkController.GetInstance().IsConnected)
            return false;
        StGame.GetInstance().AskToLogIn(StGame.Disconnected);
        return true;
    }
}
