using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Tasks;
using Mofeng.Server.Play.Travel;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Play;

/// <summary>
/// What happens to open fights, trials, payments and prizes when a role is entered, when a day begins and when the story begins anew.
/// </summary>
internal static class PlayEvents
{
    /// <summary>Called when a role is entered, before its data goes to the game.</summary>
    public static void Entered(Player player)
    {
        OpenFight.CallOff(player);
        Trials.CallOff(player);
        OpenFight.Leave(player);
        Credits.ReturnAll(player);
        DayBegan(player);
    }

    /// <summary>Called at midnight, and when a role is entered, since midnight may have passed before.</summary>
    public static void DayBegan(Player player) => Contests.SendPrize(player);

    /// <summary>
    /// Called when the hero begins a new life. The story begins anew, and its tasks pay again. Only experience is not paid a second time,
    /// or it would soon buy all lessons.
    /// </summary>
    public static void Reborn(Player player)
    {
        player.Play.LivedTask.AddRange(player.Play.PaidTask.Except(player.Play.LivedTask).ToList());
        player.Play.PaidTask.Clear();
        if (player.User.Menpai != 0) // he stays a pupil of his school, so the task that took him in stays paid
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
