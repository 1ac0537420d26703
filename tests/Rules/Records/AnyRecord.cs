/*
 * Makes, reads and copies protobuf records through reflection, so that a test can run over types
 * it does not name. Filled builds a record from a descriptor such as All supplies, and Read and
 * Copy give back records to compare with it. Filled and Value call each other for nested messages,
 * and the falling depth ends that recursion.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Mofeng.Tests.Rules.Records;

/// <summary>Helps with records whose type is known only when the test runs.</summary>
internal static class AnyRecord
{
    /// <summary>
    /// Found by name among the private static methods: if ReadTyped became public, this lookup
    /// would yield null.
    /// </summary>
    private static readonly MethodInfo ReadAs = typeof(AnyRecord).GetMethod(nameof(ReadTyped), BindingFlags.NonPublic | BindingFlags.Static)!;

    public static IEnumerable<MessageDescriptor> All =>
        typeof(C2GS).Assembly.GetTypes()
            .Where(type => typeof(IMessage).IsAssignableFrom(type) && !type.IsAbstract)
            .Select(type => ((IMessage)Activator.CreateInstance(type)!).Descriptor);

    /// <summary>
    /// Invoke wraps an exception of the reader in a TargetInvocationException, so tests that expect
    /// a parse error call Wire.Read themselves.
    /// </summary>
    public static IMessage Read(MessageDescriptor type, byte[] bytes) =>
        (IMessage)ReadAs.MakeGenericMethod(type.ClrType).Invoke(null, [bytes])!;

    public static IMessage Copy(IMessage record) =>
        (IMessage)record.GetType().GetMethod("Clone")!.Invoke(record, null)!;

    /// <summary>A record with a value in every field. Records inside it are filled down to this depth.</summary>
    public static IMessage Filled(MessageDescriptor type, int depth)
    {
        var record = (IMessage)Activator.CreateInstance(type.ClrType)!;
        foreach (var field in type.Fields.InDeclarationOrder())
        {
            if (field.IsRepeated)
            {
                var list = (System.Collections.IList)field.Accessor.GetValue(record);
                // Two different elements show whether a list keeps its order.
                for (var i = 0; i < 2; i++)
                    list.Add(Value(field, depth, i));
            }
            else
            {
                field.Accessor.SetValue(record, Value(field, depth, 0));
            }
        }
        return record;
    }

    private static object Value(FieldDescriptor field, int depth, int index)
    {
        // Differs from field to field, so swapped fields are noticed: field 3 gives 30, and 31 for
        // a second element.
        var number = field.FieldNumber * 10 + index;
        // Int64 values lie beyond the int range to expose a narrowing. At depth 0 a nested message
        // is present but empty.
        return field.FieldType switch
        {
            FieldType.Int32 => -number,
            FieldType.Int64 => (long)int.MaxValue + number,
            FieldType.UInt32 => (uint)number,
            FieldType.Float => number + 0.5f,
            FieldType.Bool => true,
            FieldType.String => "墨" + number,
            FieldType.Enum => Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values[^1].Number),
            FieldType.Message when depth > 0 => Filled(field.MessageType, depth - 1),
            FieldType.Message => Activator.CreateInstance(field.MessageType.ClrType)!,
            _ => throw new NotSupportedException(field.FullName),
        };
    }

    private static IMessage ReadTyped<T>(byte[] bytes) where T : class, IMessage<T>, new() => Wire.Read<T>(bytes);
}
