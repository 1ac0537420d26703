using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>Shows some pictures one after the other where the player has clicked, and then removes itself.</summary>
public sealed class ClcikLifeTime : Component
{
    private const float PictureTime = 0.03f;

    public IReadOnlyList<Sprite> sprites = [];

    protected override void FirstFrame() => StartRoutine(Play());

    private IEnumerator Play()
    {
        var sr = Element.Get<Image>();
        foreach (var picture in sprites)
        {
            sr.Picture = picture;
            yield return Wait.Seconds(PictureTime);
        }

        Element.Destroy();
    }
}
