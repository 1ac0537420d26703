using Google.Protobuf;
using Google.Protobuf.Reflection;
using Mofeng.Rules.Tables;

namespace Mofeng.Tests.Server;

/// <summary>
/// Makes requests as a broken or hostile game might send them: in the right format, but with any content. Half of their numbers name things
/// that exist, so that they get past the first check.
/// </summary>
internal sealed class AnyRequest(Random random, GameTables tables, params int[] roles)
{
    // All requests but the ping. Tests use its answer to know that all others have come.
    private static readonly FieldDescriptor[] Slots = [.. C2GS.Descriptor.Fields.InFieldNumberOrder().Skip(1)];

    private readonly int[][] _ids =
        [.. tables.All.Select(table => table.Rows.Select(row => int.TryParse(row.Key, out var id) ? id : 0).ToArray()).Where(ids => ids.Length > 0)];

    public C2GS Next()
    {
        var envelope = new C2GS();
        Fill(envelope, random.GetItems(Slots, 1)[0], depth: 0);
        return envelope;
    }

    private void Fill(IMessage message, int depth)
    {
        foreach (var field in message.Descriptor.Fields.InFieldNumberOrder())
            if (random.Next(3) > 0)
                Fill(message, field, depth);
    }

    private void Fill(IMessage message, FieldDescriptor field, int depth)
    {
        if (field.IsRepeated)
        {
            var list = (System.Collections.IList)field.Accessor.GetValue(message);
            for (var count = random.Next(4); count > 0; count--)
                if (Value(field, depth) is { } value)
                    list.Add(value);
        }
        else if (Value(field, depth) is { } value)
            field.Accessor.SetValue(message, value);
    }

    private object? Value(FieldDescriptor field, int depth)
    {
        switch (field.FieldType)
        {
            case FieldType.Int32: return Number();
            case FieldType.Int64: return random.Next(4) == 0 ? random.NextInt64(long.MinValue, long.MaxValue) : Number();
            case FieldType.Float: return random.Next(4) == 0 ? float.NaN : (float)Number();
            case FieldType.Bool: return random.Next(2) == 0;
            case FieldType.String: return random.Next(3) == 0 ? $"{Number()}" : new string((char)random.Next(1, 0xD000), random.Next(12));
            case FieldType.Enum: return Enum.ToObject(field.EnumType.ClrType, random.Next(-1, 14));
            case FieldType.Message when depth < 3:
                var message = (IMessage)Activator.CreateInstance(field.MessageType.ClrType)!;
                Fill(message, depth + 1);
                return message;
            default: return null;
        }
    }

    private int Number() => random.Next(16) switch
    {
        0 => 0,
        1 => -1,
        2 => int.MinValue,
        3 => int.MaxValue,
        4 => random.GetItems(roles, 1)[0],
        < 8 => random.Next(1, 12),
        _ => random.GetItems(random.GetItems(_ids, 1)[0], 1)[0],
    };
}
