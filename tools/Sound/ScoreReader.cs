/*
 * Reads a score line by line into fields and then performs it as a whole. Take stores settings,
 * voices and parts as they come, so a voice, part or play line can only build on what stands above
 * it. Perform runs after the last line, so the final key, tempo and beats reach the Player of
 * every voice, whereas a Part keeps the beats that held at its own "part" line.
 */
namespace Mofeng.Sound;

/// <summary>Reads a piece of music. How one is written is explained in content/music/README.md.</summary>
public sealed class ScoreReader
{
    private readonly List<(string Name, IInstrument Instrument, double Volume, double Pan)> _voices = [];
    private readonly Dictionary<string, Part> _parts = [];
    private readonly List<Part> _order = [];
    private double _key = 62, _tempo = 72, _beats = 4, _room = 0.3, _level = -20;
    private int _seed = 1;
    private bool _once;
    private Part? _open;

    public static Score Read(string file, string text)
    {
        var reader = new ScoreReader();
        foreach (var line in SourceLine.Of(file, text))
            reader.Take(line);
        if (reader._order.Count == 0)
            throw new SourceException(file, 1, 1, "nothing is played: a 'play' line is missing");
        return reader.Perform(Path.GetFileNameWithoutExtension(file));
    }

    private void Take(SourceLine line)
    {
        switch (line[0])
        {
            case "key": _key = line.Key(1); break;
            case "tempo": _tempo = line.Number(1, 20, 300); break;
            case "beats": _beats = line.Number(1, 1, 16); break;
            case "room": _room = line.Number(1, 0, 1); break;
            case "level": _level = line.Number(1, -40, -10); break;
            case "seed": _seed = (int)line.Number(1, 0, int.MaxValue); break;
            case "once": _once = true; break;
            // Volume and pan are written in percent: 80 becomes 0.8, and -100 is fully left.
            case "voice": _voices.Add((line[1], line.Instrument(2), line.Number(3, 0, 200) / 100, line.Number(4, -100, 100) / 100)); break;
            // The new part stays open for the voice lines that follow, until the next "part" line.
            case "part": _parts[line[1]] = _open = new Part(_beats); break;
            case "play":
                // The order holds the Part objects themselves, so "play A A B" plays one object
                // twice, and lines added to an open part afterwards are heard too.
                for (var i = 1; i < line.Count; i++)
                    _order.Add(_parts.GetValueOrDefault(line[i]) ?? throw line.Fault(i, $"there is no part '{line[i]}'"));
                break;
            default:
                if (_voices.All(voice => voice.Name != line[0]))
                    throw line.Fault(0, $"'{line[0]}' is neither a word of the notation nor a voice");
                (_open ?? throw line.Fault(0, "notes belong into a part")).Add(line[0], line);
                break;
        }
    }

    private Score Perform(string name)
    {
        var beat = 60 / _tempo;
        var played = new List<Voice>();
        foreach (var voice in _voices)
        {
            var player = new Player(_seed, voice.Name, _key, _beats, beat);
            var notes = new List<Note>();
            double start = 0;
            foreach (var part in _order)
            {
                notes.AddRange(player.Play(part, start));
                // The time moves on even when the voice is silent in this part, which keeps all
                // voices together. At tempo 72 a part of 16 beats takes about 13.3 seconds.
                start += part.Beats * beat;
            }
            played.Add(new Voice(voice.Name, voice.Instrument, voice.Volume, voice.Pan, notes));
        }
        return new Score(name, _seed, _order.Sum(part => part.Beats) * beat, !_once, _room, _level, played);
    }
}
