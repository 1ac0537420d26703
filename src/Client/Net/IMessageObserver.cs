namespace Mofeng.Client.Net;

/// <summary>Hears every message of the server, on the main thread.</summary>
public interface IMessageObserver
{
    /// <returns>Whether the message was meant for this observer. What nobody takes waits for the screen that will.</returns>
    bool Read(GS2C message);
}
