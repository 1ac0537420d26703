namespace Mofeng.Client.Net;

/// <summary>Hears every message of the server, on the main thread.</summary>
public interface IMessageObserver
{
    /// <returns>Whether the message was meant for this observer. A message that no observer takes is kept and offered again later.</returns>
    bool Read(GS2C message);
}
