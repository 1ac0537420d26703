using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// A person to whom the hero hands in a task often offers the next one right away. Until that second talk is over the map stays as
/// it was before the first: no person comes, goes or changes his look because the task has ended, except those who speak in the
/// second talk.
/// </summary>
public sealed partial class MyAStar
{
    /// <summary>
    /// Those who have a part in the next talk, first the person whom the hero is talking with: of them all only that one may leave
    /// the map.
    /// </summary>
    private readonly List<string> _cast = [];

    /// <summary>Rows of those who have come since; they look as the story wants it now.</summary>
    private readonly HashSet<string> _joined = [];

    /// <summary>The task that was handed in during this talk. Until the next talk is over, conditions of the map still read it as "to be handed in".</summary>
    private (string Task, string Moment)? _ended;

    /// <summary>The pause between two talks: nobody speaks, but the next one is about to begin.</summary>
    private bool _isPause;

    /// <summary>To be called before a task is handed in.</summary>
    public void HoldBreath(BpTask task, BpNPC? taker)
    {
        _ended = ($"1:{KeyOf(task.Id)}:", $"1:{KeyOf(task.Id)}:{(int)BpTaskStatus.Tendtarge}");
        _isPause = true;
        _cast.Clear();
        _joined.Clear();
        _cast.Add(taker is null ? "" : KeyOf(taker.Id));
    }

    /// <summary>Lets those come who speak in these lines, or are seen to do something at one of them.</summary>
    public void Expect(IReadOnlyCollection<string> lines)
    {
        if (_ended is null)
            return;
        var speakers = lines.Select(line => Tables.data_talk_0.TryGetValue(line, out var said) ? said.GetData(DataTalk.DataHeader.NPCID) : "");
        var known = _cast.Count;
        foreach (var row in speakers.Concat(_life.MovedBy(lines)))
            if (dic_DataMapEvemt.TryGetValue(row, out var place) && !_cast.Contains(place.GetData(NPCID)))
                _cast.Add(place.GetData(NPCID));
        if (_cast.Count > known)
            UpdateNPCShow(refresh: true);
    }

    /// <summary>The pause is over: the next talk has begun, or there will be none.</summary>
    public void Breathe()
    {
        _isPause = false;
        if (_ended is not null && !IsListening)
            UpdateNPCShow(refresh: true);
    }

    private void EndBreath()
    {
        if (_isPause || IsListening)
            return;
        _ended = null;
        _joined.Clear();
    }

    private bool MayCome(DataMapEvent place) => _ended is null || _cast.Contains(place.GetData(NPCID));

    /// <param name="place">A row that holds no longer.</param>
    /// <param name="coming">Those who need a cell.</param>
    private bool MayGo(DataMapEvent place, IEnumerable<DataMapEvent> coming) =>
        _ended is null || place.GetData(NPCID) == _cast[0] || coming.Any(one => (one.GetData(START_X), one.GetData(START_Y)) == (place.GetData(START_X), place.GetData(START_Y)));

    /// <param name="moment">A task and its state.</param>
    /// <param name="row">Whom or what it is asked for; none for the hour.</param>
    private bool HasCome(string moment, string row) =>
        _ended is { } ended && moment.StartsWith(ended.Task, StringComparison.Ordinal) && !_joined.Contains(row) ? moment == ended.Moment : stTask.Check(moment);
}
