using System.Security.Cryptography;
using System.Text;

namespace Mofeng.Rules.Cipher;

/// <summary>
/// Encrypts the account file, so that nobody reads it by chance. The key text has 16 bytes and comes from the player's settings. A file can
/// only be opened with the key text with which it was written.
/// </summary>
public sealed class TextCipher(string keyText)
{
    private readonly byte[] _key = Encoding.UTF8.GetBytes(keyText);

    public string Encrypt_url(string toEncrypt)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(toEncrypt), _key));
    }

    /// <exception cref="FormatException">The text is not base64.</exception>
    /// <exception cref="CryptographicException">The text was cut, or written with another key.</exception>
    public string Decrypt(string toDecrypt)
    {
        using var aes = Aes.Create();
        aes.Key = _key;
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(toDecrypt), _key));
    }
}
