using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Shows strokes of ink picture by picture, and then removes itself.</summary>
public sealed class SkillEffect : Component
{
    private const float PictureSeconds = 0.05f;

    private IReadOnlyList<Sprite> _pictures = [];
    private float _past, _end;

    /// <param name="seconds">The strokes end after this time at the latest; 0 for no limit.</param>
    public void Play(IReadOnlyList<Sprite> pictures, bool isMirrored, float seconds)
    {
        _pictures = pictures;
        (_past, _end) = (0, seconds > 0 ? seconds : float.PositiveInfinity);
        var image = Element.Get<Image>();
        image.Mirrored = isMirrored;
        image.Picture = pictures.Count > 0 ? pictures[0] : null;
    }

    protected override void EachFrame()
    {
        _past += Stage.Clock.Delta;
        var picture = (int)(_past / PictureSeconds);
        if (picture < _pictures.Count && _past < _end)
            Element.Get<Image>().Picture = _pictures[picture];
        else
            Element.Destroy();
    }
}
