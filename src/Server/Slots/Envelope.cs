using System.Collections.Frozen;
using Google.Protobuf;

namespace Mofeng.Server.Slots;

/// <summary>Puts replies into the envelope. The type of a reply tells its slot.</summary>
public static class Envelope
{
    private static readonly FrozenDictionary<Type, int> Slots =
        MessageFields<GS2C>.ByNumber.ToFrozenDictionary(slot => slot.Value.PropertyType, slot => slot.Key);

    public static GS2C Of(IMessage payload)
    {
        if (payload is GS2C ready)
            return ready;

        var slot = Slots[payload.GetType()];
        var envelope = new GS2C { Field = slot };
        MessageFields<GS2C>.ByNumber[slot].SetValue(envelope, payload);
        return envelope;
    }

    /// <summary>Makes the reply that refuses a request. If this kind of reply has no field for the reason, the reason is left out.</summary>
    public static GS2C Refused(Type reply, IMessage request, string reason)
    {
        var payload = (IMessage)Activator.CreateInstance(reply)!;

        // With these fields the game finds the request that the answer belongs to.
        foreach (var name in new[] { "Field", "TaskId" })
            if (reply.GetProperty(name) is { } told && request.GetType().GetProperty(name) is { } asked
                && told.PropertyType == typeof(int) && asked.PropertyType == typeof(int))
                told.SetValue(payload, asked.GetValue(request));
        reply.GetProperty("Result")?.SetValue(payload, ResultType.Failed);
        reply.GetProperty("Reason")?.SetValue(payload, reason);

        // The refusal is written into the reply and into the envelope around it, since some pages of the game read the one, and some the
        // other.
        var envelope = Of(payload);
        envelope.Result = ResultType.Failed;
        return envelope;
    }
}
