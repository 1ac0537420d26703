using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Mofeng.Engine.Archives;

/// <summary>
/// MD5 texts as resource manifests carry them: each byte in lower-case hexadecimal without a leading zero,
/// so a text has 16 to 32 characters.
/// </summary>
public static class Digest
{
    public static string Of(Stream content)
    {
        var text = new StringBuilder(32);
        foreach (var part in MD5.HashData(content))
            text.Append(part.ToString("x", CultureInfo.InvariantCulture));
        return text.ToString();
    }

    /// <summary>False also when the file cannot be read.</summary>
    public static bool Matches(string file, string digest)
    {
        try
        {
            using var content = File.OpenRead(file);
            return Of(content) == digest;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
