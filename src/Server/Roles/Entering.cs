using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Activities;
using Mofeng.Server.Play;
using Mofeng.Server.Play.Arts;
using Mofeng.Server.Play.Fights;
using Mofeng.Server.Play.Forge;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Slots;

namespace Mofeng.Server.Roles;

internal static class Entering
{
    /// <summary>Begins to play a role. From now on the requests of this connection are for this role.</summary>
    /// <param name="repeats">What the game may ask for again because it ended before the answer came.</param>
    public static void Begin(Player player, string device, Repeats? repeats = null)
    {
        var (connection, exchange) = (player.Connection, player.Exchange);
        RoleList.Seen(player.World.Database, player.Id, player.Now);
        FutureDates.BringBack(player);
        player.User.Attributes.Settle();
        AddNewCells(player);
        Prints.Renew(player);
        Handbook.Renew(player);
        PlayEvents.Entered(player);
        Deeds.Arrived(player);
        exchange.Afterwards.Add(() => connection.Enter(player.Id, device, repeats ?? Repeats.None));
        exchange.Afterwards.Add(player.World.Database.RenewSpareSoon); // the one made at the start knows neither this login nor a new hero
    }

    public static void Enter(Player player, string device)
    {
        Begin(player, device, Repeats.After(player, player.World.Connections.LastHeard(player.Id)));

        // If the role was last played on another device, the files of this one are older than the server's copy, so the game gets that.
        var last = RoleList.LastDevice(player.World.Database, player.Id);
        player.Push(last.Length == 0 || last == device ? Bundles.Part(player) : Bundles.Whole(player));
        Rerolling.Remind(player);
    }

    /// <summary>The game has connected again after a lost connection and goes on with the same role.</summary>
    public static void Return(Player player)
    {
        var (connection, exchange) = (player.Connection, player.Exchange);
        var old = player.World.Connections.Of(player.Session.Account).Where(other => other != connection).ToList();
        var device = old.Find(other => other.Role == player.Id)?.Device ?? RoleList.LastDevice(player.World.Database, player.Id);
        var repeats = Repeats.After(player, player.World.Connections.LastHeard(player.Id));

        RoleList.Seen(player.World.Database, player.Id, player.Now);
        FutureDates.BringBack(player);
        player.User.Attributes.Settle();
        Deeds.Arrived(player);
        OpenFight.CallOff(player);
        player.Push(Bundles.Returned(player));

        // <c>Returned</c> has no activities, and the reply to a claimed reward may have been lost.
        player.Push(Heartbeat.CountsOfToday(player));
        player.Push(ActivityList.Whole(player));
        Rerolling.Remind(player);

        exchange.Afterwards.Add(() =>
        {
            connection.Begin(player.Session);
            connection.Enter(player.Id, device, repeats);
            old.ForEach(other => other.Close());
        });
    }

    /// <summary>If new heroes now begin with a larger bag than this one did, he gets the difference, besides all cells that he has bought.</summary>
    private static void AddNewCells(Player player)
    {
        var (user, room) = (player.User, player.Tables.data_defaultuser.GetInt(DataDefaultUser.DataHeader.MAXBAG));
        if (room <= user.MaxBag)
            return;
        user.Bagcount += room - user.MaxBag;
        user.MaxBag = room;
    }
}
