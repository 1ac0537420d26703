using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>The hero's figure on the map. It looks where he goes, and its steps fit the distance that he walks.</summary>
public sealed class HeroFigure : Component
{
    /// <summary>Endings of the pictures of a step: left foot, standing, right foot, standing.</summary>
    private static readonly string[] Gait = ["_walk1", "", "_walk2", ""];

    /// <summary>
    /// In seconds. Only after so long without moving does he count as standing: between two steps of the clock there can be frames in which
    /// he does not move.
    /// </summary>
    private const float Pause = 0.05f;

    [Part("Body")] private readonly Image _body = null!;

    private readonly Dictionary<string, Sprite?> _pictures = [];
    private string _id = "", _view = "", _shown = "-";
    private float _walked, _rested;
    private bool _isSeated;

    /// <summary>In map units: the distance of two steps, one with each foot.</summary>
    [Setting]
    public float Stride { get; set; } = 3;

    /// <summary>How far the body rises with each step, in pixels.</summary>
    [Setting]
    public float Bounce { get; set; } = 5;

    /// <summary>Gives the hero the figure that belongs to his portrait.</summary>
    public void Dress(string id)
    {
        if (_id != id)
            _pictures.Clear();
        _id = id;
        Stand();
    }

    /// <summary>Shows the hero as a scene of the story wants him: seated, or doing something where he stands. <see cref="Place"/> ends it.</summary>
    internal void Sit(Sprite picture, Vector2 place)
    {
        (_isSeated, _body.Mirrored) = (true, _body.Mirrored && place == Element.Position);
        (_body.Picture, _shown) = (picture, "-");
        _body.TakeNaturalSize(); // the picture may be broader than high, if he lies
        _body.Element.Shift = Vector2.Zero;
        Element.Position = place;
        KeepShadow(false); // a picture for a scene has its own shadow
        TakeRank();
    }

    /// <summary>Puts the hero somewhere without a walk.</summary>
    public void Place(Vector2 place)
    {
        _isSeated = false;
        Element.Position = place;
        KeepShadow(true);
        _walked = 0;
        _view = "";
        Stand();
        _body.TakeNaturalSize();
        TakeRank();
    }

    public void MoveTo(Vector2 place, float seconds)
    {
        if (_isSeated)
            return;
        var way = place - Element.Position;
        if (way == Vector2.Zero)
        {
            _rested += seconds;
            if (_rested > Pause && _walked > 0)
                Stand();
            return;
        }

        Element.Position = place;
        _rested = 0;
        _walked += way.Length();
        Turn(way);
        var phase = _walked / Stride % 1 * Gait.Length;
        Show(_view + Gait[(int)phase]);
        _body.Element.Shift = new Vector2(0, Bounce * MathF.Abs(MathF.Sin(phase * MathF.PI / 2)));
        if (way.Y != 0)
            TakeRank();
    }

    /// <summary>Lets the chest rise and fall while the hero stands, a little with each calm picture.</summary>
    internal void Breathe(int picture) => _body.Swell = _walked > 0 ? 0 : Breath.At(picture);

    internal void StandIn(Light light) => light.FallOn(_body, Element.Position);

    /// <summary>Turns to a place and stands still.</summary>
    public void Face(Vector2 place)
    {
        if (_isSeated)
            return;
        Turn(place - Element.Position);
        Stand();
    }

    /// <summary>Orders the figures: one that stands further down on the map is drawn over those above.</summary>
    internal static void TakeRank(Engine.Core.Element figure)
    {
        var rank = 0;
        foreach (var other in figure.Parent!.Children)
            if (other != figure && other.Position.Y >= figure.Position.Y)
                rank++;
        if (figure.Index != rank)
            figure.Index = rank;
    }

    private void TakeRank() => TakeRank(Element);

    private void KeepShadow(bool isKept)
    {
        if (Element.TryFind("Shadow") is { } shadow)
            shadow.Active = isKept;
    }

    private void Turn(Vector2 way)
    {
        if (MathF.Abs(way.X) > MathF.Abs(way.Y))
            (_view, _body.Mirrored) = ("", way.X < 0);
        else
            _view = way.Y > 0 ? "_back" : "";
    }

    private void Stand()
    {
        _walked = 0;
        _body.Element.Shift = Vector2.Zero;
        Show(_view);
    }

    private void Show(string frame)
    {
        if (frame == _shown && _body.Picture is not null)
            return;
        _shown = frame;
        if (!_pictures.TryGetValue(frame, out var picture))
            _pictures[frame] = picture = StResource.GetInstance().GetMapFigure(_id + frame);
        _body.Picture = picture ?? _body.Picture;
    }
}
