using System.Security.Cryptography;
using System.Text.Json;
using Mofeng.Client.Resources;
using Mofeng.Rules.Cipher;

namespace Mofeng.Client.Game;

/// <summary>Reads the files that <see cref="WriteJson"/> has written.</summary>
public sealed partial class ReadJson
{
    private static readonly ReadJson Instance = new();

    public static ReadJson GetInstance() => Instance;

    /// <summary>Null when there is no such file.</summary>
    /// <exception cref="InvalidDataException">The file is damaged, or none of the known keys opens it.</exception>
    public StGame.Account? ReadJsonForAccount(string name)
    {
        var file = WriteJson.PathOf(name);
        if (!File.Exists(file))
            return null;
        var text = File.ReadAllText(file);
        foreach (var key in new KeyText(StResource.GetInstance().Settings).Known())
            if (Open(text, key) is { } account)
                return account;
        throw new InvalidDataException($"{file} cannot be read");
    }

    private static StGame.Account? Open(string text, string key)
    {
        try
        {
            return JsonSerializer.Deserialize<StGame.Account>(new TextCipher(key).Decrypt(text));
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or JsonException)
        {
            return null;
        }
    }
}
