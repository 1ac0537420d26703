namespace Mofeng.Client.Game;

/// <summary>How many bounties a day the boards give to one hero, all of them together.</summary>
public sealed partial class StGame
{
    private const int BountiesADay = 5;

    /// <summary>Those taken today that run and those that are done.</summary>
    public int GetNumXuanshang() => Bounties.Count(task => task.Status is BpTaskStatus.Ing or BpTaskStatus.Done && !IsOfEarlierDay(task));

    /// <summary>An advert brings one more.</summary>
    public int BountyLimit => BountiesADay + (accountdata?.WatchBoardAD?.GetValueOrDefault(KeyOf(bp_user.Id)) == true ? 1 : 0);
}
