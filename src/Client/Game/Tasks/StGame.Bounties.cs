namespace Mofeng.Client.Game;

/// <summary>How many bounties a hero can take each day, from all boards together.</summary>
public sealed partial class StGame
{
    private const int BountiesADay = 5;

    /// <summary>The bounties that are under way, and those that were done today.</summary>
    public int GetNumXuanshang() => Bounties.Count(task => task.Status is BpTaskStatus.Ing or BpTaskStatus.Done && !IsOfEarlierDay(task));

    /// <summary>How many bounties the hero can take today. A player who has watched the advert gets one more.</summary>
    public int BountyLimit => BountiesADay + (accountdata?.WatchBoardAD?.GetValueOrDefault(KeyOf(bp_user.Id)) == true ? 1 : 0);
}
