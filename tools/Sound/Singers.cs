namespace Mofeng.Sound;

/// <summary>Three people who sing together, all of them a little out of tune. Each note gets the next syllable.</summary>
public sealed record Singers(params Singers.Syllable[] Words) : IInstrument
{
    private const int Step = 32, Partials = 40;
    private const double Release = 0.22, Breath = 1.2;

    /// <summary>The last line of the song: 小阿永，莫哭了，天亮给你买新鞋.</summary>
    public static readonly Singers LastLine = new(
        new(Vowel.A, Vowel.O, Hiss: 0.8), new(Vowel.A, Vowel.A), new(Vowel.O, Vowel.U),
        new(Vowel.O, Vowel.O), new(Vowel.U, Vowel.U, Hiss: 0.4), new(Vowel.Weak, Vowel.Weak),
        new(Vowel.E, Vowel.A, Hiss: 0.4), new(Vowel.A, Vowel.A), new(Vowel.E, Vowel.I), new(Vowel.I, Vowel.I),
        new(Vowel.A, Vowel.I), new(Vowel.I, Vowel.I, Hiss: 0.8), new(Vowel.E, Vowel.E, Hiss: 0.8));

    public static readonly Singers Humming = new(new Syllable(Vowel.Closed, Vowel.Closed));

    /// <summary>A child, a woman, and an old man who sings an octave lower and a little late.</summary>
    private static readonly Person[] People =
    [
        new(Tune: 0.09, Late: 0, Throat: 1.12, Sway: 5.6, Level: 0.8),
        new(Tune: -0.06, Late: 0.022, Throat: 1, Sway: 4.9, Level: 1),
        new(Tune: -11.97, Late: 0.045, Throat: 0.86, Sway: 4.4, Level: 0.7),
    ];

    public void Play(IReadOnlyList<Note> line, Track track, Noise noise)
    {
        foreach (var person in People)
        {
            var voice = new Voice(person, track, noise);
            for (var i = 0; i < line.Count; i++)
            {
                var next = i + 1 < line.Count ? line[i + 1].Start : double.MaxValue;
                var flows = next - (line[i].Start + line[i].Length) < 0.03 && line[i].Length < Breath;
                voice.Sing(line[i], Words[i % Words.Length], flows ? next : Math.Min(next, line[i].Start + line[i].Length + Release), flows);
            }
        }
    }

    /// <summary>The three frequencies at which a mouth resounds for a vowel, in hertz.</summary>
    public readonly record struct Vowel(double First, double Second, double Third)
    {
        public static readonly Vowel A = new(850, 1300, 2800), O = new(520, 900, 2700), U = new(380, 780, 2650),
            E = new(520, 2050, 2750), I = new(330, 2500, 3200), Weak = new(560, 1400, 2650),
            Closed = new(300, 950, 2300);

        public Vowel Towards(Vowel other, double way) =>
            new(First + way * (other.First - First), Second + way * (other.Second - Second), Third + way * (other.Third - Third));

        /// <summary>How strong a partial of this frequency comes out of the mouth.</summary>
        public double At(double frequency, double throat) =>
            Peak(frequency, First * throat, 130) + 0.7 * Peak(frequency, Second * throat, 170) + 0.45 * Peak(frequency, Third * throat, 240)
            + 0.25 * Peak(frequency, 3900 * throat, 350);

        private static double Peak(double frequency, double middle, double width)
        {
            var off = (frequency - middle) / width;
            return 1 / (1 + off * off);
        }
    }

    /// <param name="Hiss">How strong the hiss at the beginning of the syllable is.</param>
    public readonly record struct Syllable(Vowel From, Vowel To, double Hiss = 0);

    /// <param name="Tune">By how many semitones the person sings beside the note.</param>
    /// <param name="Late">By how many seconds the person comes later than the others.</param>
    /// <param name="Throat">Above 1 for a shorter throat, like that of a child.</param>
    private sealed record Person(double Tune, double Late, double Throat, double Sway, double Level);

    private sealed class Voice(Person person, Track track, Noise noise)
    {
        private readonly double[] _levels = new double[Partials];
        private readonly double[] _rises = new double[Partials];
        private double _phase, _pitch, _force, _drift, _air;

        public void Sing(Note note, Syllable syllable, double end, bool flows)
        {
            if (_force < 0.02)
                _pitch = note.Pitch - 0.8; // the first note begins a little too low
            int from = Track.At(note.Start + person.Late), to = Track.At(end + person.Late);
            double swing = 0;
            for (var i = from; i < to; i++)
            {
                if ((i - from) % Step == 0)
                    swing = Shape(note, syllable, (i - from) / (double)Track.Rate, flows);
                _phase += swing;
                track.Add(i, 0.2 * person.Level * (Tone() + Consonant(syllable, (i - from) / (double)Track.Rate, note.Strength)));
            }
        }

        /// <summary>Changes voice and mouth for the next step, and returns how fast the voice swings.</summary>
        private double Shape(Note note, Syllable syllable, double time, bool flows)
        {
            _drift += 0.01 * (noise.Next() - _drift);
            var settled = Math.Clamp((time - 0.35) / 0.7, 0, 1);
            var aim = note.Pitch + settled * 0.22 * Math.Sin(2 * Math.PI * person.Sway * time);
            if (note.Is(Manner.SlideUp) && time < 0.16)
                aim -= 2 * (1 - time / 0.16);
            _pitch += 0.035 * (aim - _pitch);
            var isOver = !flows && time > note.Length - Math.Min(0.2, 0.2 * note.Length);
            // Between two syllables the mouth closes a little.
            var opening = 1 - (_force > 0.02 ? 0.55 : 0.9) * Math.Exp(-time / 0.045);
            _force += 0.05 * ((isOver ? 0 : note.Strength * opening * (0.85 + 0.2 * Math.Sin(Math.PI * Math.Clamp(time / note.Length, 0, 1)))) - _force);

            var frequency = Note.FrequencyOf(_pitch + person.Tune + 0.6 * _drift);
            var mouth = syllable.From.Towards(syllable.To, Math.Clamp(1.6 * time / note.Length - 0.4, 0, 1));
            for (var k = 0; k < Partials; k++)
            {
                var partial = frequency * (k + 1);
                var level = partial > 7000 ? 0 : _force * mouth.At(partial, person.Throat) / Math.Pow(k + 1, 0.75);
                _rises[k] = (level - _levels[k]) / Step;
            }
            return 2 * Math.PI * frequency / Track.Rate;
        }

        private double Tone()
        {
            // Each sin(kx) is worked out from the two before it, so one call of the sine function is enough for all partials.
            double sum = 0, last = 0, current = Math.Sin(_phase), turn = 2 * Math.Cos(_phase);
            for (var k = 0; k < Partials; k++)
            {
                _levels[k] += _rises[k];
                sum += _levels[k] * current;
                (last, current) = (current, turn * current - last);
            }
            return sum;
        }

        private double Consonant(Syllable syllable, double time, double strength)
        {
            if (syllable.Hiss == 0 || time > 0.12)
                return 0;
            var air = noise.Next();
            var bright = air - _air;
            _air = air;
            return 0.22 * syllable.Hiss * strength * bright * Math.Sin(Math.PI * time / 0.12);
        }
    }
}
