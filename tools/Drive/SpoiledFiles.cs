using System.Security.Cryptography;

namespace Mofeng.Drive;

/// <summary>Damages files of the data folder as a failing disk does, and tells whether the game has mended them.</summary>
internal sealed class SpoiledFiles(string folder)
{
    private readonly Dictionary<string, byte[]> _digests = [];

    /// <summary>Answers the reason when there is nothing to damage.</summary>
    public string? Spoil(string name)
    {
        var file = Path.Combine(folder, name);
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
            return $"there is no {name} to damage, or nothing in it";
        var content = File.ReadAllBytes(file);
        _digests.TryAdd(name, SHA256.HashData(content));
        // The length stays, so that only a look at the content finds it.
        content[content.Length / 2] ^= 0xFF;
        File.WriteAllBytes(file, content);
        return null;
    }

    /// <summary>Answers the reason when the file is not as it was before.</summary>
    public string? CheckMended(string name)
    {
        if (!_digests.TryGetValue(name, out var before))
            return $"{name} was never damaged";
        var file = Path.Combine(folder, name);
        if (!File.Exists(file))
            return $"{name} is gone";
        return SHA256.HashData(File.ReadAllBytes(file)).AsSpan().SequenceEqual(before) ? null : $"{name} is still damaged";
    }
}
