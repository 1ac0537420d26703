using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>Walks a street to and fro, without a name and in nobody's way: he waits for the hero and turns back where others stand.</summary>
public sealed class MapPasser : Component
{
    /// <summary>Map units in one of the calm pictures.</summary>
    private const float Pace = 0.16f;

    private const float Politeness = 1.3f;

    /// <summary>Pictures that he spends at each end of his way.</summary>
    private const int Rest = 30;

    private static readonly string[] Gait = ["_walk1", "", "_walk2", ""];

    [Part("Body")] private readonly Image _body = null!;

    private readonly Sprite?[] _pictures = new Sprite?[Gait.Length];
    private float _from, _to;
    private Func<Vector2, bool> _isFree = static _ => true;
    private int _step, _rest;
    private bool _turned;

    internal void Begin(string look, Vector2 place, float length, int number, Func<Vector2, bool> isFree)
    {
        _isFree = isFree;
        for (var i = 0; i < Gait.Length; i++)
            _pictures[i] = StResource.GetInstance().GetMapFigure(look + Gait[i]);
        (_from, _to) = (place.X, place.X + length);
        _turned = number % 2 == 1;
        Element.Position = place + new Vector2(length * (number * 0.37f % 1), 0);
        Show(standing: true);
    }

    internal void Walk(Vector2 hero)
    {
        var place = Element.Position;
        var way = _turned ? -Pace : Pace;
        var isBlocked = MathF.Abs(hero.Y - place.Y) < Politeness / 2 && (hero.X - place.X) * way > 0 && MathF.Abs(hero.X - place.X) < Politeness;
        if (_rest > 0 || isBlocked)
        {
            _rest = Math.Max(0, _rest - 1);
            Show(standing: true);
            return;
        }

        var next = place with { X = Math.Clamp(place.X + way, _from, _to) };
        var isEnd = next.X == (_turned ? _from : _to) || !_isFree(next with { X = next.X + (MathF.Sign(way) * Politeness / 2) });
        if (isEnd)
        {
            _turned = !_turned;
            _rest = Rest;
        }
        else
        {
            Element.Position = next;
            _step++;
        }

        Show(standing: isEnd);
    }

    private void Show(bool standing)
    {
        _body.Mirrored = _turned;
        _body.Picture = _pictures[standing ? 1 : _step / 2 % Gait.Length];
    }
}
