using Mofeng.Engine.Archives;
using Mofeng.Engine.Host;

namespace Mofeng.Client.Config;

public sealed partial class StResource
{
    private readonly Dictionary<string, AudioClip?> _clips = [];

    /// <summary>Null, and silence, when there is no such clip.</summary>
    public AudioClip? GetAudioClip(string name)
    {
        if (name.Length == 0) return null;
        if (_clips.TryGetValue(name, out var known)) return known;
        string file = Path.Combine("audio", name.ToLowerInvariant() + ".mossbin");
        string copied = Path.Combine(Settings.DataFolder, file);
        // The first dialogs click before the sounds have been copied.
        using var archive = Archive.Open(File.Exists(copied) ? copied : Path.Combine(Settings.PackageFolder, file), _host);
        return _clips[name] = archive?.Clip(name);
    }
}
