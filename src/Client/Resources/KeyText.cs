using System.Security.Cryptography;
using System.Text.Json;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Resources;

/// <summary>The key text of this player's account file. It is made once and kept in a file that only the player can read.</summary>
internal sealed class KeyText(GameSettings settings)
{
    private const int Length = 16;
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    private readonly string _file = Path.Combine(settings.DataFolder, "settings.json");

    /// <summary>The key text for writing; made now if there is none yet.</summary>
    public string Own()
    {
        if (Stored() is { } known)
            return known;
        var made = RandomNumberGenerator.GetString(Letters, Length);
        SafeFile.Write(_file, JsonSerializer.Serialize(new Content(made)), secret: true);
        return made;
    }

    /// <summary>The key texts to try when the account file is read, the likeliest first.</summary>
    public IEnumerable<string> Known()
    {
        if (Stored() is { } own)
            yield return own;
        yield return settings.OldKeyText;
    }

    private string? Stored()
    {
        try
        {
            return File.Exists(_file) && JsonSerializer.Deserialize<Content>(File.ReadAllText(_file)) is { keyText.Length: Length } content ? content.keyText : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Error($"{_file}: {failure.Message}");
            return null;
        }
    }

    private sealed record Content(string keyText);
}
