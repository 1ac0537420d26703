/*
 * Play starts a run and shows its first picture; EachFrame then turns the time gone by into an
 * index into the list.
 */
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>Shows one picture after the other on its image.</summary>
public sealed class PictureRun : Component
{
    private IReadOnlyList<Sprite> _pictures = [];
    /// <summary>
    /// _seconds spans the whole run, not one picture.
    /// </summary>
    private float _seconds, _past;
    private bool _again;

    public void Play(IReadOnlyList<Sprite> pictures, float seconds, bool again)
    {
        (_pictures, _seconds, _again, _past) = (pictures, seconds, again, 0);
        Element.Get<Image>().Picture = pictures.Count > 0 ? pictures[0] : null;
    }

    protected override void EachFrame()
    {
        if (_pictures.Count == 0 || (!_again && _past >= _seconds))
            return;
        var seconds = _again ? Stage.Clock.CalmDelta : Stage.Clock.Delta;
        if (seconds == 0)
            return;
        // Time also counts outside the view, so a repeating run comes back in step.
        _past += seconds;
        if (!IsInView())
            return; // outside the view, changing the picture would only make the screen be drawn again
        // With 8 pictures in 2 seconds, 2.5 seconds give frame 10: picture 2 when repeating,
        // otherwise the last, 7.
        var frame = (int)(_past / _seconds * _pictures.Count);
        Element.Get<Image>().Picture = _pictures[_again ? frame % _pictures.Count : Math.Min(frame, _pictures.Count - 1)];
    }

    private bool IsInView()
    {
        var place = Stage.Camera.ToCanvas(Element.WorldPosition);
        // Half of both sizes, so a picture partly over the edge still counts as seen.
        var edge = (Stage.CanvasSize + Element.ActualSize) / 2;
        return MathF.Abs(place.X) < edge.X && MathF.Abs(place.Y) < edge.Y;
    }
}
