using System.Globalization;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Draw;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Resources;

/// <summary>Pictures of fighters, and the strokes of ink of their arts.</summary>
public sealed partial class StResource
{
    /// <summary>The pose of a fighter who does nothing.</summary>
    public const string Standing = "stand";

    /// <summary>The pose to show in place of one that a person has no picture for: only a few people have them all.</summary>
    private static readonly Dictionary<string, string> NearestPose = new()
    {
        ["chop"] = "strike",
        ["sweep"] = "chop",
        ["palm"] = "punch",
        ["throw"] = "punch",
        ["whip"] = "strike",
        ["kick"] = "punch",
        ["strike"] = "punch",
        ["punch"] = "strike",
        ["dodge"] = "hurt",
        ["raise"] = Standing,
        ["gather"] = Standing,
        ["guard"] = Standing,
    };

    /// <summary>All poses that a movement can ask for.</summary>
    public static IEnumerable<string> Poses => NearestPose.Keys.Concat([Standing, "hurt", "fallen"]);

    /// <summary>The id of somebody's pictures with a certain weapon in his hands. Only heroes have them; anybody else is shown with his own.</summary>
    public static string Armed(string id, string hands) => $"{id}-{hands}";

    /// <param name="id">A person's id, as in <see cref="GetNPCIcon(string)"/>; for a fighter the result of <see cref="Armed"/>.</param>
    public Sprite? GetFighter(string id, string pose)
    {
        if (ArchiveOf(id) is not { } person)
            return id.IndexOf('-') is > 0 and var end ? GetFighter(id[..end], pose) : null;
        for (var tries = NearestPose.Count; tries > 0; tries--)
        {
            if (person.Sprite(pose == Standing ? Fighter(id) : $"{Fighter(id)}_{pose}") is { } picture)
                return picture;
            pose = NearestPose.GetValueOrDefault(pose, Standing);
        }

        return person.Sprite(Fighter(id));
    }

    /// <summary>The strokes of ink for a step of a timeline, picture by picture.</summary>
    public IReadOnlyList<Sprite> GetInk(Cue cue)
    {
        var name = InkName(cue);
        var pictures = new List<Sprite>();
        // In the workshop the name comes from a text field, so only letters and digits may lead to a file.
        if (!name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_') || !File.Exists(GetPersistentDataPath(InkFile(name))))
            return pictures;
        var archive = LoadAssetBundle(InkFile(name));
        while (archive?.Sprite($"{name}_{(pictures.Count + 1).ToString("0000", CultureInfo.InvariantCulture)}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }

    /// <summary>Whether the archive with these strokes is open.</summary>
    public bool HasInk(Cue cue) => assetBundleDic.ContainsKey(InkFile(InkName(cue)));

    /// <summary>Closes the archive with these strokes. The caller knows that no other page needs it.</summary>
    public void ForgetInk(Cue cue)
    {
        if (assetBundleDic.Remove(InkFile(InkName(cue)), out var archive))
            archive.Dispose();
    }

    /// <summary>
    /// Frees the memory of a person's poses after a fight. The hero's own poses and the strokes of ink stay, since nearly every fight needs them.
    /// </summary>
    public void ReleaseFighter(string id) => (ArchiveOf(id) ?? ArchiveOf(id.Split('-')[0]))?.ReleaseTextures();

    private static string Fighter(string id) => "battle_" + id;

    private string InkName(Cue cue) => cue.Pictures.FirstOrDefault(name => File.Exists(GetPersistentDataPath(InkFile(name))), cue.Cell);

    private static string InkFile(string name) => $"particle/{name.ToLowerInvariant()}.mossbin";

    private Archive? ArchiveOf(string id) => list_ab[ResoureType.body].Find(archive => archive.Sprite(Fighter(id)) is not null);
}
