using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Strokes of ink that come and go, picture by picture.</summary>
public sealed class SkillEffect : Component
{
    private const float PictureSeconds = 0.05f;

    private IReadOnlyList<Sprite> _pictures = [];
    private float _past, _end;

    /// <param name="seconds">It ends then, if it has not ended by itself; 0 for as long as it takes.</param>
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
