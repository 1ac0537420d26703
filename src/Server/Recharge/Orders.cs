using System.Security.Cryptography;
using Mofeng.Server.Store;

namespace Mofeng.Server.Recharge;

/// <summary>
/// Orders of the recharge page. On a player's own machine no real money is paid: an order counts as paid when the page for its payment is
/// opened, and its goods come only once.
/// </summary>
internal static class Orders
{
    private enum State { Open, Paid, Delivered }

    /// <returns>The order and the secret part of its page's address.</returns>
    public static (string Id, string Token) Open(Database database, int role, int product, long now)
    {
        var (id, token) = (RandomText(), RandomText());
        database.Execute(
            "INSERT INTO orders (id, token, role, product, opened, state) VALUES ($1, $2, $3, $4, $5, $6)",
            id, token, role, product, now, (int)State.Open);
        return (id, token);
    }

    /// <returns>The order that was paid, also when it was paid before.</returns>
    public static string? Pay(Database database, string token) => database.Transact(() =>
    {
        database.Execute("UPDATE orders SET state = $1 WHERE token = $2 AND state = $3", (int)State.Paid, token, (int)State.Open);
        return database.Find("SELECT id FROM orders WHERE token = $1", row => row.GetString(0), token);
    });

    /// <summary>The product of an order that is paid and not delivered yet; null for any other order.</summary>
    public static int? Product(Database database, string id, int role) => database.Find(
        "SELECT product FROM orders WHERE id = $1 AND role = $2 AND state = $3", row => (int?)row.GetInt32(0), id, role, (int)State.Paid);

    public static void Deliver(Database database, string id) =>
        database.Execute("UPDATE orders SET state = $1 WHERE id = $2", (int)State.Delivered, id);

    /// <summary>
    /// The time at which the role opened its latest delivered order for this product; null if there is none after <paramref name="since"/>.
    /// </summary>
    public static long? LastDelivered(Database database, int role, int product, long since) => database.Read<long?>(
        "SELECT opened FROM orders WHERE role = $1 AND product = $2 AND state = $3 AND opened > $4 ORDER BY opened DESC LIMIT 1",
        static row => row.GetInt64(0), role, product, (int)State.Delivered, since).FirstOrDefault();

    /// <summary>Changes the date of all orders that were opened after a certain time.</summary>
    public static void Move(Database database, int role, long after, long to) =>
        database.Execute("UPDATE orders SET opened = $1 WHERE role = $2 AND opened > $3", to, role, after);

    private static string RandomText() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
}
