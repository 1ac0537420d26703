using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// If the computer's clock was ahead and has been set right, the role may hold dates in the future. What was done on such a day counts as
/// done today.
/// </summary>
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
