using System.Collections.Concurrent;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Resources;

public sealed partial class StResource
{
    /// <summary>In seconds. A clip that lasts longer counts as a song.</summary>
    private const float LongestEffect = 10;

    private readonly ConcurrentDictionary<string, AudioClip?> _clips = [];

    /// <summary>Songs need much memory, so each is kept only while it is played.</summary>
    private readonly ConcurrentDictionary<string, WeakReference<AudioClip>> _songs = [];

    /// <summary>
    /// Null, and silence, when there is no such clip. It takes a moment to read a song, so the game asks for it on another thread.
    /// </summary>
    public AudioClip? GetAudioClip(string name)
    {
        if (name.Length == 0)
            return null;
        if (_clips.TryGetValue(name, out var known))
            return known;
        if (_songs.TryGetValue(name, out var song) && song.TryGetTarget(out var playing))
            return playing;
        var file = Path.Combine("audio", name.ToLowerInvariant() + ".mossbin");
        var copied = Path.Combine(Settings.DataFolder, file);
        // The first dialogs already have clicks, before the sounds have been copied and checked. So these come from the package.
        using var archive = Archive.Open(_texts.Count > 0 && File.Exists(copied) ? copied : Path.Combine(Settings.PackageFolder, file), _host);
        var clip = archive?.Clip(name);
        if (clip is null)
            Log.Info("Not Find AudioClip " + name);
        if (clip is { Seconds: > LongestEffect })
            _songs[name] = new WeakReference<AudioClip>(clip);
        else
            _clips[name] = clip;
        return clip;
    }
}
