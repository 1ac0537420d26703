using Mofeng.Server.Accounts;
using Mofeng.Server.Roles;

namespace Mofeng.Server.Slots;

/// <summary>A caller who has logged in.</summary>
public class Member : Caller
{
    internal Member(Caller caller, Session session) : base(caller) => Session = session;

    private protected Member(Member same) : base(same) => Session = same.Session;

    internal Session Session { get; }

    /// <summary>Opens a role of this account. What is done to it is stored with the request.</summary>
    /// <exception cref="Refusal">The account has no such role.</exception>
    internal Player Open(long role)
    {
        if (Exchange.Opened.Find(player => player.Id == role) is { } open)
            return open;
        if (!RoleList.IsOwned(World.Database, role, Session))
            throw Refusal.Invalid;

        var player = new Player(this, (int)role);
        Exchange.Opened.Add(player);
        return player;
    }
}
