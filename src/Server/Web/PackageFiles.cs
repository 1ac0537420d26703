using System.Text.Json;

namespace Mofeng.Server.Web;

/// <summary>The files that belong to the game, in case one is missing on the player's side. Only files listed in the manifest are sent.</summary>
internal sealed class PackageFiles(string folder)
{
    private const string Manifest = "config.text";

    private readonly Lock _lock = new();
    private DateTime _read;
    private HashSet<string> _listed = [];

    /// <summary>The path of a file; null when it does not exist or is not listed.</summary>
    public string? Find(string url)
    {
        var file = Path.GetFullPath(Path.Combine(folder, url));
        return (url == Manifest || Listed().Contains(url)) && File.Exists(file) ? file : null;
    }

    private HashSet<string> Listed()
    {
        var manifest = Path.Combine(folder, Manifest);
        lock (_lock)
        {
            var written = File.GetLastWriteTimeUtc(manifest);
            if (_read == written || !File.Exists(manifest))
                return _listed;

            using var document = JsonDocument.Parse(File.ReadAllText(manifest));
            _listed = [.. document.RootElement.EnumerateObject().Select(entry => entry.Value.GetProperty("url").GetString()!)];
            _read = written;
            return _listed;
        }
    }
}
