using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.Dailydo.DataHeader;

namespace Mofeng.Client.Activities;

/// <summary>Something to do today: how often it was done, and the way there until it was done often enough.</summary>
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

    /// <param name="row">What it is.</param>
    /// <param name="done">How often it was done today.</param>
    /// <param name="times">How often it can be done.</param>
    /// <param name="go">Leads there; null as long as the story has not opened it.</param>
    public void InitShow(Dailydo row, int done, int times, Action? go)
    {
        var isDone = times > 0 && done >= times;
        _picture.Picture = Assets.Pages.Picture($"today_{row.GetData(type)}");
        _title.Value = $"{row.GetData(tip)}({done}/{times})";
        (_name.Value, _content.Value) = (row.GetData(name), row.GetData(test));
        _progress.Element.Active = done > 0;
        _progress.Show(done, times, "");
        _complete.Active = isDone;
        _go.Element.Active = !isDone && go is not null;
        _locked.Active = !isDone && go is null;
        _opening.Value = Game.OpeningOf(row.GetInt(unlockid));
        _go.SetClick(go);
    }
}
