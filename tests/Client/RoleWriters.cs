using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using Google.Protobuf.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;

namespace Mofeng.Tests.Client;

/// <summary>
/// Looks through the compiled client for code that changes the role, or that uses parts of the game which pages must not use.
/// </summary>
internal static class RoleWriters
{
    /// <summary>The types of records that make up the role.</summary>
    private static readonly Type[] Records =
    [
        typeof(BpUser), typeof(BpAttribute), typeof(BpTask), typeof(BpTarget), typeof(BpNPC), typeof(BpNode), typeof(BpSchool), typeof(UnlockTool),
        typeof(BpSkill), typeof(WorkSkill), typeof(BpBagData), typeof(PopularityInfo), typeof(ChargeCard), typeof(PlayerDataDailyChange),
    ];

    private static readonly string[] Changes = ["Add", "AddRange", "Clear", "Insert", "Remove", "RemoveAt", "TryAdd", "set_Item"];

    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    /// <summary>
    /// Methods outside this namespace that change the role, each with what it changes. A record that the method has made itself does not
    /// count.
    /// </summary>
    public static IEnumerable<string> Outside(string home) =>
        from method in MethodsOutside(home)
        from written in WrittenBy(method)
        select $"{method.DeclaringType!.FullName}.{method.Name} writes {written}";

    /// <summary>Code outside these namespaces that uses what the game and its rooms keep internal.</summary>
    public static IEnumerable<string> Intruders(params IEnumerable<string> homes)
    {
        var rooms = Parts.Of(typeof(StGame)).Select(static part => part.Type).Append(typeof(StGame)).ToHashSet();
        return from method in MethodsOutside([.. homes])
               from member in Uses(method).Select(static use => use.Member)
               where member is MethodBase { IsAssembly: true } or FieldInfo { IsAssembly: true } && rooms.Contains(member.DeclaringType!)
               select $"{method.DeclaringType!.FullName}.{method.Name} uses {member.DeclaringType!.Name}.{member.Name}";
    }

    /// <summary>Code of the game that uses a method or property from the files of promised names. The symbols tell in which file each stands.</summary>
    public static IEnumerable<string> UsersOfPromisedNames()
    {
        using var file = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(typeof(StGame).Assembly.Location, ".pdb")));
        var symbols = file.GetMetadataReader();
        var methods = (
            from method in MethodsOutside()
            let source = symbols.GetMethodDebugInformation((MethodDefinitionHandle)MetadataTokens.EntityHandle(method.MetadataToken)).Document
            where !source.IsNil // else the compiler has made it
            select (method, IsPromised: symbols.GetString(symbols.GetDocument(source).Name).Contains("Promised", StringComparison.Ordinal)))
            .ToLookup(static found => found.IsPromised, static found => found.method);
        var promised = methods[true].Where(static method => method.IsPublic).Select(static method => method.MetadataToken).ToHashSet();
        return from method in methods[false]
               from used in Uses(method).Select(static use => use.Member)
               where used.Module == method.Module && promised.Contains(used.MetadataToken)
               select $"{method.DeclaringType!.FullName}.{method.Name} uses {used.DeclaringType!.Name}.{used.Name}";
    }

    private static IEnumerable<MethodBase> MethodsOutside(params string[] homes) =>
        from type in typeof(StGame).Assembly.GetTypes()
        where type.Namespace?.StartsWith("Mofeng.Client", StringComparison.Ordinal) == true && !homes.Any(home => $"{type.Namespace}.".StartsWith(home + ".", StringComparison.Ordinal))
        from method in type.GetMembers(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly).OfType<MethodBase>()
        select method;

    private static IEnumerable<string> WrittenBy(MethodBase method)
    {
        var used = Uses(method).ToList();
        var made = used.Where(static use => use.Code == OpCodes.Newobj).Select(static use => use.Member.DeclaringType).ToHashSet();
        var lists = new Stack<string?>(); // the lists that the code holds at this point; null for one that is no part of the role
        foreach (var (code, member) in used)
        {
            if (member is FieldInfo field && field.DeclaringType == typeof(StGame))
            {
                if (IsList(field.FieldType))
                    lists.Push(field.Name);
                if (code == OpCodes.Stfld && (IsList(field.FieldType) || field.Name == nameof(StGame.bp_user)))
                    yield return field.Name;
            }
            else if (member is MethodInfo call)
            {
                var isOfRole = Records.Contains(call.DeclaringType) && !made.Contains(call.DeclaringType);
                if (isOfRole && call.Name.StartsWith("set_", StringComparison.Ordinal))
                    yield return $"{call.DeclaringType!.Name}.{call.Name[4..]}";
                if (IsList(call.DeclaringType!))
                {
                    // For AddRange and the like, the list that is added lies on top of the changed one.
                    if (Changes.Contains(call.Name) && call.GetParameters() is [{ ParameterType: { IsGenericType: true, IsInterface: true } }] && lists.Count > 1)
                        lists.Pop();
                    if (lists.TryPop(out var list) && list is not null && Changes.Contains(call.Name))
                        yield return list;
                }

                if (IsList(call.ReturnType))
                    lists.Push(isOfRole || call.DeclaringType == typeof(StGame) ? $"{call.DeclaringType!.Name}.{call.Name[4..]}" : null);
            }
        }
    }

    private static bool IsList(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var kind && (kind == typeof(OrderedDictionary<,>) || kind == typeof(RepeatedField<>));

    /// <summary>The members that a method calls, reads, writes or creates, in order.</summary>
    private static IEnumerable<(OpCode Code, MemberInfo Member)> Uses(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } body)
            yield break;
        for (var at = 0; at < body.Length;)
        {
            var isLong = body[at] == 0xFE;
            var code = Codes[isLong ? (short)(0xFE00 | body[at + 1]) : body[at]];
            at += isLong ? 2 : 1;
            if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField
                && method.Module.ResolveMember(BitConverter.ToInt32(body, at), method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null) is { } member)
                yield return (code, member);
            at += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + (4 * BinaryPrimitives.ReadInt32LittleEndian(body.AsSpan(at))),
                _ => 4,
            };
        }
    }
}
