namespace Mofeng.Sound;

/// <summary>
/// A part of a piece, written like a printed score: groups of lines, with one line for each voice. When a voice comes a second time, the
/// next group begins. A voice without a line in a group is silent there.
/// </summary>
public sealed class Part(double beatsInBar)
{
    private readonly Dictionary<string, List<(double Beat, Sign Sign)>> _lines = [];
    private readonly HashSet<string> _system = [];
    private double _systemStart;

    public double Beats { get; private set; }

    public IReadOnlyList<(double Beat, Sign Sign)> Of(string voice) => _lines.GetValueOrDefault(voice) ?? [];

    /// <summary>Adds a line such as "song | 6, 3. 2_ - | % |", where "%" repeats the bar before.</summary>
    public void Add(string voice, SourceLine line)
    {
        if (!_system.Add(voice))
        {
            _system.Clear();
            _system.Add(voice);
            _systemStart = Beats;
        }

        var signs = _lines.TryGetValue(voice, out var known) ? known : _lines[voice] = [];
        var beat = _systemStart;
        foreach (var (sign, word) in Bars(line))
        {
            if (sign.Kind != SignKind.Hold)
                signs.Add((beat, sign));
            else if (signs.Count > 0 && signs[^1].Beat + signs[^1].Sign.Beats > beat - 1e-6)
                signs[^1] = Longer(signs[^1], sign.Beats);
            else
                throw line.Fault(word, "there is no note to hold on");
            beat += sign.Beats;
        }

        if (_system.Count == 1)
            Beats = beat;
        else if (Math.Abs(beat - Beats) > 1e-6)
            throw line.Fault(0, "this line has not as many bars as the one above it");
    }

    private static (double, Sign) Longer((double Beat, Sign Sign) last, double beats) =>
        (last.Beat, last.Sign with { Beats = last.Sign.Beats + beats });

    private List<(Sign Sign, int Word)> Bars(SourceLine line)
    {
        if (line[1] != "|")
            throw line.Fault(1, "bars begin with '|'");
        var all = new List<(Sign Sign, int Word)>();
        var bar = new List<(Sign Sign, int Word)>();
        for (var i = 2; i < line.Count; i++)
        {
            var last = bar;
            bar = [];
            var first = i;
            for (; i < line.Count && line[i] != "|"; i++)
            {
                if (line[i] != "%")
                    bar.Add((line.Sign(i), i));
                else if (last.Count > 0)
                    bar.AddRange(last);
                else
                    throw line.Fault(i, "there is no bar to repeat");
            }
            if (i == line.Count)
                throw line.Fault(i, "the last bar has no '|' behind it");

            // A single rest or hold fills the whole bar.
            if (bar is [{ Sign.Kind: not SignKind.Note }])
                bar[0] = (bar[0].Sign with { Beats = beatsInBar }, first);
            var beats = bar.Sum(sign => sign.Sign.Beats);
            if (Math.Abs(beats - beatsInBar) > 1e-6)
                throw line.Fault(first, FormattableString.Invariant($"this bar has {beats} beats, not {beatsInBar}"));
            all.AddRange(bar);
        }
        return all;
    }
}
