using System.Collections.Frozen;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Mofeng.Server.Slots;

/// <summary>Puts replies into the envelope. The type of a reply tells its slot.</summary>
public static class Envelope
{
    private static readonly FrozenDictionary<Type, FieldDescriptor> Slots = GS2C.Descriptor.Fields.InDeclarationOrder()
        .Where(field => field.FieldType == FieldType.Message)
        .ToFrozenDictionary(field => field.MessageType.ClrType);

    public static GS2C Of(IMessage payload)
    {
        if (payload is GS2C ready)
            return ready;

        var slot = Slots[payload.Descriptor.ClrType];
        var envelope = new GS2C { Field = slot.FieldNumber };
        slot.Accessor.SetValue(envelope, payload);
        return envelope;
    }

    /// <summary>A reply that says no. Kinds without a place for the reason come back empty.</summary>
    public static GS2C Refused(Type reply, IMessage request, string reason)
    {
        var payload = (IMessage)Activator.CreateInstance(reply)!;

        // By these a screen knows the answer to its own request.
        foreach (var name in new[] { "field", "task_id" })
            if (payload.Descriptor.FindFieldByName(name) is { FieldType: FieldType.Int32 } told
                && request.Descriptor.FindFieldByName(name) is { FieldType: FieldType.Int32 } asked)
                told.Accessor.SetValue(payload, asked.Accessor.GetValue(request));
        payload.Descriptor.FindFieldByName("result")?.Accessor.SetValue(payload, ResultType.Failed);
        payload.Descriptor.FindFieldByName("reason")?.Accessor.SetValue(payload, reason);

        // One screen looks only at the envelope.
        var envelope = Of(payload);
        envelope.Result = ResultType.Failed;
        return envelope;
    }
}
