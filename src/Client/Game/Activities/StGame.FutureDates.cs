using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>A clock that was ahead once leaves no trace: what was done on a day that has not come yet counts as done today.</summary>
public sealed partial class StGame
{
    private void BringDatesBack()
    {
        var now = GetDateTime(Gametime);
        if (LastGreeting > now)
            bp_user.QingandayTime = GameDate.Text(now);
        foreach (var task in bptask.Values)
            if (GameDate.Read(task.Ctime) is { } taken && taken > now)
                task.Ctime = GameDate.Text(now.Date);
    }
}
