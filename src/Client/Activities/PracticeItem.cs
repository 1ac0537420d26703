using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Activities;

/// <summary>A piece of advice, with a button that leads to the place for it.</summary>
public sealed class PracticeItem : Component
{
    private const int MostStars = 5;

    [Part("Title")] private readonly Text _title = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("content")] private readonly Text _content = null!;
    [Part("stars")] private readonly Stars _stars = null!;
    [Part("Button")] private readonly Button _go = null!;
    [Part("locked")] private readonly Element _hint = null!;
    [Part("locked/Lock")] private readonly Element _lock = null!;
    [Part("locked/When")] private readonly Text _words = null!;

    /// <summary>Writes the advice. The more stars it has, the more it strengthens the hero.</summary>
    /// <param name="title">What the advice helps with.</param>
    /// <param name="name">What the player should do.</param>
    /// <param name="content">Why he should do it.</param>
    /// <param name="stars">How much it helps, from 1 to 5.</param>
    /// <param name="go">Called when the player presses the button, and leads him there.</param>
    /// <param name="hint">When the story will open it, or why there is nothing to do there now; empty for neither.</param>
    /// <param name="isClosed">The story has not opened it yet.</param>
    public void InitShow(string title, string name, string content, int stars, Action go, string hint, bool isClosed)
    {
        (_title.Value, _name.Value, _content.Value) = (title, name, content);
        _stars.Show(stars, Math.Min(stars, MostStars));
        _hint.Active = hint.Length > 0;
        _lock.Active = isClosed;
        _words.Value = hint;
        _go.SetClick(go);
    }
}
