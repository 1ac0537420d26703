using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Resources;

/// <summary>Archives that are loaded together by kind, and the pictures and tables in them.</summary>
public sealed partial class StResource
{
    /// <summary>The kinds of archives. Their names are the tags of the files in the manifest.</summary>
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

    /// <summary>The open archives of each kind. If two of them hold the same name, the earlier one is used.</summary>
    public Dictionary<ResoureType, List<Archive>> list_ab { get; } = Enum.GetValues<ResoureType>()
        .Where(kind => kind is not (ResoureType.bg or ResoureType.Particle))
        .ToDictionary(kind => kind, _ => new List<Archive>());

    /// <summary>Opens all archives of a kind. A second call does nothing.</summary>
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

    /// <summary>Loads all kinds and tables at once, for tools that show a page without the whole game.</summary>
    public void LoadPackage()
    {
        configfile_update = Manifest.Read(File.ReadAllText(Path.Combine(Settings.PackageFolder, Manifest.FileName)));
        foreach (var kind in list_ab.Keys)
            LoadAssetBundle(kind);
        LoadData();
    }

    /// <summary>
    /// Reads the tips that the player sees while the game loads. They come straight from the package, since nothing has been copied yet.
    /// </summary>
    public void LoadTips()
    {
        foreach (var file in configfile_copy?.Values.Where(static file => file.tag == nameof(ResoureType.data)) ?? [])
            if (Archive.Open(GetPath(file.url), _host) is { } archive)
                ReadTips(name => TextOf(archive, name));
    }

    /// <summary>Opens an archive that holds a single thing, such as "particle/SK_dao.mossbin", and keeps it open.</summary>
    public Archive? LoadAssetBundle(string name)
    {
        if (assetBundleDic.TryGetValue(name, out var known))
            return known;
        if (Archive.Open(GetPersistentDataPath(name.ToLowerInvariant()), _host) is not { } archive)
            return null;
        assetBundleDic.Add(name, archive);
        return archive;
    }

    /// <summary>Reads all tables anew. Rows that were taken from them before do not change.</summary>
    public void LoadData()
    {
        _texts.Clear();
        foreach (var archive in list_ab[ResoureType.data])
            foreach (var name in archive.TextNames)
                _texts.TryAdd(name, (archive, name));
        Renew();
        Read(GetText);
    }

    /// <summary>The text of a table or of a map's grid, as it stands in its file. Names may be written in upper or lower case.</summary>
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
