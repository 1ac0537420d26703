namespace Mofeng.Client.Net;

// The game itself does not use these names, but pages that are written elsewhere may.
public sealed partial class StNetworkController
{
    /// <summary>Closes the link and opens a new one. Holds up the game until the server has answered, for 3 seconds at most.</summary>
    public bool Connect()
    {
        var attempt = BeginConnect();
        attempt.Wait();
        return EndConnect(attempt);
    }
}
