using System.Reflection;
using Mofeng.Engine.Core;

namespace Mofeng.Engine.Templates;

/// <summary>The component classes that templates may name, by their plain class names.</summary>
public sealed class ComponentCatalog
{
    private readonly Dictionary<string, Type> _types = [];

    public ComponentCatalog(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies.Prepend(typeof(Component).Assembly).Distinct())
        {
            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsSubclassOf(typeof(Component)) || type.IsAbstract || type.GetConstructor(Type.EmptyTypes) is null)
                    continue;
                if (!_types.TryAdd(type.Name, type))
                    throw new InvalidOperationException($"Templates could not tell {type.FullName} from {_types[type.Name].FullName}");
            }
        }
    }

    public Type? Find(string name) => _types.GetValueOrDefault(name);
}
