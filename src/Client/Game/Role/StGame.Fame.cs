using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The hero's title, which depends on his score.</summary>
public sealed partial class StGame
{
    /// <summary>The highest score for which this role's title was checked.</summary>
    private (long Role, int Score) _renown;

    /// <summary>
    /// Tells the player of a new title, and how far the next one is. A hero whose score falls and rises again is told nothing.
    /// </summary>
    public void TellTitle()
    {
        var (before, now) = (_renown, bp_user.TitleName);
        if (before.Role == bp_user.Id && now <= before.Score)
            return;
        _renown = (bp_user.Id, now);
        if (before.Role != bp_user.Id || TitleAt(now) is not { } title || title == TitleAt(before.Score))
            return;
        Tips.Show($"江湖上改口叫你：{title.GetData(DataFame.DataHeader.NAME)}");
        if (WayToNextTitle is { Length: > 0 } way)
            Tips.Show(way);
    }

    /// <summary>The hero's present title.</summary>
    public string Title => TitleAt(bp_user.TitleName)?.GetData(DataFame.DataHeader.NAME) ?? "";

    /// <summary>How many points the hero lacks for the next title, counted like the score of equipment; empty when there is none.</summary>
    public string WayToNextTitle => Tables.data_fame.Values.FirstOrDefault(row => row.GetInt(DataFame.DataHeader.EXP) > bp_user.TitleName) is { } next
        ? $"离{next.GetData(DataFame.DataHeader.NAME)}还差{next.GetInt(DataFame.DataHeader.EXP) - bp_user.TitleName}评分" : "";

    public int GetPlayerScore() => Scores.Role(bp_user.Attributes, Tables);

    private DataFame? TitleAt(int score) => Tables.data_fame.Values.LastOrDefault(row => row.GetInt(DataFame.DataHeader.EXP) <= score);
}
