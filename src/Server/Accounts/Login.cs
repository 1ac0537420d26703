/*
 * Lets a connection into an account, either by a fresh login or by a return with the secret of an
 * earlier one. A fresh login proves the account by password or by a channel's signature, then
 * starts a session, which replaces the account's previous login and secret, and closes its other
 * connections. A return resumes the stored session and opens the role that was being played. Both
 * hold the database's gate until their reply is complete.
 */
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;
using Msg.Login;
using Request = Msg.Login.Login;

namespace Mofeng.Server.Accounts;

internal static class Login
{
    public static LoginRet Enter(Caller caller, Request request)
    {
        if (request.Reconnect is { } reconnect)
            return Return(caller, reconnect);

        var login = request.Login_ ?? throw Refusal.Invalid;
        // An empty password marks a login through a channel, which has to be signed instead.
        var account = login.Password.Length > 0 ? ByPassword(caller, login) : ByChannel(caller, login);
        return ServerList.Read(caller.World, login.ServerId) is { } server
            ? Start(caller, account, server)
            : throw Refusal.Invalid;
    }

    /// <summary>Puts together what the game needs to know about its login.</summary>
    public static LoginRet Describe(Caller caller, Session session) => new()
    {
        LoginUid = session.Login,
        Secret = session.Secret,
        Version = GameWorld.Version,
        AccountUid = (int)session.Account,
        Account = session.Name,
        ChannelId = session.Channel,
        Time = (int)caller.Now,
        LoginRoleInfo = { RoleList.Of(caller.World.Database, session) },
    };

    /// <summary>
    /// Accounts that came through a channel are stored without a password, so the query passes over
    /// them and they cannot be entered this way.
    /// </summary>
    private static (long Id, string Name, int Channel) ByPassword(Caller caller, Request.Types.Connect login)
    {
        var found = caller.World.Database.Find(
            "SELECT id, password FROM account WHERE name = $1 AND password IS NOT NULL",
            row => (Id: row.GetInt64(0), Password: row.GetString(1)), login.Account);
        return Passwords.Fits(login.Password, found.Password, caller.World.Options.PasswordRounds)
            ? (found.Id, login.Account, login.ChannelId)
            : throw new Refusal("账号或密码错误！");
    }

    private static (long Id, string Name, int Channel) ByChannel(Caller caller, Request.Types.Connect login)
    {
        if (!caller.World.ChannelKey.Accepts(login.Account, login.Timestamp, login.Sign))
            throw new Refusal("令牌非法");

        // A player cannot register this name himself: it is longer than the names that he can choose.
        var name = $"channel-account:{login.ChannelId}:{login.Account}";
        // The long name exists only in the database, where it keeps equal names from different
        // channels apart. The session gets the plain account name.
        return (AccountList.FindOrAdd(caller.World.Database, name, login.ChannelId), login.Account, login.ChannelId);
    }

    private static LoginRet Start(Caller caller, (long Id, string Name, int Channel) account, int server)
    {
        var world = caller.World;
        // Held beyond the transaction, so that a second login to the same account cannot slip in
        // before this one has closed the others and begun its session.
        lock (world.Database.Gate)
        {
            var (session, reply) = caller.Exchange.Transact(() =>
            {
                var session = Session.Start(world.Database, account.Id, account.Name, account.Channel, server);
                return (session, Describe(caller, session));
            });

            // Only after the transaction: if that fails, the exception leaves the method here and
            // the other connections stay open.
            foreach (var other in world.Connections.Of(account.Id))
                if (other != caller.Connection)
                {
                    other.Send(new GS2C { Field = GS2C.DuplicateEnterFieldNumber, DuplicateEnter = true });
                    other.Close();
                }
            caller.Connection.Begin(session);
            reply.Reason = world.TakeNotice() ?? ""; // the login has succeeded: in this case the reason holds a message about the saved game
            return reply;
        }
    }

    private static LoginRet Return(Caller caller, Request.Types.Reconnect request)
    {
        var world = caller.World;
        lock (world.Database.Gate)
        {
            var reply = caller.Exchange.Transact(() =>
            {
                // An unknown or closed server and a secret replaced by a later login both give
                // null, and so the same refusal below.
                var session = ServerList.Read(world, request.ServerId) is { } server
                    ? Session.Resume(world.Database, request.GateUid, request.Secret, server)
                    : null;
                var player = new Member(caller, session ?? throw new Refusal("已在其他地方登录")).Open(request.Uid);
                Entering.Return(player);
                return Describe(caller, session);
            });
            caller.Exchange.Finish();
            // the server before this one may have stopped because of a damaged saved game, which this one has repaired
            reply.Reason = world.TakeNotice() ?? "";
            return reply;
        }
    }
}
