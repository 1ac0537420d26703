using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.Dailydo.DataHeader;

namespace Mofeng.Client.Activities;

/// <summary>A duty of the day: how often the hero has done it, and until it is done a button that leads there.</summary>
public sealed class TodayCard : GamePart
{
    [Part("view/picture")] private readonly Image _picture = null!;
    [Part("Title")] private readonly Text _title = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("content")] private readonly Text _content = null!;
    [Part("progress")] private readonly Bar _progress = null!;
    [Part("Button")] private readonly Button _go = null!;
    [Part("complete")] private readonly Element _complete = null!;
    [Part("locked")] private readonly Element _locked = null!;
    [Part("locked/When")] private readonly Text _opening = null!;

    /// <param name="row">The duty's row in the table.</param>
    /// <param name="done">How often the hero has done it today.</param>
    /// <param name="times">How often he can do it in a day.</param>
    /// <param name="isClosed">The story has not opened it yet.</param>
    /// <param name="go">Called when the player presses the button, and leads him there.</param>
    public void InitShow(Dailydo row, int done, int times, bool isClosed, Action go)
    {
        var isDone = times > 0 && done >= times;
        _picture.Picture = Assets.Pages.Picture($"today_{row.GetData(type)}");
        _title.Value = $"{row.GetData(tip)}({done}/{times})";
        (_name.Value, _content.Value) = (row.GetData(name), row.GetData(test));
        _progress.Element.Active = done > 0;
        _progress.Show(done, times, "");
        _complete.Active = isDone;
        _go.Element.Active = !isDone;
        _locked.Active = !isDone && isClosed;
        _opening.Value = Game.OpeningOf(row.GetInt(unlockid));
        _go.SetClick(go);
    }
}
