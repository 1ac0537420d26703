using Mofeng.Rules.Sums;
using Mofeng.Server.Accounts;
using Mofeng.Server.Store;

namespace Mofeng.Server.Roles;

/// <summary>The roles of an account on one server.</summary>
internal static class RoleList
{
    private const string NoDevice = "-";

    public const int Most = 3;

    public static bool IsOwned(Database database, long role, Session session) => database.Read(
        "SELECT 1 FROM role WHERE id = $1 AND account = $2 AND server = $3", _ => true, role, session.Account, session.Server).Count > 0;

    public static int Count(Database database, Session session) => database.Read(
        "SELECT count(*) FROM role WHERE account = $1 AND server = $2", row => row.GetInt32(0), session.Account, session.Server)[0];

    /// <summary>The roles of an account. The one that was played last comes first, since the game offers that one to the player.</summary>
    public static IEnumerable<LoginRoleInfo> Of(Database database, Session session) => database.Read(
            """
            SELECT data FROM role JOIN record ON record.role = role.id AND kind = 'user'
            WHERE account = $1 AND server = $2 ORDER BY seen DESC, id DESC LIMIT 3
            """,
            row => Wire.Read<BpUser>(row.GetFieldValue<byte[]>(0)), session.Account, session.Server)
        .Select(Describe);

    /// <returns>Whether the name was free.</returns>
    public static bool Add(Database database, int role, Session session, string name, long now) => database.Execute(
        """
        INSERT INTO role (id, account, server, name, created, seen, device) VALUES ($1, $2, $3, $4, $5, $5, '')
        ON CONFLICT (server, name) DO NOTHING
        """, role, session.Account, session.Server, name, now) > 0;

    public static void Delete(Database database, int role)
    {
        database.Execute("DELETE FROM record WHERE role = $1", role);
        database.Execute("DELETE FROM orders WHERE role = $1", role);
        database.Execute("DELETE FROM role WHERE id = $1", role);
    }

    public static void Seen(Database database, int role, long now)
    {
        database.Execute("UPDATE role SET seen = $1 WHERE seen > $1", now - 1); // no time may lie in the future (the clock was ahead): the role last played comes first
        database.Execute("UPDATE role SET seen = $1 WHERE id = $2", now, role);
    }

    /// <summary>The device whose files are as new as what the server keeps; empty before the first upload.</summary>
    public static string LastDevice(Database database, int role) =>
        database.Read("SELECT device FROM role WHERE id = $1", row => row.GetString(0), role)[0];

    public static void KeepDevice(Database database, int role, string device) =>
        database.Execute("UPDATE role SET device = $1 WHERE id = $2 AND device <> $1", device, role);

    /// <summary>Marks the files of all devices as out of date: the next device gets the server's copy.</summary>
    public static void OutdateFiles(Database database, int role) => KeepDevice(database, role, NoDevice);

    private static LoginRoleInfo Describe(BpUser role) => new()
    {
        Uid = role.Id,
        HeadId = $"{role.HeadIcon}",
        Name = role.Name,
        SchoolId = role.Menpai,
        Sex = (LoginRoleInfo.Types.SexType)role.Sex,
        Sta = role.Attributes.Of(BpAttributeName.Sta),
        Mus = role.Attributes.Of(BpAttributeName.Mus),
        Com = role.Attributes.Of(BpAttributeName.Com),
        Luc = role.Attributes.Of(BpAttributeName.Luc),
        PlayerType = 1,
    };
}
