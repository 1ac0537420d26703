namespace Mofeng.Client.Game;

// The game itself uses DailyTasks and Bounties.
public sealed partial class StGame
{
    public void InitMission() => DailyTasks.Renew();

    public void AddXuanShang() => Bounties.Draw();

    public int GetDailyTaskCount() => DailyTasks.Taken;
}
