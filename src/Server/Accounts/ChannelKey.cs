using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Mofeng.Rules.Files;

namespace Mofeng.Server.Accounts;

/// <summary>
/// The key that signs a login through a channel, which comes without a password. It is made at the first start and lies beside the
/// database, where the game on the same machine reads it.
/// </summary>
internal sealed class ChannelKey
{
    public const string FileName = "channel.key";

    /// <summary>How far the time of a signature may be off, in seconds.</summary>
    private const int Tolerance = 600;

    private readonly byte[] _key;

    private ChannelKey(byte[] key) => _key = key;

    public static ChannelKey ReadOrMake(string folder)
    {
        var file = Path.Combine(folder, FileName);
        if (!File.Exists(file))
        {
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

            // Written beside and moved, so that a crash never leaves half a key.
            using (var writer = new StreamWriter(HeldFile.Create(file + ".part", options), Encoding.ASCII))
                writer.Write(Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32)));
            HeldFile.Move(file + ".part", file);
        }
        return new(Encoding.ASCII.GetBytes(File.ReadAllText(file).Trim()));
    }

    /// <summary>HMAC-SHA256 of "account:timestamp" in lower-case hexadecimal digits.</summary>
    public string Sign(string account, long timestamp) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes($"{account}:{timestamp.ToString(CultureInfo.InvariantCulture)}")));

    public bool Accepts(string account, long timestamp, string sign) =>
        account.Length is > 0 and <= 64
        && Math.Abs(timestamp - DateTimeOffset.UtcNow.ToUnixTimeSeconds()) <= Tolerance
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Sign(account, timestamp)), Encoding.UTF8.GetBytes(sign));
}
