using System.Security.Cryptography;
using System.Text;
using Mofeng.Server.Store;

namespace Mofeng.Server.Accounts;

/// <summary>A login. It stays valid after a lost connection and a new start of the server, until the account logs in again or logs out.</summary>
/// <param name="Login">The login's public name.</param>
/// <param name="Secret">Proves a return. The database keeps only its hash.</param>
/// <param name="Server">The entry of the server list that was chosen.</param>
internal sealed record Session(long Account, string Name, int Channel, string Login, string Secret, int Server)
{
    public static Session Start(Database database, long account, string name, int channel, int server)
    {
        var session = new Session(account, name, channel, RandomText(), RandomText(), server);
        database.Execute("UPDATE account SET login = $1, secret = $2 WHERE id = $3", session.Login, Hash(session.Secret), account);
        return session;
    }

    /// <summary>The session that this secret belongs to, or nothing when a later login has ended it.</summary>
    public static Session? Resume(Database database, string login, string secret, int server)
    {
        var found = database.Read(
            "SELECT id, name, channel, secret FROM account WHERE login = $1",
            row => (Id: row.GetInt64(0), Name: row.GetString(1), Channel: row.GetInt32(2), Secret: row.GetFieldValue<byte[]>(3)), login);
        return found is [var account] && CryptographicOperations.FixedTimeEquals(Hash(secret), account.Secret)
            ? new(account.Id, account.Name, account.Channel, login, secret, server)
            : null;
    }

    /// <summary>Without the secret, which must not get into a log.</summary>
    public override string ToString() => $"{Name} ({Account})";

    public void End(Database database) =>
        database.Execute("UPDATE account SET login = NULL, secret = NULL WHERE id = $1 AND login = $2", Account, Login);

    private static string RandomText() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(20));

    // The secret is random and long, so one quick hash protects it.
    private static byte[] Hash(string secret) => SHA256.HashData(Encoding.UTF8.GetBytes(secret));
}
