using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>A piece of advice with the way there.</summary>
public sealed class PracticeItem : Component
{
    private const int MostStars = 5;

    [Part("Title")] private readonly Text _title = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("content")] private readonly Text _content = null!;
    [Part("stars")] private readonly Stars _stars = null!;
    [Part("Button")] private readonly Button _go = null!;
    [Part("complete")] private readonly Element _complete = null!;

    /// <summary>Something to do today.</summary>
    public void InitShow(string title, string name, string content, bool isDone, Action go) => Show(title, name, content, 0, isDone, go);

    /// <summary>Something that makes stronger, the more the more stars it has.</summary>
    public void InitShow(string title, string name, string content, int stars, Action go) => Show(title, name, content, stars, false, go);

    private void Show(string title, string name, string content, int stars, bool isDone, Action go)
    {
        (_title.Value, _name.Value, _content.Value) = (title, name, content);
        _stars.Show(stars, Math.Min(stars, MostStars));
        _complete.Active = isDone;
        _go.Element.Active = !isDone;
        _go.SetClick(go);
    }
}
