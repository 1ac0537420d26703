using Msg.Login;

namespace Mofeng.Client.Game;

/// <summary>The login that is in force, and where the server is.</summary>
public sealed partial class StGame
{
    public NowPlayerData playerdata = new();

    /// <summary>The game server's address, as the server list's own address has told it.</summary>
    public string ip = "", port = "";

    /// <summary>A login through the channel has succeeded in this run.</summary>
    public bool IsGameopen;

    /// <summary>The player has logged in with an account of his own, not with one of this machine's.</summary>
    public bool PlaysOwnAccount;

    /// <summary>The account's roles on the chosen server, in the server's order.</summary>
    public List<LoginRoleInfo> Loginroleinfo = [];

    /// <summary>Facts of the last login. With them the game comes back after a lost link.</summary>
    public sealed class NowPlayerData
    {
        /// <summary>Only for the server: never shown, logged or written.</summary>
        public string secret { get; init; } = "";

        public string serverid { get; init; } = "";

        public string serverName { get; init; } = "";

        public string version { get; init; } = "";

        public string accountuid { get; init; } = "";

        public string Loginuid { get; init; } = "";
    }

    /// <summary>Takes over what a login has brought.</summary>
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
