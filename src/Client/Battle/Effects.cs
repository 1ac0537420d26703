using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Battle;

/// <summary>The strokes of ink of one fight, which hang in the air where they were made.</summary>
internal sealed class Effects(Element root)
{
    private readonly Dictionary<string, IReadOnlyList<Sprite>> _pictures = [];

    /// <summary>A blow that needed all of its pictures at once would stall.</summary>
    public void Prepare(string cell)
    {
        foreach (var picture in PicturesOf(cell))
            root.Stage.Expect(picture);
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

    /// <summary>The canvas stands still while the picture behind it moves; strokes belong to the picture.</summary>
    public void Follow(Camera camera)
    {
        root.Position = camera.ToCanvas(Vector2.Zero);
        root.Scale = new Vector2(camera.Zoom);
    }

    private IReadOnlyList<Sprite> PicturesOf(string cell)
    {
        if (!_pictures.TryGetValue(cell, out var pictures))
            _pictures[cell] = pictures = StResource.GetInstance().GetInk(cell);
        return pictures;
    }
}
