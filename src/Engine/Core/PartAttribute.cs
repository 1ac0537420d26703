using System.Collections.Concurrent;
using System.Reflection;

namespace Mofeng.Engine.Core;

/// <summary>
/// Fills a field or property with the element, or the component on it, that stands at this path below the component's own element.
/// Bound for a whole page before any of it wakes, so a page may use its widgets while it wakes itself; the content build checks the same paths against the templates.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PartAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>The template may lack this one; the member then stays null.</summary>
    public bool Optional { get; init; }
}

/// <summary>A member with a <see cref="PartAttribute"/>.</summary>
public sealed record Part(string Path, bool Optional, Type Type, Action<object, object> Set);

public static class Parts
{
    private static readonly ConcurrentDictionary<Type, Part[]> ByType = new();

    public static IReadOnlyList<Part> Of(Type type) => ByType.GetOrAdd(type, Find);

    /// <summary>Sets the members whose parts exist. A strict binding fails if a required part is missing, and its message names the path.</summary>
    internal static void Bind(Component component, bool strict)
    {
        foreach (var part in ByType.GetOrAdd(component.GetType(), Find))
        {
            var needed = strict && !part.Optional;
            var element = needed ? component.Element.Find(part.Path) : component.Element.TryFind(part.Path);
            if (element is null)
                continue;
            object? value = part.Type == typeof(Element) ? element : element.GetOrNull(part.Type);
            if (value is not null)
                part.Set(component, value);
            else if (needed)
                throw new MissingPartException($"{element.Path} has no {part.Type.Name}");
        }
    }

    private static Part[] Find(Type type)
    {
        var found = new List<Part>();
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var member in level.GetMembers(Own))
            {
                if (member.GetCustomAttribute<PartAttribute>() is not { } part)
                    continue;
                found.Add(member switch
                {
                    FieldInfo field => new Part(part.Path, part.Optional, field.FieldType, field.SetValue),
                    PropertyInfo property => new Part(part.Path, part.Optional, property.PropertyType, property.SetValue),
                    _ => throw new NotSupportedException(member.ToString()),
                });
            }
        }

        return [.. found];
    }
}

public sealed class MissingPartException(string message) : Exception(message);
