using System.Globalization;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Resources;

/// <summary>Pictures by the ids that stand in the tables. If one is missing, the result is null and the page shows nothing there.</summary>
public sealed partial class StResource
{
    /// <summary>So many pictures of maps stay in memory. The largest map has twelve tiles.</summary>
    private const int MostBackgrounds = 16;

    /// <summary>So many people's pictures stay in memory: together with his fighting poses each takes twelve megabytes.</summary>
    private const int MostBodies = 6;

    /// <summary>The name of a text beside the tables, which lists the figures without a shadow.</summary>
    public const string Shadowless = "Shadowless";

    private readonly Dictionary<string, Archive> _backgrounds = [];

    /// <summary>In the order in which they were used, the latest at the end.</summary>
    private readonly List<Archive> _grounds = [], _bodies = [];

    public Sprite? GetItemIcon(string id) => Find(ResoureType.itemicon, "item_" + id, warning: "Not Find ItemIcon " + id);

    public Sprite? GetNPCIcon(int id)
    {
        var number = id.ToString(CultureInfo.InvariantCulture);
        return Find(ResoureType.head, "img_npc_" + number, missed: "Can't no Get Resourceimg_npc_" + number);
    }

    public Sprite? GetNPCIcon(string id) => Find(ResoureType.head, "img_npc_" + id, missed: "Can't no Get Resource img_npc_" + id);

    /// <summary>A person's figure on a map. Null for things, which have other pictures.</summary>
    public Sprite? GetMapFigure(string id) => list_ab[ResoureType.head].Select(archive => archive.Sprite("map_" + id)).FirstOrDefault(picture => picture is not null);

    /// <summary>Whether a figure throws a shadow, on a map and in a fight.</summary>
    public bool HasShadow(string id) => GetText(Shadowless)?.Split(' ').Contains(id) is not true;

    /// <summary>A thing on a map.</summary>
    public Sprite? GetMapThing(string id) => Find(ResoureType.head, "thing_" + id, missed: "Can't no Get Resource thing_" + id);

    public Sprite? GetNPCSubScript(string id) => Find(ResoureType.npcsubscript, "im_" + id, missed: "Can't no Get Resource npcsubscript" + id);

    public Sprite? GetMiniMap(string id) => Find(ResoureType.minimap, id, missed: "Can't no Get Resource minimap" + id);

    /// <summary>
    /// A person's large portrait. Only those of the last few people stay in memory. If another one is still shown, it loads itself again.
    /// </summary>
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

    /// <summary>
    /// The picture of a map, or of a layer behind a fight. These pictures are the largest of all, so only the latest stay in memory.
    /// </summary>
    /// <param name="part">The column and row of a part, if the picture is larger than the window.</param>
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

    /// <summary>Frees the memory of such a picture at once, without waiting until newer ones need the place.</summary>
    public void ForgetBackground(string id)
    {
        if (!_backgrounds.TryGetValue(id, out var archive))
            return;
        _grounds.Remove(archive);
        archive.ReleaseTextures();
    }

    /// <summary>
    /// Frees the textures of all archives but those that were used last. That includes archives that were freed before: if one of their
    /// pictures was still on the screen, it has loaded its texture again.
    /// </summary>
    private static void ReleaseAllBut(int most, List<Archive> seen)
    {
        foreach (var archive in seen.SkipLast(most))
            archive.ReleaseTextures();
    }

    /// <param name="warning">Written into the log for each archive that does not have the picture.</param>
    /// <param name="missed">Written into the log when no archive has it.</param>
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
