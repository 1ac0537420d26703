using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

/// <summary>
/// All that the game and its rooms hold of a role, found by the types of their fields. So a field or a room that is added later is compared, too.
/// </summary>
internal static class RoleRecords
{
    /// <summary>Fields that only pass something on from one page to the next. They are no part of the role.</summary>
    private static readonly string[] Passing =
    [
        nameof(StGame.tempClientData), nameof(StGame.bptempuser), nameof(StGame.bptempskill), nameof(StGame.Loginroleinfo),
        nameof(StGame.currentTrialInfo),
    ];

    /// <summary>What rooms keep on purpose when another hero comes.</summary>
    private static readonly (Type, string)[] Lasting =
    [
        (typeof(Loadouts), "_unsent"), // bears the number of its role, and waits for the server
        (typeof(Meridians), "Acupoints"), // from the tables
        (typeof(Saving), "Disk"), (typeof(Saving), "_running"), (typeof(Saving), "_isSoon"), // the last role may still be being written
    ];

    /// <summary>All records as text, one in each line.</summary>
    public static string Of(StGame game) => string.Join(
        '\n',
        (from field in typeof(StGame).GetFields()
         where !Passing.Contains(field.Name)
         from record in In(field.GetValue(game))
         select $"{field.Name}: {JsonFormatter.Default.Format(record)}")
        .Concat(OfRooms(game).Where(static line => !line.StartsWith(nameof(Saving), StringComparison.Ordinal)))); // it counts each save

    /// <summary>What each field of a room holds, one in each line.</summary>
    public static IEnumerable<string> OfRooms(StGame game) =>
        FieldsOfRooms(game).Select(static field => $"{field.Room.GetType().Name}.{field.Field.Name}: {Text(field.Field.GetValue(field.Room))}");

    /// <summary>Puts something into each field of each room.</summary>
    public static void FillRooms(StGame game, Random chance)
    {
        foreach (var (room, field) in FieldsOfRooms(game))
            if ((field.FieldType.GetMethod("Add") ?? field.FieldType.GetMethod("Enqueue")) is { } add)
            {
                var list = field.GetValue(room) ?? Activator.CreateInstance(field.FieldType)!;
                add.Invoke(list, [.. add.GetParameters().Select(part => Any(part.ParameterType, chance))]);
                if (!field.IsInitOnly)
                    field.SetValue(room, list);
            }
            else
            {
                field.SetValue(room, Any(field.FieldType, chance));
            }
    }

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

    private static IEnumerable<(Room Room, FieldInfo Field)> FieldsOfRooms(StGame game) =>
        from room in game.Element.Components.OfType<Room>()
        from field in room.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where !Lasting.Contains((room.GetType(), field.Name.Split('<', '>') is [_, var property, _] ? property : field.Name))
        select (room, field);

    private static string Text(object? value) => value switch
    {
        null => "",
        IMessage record => JsonFormatter.Default.Format(record),
        not string and IEnumerable values => string.Join(", ", values.Cast<object>().Select(Text)),
        _ => $"{value}",
    };

    private static object Any(Type type, Random chance)
    {
        if (type == typeof(string))
            return $"字{chance.Next()}";
        if (type.IsPrimitive)
            return Convert.ChangeType(chance.Next(2, 100), type, CultureInfo.InvariantCulture);
        if (type.IsInterface)
            return new[] { $"字{chance.Next()}" };
        if (type == typeof(Action<string>))
            return (Action<string>)(static _ => { });
        if (!type.IsAssignableTo(typeof(IMessage)))
            return RuntimeHelpers.GetUninitializedObject(type);
        var record = (IMessage)Activator.CreateInstance(type)!;
        Fill(record, chance);
        return record;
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
