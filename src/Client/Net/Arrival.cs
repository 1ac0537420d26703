namespace Mofeng.Client.Net;

/// <summary>A message from the server that waits until a page has read it.</summary>
/// <param name="Request">The request that it answers; null for a message that the server has sent by itself.</param>
internal sealed record Arrival(GS2C Message, Request? Request)
{
    public GS2C Message { get; } = TakeRefusal(Message);

    /// <summary>The request as it was sent.</summary>
    public C2GS? Asked => field ??= Request is { Frame: var frame } ? C2GS.Parser.ParseFrom(frame, Request.SizeOfLength, frame.Length - Request.SizeOfLength) : null;

    public bool IsBooked { get; set; }

    /// <summary>Some refusals stand only in the envelope, the outer message. They are copied into the reply, since all pages look there.</summary>
    private static GS2C TakeRefusal(GS2C message)
    {
        if (message.Result == ResultType.Failed && MessageFields<GS2C>.ByNumber.GetValueOrDefault(message.Field)?.GetValue(message) is { } reply
            && reply.GetType().GetProperty("Result") is { } result && result.PropertyType == typeof(ResultType))
            result.SetValue(reply, ResultType.Failed);
        return message;
    }
}
