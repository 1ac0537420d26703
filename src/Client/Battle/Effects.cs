using System.Globalization;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Battle;

/// <summary>The strokes of ink of one fight, which hang in the air where they were made.</summary>
internal sealed class Effects(Element root)
{
    private const string Folder = "particle/", Ending = ".mossbin", Plain = "SK_";

    private readonly Dictionary<string, List<Sprite>> _pictures = [];

    /// <summary>Loads the pictures now, so that a blow need not wait for them.</summary>
    public void Prepare(string cell)
    {
        foreach (var picture in PicturesOf(cell))
            picture.Prepare();
    }

    /// <returns>Null if there is no such effect.</returns>
    public Element? Create(string cell, Vector2 place, bool isMirrored)
    {
        if (PicturesOf(cell) is not { Count: > 0 } pictures)
            return null;
        var effect = StResource.GetInstance().Pages.Open<SkillEffect>("SkillEffect", root);
        effect.Element.Position = place;
        effect.Play(pictures, isMirrored);
        return effect.Element;
    }

    public void Clear() => root.DestroyChildren();

    /// <summary>The canvas stands still while the picture behind it moves; strokes belong to the picture.</summary>
    public void Follow(Camera camera)
    {
        root.Position = camera.ToCanvas(Vector2.Zero);
        root.Scale = new Vector2(camera.Zoom);
    }

    /// <summary>An effect may be drawn for one side only; else both have the plain one.</summary>
    private List<Sprite> PicturesOf(string cell)
    {
        if (_pictures.TryGetValue(cell, out var known))
            return known;
        var plain = Plain + cell[(cell.IndexOf('_') + 1)..];
        return _pictures[cell] = Load(cell) is { Count: > 0 } own || cell == plain ? Load(cell) : Load(plain);
    }

    private static List<Sprite> Load(string name)
    {
        var pictures = new List<Sprite>();
        if (!name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_') || !Exists(name))
            return pictures;
        var archive = StResource.GetInstance().LoadAssetBundle(Folder + name + Ending);
        while (archive?.Sprite($"{name}_{(pictures.Count + 1).ToString("0000", CultureInfo.InvariantCulture)}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }

    private static bool Exists(string name) => File.Exists(StResource.GetInstance().GetPersistentDataPath((Folder + name + Ending).ToLowerInvariant()));
}
