using System.Security.Cryptography;

namespace Mofeng.Drive;

/// <summary>Damages files of the data folder as a failing disk does, and tells whether the game has mended them.</summary>
internal sealed class SpoiledFiles(string folder)
{
    private const string All = "*";

    private readonly Dictionary<string, byte[]> _digests = [];

    /// <param name="name">Of one file, or "*" for every archive.</param>
    /// <returns>The reason when there is nothing to damage.</returns>
    public string? Spoil(string name) => name == All
        ? Archives().Select(SpoilOne).FirstOrDefault(trouble => trouble is not null)
        : SpoilOne(name);

    /// <summary>Answers the reason when a file is not as it was before.</summary>
    public string? CheckMended(string name) => name == All
        ? _digests.Keys.Select(CheckOne).FirstOrDefault(trouble => trouble is not null)
        : CheckOne(name);

    private string[] Archives() => [.. Directory.EnumerateFiles(folder, "*.mossbin", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file))];

    private string? SpoilOne(string name)
    {
        var file = Path.Combine(folder, name);
        if (new FileInfo(file) is not { Exists: true, Length: > 0 })
            return $"there is no {name} to damage, or nothing in it";
        var content = File.ReadAllBytes(file);
        _digests.TryAdd(name, SHA256.HashData(content));
        // Size and date of the file stay the same, so the damage can only be found by reading it.
        var written = File.GetLastWriteTimeUtc(file);
        content[content.Length / 2] ^= 1;
        File.WriteAllBytes(file, content);
        File.SetLastWriteTimeUtc(file, written);
        return null;
    }

    private string? CheckOne(string name)
    {
        if (!_digests.TryGetValue(name, out var before))
            return $"{name} was never damaged";
        var file = Path.Combine(folder, name);
        if (!File.Exists(file))
            return $"{name} is gone";
        return SHA256.HashData(File.ReadAllBytes(file)).AsSpan().SequenceEqual(before) ? null : $"{name} is still damaged";
    }
}
