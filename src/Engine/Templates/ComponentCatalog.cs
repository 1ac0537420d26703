using System.Reflection;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Templates;

/// <summary>
/// The component classes that templates may name, by their plain class names. If two folders have a class of the same name, the template
/// also names the folder: <c>Workshop.Stage</c>.
/// </summary>
public sealed class ComponentCatalog(params Assembly[] assemblies)
{
    private readonly ILookup<string, Type> _types = assemblies.Prepend(typeof(Component).Assembly).Distinct()
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) is not null)
        .ToLookup(type => type.Name);

    /// <summary>All classes that the name may mean: exactly one, unless the template has a fault.</summary>
    public IReadOnlyList<Type> Find(string name) =>
        [.. _types[name[(name.LastIndexOf('.') + 1)..]].Where(type => $".{type.FullName}".EndsWith($".{name}", StringComparison.Ordinal))];
}
