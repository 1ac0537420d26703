using Mofeng.Server.Slots;
using Msg.Act;
using Msg.Login;
using Msg.Role;
using Undertaking = Msg.Act.DailyCompeleteDataInfo.Types.dailyItemType;

namespace Mofeng.Server.Roles;

/// <summary>Small requests of the game, such as the time.</summary>
internal static class Heartbeat
{
    public static Pong Ping(Caller caller, Ping request) => new();

    /// <summary>
    /// The game asks for the date, and also tells by it that it repeats no more requests. Since this method takes a member and not a
    /// caller, it is answered under the database's lock: otherwise an old date could arrive after the new one that the server sends at
    /// midnight.
    /// </summary>
    public static GS2C Time(Member member, Time request)
    {
        member.Connection.EndRepeats();
        return new() { Field = GS2C.ServerDateFieldNumber, ServerDate = member.Now };
    }

    public static Address Address(Caller caller, Address request) => new() { Ip = "127.0.0.1", Port = caller.World.GamePort };

    public static DailyCompeleteDataRet AskCounts(Player player, DailyCompeleteData request) => CountsOfToday(player);

    public static DailyCompeleteDataRet CountsOfToday(Player player) => new()
    {
        DailyCompleteData =
        {
            new DailyCompeleteDataInfo { ItemType = Undertaking.Tower, ResetCount = Math.Max(player.Today.TowerResets, Math.Min(player.Today.TowerFloors, 1)) },
            new DailyCompeleteDataInfo { ItemType = Undertaking.Pvp, ResetCount = player.Today.Contests },
            new DailyCompeleteDataInfo { ItemType = Undertaking.Trial, ResetCount = player.Today.Trials },
        },
    };
}
