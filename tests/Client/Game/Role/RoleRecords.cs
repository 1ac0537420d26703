using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

/// <summary>All that the game holds of a role, found by the types of its fields. So a field that is added later is compared, too.</summary>
internal static class RoleRecords
{
    /// <summary>Fields that only pass something on from one page to the next. They are no part of the role.</summary>
    private static readonly string[] Passing =
    [
        nameof(StGame.tempClientData), nameof(StGame.bptempuser), nameof(StGame.bptempskill), nameof(StGame.Loginroleinfo),
        nameof(StGame.currentTrialInfo),
    ];

    /// <summary>All records as text, one in each line.</summary>
    public static string Of(StGame game) => string.Join(
        '\n',
        from field in typeof(StGame).GetFields()
        where !Passing.Contains(field.Name)
        from record in In(field.GetValue(game))
        select $"{field.Name}: {JsonFormatter.Default.Format(record)}");

    /// <summary>Gives random values to all fields.</summary>
    /// <param name="record">The record to fill.</param>
    /// <param name="chance">Dice with the same seed give the same values.</param>
    /// <param name="keep">Names of the fields that stay as they are, written as in the schema.</param>
    public static void Fill(IMessage record, Random chance, params string[] keep)
    {
        foreach (var field in record.Descriptor.Fields.InDeclarationOrder().Where(field => !keep.Contains(field.Name)))
        {
            if (field.Accessor.GetValue(record) is not IList list)
            {
                field.Accessor.SetValue(record, Any(field, chance));
                continue;
            }

            list.Clear();
            for (var i = 0; i < 2; i++)
                list.Add(Any(field, chance));
        }
    }

    private static IEnumerable<IMessage> In(object? value) => value switch
    {
        IMessage record => [record],
        IDictionary records => records.Values.OfType<IMessage>(),
        IEnumerable records => records.OfType<IMessage>(),
        _ => [],
    };

    private static object Any(FieldDescriptor field, Random chance)
    {
        switch (field.FieldType)
        {
            case FieldType.Int32: return chance.Next(1, 100_000);
            case FieldType.Int64: return chance.NextInt64(1, long.MaxValue);
            case FieldType.Float: return chance.NextSingle();
            case FieldType.Double: return chance.NextDouble();
            case FieldType.Bool: return chance.Next(2) == 0;
            case FieldType.String: return $"字{chance.Next()}";
            case FieldType.Enum: return Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values[chance.Next(field.EnumType.Values.Count)].Number);
            default:
                var record = (IMessage)Activator.CreateInstance(field.MessageType.ClrType)!;
                Fill(record, chance);
                return record;
        }
    }
}
