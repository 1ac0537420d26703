/*
 * Finds the marked public properties of a component type by reflection, keeps the list per type,
 * and uses it to carry their values into a new instance.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Mofeng.Engine.Core;

/// <summary>A property that a template may set, and that a copy of the component takes over.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SettingAttribute : Attribute;

public static class Settings
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> ByType = new();

    public static IReadOnlyList<PropertyInfo> Of(Type component) => ByType.GetOrAdd(component, static type =>
        [.. type.GetProperties().Where(property => property.IsDefined(typeof(SettingAttribute), inherit: true))]);

    internal static Component Copy(Component component)
    {
        // Throws unless the runtime type has a public parameterless constructor.
        var copy = (Component)Activator.CreateInstance(component.GetType())!;
        // Hands each setter the getter's result without cloning it, so a property lacking either
        // accessor throws.
        foreach (var property in Of(component.GetType()))
            property.SetValue(copy, property.GetValue(component));
        return copy;
    }
}
