using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Strokes of ink that come and go, picture by picture.</summary>
public sealed class SkillEffect : Component
{
    private const float PictureSeconds = 0.05f;

    private IReadOnlyList<Sprite> _pictures = [];
    private float _past;

    public void Play(IReadOnlyList<Sprite> pictures, bool isMirrored)
    {
        _pictures = pictures;
        _past = 0;
        var image = Element.Get<Image>();
        image.Mirrored = isMirrored;
        image.Picture = pictures.Count > 0 ? pictures[0] : null;
    }

    protected override void EachFrame()
    {
        _past += Stage.Clock.Delta;
        var picture = (int)(_past / PictureSeconds);
        if (picture < _pictures.Count)
            Element.Get<Image>().Picture = _pictures[picture];
        else
            Element.Destroy();
    }
}
