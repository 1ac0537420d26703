using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Game;

/// <summary>
/// What an art changes around the two fighters: the camera, the light, and strokes of ink, which stay in the air where they were made.
/// </summary>
/// <param name="chest">The place at which the opponent is struck. The hero's is the same on the other side.</param>
public sealed class Scenery(Animator camera, Animator dark, Element air, Vector2 chest)
{
    private readonly Dictionary<string, IReadOnlyList<Sprite>> _pictures = [];

    /// <summary>Loads the pictures of a stroke before the blow: all at once they would make the picture stop for a moment.</summary>
    public void Prepare(Cue cue)
    {
        if (cue.Kind == CueKind.Ink)
            foreach (var picture in PicturesOf(cue))
                air.Stage.Expect(picture);
    }

    /// <param name="aside">How far the fighter at whom the stroke is shown has moved to the side, from where he usually stands.</param>
    /// <param name="past">So many pictures of the stroke are left out, for one that must be whole at once.</param>
    public void Play(Cue cue, float aside = 0, int past = 0)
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
                Paint(cue, aside, past);
                break;
        }
    }

    private void Paint(Cue cue, float aside, int past)
    {
        if (PicturesOf(cue) is not { Count: > 0 } pictures)
            return;
        var strokes = StResource.GetInstance().Pages.Open<SkillEffect>("SkillEffect", air);
        strokes.Element.Position = chest with { X = (cue.AtHero ? -chest.X : chest.X) + aside };
        strokes.Play([.. pictures.Skip(past)], isMirrored: !cue.ByHero, cue.Time * Cue.Frame);
    }

    private IReadOnlyList<Sprite> PicturesOf(Cue cue)
    {
        if (!_pictures.TryGetValue(cue.Cell, out var pictures))
            _pictures[cue.Cell] = pictures = StResource.GetInstance().GetInk(cue);
        return pictures;
    }
}
