using System.Numerics;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Core;

/// <summary>
/// A named node of the tree: where it is, how large, and which components live on it. Later children stand in front.
/// Geometry is in <c>Element.Geometry.cs</c>, finding things in <c>Element.Find.cs</c>.
/// </summary>
public sealed partial class Element
{
    private readonly List<Element> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private float _alpha = 1;
    private Rgba _tint = Rgba.White;

    public Element(string name, Element? parent = null)
    {
        Name = name;
        parent?.Add(this);
    }

    internal Element(Stage stage, string name)
    {
        Name = name;
        _stage = stage;
        ActiveInTree = true;
    }

    public string Name { get; set; }

    public Element? Parent { get; private set; }

    public IReadOnlyList<Element> Children => _children;

    public IReadOnlyList<Component> Components => _components;

    public bool IsDestroyed { get; private set; }

    public Stage Stage => _stage ?? throw new InvalidOperationException($"{Path} is not on a stage");

    /// <summary>
    /// The element is shown if this is true for it and for all its parents. Components that were never shown before wake within this call.
    /// </summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || IsDestroyed)
                return;
            _active = value;
            Parent?.MarkLayout();
            UpdateActivity();
        }
    }

    public bool ActiveInTree { get; private set; }

    /// <summary>
    /// True for a point at which presses go through the element, and through all that is below it in the tree, to what lies behind. Null:
    /// they never do.
    /// </summary>
    public Func<Vector2, bool>? LetsThrough { get; set; }

    /// <summary>Opacity of the element and all that is below it.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;
            _alpha = value;
            Redraw();
        }
    }

    /// <summary>
    /// Multiplies the colours of the element and all that is below it. Widgets show their state with it (pressed, off),
    /// so it belongs to them and not to the page; copies start without one.
    /// </summary>
    public Rgba Tint
    {
        get => _tint;
        set
        {
            if (_tint == value)
                return;
            _tint = value;
            Redraw();
        }
    }

    /// <summary>Place among the siblings; the last one stands in front.</summary>
    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.MarkLayout();
        }
    }

    public void ToFront() => Index = int.MaxValue;

    /// <summary>Appends the element as last child; it may come from another parent.</summary>
    public void Add(Element child)
    {
        if (child.IsDestroyed)
            throw new InvalidOperationException($"{child.Name} has been destroyed");
        child.Parent?.Release(child);
        child.Parent = this;
        _children.Add(child);
        if (_stage is not null && child._stage != _stage)
            child.BindParts();
        child.Enter(_stage);
        child.SizeMayHaveChanged();
        MarkLayout();
        child.UpdateActivity();
    }

    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        _components.Add(component);
        MarkLayout();
        if (ActiveInTree)
            component.Show();
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Takes the element and all below it away at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        DestroyChildren();
        foreach (var component in _components.ToArray())
            component.Destroy();
        ActiveInTree = false;
        Redraw();
        Parent?.Release(this);
        Parent = null;
    }

    public void DestroyChildren(int keep = 0)
    {
        // While a child is destroyed, its components may destroy further children of this element.
        for (var i = _children.Count - 1; i >= keep; i--)
            if (i < _children.Count)
                _children[i].Destroy();
    }

    /// <summary>
    /// A copy of the element as it stands, with the settings of its components but without their state and listeners.
    /// The copy is shown, which is how rows come from a hidden template.
    /// </summary>
    public Element Copy(Element? parent = null, bool active = true)
    {
        var copy = CopyTree();
        copy._active = active;
        (parent ?? Parent ?? throw new InvalidOperationException($"{Path} has no parent for its copy")).Add(copy);
        return copy;
    }

    public override string ToString() => Path;

    internal void Redraw() => _stage?.MarkChanged();

    private Element CopyTree()
    {
        var copy = new Element(Name) { _active = _active, _alpha = _alpha };
        copy.TakeGeometry(this);
        foreach (var component in _components)
            copy.Add(Settings.Copy(component));
        foreach (var child in _children)
        {
            var childCopy = child.CopyTree();
            childCopy.Parent = copy;
            copy._children.Add(childCopy);
        }

        return copy;
    }

    private void Release(Element child)
    {
        var index = _children.LastIndexOf(child);
        if (index < 0)
            return;
        _children.RemoveAt(index);
        MarkLayout();
        Redraw();
    }

    private void BindParts()
    {
        foreach (var component in _components)
            if (!component.IsAwake)
                Parts.Bind(component, strict: false);
        foreach (var child in _children)
            child.BindParts();
    }

    private void Enter(Stage? stage)
    {
        if (ReferenceEquals(_stage, stage))
            return;
        _stage = stage;
        foreach (var child in _children)
            child.Enter(stage);
    }

    private void UpdateActivity()
    {
        var active = _active && !IsDestroyed && Parent is { ActiveInTree: true };
        if (active == ActiveInTree)
            return;
        ActiveInTree = active;
        Redraw();

        // Parents wake before their children; handlers may add, remove or hide things while this runs.
        if (active)
        {
            MarkLayout();
            for (var i = 0; i < _components.Count && ActiveInTree; i++)
                _components[i].Show();
            for (var i = 0; i < _children.Count && ActiveInTree; i++)
                _children[i].UpdateActivity();
        }
        else
        {
            for (var i = _children.Count - 1; i >= 0; i--)
                if (i < _children.Count)
                    _children[i].UpdateActivity();
            for (var i = _components.Count - 1; i >= 0; i--)
                _components[i].Hide();
        }
    }
}
