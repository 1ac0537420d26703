using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play;

/// <summary>What becomes of open grants and tasks when a role comes and goes.</summary>
internal static class PlayEvents
{
    /// <summary>A role is entered, before its bundle is made.</summary>
    public static void Entered(Player player)
    {
        OpenFight.CallOff(player);
        Trials.CallOff(player);
        OpenFight.Leave(player);
        Credits.ReturnAll(player);
        DayBegan(player);
    }

    /// <summary>Midnight passed, or may have passed while the role was not in play.</summary>
    public static void DayBegan(Player player) => Contests.SendPrize(player);

    /// <summary>The story begins anew, and with it what its tasks give. Only experience is made once: else a second life would buy all lessons.</summary>
    public static void Reborn(Player player)
    {
        player.Play.LivedTask.AddRange(player.Play.PaidTask.Except(player.Play.LivedTask).ToList());
        player.Play.PaidTask.Clear();
        if (player.User.Menpai != 0) // he stays a pupil, and need not join again
            player.Play.PaidTask.AddRange(
                from task in player.Tables.data_task.Values
                where Apprenticeship.JoinedBy(task, player.Tables) == player.User.Menpai
                select task.GetInt(DataQuest.DataHeader.SERIAL));
        player.Play.TakenTask.Clear();
        player.Play.StartItem.Clear();
        player.Today.PaidTask.Clear();
        player.Today.StartItem.Clear();
    }
}
