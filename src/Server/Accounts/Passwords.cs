using System.Globalization;
using System.Security.Cryptography;

namespace Mofeng.Server.Accounts;

/// <summary>Passwords are stored as salted hashes that take long to calculate. The number of rounds is stored with each hash.</summary>
internal static class Passwords
{
    private const int Size = 32;

    public static string Hash(string password, int rounds)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return string.Join('.', rounds, Convert.ToBase64String(salt), Convert.ToBase64String(Derive(password, salt, rounds)));
    }

    /// <summary>
    /// Takes as long for an account that does not exist: otherwise the time of the answer would tell a stranger which names are taken.
    /// </summary>
    public static bool Fits(string password, string? hash, int rounds)
    {
        if (hash?.Split('.') is not [var made, var salt, var expected])
        {
            Derive(password, new byte[16], rounds);
            return false;
        }

        var derived = Derive(password, Convert.FromBase64String(salt), int.Parse(made, CultureInfo.InvariantCulture));
        return CryptographicOperations.FixedTimeEquals(derived, Convert.FromBase64String(expected));
    }

    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, Size);
}
