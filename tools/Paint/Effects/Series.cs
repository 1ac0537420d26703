using System.Globalization;
using Mofeng.Paint.Ink;
using SkiaSharp;

namespace Mofeng.Paint.Effects;

/// <summary>
/// Draws one moment of an effect. <paramref name="way"/> runs from 0 to 1. The dice give the same numbers in every moment, so that a drop
/// goes on flying in its direction.
/// </summary>
internal delegate void Moment(SKCanvas canvas, Dice dice, float way);

/// <summary>
/// An effect in a fight or on a map, drawn picture by picture on a square sheet. 0, 0 is its middle, and its sides are at -1 and 1.
/// </summary>
public sealed class Series
{
    private readonly Moment _moment;
    private readonly int _size, _count;
    private readonly bool _loops;

    private Series(string name, int size, int count, bool loops, Moment moment) => (Name, _size, _count, _loops, _moment) = (name, size, count, loops, moment);

    public static IReadOnlyList<Series> Fights { get; } =
    [
        .. new (string Name, Moment Moment)[]
        {
            ("SK_jian", Blows.Slash), ("SK_huo", Blows.Fire), ("SK_shui", Blows.Wave), ("SK_feng", Blows.Whirl),
            ("SK_du", Spells.Poison), ("SK_hu", Spells.Guard), ("SK_mo", Spells.Blot), ("SK_xue", Spells.Lotus),
            ("SK_zhong", Impacts.Burst), ("SK_tu", Impacts.Quake), ("SK_dang", Impacts.Clang), ("SK_ying", Impacts.Trace),
        }.Select(effect => new Series(effect.Name, 320, 15, false, effect.Moment)),
    ];

    public static IReadOnlyList<Series> Maps { get; } =
    [
        new("caiji", 96, 16, true, Marks.Glitter), new("chuansong", 96, 16, true, Marks.Ripple), new("jindutiao", 96, 25, false, Marks.Progress),
    ];

    public string Name { get; }

    /// <summary>The pictures in their order, called NAME_0001 and so on.</summary>
    public IEnumerable<(string Name, Func<SKBitmap> Paint)> Frames => Enumerable.Range(0, _count)
        .Select(frame => ($"{Name}_{(frame + 1).ToString("0000", CultureInfo.InvariantCulture)}", (Func<SKBitmap>)(() => Paint(frame))));

    /// <summary>The effect half way through, to show it as a single picture.</summary>
    public SKBitmap Still() => Paint(_count / 2);

    private SKBitmap Paint(int frame) => Sheet.Paint(_size, _size, canvas =>
    {
        canvas.Save();
        canvas.Translate(_size / 2f, _size / 2f);
        canvas.Scale(_size / 2f);
        _moment(canvas, Dice.For(Name), frame / (float)(_loops ? _count : _count - 1));
        canvas.Restore();
        Rim.Fray(canvas, _size, _size);
    });
}
