using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Game;

/// <summary>
/// What an art changes around the two figures: the camera, the light, and strokes of ink, which hang in the air where they were made.
/// </summary>
/// <param name="chest">Where the opponent is struck. The hero stands opposite.</param>
public sealed class Scenery(Animator camera, Animator dark, Element air, Vector2 chest)
{
    private readonly Dictionary<string, IReadOnlyList<Sprite>> _pictures = [];

    /// <summary>A blow that needed all of its pictures at once would stall.</summary>
    public void Prepare(Cue cue)
    {
        if (cue.Kind == CueKind.Ink)
            foreach (var picture in PicturesOf(cue))
                air.Stage.Expect(picture);
    }

    public void Play(Cue cue)
    {
        switch (cue.Kind)
        {
            case CueKind.Camera:
                camera.Play(cue.Cell);
                break;
            case CueKind.Dark:
                dark.Element.Active = true;
                dark.Play(cue.Cell);
                break;
            case CueKind.Ink:
                Paint(cue);
                break;
        }
    }

    private void Paint(Cue cue)
    {
        if (PicturesOf(cue) is not { Count: > 0 } pictures)
            return;
        var strokes = StResource.GetInstance().Pages.Open<SkillEffect>("SkillEffect", air);
        strokes.Element.Position = cue.AtHero ? chest with { X = -chest.X } : chest;
        strokes.Play(pictures, isMirrored: !cue.ByHero, cue.Time * Cue.Frame);
    }

    private IReadOnlyList<Sprite> PicturesOf(Cue cue)
    {
        if (!_pictures.TryGetValue(cue.Cell, out var pictures))
            _pictures[cue.Cell] = pictures = StResource.GetInstance().GetInk(cue);
        return pictures;
    }
}
