/*
 * Decides whether a file on disk still has the digest expected of it, and spares the full check
 * when an earlier one still counts. Matches compares the file's present digest, length and write
 * time with the stored mark and falls back to the digest check; Remember stores a mark, and Save
 * writes them all as JSON for the constructor to load next time.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Config;

/// <summary>
/// Remembers which files were found right, so that an unchanged one is not read through at every start.
/// A file of another size or time is looked at again.
/// </summary>
internal sealed class VerifiedFiles
{
    private readonly ConcurrentDictionary<string, Mark> _marks;
    private readonly string _file;
    private bool _changed;

    public VerifiedFiles(string file)
    {
        _file = file;
        _marks = Load(file);
    }

    public bool Matches(string path, string digest)
    {
        var info = new FileInfo(path);
        if (!info.Exists) return false;
        // Records compare by value, so a newly expected digest misses the mark too, even if the
        // file itself is untouched.
        if (_marks.TryGetValue(path, out var known) && known == Mark.Of(info, digest)) return true;
        if (!Digest.Matches(path, digest)) return false;
        Remember(path, digest);
        return true;
    }

    /// <summary>
    /// Takes the caller's word for the digest. The file must exist, since reading the length of a
    /// missing one throws.
    /// </summary>
    public void Remember(string path, string digest)
    {
        _marks[path] = Mark.Of(new FileInfo(path), digest);
        _changed = true;
    }

    public void Save()
    {
        if (!_changed) return;
        // Cleared before the marks are serialized, so that a Remember arriving meanwhile sets it
        // again for the next Save.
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
            if (File.Exists(file)) return JsonSerializer.Deserialize<ConcurrentDictionary<string, Mark>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Info($"{file} is made anew: {failure.Message}");
        }

        // An empty set only costs time: each file goes through the digest check once more.
        return [];
    }

    private sealed record Mark(string Digest, long Length, long Written)
    {
        public static Mark Of(FileInfo file, string digest) => new(digest, file.Length, file.LastWriteTimeUtc.Ticks);
    }
}
