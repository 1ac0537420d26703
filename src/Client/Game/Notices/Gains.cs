namespace Mofeng.Client.Game;

/// <summary>Tells the player in tips what the hero has got. Gains that come at the same time share a tip, with one number for each kind.</summary>
public sealed class Gains : GamePart
{
    private const int KindsInLine = 4;

    private readonly List<(string Name, long Count)> _gains = [];

    private bool _isTelling;

    /// <summary>While true, gains are added up and shown only afterwards. A page sets it when one press brings many answers of the server.</summary>
    public bool AreAddedUp
    {
        get;
        set
        {
            field = value;
            TellNext();
        }
    }

    internal void Tell(string name, long count)
    {
        var known = _gains.FindIndex(gain => gain.Name == name);
        if (known < 0)
            _gains.Add((name, count));
        else
            _gains[known] = (name, _gains[known].Count + count);
        TellNext();
    }

    private void TellNext()
    {
        if (_gains.Count == 0 || AreAddedUp || _isTelling)
            return;
        _isTelling = true;
        Game.ShowTips(NextLine);
    }

    private string NextLine()
    {
        var told = _gains.Take(KindsInLine).Select(static gain => $"{gain.Name}X{gain.Count}").ToList();
        _gains.RemoveRange(0, told.Count);
        _isTelling = false;
        TellNext();
        return "获得" + string.Join('　', told);
    }
}
