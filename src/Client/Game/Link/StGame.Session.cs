using Msg.Login;

namespace Mofeng.Client.Game;

/// <summary>The present login, and the address of the game server.</summary>
public sealed partial class StGame
{
    public NowPlayerData playerdata = new();

    /// <summary>The game server's address, from the server list.</summary>
    public string ip = "", port = "";

    /// <summary>The player has logged in through the distributor since the game was started.</summary>
    public bool IsGameopen;

    /// <summary>The player has logged in with a name and password, and not with one of this machine's accounts.</summary>
    public bool PlaysOwnAccount;

    /// <summary>The account's roles on the chosen server, in the server's order.</summary>
    public List<LoginRoleInfo> Loginroleinfo = [];

    /// <summary>The data of the last login, which the game needs to reconnect.</summary>
    public sealed class NowPlayerData
    {
        /// <summary>Only the server may see this: it is never shown, logged or saved.</summary>
        public string secret { get; init; } = "";

        public string serverid { get; init; } = "";

        public string serverName { get; init; } = "";

        public string version { get; init; } = "";

        public string accountuid { get; init; } = "";

        public string Loginuid { get; init; } = "";
    }

    /// <summary>Keeps the answer to a login.</summary>
    public void KeepLogin(LoginRet login, string serverid, string serverName)
    {
        playerdata = new NowPlayerData
        {
            secret = login.Secret,
            version = login.Version,
            Loginuid = login.LoginUid,
            accountuid = $"{login.AccountUid}",
            serverid = serverid,
            serverName = serverName,
        };
        Loginroleinfo = [.. login.LoginRoleInfo];
    }
}
