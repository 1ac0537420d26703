using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>The hero as he is seen on the map: he looks where he goes, and his legs keep time with the ground.</summary>
public sealed class HeroFigure : Component
{
    /// <summary>A step with each foot and the moments in between.</summary>
    private static readonly string[] Gait = ["_walk1", "", "_walk2", ""];

    /// <summary>Without having moved for so long he stands. A single frame may well fall between two steps.</summary>
    private const float Pause = 0.05f;

    [Part("Body")] private readonly Image _body = null!;

    private readonly Dictionary<string, Sprite?> _pictures = [];
    private string _id = "", _view = "", _shown = "-";
    private float _walked, _rested;
    private bool _isSeated;

    /// <summary>Map units in which both feet have made a step.</summary>
    [Setting]
    public float Stride { get; set; } = 3;

    /// <summary>How far the body rises with each step, in pixels.</summary>
    [Setting]
    public float Bounce { get; set; } = 5;

    /// <summary>Takes the looks that belong to a portrait.</summary>
    public void Dress(string id)
    {
        if (_id != id)
            _pictures.Clear();
        _id = id;
        Stand();
    }

    /// <summary>Takes a seat that a scene keeps for him, or does something where he stands. Whoever places him makes him get up.</summary>
    internal void Sit(Sprite picture, Vector2 place)
    {
        (_isSeated, _body.Mirrored) = (true, _body.Mirrored && place == Element.Position);
        (_body.Picture, _shown) = (picture, "-");
        _body.TakeNaturalSize(); // he may lie
        _body.Element.Shift = Vector2.Zero;
        Element.Position = place;
        KeepShadow(false); // such a picture brings its own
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

    /// <summary>Lets the chest of a hero who stands rise and fall, picture by picture.</summary>
    internal void Breathe(int picture) => _body.Swell = _walked > 0 ? 0 : Breath.At(picture);

    internal void StandIn(Light light) => light.FallOn(_body, Element.Position);

    /// <summary>Turns to somebody, standing.</summary>
    public void Face(Vector2 place)
    {
        if (_isSeated)
            return;
        Turn(place - Element.Position);
        Stand();
    }

    /// <summary>Nearer ones stand in front of those further up the map.</summary>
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
