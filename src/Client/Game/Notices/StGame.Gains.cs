namespace Mofeng.Client.Game;

/// <summary>Gains that come together are told together, each kind once.</summary>
public sealed partial class StGame
{
    private const int KindsInLine = 4;

    private readonly List<(string Name, long Count)> _gains = [];

    private bool _isTellingGains, _addsUpGains;

    /// <summary>While this holds, gains are added up and not told yet: one press may bring many answers.</summary>
    public bool AddsUpGains
    {
        get => _addsUpGains;
        set
        {
            _addsUpGains = value;
            TellGains();
        }
    }

    internal void TellGain(string name, long count)
    {
        var known = _gains.FindIndex(gain => gain.Name == name);
        if (known < 0)
            _gains.Add((name, count));
        else
            _gains[known] = (name, _gains[known].Count + count);
        TellGains();
    }

    private void TellGains()
    {
        if (_gains.Count == 0 || _addsUpGains || _isTellingGains)
            return;
        _isTellingGains = true;
        ShowTips(NextGains);
    }

    private string NextGains()
    {
        var told = _gains.Take(KindsInLine).Select(static gain => $"{gain.Name}X{gain.Count}").ToList();
        _gains.RemoveRange(0, told.Count);
        _isTellingGains = false;
        TellGains();
        return "获得" + string.Join('　', told);
    }
}
