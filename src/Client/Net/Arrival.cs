namespace Mofeng.Client.Net;

/// <summary>A message from the server that still waits for somebody to read it.</summary>
/// <param name="Request">What it answers; null for news that nobody has asked for.</param>
internal sealed record Arrival(GS2C Message, Request? Request)
{
    public bool IsBooked { get; set; }
}
