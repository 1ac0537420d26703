/*
 * Pins down the form of the encrypted text, so that a change of key handling, padding or encoding
 * shows up at once.
 */
using System.Security.Cryptography;
using Mofeng.Rules.Cipher;

namespace Mofeng.Tests.Rules.Cipher;

public class TextCipherTests
{
    private readonly TextCipher _cipher = new("0123456789abcdef");

    /// <summary>
    /// Padding always adds at least one byte: 15 bytes fill one block of 16, or 24 Base64
    /// characters, while 16 bytes need two blocks, or 44.
    /// </summary>
    [Theory]
    [InlineData("", 24)]
    [InlineData("0123456789abcde", 24)]
    [InlineData("0123456789abcdef", 44)]
    [InlineData("{\"name\":\"墨锋\"}", 44)]
    public void Texts_come_back_as_they_were(string text, int length)
    {
        var hidden = _cipher.Encrypt_url(text);

        Assert.Equal(length, hidden.Length);
        Assert.Equal(text, _cipher.Decrypt(hidden));
    }

    [Fact]
    public void Files_of_earlier_versions_stay_readable() =>
        Assert.Equal("2Fqc1W+K3Ydie/z3jdUfEw==", _cipher.Encrypt_url("墨锋"));

    [Fact]
    public void Damaged_texts_are_refused()
    {
        // In turn: no Base64, three bytes instead of whole blocks, and another key.
        Assert.Throws<FormatException>(() => _cipher.Decrypt("不是密文"));
        Assert.ThrowsAny<CryptographicException>(() => _cipher.Decrypt("AAAA"));
        Assert.ThrowsAny<CryptographicException>(() => _cipher.Decrypt(new TextCipher("fedcba9876543210").Encrypt_url("墨锋")));
    }
}
