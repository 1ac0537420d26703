namespace Mofeng.Client.Game;

/// <summary>
/// Tells the player what he has gained. Gains that come at the same time are told in one message, with the sum for each kind.
/// </summary>
public sealed class Gains : GamePart
{
    private const int KindsInLine = 4;

    private readonly List<(string Name, long Count)> _gains = [];

    private bool _isTelling;

    /// <summary>
    /// While this is true, gains are only added up: one press can bring many answers from the server, and the player wants to read one sum.
    /// </summary>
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
