using System.Globalization;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Resources;

/// <summary>Pictures by the ids that stand in the tables. A missing one is null, and the page shows nothing there.</summary>
public sealed partial class StResource
{
    /// <summary>The largest map has twelve tiles.</summary>
    private const int MostBackgrounds = 16;

    /// <summary>A half body shares twelve megabytes with its person's fighting poses.</summary>
    private const int MostBodies = 6;

    private readonly List<(string Id, Archive Archive)> _backgrounds = [];
    private readonly List<Archive> _bodies = [];

    public Sprite? GetItemIcon(string id) => Find(ResoureType.itemicon, "item_" + id, warning: "Not Find ItemIcon " + id);

    public Sprite? GetNPCIcon(int id)
    {
        var number = id.ToString(CultureInfo.InvariantCulture);
        return Find(ResoureType.head, "img_npc_" + number, missed: "Can't no Get Resourceimg_npc_" + number);
    }

    public Sprite? GetNPCIcon(string id) => Find(ResoureType.head, "img_npc_" + id, missed: "Can't no Get Resource img_npc_" + id);

    /// <summary>Somebody as he stands on a map. Things have none, and nobody misses it.</summary>
    public Sprite? GetMapFigure(string id) => list_ab[ResoureType.head].Select(archive => archive.Sprite("map_" + id)).FirstOrDefault(picture => picture is not null);

    /// <summary>A thing as it stands on a map.</summary>
    public Sprite? GetMapThing(string id) => Find(ResoureType.head, "thing_" + id, missed: "Can't no Get Resource thing_" + id);

    public Sprite? GetNPCSubScript(string id) => Find(ResoureType.npcsubscript, "im_" + id, missed: "Can't no Get Resource npcsubscript" + id);

    public Sprite? GetMiniMap(string id) => Find(ResoureType.minimap, id, missed: "Can't no Get Resource minimap" + id);

    /// <summary>The people seen last stay in memory. Somebody who is still shown loads himself again.</summary>
    public Sprite? GetNPCBody(string id)
    {
        if (Find(ResoureType.body, "Body_" + id, missed: "Can't no Get Resource Body_" + id) is not { } picture)
            return null;
        var person = list_ab[ResoureType.body].First(archive => archive.Sprite(picture.Name) is not null);
        _bodies.Remove(person);
        _bodies.Add(person);
        if (_bodies.Count > MostBodies)
        {
            _bodies[0].ReleaseTextures();
            _bodies.RemoveAt(0);
        }

        return picture;
    }

    public Sprite? GetVillageIcon(string id) => Find(ResoureType.city, "village_" + id);

    public Sprite? GetattIcon(string id) => Find(ResoureType.atticon, "attr_" + id, warning: "Not Find attIcon " + id);

    public Sprite? GetBuffIcon(string id) => Find(ResoureType.buff, "buff_" + id, warning: "Not Find buffIcon_" + id);

    public Sprite? GetSkillIcon(string id) => Find(ResoureType.skillicon, "skill_" + id, warning: "Not Find skillicon " + id);

    /// <summary>The picture of a map, or of a layer behind a fight.</summary>
    public Sprite? GetBackgound(string mapid)
    {
        if (_backgrounds.Find(archive => archive.Id == mapid) is { Archive: { } known } used)
        {
            _backgrounds.Remove(used);
            _backgrounds.Add(used); // the one not asked for the longest goes first
            return known.Sprite(mapid);
        }

        var file = GetPersistentDataPath("background/" + mapid.ToLowerInvariant() + ".mossbin");
        if (!File.Exists(file))
            return Pages.Picture(mapid);
        if (Archive.Open(file, _host) is not { } opened)
            return null;
        _backgrounds.Add((mapid, opened));
        if (_backgrounds.Count > MostBackgrounds)
        {
            // They are the largest textures of all. One that is still shown loads itself again.
            _backgrounds[0].Archive.Release(withTextures: true);
            _backgrounds.RemoveAt(0);
        }

        return opened.Sprite(mapid);
    }

    /// <param name="warning">Written for every archive that was searched in vain.</param>
    /// <param name="missed">Written when none has the picture.</param>
    private Sprite? Find(ResoureType kind, string name, string? warning = null, string? missed = null)
    {
        if (list_ab[kind].Count == 0)
        {
            Log.Info("Exception: AssetBundle UnLoaded");
            return null;
        }

        foreach (var archive in list_ab[kind])
        {
            if (archive.Sprite(name) is { } picture)
                return picture;
            if (warning is not null)
                Log.Info(warning);
        }

        if (missed is not null)
            Log.Info(missed);
        return null;
    }
}
