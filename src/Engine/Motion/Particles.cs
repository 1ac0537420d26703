using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Motion;

/// <summary>
/// Throws many small pictures (particles) out of its element's rectangle: sparks, leaves, snow. A pair of numbers is either the range from
/// which each particle draws, or the values with which it begins and ends.
/// </summary>
public sealed class Particles : Graphic
{
    private const int Most = 500;

    // With this fixed seed the effect looks the same each time, also in pictures that tests compare.
    private readonly Random _dice = new(20);
    private readonly List<Particle> _flying = [];
    private float _due;

    [Setting]
    public Sprite? Picture { get; set; }

    /// <summary>How many particles appear each second.</summary>
    [Setting]
    public float Rate { get; set; }

    /// <summary>How many particles appear at once when the element is shown.</summary>
    [Setting]
    public int Burst { get; set; }

    /// <summary>In seconds: how long a particle lives, at least and at most.</summary>
    [Setting]
    public Vector2 Life { get; set; } = new(0.5f, 1);

    /// <summary>In units a second, at least and at most.</summary>
    [Setting]
    public Vector2 Speed { get; set; } = new(50, 150);

    /// <summary>In degrees, at least and at most: 0 flies to the right, 90 upward.</summary>
    [Setting]
    public Vector2 Direction { get; set; } = new(0, 360);

    /// <summary>In units a second: by how much the speed changes each second, for instance down by weight.</summary>
    [Setting]
    public Vector2 Pull { get; set; }

    /// <summary>In degrees a second: how fast a particle turns, at least and at most.</summary>
    [Setting]
    public Vector2 Spin { get; set; }

    /// <summary>In units: the width of a particle at its beginning and at its end.</summary>
    [Setting]
    public Vector2 Sizes { get; set; } = new(16, 4);

    /// <summary>The colour that a particle has at its end.</summary>
    [Setting]
    public Rgba EndColour { get; set; } = Rgba.Clear;

    public int Count => _flying.Count;

    protected override void Enabled()
    {
        for (var i = 0; i < Burst; i++)
            Throw();
    }

    protected override void Disabled()
    {
        _flying.Clear();
        _due = 0;
    }

    protected override void EachFrame()
    {
        var seconds = Stage.Clock.Delta;
        if (seconds == 0)
            return;
        var living = 0;
        for (var i = 0; i < _flying.Count; i++)
        {
            var one = _flying[i];
            one.Age += seconds;
            if (one.Age >= one.Life)
                continue;
            one.Speed += Pull * seconds;
            one.Place += one.Speed * seconds;
            _flying[living++] = one;
        }

        if (_flying.Count > 0)
            Redraw();
        _flying.RemoveRange(living, _flying.Count - living);
        for (_due += Rate * seconds; _due >= 1; _due--)
            Throw();
    }

    protected internal override void Paint(Painter painter)
    {
        foreach (ref readonly var one in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_flying))
        {
            float past = one.Age / one.Life, width = Sizes.X + ((Sizes.Y - Sizes.X) * past);
            var colour = Rgba.Lerp(Colour, EndColour, past);
            var height = Picture is null ? width : width * Picture.Size.Y / Picture.Size.X;
            painter.Turned(Picture, one.Place, new Vector2(width, height), one.Turn + (one.Spin * one.Age), colour);
        }
    }

    private void Throw()
    {
        if (_flying.Count >= Most)
            return;
        var (sine, cosine) = MathF.SinCos(Between(Direction) * MathF.PI / 180);
        _flying.Add(new Particle
        {
            Place = Element.LocalMin + (Element.ActualSize * new Vector2(_dice.NextSingle(), _dice.NextSingle())),
            Speed = new Vector2(cosine, sine) * Between(Speed),
            Life = Math.Max(0.05f, Between(Life)),
            Turn = Spin == Vector2.Zero ? 0 : _dice.NextSingle() * 360,
            Spin = Between(Spin),
        });
        Redraw();
    }

    private float Between(Vector2 ends) => ends.X + ((ends.Y - ends.X) * _dice.NextSingle());

    private struct Particle
    {
        public Vector2 Place, Speed;
        public float Age, Life, Turn, Spin;
    }
}
