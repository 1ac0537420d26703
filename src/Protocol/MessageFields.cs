using System.Collections.Frozen;
using System.Reflection;
using Google.Protobuf;

namespace Mofeng.Protocol;

/// <summary>
/// The fields of an envelope that can hold a message. They are read off the generated class. Its descriptor would tell the same,
/// but to build that one takes a quarter of a server's start.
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
