using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Net.Channel;

/// <summary>Proves a login without a password to the server on this machine, whose key only this player can read.</summary>
internal static class ChannelSignature
{
    /// <summary>HMAC-SHA256 of "account:timestamp" in lower-case hexadecimal digits; empty without a key.</summary>
    public static string Make(string keyFile, string account, long timestamp)
    {
        try
        {
            var key = Encoding.ASCII.GetBytes(File.ReadAllText(keyFile).Trim());
            var text = string.Create(CultureInfo.InvariantCulture, $"{account}:{timestamp}");
            return Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text)));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The channel has no key: {failure.Message}");
            return "";
        }
    }
}
