using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Battle;

/// <summary>A fighter in the light of the ground: it colours the body, and the shadow on the ground follows each pose.</summary>
public sealed class FigureLight : Component
{
    /// <summary>Degrees by which a shadow leans away from where the light comes from.</summary>
    private const float Least = 11, Most = 24, Spread = 1.6f;

    [Part("Shadow/Image")] private readonly Image _shadow = null!;
    [Part("Body")] private readonly Image _body = null!;

    private static readonly Rgba Black = new(31, 26, 24);

    private Light _light = new();

    /// <summary>How much of the figure is painted black, from 0 to 1.</summary>
    public float Ink { private get; set; }

    /// <summary>False for opponents who throw no shadow, and while the page with the result covers the ground.</summary>
    public bool HasShadow
    {
        set => _shadow.Element.Active = value;
    }

    public void StandIn(Light light)
    {
        _light = light;
        HasShadow = true;
        Follow();
    }

    protected override void LateFrame()
    {
        if (_shadow.Element.Active)
            Follow();
    }

    private void Follow()
    {
        Engine.Core.Element body = _body.Element, shadow = _shadow.Element;
        var place = Element.Position + ((body.Position + body.Shift) * Element.Scale);
        _light.FallOn(_body, place, isSudden: true);
        if (Ink > 0)
            (_body.Colour, _body.ColourAtRight) = (Rgba.Lerp(_body.Colour, Black, Ink), Rgba.Lerp(_body.ColourAtRight ?? _body.Colour, Black, Ink));
        _shadow.Picture = _body.Picture;
        _shadow.Mirrored = _body.Mirrored;
        (shadow.Shift, shadow.Scale) = (body.Shift, body.Scale);
        shadow.Rotation = body.Rotation - Lean(place.X);
        shadow.Alpha = body.Tint.A / 255f;
    }

    /// <summary>
    /// A shadow leans away from the light. Where the sun, the moon or a lamp stands between the fighters, their shadows lean apart. Where none
    /// can be seen, the light comes from the left.
    /// </summary>
    private float Lean(float across)
    {
        var away = across - (_light.Source ?? -9);
        return MathF.CopySign(Math.Clamp(MathF.Abs(away) * Spread, Least, Most), away);
    }
}
