using System.Collections.Frozen;
using System.Reflection;
using Google.Protobuf;

namespace Mofeng.Protocol;

/// <summary>
/// The fields of an envelope that can hold a message. They are read from the generated class. The descriptor of the messages would tell the
/// same, but building it takes a quarter of the time in which the server starts.
/// </summary>
public static class MessageFields<TEnvelope> where TEnvelope : IMessage
{
    private const string Number = "FieldNumber";

    public static FrozenDictionary<int, PropertyInfo> ByNumber { get; } = (
        from number in typeof(TEnvelope).GetFields(BindingFlags.Public | BindingFlags.Static)
        where number.IsLiteral && number.Name.EndsWith(Number, StringComparison.Ordinal)
        let field = typeof(TEnvelope).GetProperty(number.Name[..^Number.Length])!
        where typeof(IMessage).IsAssignableFrom(field.PropertyType)
        select (Number: (int)number.GetRawConstantValue()!, field)).ToFrozenDictionary(one => one.Number, one => one.field);
}
