namespace Mofeng.Client.Game;

/// <summary>
/// Tells the player what he has gained. Equal gains that come at the same time are added up. All money has one line, and each thing has its own.
/// Since only a few lines can be seen at once, more than two things share theirs.
/// </summary>
public sealed class Gains : GamePart
{
    private const int KindsInLine = 4, MostLines = 2;

    private readonly List<(string Name, long Count, bool IsMoney)> _gains = [];

    private bool _isTelling, _shareLines;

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

    internal void Tell(string name, long count, bool isMoney = false)
    {
        var known = _gains.FindIndex(gain => gain.Name == name);
        if (known < 0)
            _gains.Add((name, count, isMoney));
        else
            _gains[known] = (name, _gains[known].Count + count, isMoney);
        TellNext();
    }

    /// <summary>
    /// Tells the player of all changes of attributes in one message, each attribute once. If nothing has changed, as when true qi is full,
    /// there is no message.
    /// </summary>
    internal void TellAttributes(IEnumerable<(int Name, float Value)> changes, bool isLoss = false)
    {
        var words = string.Join('　', changes.GroupBy(static change => change.Name, static change => change.Value)
            .Select(static change => (Name: change.Key, Value: change.Sum())).Where(static change => change.Value != 0)
            .Select(change => Game.AttributeText(change.Name, change.Value, isLoss ? " -" : " +")));
        if (words.Length > 0)
            Game.Tips.Show($"<color={(isLoss ? "red" : "#00ff00ff")}>{words}</color>");
    }

    private void TellNext()
    {
        if (_gains.Count == 0 || AreAddedUp || _isTelling)
            return;
        _isTelling = true;
        Game.Tips.Show(NextLine);
    }

    private string NextLine()
    {
        _shareLines |= _gains.Count(static gain => !gain.IsMoney) > MostLines;
        var isMoney = _gains[0].IsMoney;
        var told = _gains.Where(gain => gain.IsMoney == isMoney).Take(isMoney || _shareLines ? KindsInLine : 1).ToList();
        _gains.RemoveAll(told.Contains);
        _shareLines &= _gains.Count > 0;
        _isTelling = false;
        TellNext();
        return "获得" + string.Join('　', told.Select(static gain => $"{gain.Name}X{gain.Count}"));
    }
}
