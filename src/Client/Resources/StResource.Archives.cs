using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Resources;

/// <summary>Archives that are loaded together by kind, and the pictures and tables in them.</summary>
public sealed partial class StResource
{
    /// <summary>The name of a kind is the tag of its files in the manifest.</summary>
    public enum ResoureType
    {
        atticon = 0,
        bg = 1,
        body = 2,
        city = 3,
        head = 4,
        itemicon = 5,
        npcsubscript = 6,
        minimap = 7,
        skillicon = 8,
        Particle = 9,
        data = 10,
        buff = 11,
        font = 12,
        active = 13,
    }

    private readonly Dictionary<string, (Archive Archive, string Name)> _texts = new(StringComparer.OrdinalIgnoreCase);

    private readonly Dictionary<string, Archive> assetBundleDic = [];

    /// <summary>Where two archives of a kind have the same name in them, the earlier one counts.</summary>
    public Dictionary<ResoureType, List<Archive>> list_ab { get; } = Enum.GetValues<ResoureType>()
        .Where(kind => kind is not (ResoureType.bg or ResoureType.Particle))
        .ToDictionary(kind => kind, _ => new List<Archive>());

    /// <summary>Opens every archive of a kind, once in a run.</summary>
    public void LoadAssetBundle(ResoureType type)
    {
        if (configfile_update is not { } files)
        {
            Log.Error("Config Error");
            return;
        }

        if (list_ab[type].Count > 0)
        {
            Log.Info("AssetBundle Readed");
            return;
        }

        foreach (var file in files.Values.Where(file => file.tag == type.ToString()))
            if (Archive.Open(GetPersistentDataPath(file.url), _host) is { } archive)
                list_ab[type].Add(archive);
    }

    /// <summary>All kinds and tables at once, for a page that is shown without the game around it.</summary>
    public void LoadPackage()
    {
        configfile_update = Manifest.Read(File.ReadAllText(Path.Combine(Settings.PackageFolder, Manifest.FileName)));
        foreach (var kind in list_ab.Keys)
            LoadAssetBundle(kind);
        LoadData();
    }

    /// <summary>What is read while the game loads, straight from the package: nothing has been copied yet.</summary>
    public void LoadTips()
    {
        foreach (var file in configfile_copy?.Values.Where(static file => file.tag == nameof(ResoureType.data)) ?? [])
            if (Archive.Open(GetPath(file.url), _host) is { } archive)
                ReadTips(name => TextOf(archive, name));
    }

    /// <summary>The archive of a single thing, "particle/SK_dao.mossbin" for one. It stays open, and stands alone: none needs another.</summary>
    public Archive? LoadAssetBundle(string name)
    {
        if (assetBundleDic.TryGetValue(name, out var known))
            return known;
        if (Archive.Open(GetPersistentDataPath(name.ToLowerInvariant()), _host) is not { } archive)
            return null;
        assetBundleDic.Add(name, archive);
        return archive;
    }

    /// <summary>Reads every table anew. Rows taken before stay as they were.</summary>
    public void LoadData()
    {
        _texts.Clear();
        foreach (var archive in list_ab[ResoureType.data])
            foreach (var name in archive.TextNames)
                _texts.TryAdd(name, (archive, name));
        Renew();
        Read(GetText);
    }

    /// <summary>A table or the grid of a map as it stands in its file. Upper and lower case never tell two of them apart.</summary>
    public string? GetText(string name) => _texts.TryGetValue(name, out var place) ? TextOf(place.Archive, place.Name) : null;

    private static string? TextOf(Archive archive, string name)
    {
        try
        {
            return archive.Text(name);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"{name}: {failure.Message}");
            return null;
        }
    }
}
