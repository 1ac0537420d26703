using Mofeng.Server.Slots;
using Msg.Login;
using Login = Mofeng.Server.Accounts.Login;

namespace Mofeng.Server.Roles;

internal static class Leaving
{
    /// <summary>Back to the role slots, or out of the game. Anybody may ask, since a second farewell does no harm.</summary>
    public static RoleLogoutRet Leave(Caller caller, RoleLogout request)
    {
        var (database, connection) = (caller.World.Database, caller.Connection);
        lock (database.Gate)
        {
            if (connection.Session is not { } session)
                return new() { SwitchRole = request.SwitchRole };

            if (request.SwitchRole)
            {
                caller.Push(Login.Describe(caller, session));
                connection.LeaveRole();
            }
            else
            {
                database.Transact(() => session.End(database));
                connection.Leave();
            }
        }
        return new() { SwitchRole = request.SwitchRole };
    }
}
