using System.Security.Cryptography;

namespace Mofeng.Server.Store;

/// <summary>
/// Purchases of the recharge page. No money moves in a game on one's own machine: an order counts as paid when its page was
/// asked for, and brings its goods once.
/// </summary>
public static class Orders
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

    /// <summary>Hands out the product of a paid order, the first time that it is asked for.</summary>
    public static int? Deliver(Database database, string id, int role) => database.Find(
        "UPDATE orders SET state = $1 WHERE id = $2 AND role = $3 AND state = $4 RETURNING product",
        row => (int?)row.GetInt32(0), (int)State.Delivered, id, role, (int)State.Paid);

    private static string RandomText() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
}
