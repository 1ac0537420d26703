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
    [Part("locked")] private readonly Element _locked = null!;
    [Part("locked/When")] private readonly Text _opening = null!;

    /// <summary>Writes the advice. The more stars it has, the more it strengthens the hero.</summary>
    /// <param name="title">What it helps with.</param>
    /// <param name="name">What to do.</param>
    /// <param name="content">Why.</param>
    /// <param name="stars">How much it helps.</param>
    /// <param name="go">Leads there; null as long as the story has not opened it, or nothing can be done there.</param>
    /// <param name="opening">Where in the story it does, or why nothing can be done.</param>
    public void InitShow(string title, string name, string content, int stars, Action? go, string opening)
    {
        (_title.Value, _name.Value, _content.Value) = (title, name, content);
        _stars.Show(stars, Math.Min(stars, MostStars));
        _go.Element.Active = go is not null;
        _locked.Active = go is null;
        _opening.Value = opening;
        _go.SetClick(go);
    }
}
