using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.Dailydo.DataHeader;

namespace Mofeng.Client.Activities;

/// <summary>Something to do today: how often it was done, and the way there until it was done often enough.</summary>
public sealed class TodayCard : GamePart
{
    [Part("picture")] private readonly Image _picture = null!;
    [Part("Title")] private readonly Text _title = null!;
    [Part("name")] private readonly Text _name = null!;
    [Part("content")] private readonly Text _content = null!;
    [Part("progress")] private readonly Bar _progress = null!;
    [Part("Button")] private readonly Button _go = null!;
    [Part("complete")] private readonly Element _complete = null!;

    public void InitShow(Dailydo row, int done, int times, Action go)
    {
        var isDone = times > 0 && done >= times;
        _picture.Picture = Tables.Pages.Picture($"today_{row.GetData(type)}");
        _title.Value = $"{row.GetData(tip)}({done}/{times})";
        (_name.Value, _content.Value) = (row.GetData(name), row.GetData(test));
        _progress.Show(done, times, "");
        _complete.Active = isDone;
        _go.Element.Active = !isDone;
        _go.SetClick(go);
    }
}
