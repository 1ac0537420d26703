namespace Mofeng.Client.Net;

/// <summary>A message from the server that still waits for somebody to read it.</summary>
/// <param name="Request">What it answers; null for news that nobody has asked for.</param>
internal sealed record Arrival(GS2C Message, Request? Request)
{
    public GS2C Message { get; } = TakeRefusal(Message);

    /// <summary>The request as it was sent.</summary>
    public C2GS? Asked => field ??= Request is { Frame: var frame } ? C2GS.Parser.ParseFrom(frame, Request.SizeOfLength, frame.Length - Request.SizeOfLength) : null;

    public bool IsBooked { get; set; }

    /// <summary>A refusal holds wherever it stands. One in the envelope goes into the reply, where everybody looks for it.</summary>
    private static GS2C TakeRefusal(GS2C message)
    {
        if (message.Result == ResultType.Failed && MessageFields<GS2C>.ByNumber.GetValueOrDefault(message.Field)?.GetValue(message) is { } reply
            && reply.GetType().GetProperty("Result") is { } result && result.PropertyType == typeof(ResultType))
            result.SetValue(reply, ResultType.Failed);
        return message;
    }
}
