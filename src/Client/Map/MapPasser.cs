using System.Globalization;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Map;

/// <summary>
/// A passer without a name, who walks to and fro in a street. He never blocks the hero: he waits for him, and turns back where other people
/// stand.
/// </summary>
public sealed class MapPasser : Component, IPointerClick
{
    /// <summary>His looks begin at this number in people.csv.</summary>
    private const int FirstLook = 30001;

    /// <summary>In map units for each calm picture, of which there are eight a second.</summary>
    private const float Pace = 0.16f;

    private const float WaitingDistance = 1.3f;

    /// <summary>In calm pictures, of which there are eight a second: how long he stands at each end of his way.</summary>
    private const int Rest = 30;

    /// <summary>For each look, the name shown when he talks, and what he says to the hero.</summary>
    private static readonly (string Name, string Words)[] People =
    [
        ("路人", "借过。……你也借过。"),
        ("书生", "扇子不是扇风的。$是想事的。"),
        ("老汉", "我不累。$是这条路累。"),
        ("大婶", "不聊！锅还在火上！"),
        ("挑夫", "让一让！$……扁担没长眼，我长了。"),
        ("小丫头", "娘不让我跟生人说话。$……说完了。"),
        ("大姐", "问路？$我也刚走错。"),
        ("小子", "不是我干的！$……你要问什么？"),
    ];

    private static readonly string[] Gait = ["_walk1", "", "_walk2", ""];

    [Part("Body")] private readonly Image _body = null!;

    private readonly Sprite?[] _pictures = new Sprite?[Gait.Length];
    private float _from, _to;

    /// <summary>Where his present step begins and ends.</summary>
    private Vector2 _before, _next;

    private Func<Vector2, bool> _isFree = static _ => true;
    private int _step, _rest;
    private bool _turned, _isHailed;

    public string Name { get; private set; } = "";

    public string Words { get; private set; } = "";

    internal Action? Tapped { get; set; }

    public void PointerClick(PointerEvent at) => Tapped?.Invoke();

    /// <param name="who">Any number; it stands for one of the looks.</param>
    internal void Begin(int who, Vector2 place, float length, int number, Func<Vector2, bool> isFree)
    {
        _isFree = isFree;
        (Name, Words) = People[who % People.Length];
        var look = (FirstLook + (who % People.Length)).ToString(CultureInfo.InvariantCulture);
        for (var i = 0; i < Gait.Length; i++)
            _pictures[i] = StResource.GetInstance().GetMapFigure(look + Gait[i]);
        (_from, _to) = (place.X, place.X + length);
        _turned = number % 2 == 1;
        Element.Position = _before = _next = place + new Vector2(length * (number * 0.37f % 1), 0);
        Show(standing: true);
    }

    /// <param name="isHailed">The hero is on his way to him or talks with him, so he stands still.</param>
    internal void Walk(Vector2 hero, bool isHailed)
    {
        if (_isHailed && !isHailed)
            _turned = !_turned; // the hero may still stand in his way, and he would wait there for ever
        _isHailed = isHailed;
        if (isHailed)
        {
            _before = _next = Element.Position;
            _turned = hero.X < _next.X;
            Show(standing: true);
            return;
        }

        var place = Element.Position = _before = _next;
        var way = _turned ? -Pace : Pace;
        var isBlocked = MathF.Abs(hero.Y - place.Y) < WaitingDistance / 2 && (hero.X - place.X) * way > 0 && MathF.Abs(hero.X - place.X) < WaitingDistance;
        if (_rest > 0 || isBlocked)
        {
            _rest = Math.Max(0, _rest - 1);
            Show(standing: true);
            return;
        }

        var next = place with { X = Math.Clamp(place.X + way, _from, _to) };
        var isEnd = next.X == (_turned ? _from : _to) || !_isFree(next with { X = next.X + (MathF.Sign(way) * WaitingDistance / 2) });
        if (isEnd)
        {
            _turned = !_turned;
            _rest = Rest;
        }
        else
        {
            _next = next;
            _step++;
        }

        Show(standing: isEnd);
    }

    /// <param name="share">The part of his present step that he has made, 0 to 1.</param>
    internal void Glide(float share) => Element.Position = Vector2.Lerp(_before, _next, share);

    internal void WalkIn(Light light) => light.FallOn(_body, Element.Position);

    private void Show(bool standing)
    {
        _body.Mirrored = _turned;
        _body.Picture = _pictures[standing ? 1 : _step / 2 % Gait.Length];
    }
}
