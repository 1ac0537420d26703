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

    /// <summary>The text beside the tables that names who throws no shadow.</summary>
    public const string Shadowless = "Shadowless";

    private readonly Dictionary<string, Archive> _backgrounds = [];

    /// <summary>The one seen last stands at the end.</summary>
    private readonly List<Archive> _grounds = [], _bodies = [];

    public Sprite? GetItemIcon(string id) => Find(ResoureType.itemicon, "item_" + id, warning: "Not Find ItemIcon " + id);

    public Sprite? GetNPCIcon(int id)
    {
        var number = id.ToString(CultureInfo.InvariantCulture);
        return Find(ResoureType.head, "img_npc_" + number, missed: "Can't no Get Resourceimg_npc_" + number);
    }

    public Sprite? GetNPCIcon(string id) => Find(ResoureType.head, "img_npc_" + id, missed: "Can't no Get Resource img_npc_" + id);

    /// <summary>Somebody as he stands on a map. Things have none, and nobody misses it.</summary>
    public Sprite? GetMapFigure(string id) => list_ab[ResoureType.head].Select(archive => archive.Sprite("map_" + id)).FirstOrDefault(picture => picture is not null);

    /// <summary>Whether anything falls behind somebody, on a map or in a duel.</summary>
    public bool HasShadow(string id) => GetText(Shadowless)?.Split(' ').Contains(id) is not true;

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
        ReleaseAllBut(MostBodies, _bodies);
        return picture;
    }

    public Sprite? GetVillageIcon(string id) => Find(ResoureType.city, "village_" + id);

    public Sprite? GetattIcon(string id) => Find(ResoureType.atticon, "attr_" + id, warning: "Not Find attIcon " + id);

    public Sprite? GetBuffIcon(string id) => Find(ResoureType.buff, "buff_" + id, warning: "Not Find buffIcon_" + id);

    public Sprite? GetSkillIcon(string id) => Find(ResoureType.skillicon, "skill_" + id, warning: "Not Find skillicon " + id);

    /// <summary>The picture of a map, or of a layer behind a fight. Those seen last stay in memory: they are the largest of all.</summary>
    /// <param name="part">Of a picture that is larger than the window: its column and row.</param>
    public Sprite? GetBackgound(string mapid, string part = "")
    {
        if (!_backgrounds.TryGetValue(mapid, out var archive))
        {
            var file = GetPersistentDataPath("background/" + mapid.ToLowerInvariant() + ".mossbin");
            if (!File.Exists(file))
                return Pages.Picture(mapid);
            archive = Archive.Open(file, _host);
            if (archive is null)
                return null;
            _backgrounds.Add(mapid, archive);
        }

        _grounds.Remove(archive);
        _grounds.Add(archive);
        ReleaseAllBut(MostBackgrounds, _grounds);
        return archive.Sprite(mapid + part);
    }

    /// <summary>Gives the memory of such a picture back before others need its place.</summary>
    public void ForgetBackground(string id)
    {
        if (!_backgrounds.TryGetValue(id, out var archive))
            return;
        _grounds.Remove(archive);
        archive.ReleaseTextures();
    }

    /// <summary>
    /// Also releases archives that were released before: if one of their pictures was still on the screen then, it has loaded its
    /// texture again.
    /// </summary>
    private static void ReleaseAllBut(int most, List<Archive> seen)
    {
        foreach (var archive in seen.SkipLast(most))
            archive.ReleaseTextures();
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
