/*
 * Looks up elements and components by walking the tree's child and parent links, and changes
 * nothing in it. Paths descend one name at a time, Search covers the whole subtree, and
 * GetInParents and IsBelow climb. Find, Child and Get throw a MissingPartException that names the
 * place; the other lookups answer null or false.
 */
namespace Mofeng.Engine.Core;

public sealed partial class Element
{
    /// <summary>Names from the root down, for messages.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>The element at "a/b/c" below this one, hidden ones included.</summary>
    public Element Find(string path) => TryFind(path) ?? throw new MissingPartException($"{Path} has no element \"{path}\"");

    /// <summary>
    /// An empty path gives this element itself.
    /// </summary>
    public Element? TryFind(string path)
    {
        var here = this;
        var rest = path.AsSpan();
        while (rest.Length > 0)
        {
            // Cuts off the first name: "a/b/c" gives "a" and leaves "b/c". After the last name
            // nothing is left, which ends the loop.
            var slash = rest.IndexOf('/');
            var name = slash < 0 ? rest : rest[..slash];
            rest = slash < 0 ? default : rest[(slash + 1)..];
            // Takes the first sibling of that name and never goes back: if only a second "a" holds
            // "b", "a/b" gives null.
            here = here.ChildNamed(name);
            if (here is null)
                return null;
        }

        return here;
    }

    public Element Child(int index) =>
        index >= 0 && index < _children.Count ? _children[index] : throw new MissingPartException($"{Path} has no child {index}");

    public T Find<T>(string path) where T : Component => Find(path).Get<T>();

    public T Get<T>() where T : Component => GetOrNull<T>() ?? throw new MissingPartException($"{Path} has no {typeof(T).Name}");

    /// <summary>
    /// T may be an interface such as ILayoutRule; the component added first wins.
    /// </summary>
    public T? GetOrNull<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T wanted)
                return wanted;
        return null;
    }

    public Component? GetOrNull(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>The nearest component of this type, on this element or on one above it.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var element = this; element is not null; element = element.Parent)
            if (element.GetOrNull<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first element of this name anywhere below, in drawing order.</summary>
    public Element? Search(string name)
    {
        // A match deep below the first child comes before a direct second child.
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;
            if (child.Search(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Also true for the element itself.
    /// </summary>
    public bool IsBelow(Element other)
    {
        for (var element = this; element is not null; element = element.Parent)
            if (element == other)
                return true;
        return false;
    }

    /// <summary>
    /// Compares exactly, so upper and lower case differ.
    /// </summary>
    private Element? ChildNamed(ReadOnlySpan<char> name)
    {
        foreach (var child in _children)
            if (name.SequenceEqual(child.Name))
                return child;
        return null;
    }
}
