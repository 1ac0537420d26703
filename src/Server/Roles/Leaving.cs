using Mofeng.Server.Slots;
using Msg.Login;
using Login = Mofeng.Server.Accounts.Login;

namespace Mofeng.Server.Roles;

internal static class Leaving
{
    /// <summary>The player goes back to the choice of roles, or logs out. Also answered without a login, since a second request does no harm.</summary>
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
