/*
 * Routes a choice on the role page to creation, rebirth or entry, and deletes roles, all within
 * the transaction that Desk opens for the request.
 */
using Mofeng.Server.Slots;
using Msg.Login;
using Msg.Role;

namespace Mofeng.Server.Roles;

/// <summary>The page with the roles of an account.</summary>
internal static class RoleSlots
{
    public static LoginRoleRet Choose(Member member, LoginRoleInfo request)
    {
        // Id 0 asks for a new hero, whatever Reborn says.
        if (request.Uid == 0)
            Creation.Create(member, request);
        else if (request.Reborn)
            Rebirth.Begin(member.Open(request.Uid), request.UniqueMathineCode);
        else
            Entering.Enter(member.Open(request.Uid), request.UniqueMathineCode);
        return new();
    }

    /// <summary>The player's own files are missing, and he agreed to take the server's copy.</summary>
    public static ClientData SendWhole(Player player, AskForAllData request) => Bundles.Whole(player);

    public static DelRoleRet Delete(Member member, DelRole request)
    {
        var role = member.Open(request.Uid);
        // Transact saves the roles still in Opened after this method returns, so a deleted one
        // must leave that list.
        member.Exchange.Opened.Remove(role);
        RoleList.Delete(member.World.Database, role.Id);
        // Waits until the deletion is stored: if that fails, the connection keeps its role.
        if (member.Connection.Role == role.Id)
            member.Exchange.Afterwards.Add(member.Connection.LeaveRole);
        return new() { LoginRoleInfo = { RoleList.Of(member.World.Database, member.Session) } };
    }
}
