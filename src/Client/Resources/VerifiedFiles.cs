using System.Collections.Concurrent;
using System.Text.Json;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Resources;

/// <summary>
/// Remembers which files were found right, so that an unchanged one is not read through at every start.
/// A file of another size or time is looked at again.
/// </summary>
internal sealed class VerifiedFiles
{
    private readonly ConcurrentDictionary<string, Mark> _marks;
    private readonly StResource _resources;
    private readonly string _file;
    private bool _changed;

    public VerifiedFiles(StResource resources)
    {
        _resources = resources;
        _file = resources.GetPersistentDataPath("verified.json");
        _marks = Load(_file);
    }

    /// <summary>Whether a file is as it was when it was found right.</summary>
    public bool Knows(string path, string digest) =>
        _marks.TryGetValue(path, out var known) && new FileInfo(path) is { Exists: true } file && known == Mark.Of(file, digest);

    /// <summary>Reads through what it does not know.</summary>
    public bool Matches(string path, string digest)
    {
        if (Knows(path, digest))
            return true;
        if (!_resources.CheckMD5(path, digest))
            return false;
        Remember(path, digest);
        return true;
    }

    public void Remember(string path, string digest)
    {
        _marks[path] = Mark.Of(new FileInfo(path), digest);
        _changed = true;
    }

    public void Save()
    {
        if (!_changed)
            return;
        _changed = false;
        try
        {
            SafeFile.Write(_file, JsonSerializer.Serialize(_marks));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The next start will take longer: {failure.Message}");
        }
    }

    private static ConcurrentDictionary<string, Mark> Load(string file)
    {
        try
        {
            if (File.Exists(file))
                return JsonSerializer.Deserialize<ConcurrentDictionary<string, Mark>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Info($"{file} is made anew: {failure.Message}");
        }

        return [];
    }

    private sealed record Mark(string Digest, long Length, long Written)
    {
        public static Mark Of(FileInfo file, string digest) => new(digest, file.Length, file.LastWriteTimeUtc.Ticks);
    }
}
