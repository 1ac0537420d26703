using System.Globalization;
using System.Numerics;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Map;

/// <summary>Flames, cloth, smoke and waves over the painted ground. They move on with each calm picture.</summary>
public sealed class MapLife : Graphic
{
    public const string Pictures = "life.mossbin", Looks = "looks";

    /// <summary>In place of a picture: the person stands there, but is not shown yet.</summary>
    public const string Unseen = "unseen";

    /// <summary>
    /// In a scene of the story the hero can have a special picture. Its key is a map event, one of these signs and the number of the hero's
    /// portrait, as in "10103/100". The sign tells where the hero is drawn. "/": seated on the thing of that event; if it is a person, the hero
    /// sits where he already stands. "=": on the doorstep on which that person lies. "+": where he already stands, doing something.
    /// </summary>
    public const char Seat = '/', Share = '=', Stance = '+';

    /// <summary>Before the number of a line in a talk: the new hour, or the new look of a person, begins when that line is said.</summary>
    public const char Line = '@';

    /// <summary>
    /// In calm pictures, of which there are eight a second: how long a wave comes and goes, or a puff of smoke rises until it is gone.
    /// </summary>
    private const int PicturesInWave = 32;

    private const int Puffs = 4;

    /// <summary>In map units. What stands so far outside the view, at the left or below, may still reach into it.</summary>
    private const float Reach = 2.4f;

    private readonly List<Spot> _spots = [];
    private readonly List<(int X, int Y, float Cells)> _passers = [];
    private readonly List<Hour> _hours = [];
    private Archive? _archive;
    private ILookup<string, (string Picture, string When)>? _looks;
    private int _picture;

    private enum Way
    {
        Turns,
        Ripples,
        Rises,
        Floats,
    }

    /// <summary>The weather on this map, like "rain"; empty when the weather is fair.</summary>
    internal string Weather { get; private set; } = "";

    /// <summary>The light in which people stand here.</summary>
    internal Light Light { get; private set; } = new();

    /// <summary>People who walk to and fro in the streets: the cell at the left end of the way, and the length of the way in cells.</summary>
    internal IReadOnlyList<(int X, int Y, float Cells)> Passers => _passers;

    /// <summary>Other hours in which this map can be shown, like night. The first whose condition is met is used.</summary>
    internal IReadOnlyList<Hour> Hours => _hours;

    internal Sprite? Picture(string name) => (_archive ??= Archive.Open(StResource.GetInstance().GetPath(Pictures), Stage.Host))?.Sprite(name);

    /// <summary>Reads at which other hours a map can be shown.</summary>
    internal void Open(string map)
    {
        _hours.Clear();
        Picture("wave_1");
        foreach (var line in (_archive?.Text(map) ?? "").Split('\n'))
            if (line.Split(' ') is ["hour", var id, var when, var music, var ground])
                _hours.Add(new(id, when, music, ground));
    }

    /// <summary>The picture for a person at this place as the story stands; null for his usual one.</summary>
    internal string? LookAt(string place, Predicate<string> holds)
    {
        Picture("wave_1");
        _looks ??= (_archive?.Text(Looks) ?? "").Split('\n').Select(static line => line.Split(' ')).Where(static words => words.Length == 3)
            .ToLookup(static words => words[0], static words => (Picture: words[1], When: words[2]));
        foreach (var look in _looks[place])
            if (holds(look.When))
                return look.Picture;
        return null;
    }

    /// <summary>The map events whose look changes when one of these lines is said.</summary>
    internal IEnumerable<string> MovedBy(IReadOnlyCollection<string> lines) =>
        from looks in _looks ?? Enumerable.Empty<IGrouping<string, (string, string When)>>()
        where looks.Any(look => look.When.Split(';').Any(moment => moment.StartsWith(Line) && lines.Contains(moment[1..])))
        select looks.Key.Split(Seat, Share, Stance)[0];

    /// <summary>Takes what belongs to a map: the colour of its air and its weather, then a line for each thing that moves.</summary>
    internal void Lay(string map)
    {
        _spots.Clear();
        _passers.Clear();
        Weather = "";
        Light = LightOf(map);
        if (_archive?.Text(map) is not { } text)
            return;
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var words = line.Split(' ');
            if (words.Length == 2)
            {
                Weather = words[1];
            }
            else if (words[0] == "passer")
            {
                _passers.Add((int.Parse(words[1], CultureInfo.InvariantCulture), int.Parse(words[2], CultureInfo.InvariantCulture), float.Parse(words[3], CultureInfo.InvariantCulture)));
            }
            else if (Frames(words[0]) is { Length: > 0 } frames)
            {
                var place = new Vector2(float.Parse(words[1], CultureInfo.InvariantCulture), float.Parse(words[2], CultureInfo.InvariantCulture));
                var way = words[0] switch { "wave" => Way.Ripples, "smoke" => Way.Rises, "paperlamp" => Way.Floats, _ => Way.Turns };
                _spots.Add(new Spot(frames, place, way, words[0] is "flame" or "paperlamp" ? Rgba.White : Light.Air, _spots.Count * 11));
            }
        }

        Redraw();
    }

    /// <param name="place">The name of a map at a certain hour, or of the ground of a duel.</param>
    internal Light LightOf(string place)
    {
        Picture("wave_1");
        return Light.Read(_archive?.Text(place));
    }

    internal void Move()
    {
        _picture++;
        if (_spots.Count > 0)
            Redraw();
    }

    protected override void Paint(Painter painter)
    {
        var half = Stage.CanvasSize / (2 * Camera.PixelsPerUnit * Stage.Camera.Zoom);
        Vector2 low = Stage.Camera.Position - half - new Vector2(Reach), high = Stage.Camera.Position + half;
        foreach (var spot in _spots)
        {
            var place = spot.Place;
            if (place.X < low.X || place.Y < low.Y || place.X > high.X || place.Y > high.Y)
                continue;
            var moment = _picture + spot.Phase;
            switch (spot.Way)
            {
                case Way.Turns:
                    // A new frame only with every second picture: faster, cloth and flames look hasty.
                    Show(painter, spot.Frames[moment / 2 % spot.Frames.Length], place, 1, spot.Colour);
                    break;
                case Way.Ripples:
                    var ebb = moment % PicturesInWave / (float)PicturesInWave;
                    Show(painter, spot.Frames[0], place + new Vector2(ebb * 0.24f, ebb * -0.06f), 0.8f + (ebb * 0.3f), spot.Colour.WithAlpha(0.62f * MathF.Sin(ebb * MathF.PI)));
                    break;
                case Way.Floats:
                    var drift = new Vector2(0.09f * MathF.Sin(moment * 0.11f), 0.035f * MathF.Sin(moment * 0.19f));
                    Show(painter, spot.Frames[moment / 3 % spot.Frames.Length], place + drift, 1, spot.Colour);
                    break;
                case Way.Rises:
                    for (var i = 0; i < Puffs; i++)
                    {
                        var way = (moment + (i * PicturesInWave / Puffs)) % PicturesInWave / (float)PicturesInWave;
                        var rise = new Vector2((way * way * 0.7f) + (0.08f * MathF.Sin((way * 7) + spot.Phase)), way * 1.7f);
                        Show(painter, spot.Frames[0], place + rise, 0.45f + (way * 1.1f), spot.Colour.WithAlpha(0.8f * MathF.Min(1, way * 6) * (1 - way)));
                    }

                    break;
            }
        }
    }

    private static void Show(Painter painter, Sprite picture, Vector2 low, float size, Rgba colour)
    {
        var whole = picture.Size / Camera.PixelsPerUnit;
        var corner = low + (whole * (1 - size) / 2);
        painter.Quad(picture, corner, corner + (whole * size), picture.U0, picture.V0, picture.U1, picture.V1, colour);
    }

    private Sprite[] Frames(string kind)
    {
        var frames = new List<Sprite>();
        while (Picture($"{kind}_{frames.Count + 1}") is { } picture)
            frames.Add(picture);
        return [.. frames];
    }

    /// <param name="Map">The name under which the pictures of this hour are found.</param>
    internal readonly record struct Hour(string Map, string When, string Music, string Ground);

    /// <param name="Place">The lower left corner of its picture.</param>
    private readonly record struct Spot(Sprite[] Frames, Vector2 Place, Way Way, Rgba Colour, int Phase);
}
