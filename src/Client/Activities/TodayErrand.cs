using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>Something that the hero can do today, with a button that leads there.</summary>
public sealed class TodayErrand : Component
{
    [Part("name")] private readonly Text _name = null!;
    [Part("content")] private readonly Text _content = null!;
    [Part("Button")] private readonly Button _go = null!;

    public void Show(string name, string content, Action go)
    {
        (_name.Value, _content.Value) = (name, content);
        _go.SetClick(go);
    }
}
