using Mofeng.Rules.Tables;
using static Mofeng.Rules.Tables.DataMapEvent.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// A person who takes back a finished task often offers the next one at once. The player should not see people appear or vanish between
/// the two talks, so the map stays as it was until the second one is over. Only those who speak in it come or change; the person with whom
/// the hero is talking may leave, and so may whoever stands on a cell that a newcomer needs.
/// </summary>
public sealed partial class MyAStar
{
    /// <summary>
    /// The people who take part in the next talk. The first is the person with whom the hero is talking; he may leave the map as soon as
    /// the story wants it.
    /// </summary>
    private readonly List<string> _cast = [];

    /// <summary>
    /// Map events of people who have come onto the map since the task was handed in. Their conditions are checked as usual.
    /// </summary>
    private readonly HashSet<string> _joined = [];

    /// <summary>The task that was handed in during this talk. Until the next talk is over, conditions of the map still read it as "to be handed in".</summary>
    private (string Task, string Moment)? _ended;

    /// <summary>The pause between two talks: nobody speaks, but the next one is about to begin.</summary>
    private bool _isPause;

    /// <summary>A task is about to be handed in: from now on the map stays as it is.</summary>
    public void HoldBreath(BpTask task, BpNPC? taker)
    {
        _ended = ($"1:{KeyOf(task.Id)}:", $"1:{KeyOf(task.Id)}:{(int)BpTaskStatus.Tendtarge}");
        _isPause = true;
        _cast.Clear();
        _joined.Clear();
        _cast.Add(taker is null ? "" : KeyOf(taker.Id));
    }

    /// <summary>Brings people onto the map who speak in these lines, or whose look changes at one of them.</summary>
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

    /// <param name="place">The row of a person whose condition is no longer met.</param>
    /// <param name="coming">The rows of people who are about to come and need a cell.</param>
    private bool MayGo(DataMapEvent place, IEnumerable<DataMapEvent> coming) =>
        _ended is null || place.GetData(NPCID) == _cast[0] || coming.Any(one => (one.GetData(START_X), one.GetData(START_Y)) == (place.GetData(START_X), place.GetData(START_Y)));

    /// <param name="moment">A condition: a task and its state.</param>
    /// <param name="row">The map event of the person or thing for which it is checked; empty for the hour.</param>
    private bool HasCome(string moment, string row) =>
        _ended is { } ended && moment.StartsWith(ended.Task, StringComparison.Ordinal) && !_joined.Contains(row) ? moment == ended.Moment : stTask.Check(moment);
}
