namespace Mofeng.Engine.Core;

/// <summary>Arranges children or sizes its own element. Runs when something below has changed, innermost elements first.</summary>
public interface ILayoutRule
{
    void Arrange();
}

/// <summary>Knows how large it would like to be; asked by rules that fit elements to their content.</summary>
public interface IMeasured
{
    System.Numerics.Vector2 PreferredSize { get; }
}

public sealed partial class Element
{
    private bool _layoutIsStale;

    /// <summary>Asks the rules here and above to run again before the next fixed step and the next picture.</summary>
    public void MarkLayout()
    {
        Redraw();
        for (var element = this; element is { _layoutIsStale: false }; element = element.Parent)
            element._layoutIsStale = true;
        _stage?.MarkLayoutStale();
    }

    /// <summary>Lays everything out at once, for a page that has to measure what it has just filled.</summary>
    public void LayoutNow()
    {
        for (var pass = 0; pass < Stage.MostLayoutPasses && _layoutIsStale; pass++)
            Arrange();
    }

    internal void Arrange()
    {
        if (!_layoutIsStale)
            return;
        _layoutIsStale = false;
        for (var i = 0; i < _children.Count; i++)
            if (_children[i]._active)
                _children[i].Arrange();
        for (var i = 0; i < _components.Count; i++)
            if (_components[i] is ILayoutRule rule)
                Arrange(rule, _components[i]);
    }

    private void Arrange(ILayoutRule rule, Component component)
    {
        try
        {
            rule.Arrange();
        }
        catch (Exception failure)
        {
            Stage.Failed(component, failure);
        }
    }

    internal bool LayoutIsStale => _layoutIsStale;

    private void SizeMayHaveChanged()
    {
        MarkLayout();
        ForgetWorld();
        foreach (var child in _children)
        {
            if (child._stretch != Stretch.None)
                child.SizeMayHaveChanged();
            else
                child.ForgetWorld();
        }
    }
}
